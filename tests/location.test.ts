/*
 * Gives a plant a place in one long walk: an address is searched and saved under a name of its
 * own, the picker is left, and a second visit takes the place by that name. The steps build on
 * each other.
 */
import { afterAll, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

test('an address is typed, kept under a name, and from then on two taps away', async () => {
  await tap('My plants')
  await tap('Chinese Money Plant')
  await tap('No location added')
  await page.getByRole('button', { name: /^Selected place/ }).click()
  await page.getByRole('searchbox').fill('berl')
  await page.getByRole('button', { name: /^Berlin/ }).click()
  await page.getByRole('button', { name: 'Save this place for quick access' }).click()
  // Where it is kept it can still be another one.
  await page.getByRole('button', { name: /^Selected place/ }).click()
  await page.getByRole('searchbox').fill('linden')
  await page.getByRole('button', { name: /^Lindenweg/ }).click()
  await tap('My own name')
  await page.getByRole('textbox').fill('Greenhouse')
  await says(page, 'Place saved', tap('Save'))
  // Leaves without selecting, so the plant still has no location on the next line.
  await tap('Cancel')

  await tap('No location added')
  await page.getByRole('button', { name: /^Greenhouse/ }).click()
  await tap('Select')
  // With the picker gone, the address can only be found on the page below.
  await page.getByRole('application').waitFor({ state: 'detached' })
  await page.getByText(/Lindenweg/).waitFor()
})
