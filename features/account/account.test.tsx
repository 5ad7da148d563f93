import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import { build } from '../../services/build.ts'
import { currentUser } from '../../services/currentUser.ts'
import { preferences } from '../../services/preferences.ts'
import { Notices } from '../../ui/alerts/notice.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { Stack } from '../../ui/navigation/Stack.tsx'
import { UsernameEditor } from './details/UsernameEditor.tsx'
import AppSettingsScreen from './settings/AppSettingsScreen.tsx'

let status: number
let bodies: unknown[]

beforeEach(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  build.globalApiBaseUrl = build.regionalApiBaseUrl = 'https://one.test/'
  status = 200
  bodies = []
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    bodies.push(JSON.parse(String(body)))
    return Response.json({}, { status })
  })
  await preferences.open()
  currentUser.clear()
  currentUser.update({ pri_user_id: 1, username: 'Mira', is_shop: false })
  await render(
    <>
      <Stack>{null}</Stack>
      <Notices />
    </>,
  )
})

afterEach(() => void vi.unstubAllGlobals())

test('a refused setting shows its old value again, also one that was never chosen', async () => {
  void open(AppSettingsScreen)
  const likes = page.getByRole('switch', { name: 'Likes' })
  await likes.click()
  await expect.element(likes).not.toBeChecked()
  expect(bodies).toEqual([{ preferences: { notifications: { likes_enabled: false } } }])

  status = 400
  const wishes = page.getByRole('switch', { name: 'Wishes for your plants' })
  await wishes.click()
  await expect.element(page.getByText(/That didn’t work/)).toBeVisible()
  await expect.element(wishes).toBeChecked()

  await page.getByRole('button', { name: 'Not set' }).last().click()
  await page.getByRole('button', { name: 'Russia' }).click()
  await expect.poll(() => bodies.at(-1)).toEqual({ is_region_ru: true })
  await expect.element(page.getByRole('button', { name: 'Not set' }).last()).toBeVisible()
  expect(currentUser.preferences.region?.is_region_ru).toBeUndefined()
})

test('a name takes symbols at the cursor, refuses other letters and stays until it is saved', async () => {
  const closed = vi.fn()
  void open(UsernameEditor).then(closed)
  const field = page.getByRole('textbox')
  await expect.element(field).toHaveFocus()
  await userEvent.keyboard('{End}{ArrowLeft}')
  await page.getByRole('button', { name: '✿' }).click()
  await userEvent.keyboard('x')
  await expect.element(field).toHaveValue('Mir✿xa')
  await field.fill('Мира')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Use Latin letters only')
  await expect.element(field).toHaveValue('Mir✿xa')

  status = 400
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText('Something went wrong')).toBeVisible()
  await expect.element(field).toHaveValue('Mir✿xa')
  expect(currentUser.profile.username).toBe('Mira')

  status = 200
  await page.getByRole('button', { name: 'Save' }).click()
  await expect.poll(() => currentUser.profile.username).toBe('Mir✿xa')
  await expect.poll(() => closed).toHaveBeenCalled()
})
