import { afterAll, expect, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const nameField = () => page.getByRole('textbox', { name: 'Name' })
const alert = () => page.getByRole('alertdialog')

async function openForm() {
  await tap('My plants')
  await tap('New plant')
}

test('a new plant outlives a closed app and a lost connection, and is made once, with all its photos', async () => {
  await openForm()
  await page.getByRole('region', { name: 'Photos first' }).getByRole('button').click()
  await tap('Add photos of your plant')
  const chooser = page.waitForEvent('filechooser')
  await tap('Choose from gallery')
  const photos = Array(3).fill('lib/Resources/Images/PNG/png_alocasia_leaf.png')
  await says(page, 'Photos that can’t be read', (await chooser).setFiles([...photos, 'package.json']))
  await page.getByText('3 photos').waitFor()
  await tap('Next')
  await nameField().pressSequentially('Ceropegia')
  await page.reload()

  await openForm()
  await alert().getByText('Ceropegia').waitFor()
  await tap('Continue')
  expect(await nameField().inputValue()).toBe('Ceropegia')
  await tap('Next')
  // The connection breaks down after one photo, each time.
  let passing = 1
  await page.route('**/photos?*', route => (passing-- > 0 ? route.continue() : route.abort()))
  await tap('Save')
  await tap('Cancel')
  await page.reload()

  await openForm()
  await alert().getByText('2', { exact: true }).waitFor()
  await tap('Continue')
  // What has arrived is still there, so that nobody chooses it again.
  for (const way of ['Back', 'Back']) await tap(way)
  await page.getByText('3 photos').waitFor()
  for (const way of ['Next', 'Next']) await tap(way)
  passing = 1
  await tap('Save')
  await alert().getByRole('button', { name: 'Try again' }).waitFor()
  await page.unrouteAll()
  await says(page, 'Plant added!', tap('Try again'))
  await page.getByText('Plant added!').waitFor({ state: 'detached' })
  const tiles = page.getByRole('main').getByRole('article')
  expect(await tiles.first().textContent()).toBe('Ceropegia')
  expect(await tiles.getByText('Ceropegia').count()).toBe(1)
  await tap('Ceropegia')
  await page.getByRole('heading', { name: 'Photo album (3)' }).waitFor()
})

test('a full collection says so, and keeps what was typed', async () => {
  await page.route('**/api/plants', route =>
    route.fulfill({ status: 403, json: { detail: 'Max plants reached' } }),
  )
  await page.reload()
  await openForm()
  for (const step of ['photos', 'details', 'notes']) {
    if (step === 'details') await nameField().fill('Hoya')
    // Whoever taps twice skips no step.
    await page.getByRole('button', { name: step === 'notes' ? 'Save' : 'Next' }).dblclick()
  }
  await alert().getByText('Plants in the collection: 2000 / 2000').waitFor()
  await tap('Got it')
  await tap('Back')
  expect(await nameField().inputValue()).toBe('Hoya')
})
