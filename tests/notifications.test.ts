/*
 * Lets one user like a plant while its owner looks on, and follows the news from banner to dot to
 * list. Both have a page with a sign-in of its own on the same backend. Later the owner's page
 * changes its user, to show that banners go to whoever is signed in there now.
 */
import { afterAll, expect, test } from 'vitest'
import { phone, signIn, signOut, startApp } from './app.ts'

const { address, browser, close } = await startApp()
afterAll(close)

const visit = async (name: string, path = '') => {
  const page = await browser.newPage(phone)
  await page.goto(address + path)
  await signIn(page, name)
  return page
}

test('a like is a banner with its owner at once, a dot until it was seen, and nothing once he has left', async () => {
  const mira = await visit('Mira Fernwood')
  const jonas = await visit('Jonas Lindqvist', '/p/1')
  const heart = jonas.getByRole('button', { name: / likes$/ }).first()
  const banner = mira.getByRole('status').getByRole('button')
  const bell = mira.getByRole('button', { name: 'Notifications' })
  const dot = bell.locator('span')
  await heart.click()
  // Two seconds are the limit for "at once".
  await banner.filter({ hasText: 'Jonas Lindqvist liked your plant Peperomia' }).click({ timeout: 2000 })
  await mira.getByRole('heading', { name: 'Peperomia', level: 2 }).waitFor()
  await mira.getByRole('button', { name: 'Back' }).click()

  await mira.getByRole('button', { name: /^Latest notification.*Jonas Lindqvist/s }).waitFor()
  await dot.waitFor()
  await bell.click()
  await mira.getByRole('button', { name: /^Jonas Lindqvist liked your plant Peperomia/ }).click()
  await mira.getByRole('heading', { name: 'Peperomia', level: 2 }).waitFor()
  await mira.getByRole('button', { name: 'Back' }).click()
  // The first Back leaves the plant, the second the list. Then the dot must be gone.
  await mira.getByRole('button', { name: 'Back' }).click()
  await dot.waitFor({ state: 'detached' })

  await signOut(mira)
  await signIn(mira, 'Aiko Tanabe')
  await mira.getByRole('button', { name: /^Latest notification/ }).waitFor()
  // Undone and done again it tells once more, but not here: here one hears what happens to Aiko.
  await heart.click()
  await heart.click()
  // Counting doesn't wait, so a wrong banner gets a second to appear.
  await jonas.waitForTimeout(1000)
  expect(await banner.count()).toBe(0)
  await jonas.getByRole('button', { name: /Aiko Tanabe/ }).click()
  // Only a heart that is not pressed yet will do: a click on a pressed one would take the like
  // back.
  await jonas.getByRole('button', { name: /^\d+ likes$/, pressed: false }).click()
  await banner.filter({ hasText: 'Jonas Lindqvist liked your plant Peperomia' }).waitFor()
})
