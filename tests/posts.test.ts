import { afterAll, expect, test } from 'vitest'
import { openApp } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const picture = 'lib/Resources/Images/PNG/png_WateringCanSaturation.png'
const alert = page.getByRole('alertdialog')
const field = () => page.getByRole('textbox')

test('a post about a plant outlives a closed app, is published first, talked about, changed and deleted', async () => {
  await tap('My plants')
  await tap('Chinese Money Plant')
  await tap('Write a post about Chinese Money Plant')
  await field().fill('Why does it lean?')
  await tap('SOS')
  await tap('Add photo')
  const chooser = page.waitForEvent('filechooser')
  await tap('Choose from gallery')
  await (await chooser).setFiles(picture)
  await page.getByRole('img', { name: 'photo 1' }).or(page.locator('li img')).first().waitFor()
  // The text is kept when the app is left, the photo at once.
  await page.waitForTimeout(1500)
  await page.reload()

  await tap('Community')
  await tap('New post')
  await alert.getByText('Why does it lean?').waitFor()
  await alert.getByRole('button', { name: 'Continue' }).click()
  await field().fill('Why does it lean to the left?')
  await tap('Publish')

  const post = page.getByRole('article').filter({ hasText: 'Why does it lean to the left?' })
  await post.waitFor()
  expect(await page.getByRole('article').first().textContent()).toContain('Why does it lean to the left?')
  await post.getByRole('button', { name: '0 comments' }).click()
  await field().fill('Nobody?')
  await tap('Send')
  await page.getByText('Nobody?').waitFor()
  await tap('Reply')
  await field().fill('Thanks anyway')
  await tap('Send')
  await page.getByRole('button', { name: 'Hide replies' }).waitFor()
  await tap('Back')
  await post.getByRole('button', { name: '2 comments' }).waitFor()

  await post.getByRole('button', { name: 'More' }).click()
  await tap('Edit post')
  await field().fill('It was the window.')
  await tap('Save')
  const changed = page.getByRole('article').filter({ hasText: 'It was the window.' })
  await changed.getByRole('button', { name: 'More' }).click()
  await tap('Delete post')
  await alert.getByRole('button', { name: 'Delete' }).click()
  await changed.waitFor({ state: 'detached' })
})
