/*
 * Follows a person and stops again, and watches what this does to the list of collectors and to
 * the posts. Both are narrowed to those whom the user follows, so the person's card and posts must
 * come and go with it, without a reload.
 */
import { afterAll, expect, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

test('a person is found by half a name, followed, and seen among those whom the user follows', async () => {
  const card = page.getByRole('button', { name: /^Priya Raman/ })
  const posts = page.getByRole('article').filter({ hasText: 'Priya Raman' })
  // High enough for all of them at once.
  await page.setViewportSize({ width: 390, height: 5000 })
  await tap('Community')
  await tap('All collectors')
  await page.getByRole('button', { name: 'Following', exact: true }).last().click()
  // Somebody who is followed shows that the list has come. Before that, a count of 0 would prove
  // nothing.
  await page.getByRole('button', { name: /^Aiko Tanabe/ }).waitFor()
  expect(await card.count()).toBe(0)

  await tap('Search')
  await tap('Got it')
  await tap('Plants')
  await page.getByRole('menuitem', { name: 'People' }).click()
  // Reaches from the end of the first name into the second: Pr-iya R-aman.
  await page.getByRole('searchbox').fill('iya r')
  await card.click()
  await says(page, 'You now follow this person', tap('Follow back'))
  await tap('Back')
  await page.getByRole('searchbox').press('Escape')
  await card.waitFor()
  await tap('Posts')
  await posts.first().waitFor()

  await tap('All collectors')
  await card.click()
  await says(page, 'You no longer follow this person', page.locator('[data-followed]').click())
  await tap('Back')
  await card.waitFor({ state: 'detached' })
  await tap('Posts')
  await posts.first().waitFor({ state: 'detached' })
})
