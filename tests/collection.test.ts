import type { Page } from 'playwright-core'
import { afterAll, beforeEach, expect, test } from 'vitest'
import { phone, says, signIn, startApp } from './app.ts'

const { address, browser, close } = await startApp()
afterAll(close)

let page: Page

beforeEach(async () => {
  page = await browser.newPage(phone)
  await page.goto(address)
  await signIn(page)
  await press('My plants')
})

const button = (name: string | RegExp) => page.getByRole('button', { name })
const press = (name: string | RegExp) => button(name).click()

/** Fills in the form for a new plant, up to its last button. */
async function fillIn(name: string) {
  await press('New plant')
  await page.getByRole('region', { name: 'Details first' }).getByRole('button').or(button('Next')).click()
  await page.getByRole('textbox', { name: 'Name' }).fill(name)
  await press('Next')
  await press('Next')
  await press('Add photos of your plant')
  const chooser = page.waitForEvent('filechooser')
  await press('Choose from gallery')
  await (await chooser).setFiles('lib/Resources/Images/PNG/png_alocasia_leaf.png')
  await page.getByText('1 photo').waitFor()
}

async function search(text: string) {
  await press('Search')
  await page.getByRole('searchbox').fill(text)
}

// First, since the next one adds plants.
test('whoever ends a search is back where he was', async () => {
  const plant = button('Snake Plant, Laurentii')
  await button('Boston Fern').hover()
  const scrolled = page.evaluate(
    () =>
      new Promise(resolve => document.addEventListener('scrollend', resolve, { capture: true, once: true })),
  )
  await page.mouse.wheel(0, 1500)
  await scrolled
  const place = await plant.boundingBox()
  await search('fern')
  await plant.waitFor({ state: 'hidden' })
  await page.keyboard.press('Escape')
  await expect.poll(() => plant.boundingBox()).toEqual(place)
})

test('a new plant is found, put into a new album and taken out, and outlives the album', async () => {
  await fillIn('Hoya kerrii')
  await says(page, 'Plant added!', press('Save'))

  await search('kerrii')
  await press('Hoya kerrii')
  await page.getByRole('heading', { name: 'Photo album (1)' }).waitFor()
  await press('Add to albums')
  await press('Create album')
  const naming = page.getByRole('dialog', { name: 'Create album' })
  await naming.getByRole('textbox').fill('Window')
  await naming.getByRole('button', { name: 'Create album' }).click()
  await press('Save')
  await press(/^Window/)

  const chooseInMenu = async (name: string) => {
    await page.getByRole('banner').getByRole('button', { name: 'Manage' }).click()
    const menu = page.getByRole('dialog', { name: 'Actions' })
    await menu.getByRole('button', { name }).click()
    await menu.waitFor({ state: 'hidden' })
  }
  await chooseInMenu('Remove from album')
  await press('Hoya kerrii')
  await press('Remove from album')
  await page.getByText('No plants in this album yet').waitFor()
  await chooseInMenu('Delete album')
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click()
  await page.getByRole('heading', { name: 'Photo album (1)' }).waitFor()
  await button(/^Window/).waitFor({ state: 'detached' })

  await page.reload()
  await press('My plants')
  await search('kerrii')
  await button('Hoya kerrii').waitFor()
})
