/*
 * Renders the notes of an own plant against a stubbed server and checks folding and editing. The
 * store and the profile are filled before the model is made, because its constructor takes the
 * user as owner when the store has the plant.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { currentUser } from '../../../services/currentUser.ts'
import { plants } from '../../../services/plants.ts'
import { renderStack, says } from '../../../tests/render.tsx'
import { goBack } from '../../../ui/navigation/navigation.ts'
import { PlantModel } from './PlantModel.ts'
import { PlantNotes } from './PlantNotes.tsx'

/**
 * Exactly at the limit of 100 characters, so it must not fold; the next one has 101 and must.
 */
const short = 'x'.repeat(100)
const long = `${short}!`
/**
 * Read at each request, so a test can turn refusal on and off halfway.
 */
let isRefused: boolean

beforeEach(async () => {
  isRefused = false
  // The reply is the stored plant with the sent fields laid over it, as if the server had saved
  // them.
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) =>
    isRefused
      ? Response.json({}, { status: 400 })
      : Response.json({ ...plants.get(7), ...JSON.parse(body as string) }),
  )
  plants.clear()
  plants.keep([{ plant_id: 7, note: long, public_note: short }])
  currentUser.profile = { pri_user_id: 1, is_shop: false }
  const model = new PlantModel({ plantId: 7 })
  await renderStack(<PlantNotes model={model} />)
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * Exact, since the short note is also contained in the long one.
 */
const text = (shown: string) => page.getByText(shown, { exact: true })

test('only a long note is folded, and one that is open stays so when the other changes', async () => {
  await expect.element(text(`${short}...`)).toBeVisible()
  await expect.element(text(short)).toBeVisible()
  await text(`${short}...`).click()
  await expect.element(text(long)).toBeVisible()
  plants.change(7, { public_note: 'New' })
  await expect.element(text('New')).toBeVisible()
  await button('Show less').click()
  await expect.element(button('Show more')).toBeVisible()
})

test('a note is neither lost by a refusal nor by leaving too soon', async () => {
  isRefused = true
  await button('Edit').first().click()
  const field = page.getByRole('textbox', { name: 'Notes' })
  await field.fill('Likes rain')
  await says('Something went wrong', button('Save').click())
  // Not awaited yet: it settles after the question about the changes is answered.
  const left = goBack()
  await page
    .getByRole('alertdialog', { name: 'Discard your changes?' })
    .getByRole('button', { name: 'Keep editing' })
    .click()
  expect(await left).toBe(false)
  await expect.element(field).toHaveValue('Likes rain')
  isRefused = false
  await says('Notes saved', button('Save').click())
  expect(await goBack()).toBe(true)
  await expect.element(text('Likes rain')).toBeVisible()
})
