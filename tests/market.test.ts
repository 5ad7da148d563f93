/*
 * Plays a buyer and then a seller in the market, on one page and signed in once. The second test
 * begins where the first one ends, so their order matters and the last Back of the first belongs
 * to it.
 */
import { afterAll, expect, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * The last match, as pages below may have a heading of the same name.
 */
const heading = (name: RegExp) => page.getByRole('heading', { name }).last()
test('a buyer finds an ad by its name, reads on to the next one, and has it among the saved ones', async () => {
  await tap('Market')
  await tap('Search')
  await page.keyboard.type('monstera')
  const [first, second] = [/^Monstera top cutting/, /^Monstera Albo/].map(name => button(name).last())
  // Once an ad that doesn't fit is gone, the search has taken effect and the clicks below meet its
  // results.
  await button(/^Boston fern/).waitFor({ state: 'hidden' })
  await first!.click()
  await page.getByText('Swipe to see more ads').click()
  await page.keyboard.press('ArrowRight')
  await heading(/^Monstera Albo/).waitFor()
  // It was saved before, and now no longer is.
  await button('Save').last().click()
  await tap('Back')
  await second!.waitFor()
  await tap('Close')
  await tap('Saved ads')
  await heading(/^Saved ads/).waitFor()
  await button(/^Monstera top cutting/)
    .last()
    .waitFor()
  // Counting doesn't wait, so the ad that must be there is awaited first. Hidden matches on other
  // pages don't count.
  expect(
    await button(/^Monstera Albo/)
      .filter({ visible: true })
      .count(),
  ).toBe(0)
  await tap('Back')
})

test('a seller publishes an ad with its photo, changes the price and takes it down', async () => {
  await button(/^My ads/).click()
  await tap('Create ad')
  await tap('Rooted cutting')
  await tap('Next')
  await page.getByRole('textbox', { name: 'Title' }).fill('Three hoya cuttings')
  await tap('Next')
  // Typed with a decimal comma, 1500,5 is shown further down as 1 500.5 $.
  await page.getByRole('textbox', { name: 'Price' }).fill('1500,5')
  await tap('USD $')
  await tap('Next')
  await tap('Next')
  await tap('Add photos of your plant')
  // The waiting starts together with the tap, or the chooser could open before anybody listens.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap('Choose from gallery')])
  await chooser.setFiles('lib/Resources/Images/PNG/png_WateringCanSaturation.png')
  await tap('Save')
  await button(/^Selling Three hoya cuttings/).click()
  await heading(/^Three hoya cuttings/).waitFor()
  await page.getByText('1 500.5 $').last().waitFor()

  await button('Edit').last().click()
  await page.getByRole('textbox', { name: 'Price' }).fill('9')
  await says(page, 'Changes saved', button('Save').last().click())
  // Exact, because a price such as 19 $ would contain this one.
  await page.getByText('9 $', { exact: true }).last().waitFor()
  await button('Delete').last().click()
  await says(
    page,
    'Ad deleted',
    page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click(),
  )
  await button('Create ad').waitFor()
  await button(/^Selling Three hoya cuttings/).waitFor({ state: 'detached' })
})
