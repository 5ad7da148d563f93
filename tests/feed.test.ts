import { afterAll, expect, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const post = (text: string) => page.getByRole('article').filter({ hasText: text, visible: true })
const inPost = (text: string, name: string) => post(text).getByRole('button', { name, exact: true })
const firstPost = 'Measured again'

test('a like and a bookmark are the same in the feed, on the page of the post and among the saved ones', async () => {
  await tap('Community')
  await inPost(firstPost, '8 likes').click()
  await inPost(firstPost, 'Saved').click()
  await tap('Saved')
  await inPost(firstPost, '9 likes').waitFor()
  await inPost(firstPost, '3 comments').click()
  await page.getByRole('heading', { name: 'Comments' }).waitFor()
  await inPost(firstPost, 'Saved').click()
  await tap('Back')
  await post(firstPost).waitFor({ state: 'detached' })
  await tap('All posts')
  await inPost(firstPost, '9 likes').waitFor()
  expect(await inPost(firstPost, 'Saved').getAttribute('aria-pressed')).toBe('false')
})

test('from a post one walks through the plants of its author, and wishes for one', async () => {
  await inPost(firstPost, 'Aiko Tanabe').click()
  await page.getByRole('button', { name: '6 plants' }).waitFor()
  await page
    .getByRole('button', { name: /^Monstera/ })
    .filter({ visible: true })
    .click()
  const shown = page.locator('section article:not([inert] *)')
  await shown.getByRole('heading', { name: 'Monstera' }).waitFor()
  await page.keyboard.press('ArrowUp')
  await shown.getByRole('heading', { name: 'Monstera' }).waitFor({ state: 'detached' })
  const name = await shown.getByRole('heading').innerText()
  await says(page, name, shown.getByRole('button', { name: 'Save', exact: true }).click())
  await shown.getByRole('button', { name: 'Saved', exact: true }).waitFor()
  await page.keyboard.press('Escape')
  await tap('Back')
  await tap('Home')
  await tap('Wishlist')
  await page.getByRole('article').filter({ hasText: name }).first().waitFor()
})

test('who opens a plant far down in the feed comes back to the same line', async () => {
  await page.keyboard.press('Escape')
  await tap('Community')
  const plant = inPost('Little flies around the pothos', 'Golden Pothos')
  await page.mouse.move(200, 400)
  while ((await plant.count()) === 0) {
    await page.mouse.wheel(0, 800)
    await page.waitForTimeout(100)
  }
  await plant.scrollIntoViewIfNeeded()
  const { y } = (await plant.boundingBox())!
  await plant.click()
  await page.getByRole('button', { name: 'Copy text: Golden Pothos' }).waitFor()
  await tap('Back')
  await plant.waitFor()
  expect(Math.abs((await plant.boundingBox())!.y - y)).toBeLessThan(2)
})
