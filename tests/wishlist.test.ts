import type { Browser, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openBrowser, phone, signIn, startServer } from './app.ts'

let server: Awaited<ReturnType<typeof startServer>>
let browser: Browser
let page: Page

beforeAll(async () => {
  ;[server, browser] = await Promise.all([startServer(), openBrowser()])
  page = await browser.newPage(phone)
  await page.goto(server.address)
  await signIn(page)
})
afterAll(() => Promise.all([browser?.close(), server?.close()]))

const tap = (name: string) => page.getByRole('button', { name, exact: true }).first().click()
const nameField = () => page.getByRole('textbox', { name: 'Name' })

test('a wish with a photo is renamed, comes true, becomes a plant and is deleted', async () => {
  await tap('My wishlist')
  await tap('Add wish')
  await nameField().fill('Wax plant')
  await page.getByRole('textbox', { name: 'Description' }).fill('With long hair')
  await tap('Add photo')
  const chooser = page.waitForEvent('filechooser')
  await tap('Choose from gallery')
  await (await chooser).setFiles('lib/Resources/Images/PNG/png_WateringCanSaturation.png')
  await page.getByRole('img', { name: 'photo 1' }).waitFor()
  await tap('Add to wishlist')

  await page.getByRole('button', { name: 'Wax plant' }).click()
  await page.getByRole('button', { name: 'photo 1' }).waitFor()
  await nameField().fill('Hoya linearis')
  await tap('Save')
  await page.getByRole('button', { name: 'Save', disabled: true }).waitFor()
  await tap('Back')
  await page.getByRole('checkbox', { name: 'Hoya linearis' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Add' }).click()
  await tap('Select')
  expect(await nameField().inputValue()).toBe('Hoya linearis')
  await tap('Next')
  const notes = page.getByRole('textbox', { name: 'Notes', exact: true })
  expect(await notes.inputValue()).toBe('With long hair')
  await tap('Back')
  await tap('Close')

  await page.getByRole('button', { name: 'Hoya linearis' }).click()
  await tap('Delete wish')
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click()
  await page.getByRole('checkbox', { name: 'Hoya linearis' }).waitFor({ state: 'detached' })
  await page.getByRole('button', { name: 'Back' }).click()
})

test("a plant from another's collection becomes a wish that is found under its owner", async () => {
  await tap('My plants')
  await tap('Search')
  await page.getByRole('searchbox').fill('maidenhair')
  await page.getByRole('heading', { name: 'In other collections' }).waitFor()
  await page.getByRole('button', { name: 'Maidenhair Fern' }).last().click()
  await tap('More')
  await tap('Add to wishlist')
  await page.getByText('Added to your wishlist').waitFor()
  await tap('Back')
  await tap('Home')
  await tap('My wishlist')
  await tap('Search')
  await page.getByRole('searchbox').fill('maidenhair')
  await page.getByText('Found: 1').waitFor()
  await page.getByRole('button', { name: 'Maidenhair Fern Sofia Marchetti' }).waitFor()
})
