/*
 * Follows one account over two devices, from changed name, picture and settings to its deletion,
 * and then looks from a third device for anything left. All devices are pages of one browser
 * against one backend, and the steps build on each other: the settings and picture address read
 * midway are compared later.
 */
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { openSignInCard, phone, signIn, startApp } from './app.ts'

const { address, browser, close } = await startApp()
afterAll(close)

const visit = async () => {
  // A context of its own keeps storage apart, so each visit is a new device that nobody has signed
  // in on.
  const page = await (await browser.newContext(phone)).newPage()
  await page.goto(address)
  return page
}

const switches = async (page: Page) =>
  Promise.all((await page.getByRole('switch').all()).map(control => control.isChecked()))

test('name, picture and settings follow to another device, and nothing outlives the account', async () => {
  const page = await visit()
  const other = await visit()
  await signIn(page)
  await signIn(other)
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last()
  // Seen before the settings change, so that its absence after the reload means something.
  await other.getByText('Watering').waitFor()

  await button('App settings').click()
  await button('Account').click()
  await button('Change username').click()
  await page.getByRole('textbox', { name: 'Change username' }).fill('Mira')
  await button('✿').click()
  await button('Save').click()
  await button('Change profile photo').click()
  // Listening starts before the click, as the event could otherwise pass unheard; the same goes
  // for the responses and the popup below.
  const chooser = page.waitForEvent('filechooser')
  await button('Choose from gallery').click()
  await (await chooser).setFiles('lib/Resources/Images/PNG/png_alocasia_leaf.png')
  const isUploaded = page.waitForResponse('**/users/me/photo')
  await button('Done').click()
  await isUploaded
  await button('Back').click()
  await button('App settings').click()
  await page.getByRole('switch', { name: 'Today’s care' }).waitFor()
  // Flips each switch, waiting for its save before the next, so each wait belongs to its own
  // request and the other device reloads only after the last one is stored.
  for (const control of await page.getByRole('switch').all()) {
    const isSaved = page.waitForResponse('**/users/me')
    await control.click()
    await isSaved
  }
  const settings = await switches(page)
  await button('Back').click()

  await other.reload()
  await other.getByRole('heading', { name: 'Mira✿' }).waitFor()
  await other.getByText('Watering').waitFor({ state: 'detached' })
  // Kept for after the deletion: the same address, fetched outside the browser, answers 200 now
  // and has to answer 404 then.
  const picture = (await other.locator('header img').first().getAttribute('src'))!
  expect((await fetch(picture)).status).toBe(200)
  await other.getByRole('button', { name: 'App settings' }).click()
  await other.getByRole('button', { name: 'Account', exact: true }).waitFor()
  await other.getByRole('button', { name: 'App settings' }).click()
  await other.getByRole('switch').first().waitFor()
  expect(await switches(other)).toEqual(settings)

  await button('Account').click()
  await button('Delete account').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Delete account' }).click()
  await button('Skip').click()
  await page.getByRole('textbox', { name: 'Account ID' }).fill('1')
  await button('Delete').click()
  // The checkbox stands on the sign-in card, so seeing it means that the device is signed out. The
  // other device finds out when it reloads.
  await page.getByRole('checkbox').waitFor()
  await other.reload()
  await other.getByRole('checkbox').waitFor()
  expect((await fetch(picture)).status).toBe(404)

  const next = await visit()
  await openSignInCard(next)
  await next.getByRole('checkbox').check()
  const opened = next.waitForEvent('popup')
  await next.getByRole('button', { name: /google/i }).click()
  const accounts = await opened
  // Waits for another account first, because count() doesn't wait and would also give 0 for a list
  // that is still empty.
  await accounts.getByRole('button', { name: 'Jonas Lindqvist' }).waitFor()
  expect(await accounts.getByRole('button', { name: /Mira/ }).count()).toBe(0)

  // A name typed in by hand leads to a new account, which has to start without plants.
  await accounts.getByRole('textbox').fill('Jürgen')
  await accounts.getByRole('textbox').press('Enter')
  await next.getByRole('heading', { name: 'Jürgen' }).waitFor()
  await next.getByRole('button', { name: 'Add your first plant' }).waitFor()
})
