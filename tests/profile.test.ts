import { afterAll, expect, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const shown = (name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).first()

test('the own numbers and tools are there without a connection, and a hidden strip comes back when that is refused', async () => {
  const strip = page.getByRole('heading', { name: 'Recently updated collections' })
  await strip.waitFor()
  // The app starts with its configuration only.
  await page.route(/api\/(?!app\/settings)/, route => route.abort())
  await strip.locator('..').getByRole('button', { name: 'More' }).click()
  await says(page, 'No connection', tap('Hide'))
  await strip.waitFor()

  await page.reload()
  await page.getByRole('heading', { name: 'Mira Fernwood' }).waitFor()
  await shown(/38\s*plants/).waitFor()
  await shown('Wishlist').waitFor()
  expect(await page.getByText('Add your first plant').count()).toBe(0)
  await page.unrouteAll()
})

test('a post leads to its author, and a walk through his plants back to where it began', async () => {
  await page.reload()
  await tap('Community')
  await shown('Aiko Tanabe').click()
  await shown('plants').click()
  const plant = shown(/^Monstera/)
  // Until the page has come to rest.
  const top = async () => (await plant.boundingBox())?.y
  let place = await top()
  await expect.poll(async () => place === (place = await top())).toBe(true)
  await plant.click()
  await page.getByText('Swipe up for the next plant').waitFor()
  await page.keyboard.press('Escape')
  await expect.poll(top).toBe(place)
  await tap('Back')
})

test('what is added on the own page stands first there', async () => {
  await tap('My profile')
  await tap('Add')
  await page.getByRole('menuitem', { name: 'New plant' }).click()
  await page.getByRole('region', { name: 'Details first' }).getByRole('button').click()
  await page.getByRole('textbox', { name: 'Name' }).fill('Hoya kerrii')
  await tap('Next')
  await tap('Next')
  await says(page, 'Plant added!', tap('Save'))
  await tap('My profile')
  const places = ['Hoya kerrii', /^Monstera Thai/].map(name => shown(name).boundingBox())
  const [added, next] = await Promise.all(places)
  expect([added!.x, added!.y]).toEqual([0, next!.y])
})
