/*
 * Runs the shops screen in a browser against a stubbed `fetch` and follows a viewer's way into the
 * catalogue. The stub reads the viewer and the refusal flag anew at each request, so a test can
 * turn failure into success between two presses.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { currentUser } from '../../../services/currentUser.ts'
import { renderStack, says } from '../../../tests/render.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import StoresScreen from './StoresScreen.tsx'

/**
 * Set by `show` before the screen opens, because the stub puts it into the directory's `meta`.
 */
let viewer: object
let isRefused: boolean
let sent: string[]

beforeEach(async () => {
  currentUser.profile = { pri_user_id: 1, is_shop: false, is_public: true }
  isRefused = false
  sent = []
  vi.stubGlobal('fetch', async (address: string, { method = 'GET', body }: RequestInit) => {
    if (method !== 'GET') {
      // Noted before the answer is chosen, so refused attempts are in the list too.
      sent.push(String(body))
      return Response.json({}, { status: isRefused ? 400 : 200 })
    }
    if (address.endsWith('/users/me')) return Response.json({ pri_user_id: 1, is_public: true })
    const stores = [{ pri_user_id: 5, username: 'Fern & Co', cnt_plants: 12 }]
    return Response.json({ meta: { total_stores: 1, viewer }, countries: [{ country_name: 'Peru', stores }] })
  })
  await renderStack()
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const show = async (who: object) => {
  viewer = who
  void open(StoresScreen)
  // The answer has no `stores_count`, so the 1 is the length of the list.
  await expect.element(page.getByText('Peru · 1')).toBeVisible()
}

test('whoever is private goes public and then asks for a place; a failed request can be sent again', async () => {
  await show({ is_public: false })
  await button('Add your shop').click()
  isRefused = true
  await says(/^Couldn’t make your profile public/, button('Make profile public').click())
  isRefused = false
  await button('Make profile public').click()
  isRefused = true
  await says(/^Couldn’t send the request/, button('Send request').click())
  isRefused = false
  await says(/^Request sent/, button('Send request').click())
  await expect.poll(() => button('Send request').elements()).toEqual([])
  // Two tries at going public, then two at the request, each refused once and accepted once.
  expect(sent.map(body => body.includes('is_public'))).toEqual([true, true, false, false])

  // The model now knows the viewer as public, so the first sheet is skipped.
  await button('Add your shop').click()
  await expect.element(button('Send request')).toBeVisible()
})

test('a shop that is listed has nothing to ask for', async () => {
  await show({ is_public: true, is_shop: true })
  // `show` has waited for the directory, so the button isn't merely late.
  expect(button('Add your shop').elements()).toEqual([])
})
