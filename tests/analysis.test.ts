/*
 * Takes one signed-in page through a plant analysis, its effect on the day's tasks, and the
 * calculators without a connection. The tests share the page and run in order, so each goes back
 * to where the next begins, and what one changes on a plant stays changed.
 */
import { afterAll, expect, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const button = (name: string | RegExp) => page.getByRole('button', { name }).first()
/**
 * A locator is looked up anew at each use, so this one still works after the page was left and
 * opened again.
 */
const task = page.getByRole('checkbox', { name: 'Set up a watering schedule' })

test('an analysis goes on when its page is left, answers questions, and mends the care with one tap', async () => {
  await tap('My plants')
  await tap('Mystery cutting')
  await button('Plant health check').click()
  await page.getByText('3 analyses left').waitFor()
  // Holds back the request that starts the analysis until look() is called, so the progress text
  // is sure to be there both before and after the page is left. Other requests to that address
  // pass straight through.
  const { promise: isLooked, resolve: look } = Promise.withResolvers<void>()
  await page.route('**/ai-analysis', async route => {
    if (route.request().method() === 'POST') await isLooked
    await route.continue()
  })
  await button(/^Analyze plant/).click()
  const step = page.getByText(/^(Getting your plant|Checking the watering|Looking at light)/)
  await step.waitFor()
  await tap('Back')
  await button('Plant health check').click()
  await step.waitFor()
  look()
  await button(/^Health score/).waitFor()
  await page.getByText('2 analyses left').waitFor()

  const field = page.getByRole('textbox', { name: 'Ask about your plant' })
  await field.fill('When does it need   water?')
  await field.press('Enter')
  await page.getByText('When does it need water?').waitFor()
  await expect.poll(() => field.inputValue()).toBe('')

  await task.click()
  const mend = button('Water once a week')
  // The click is handed over as a promise already under way, so the message is looked for while it
  // runs and can't vanish unseen.
  await says(page, 'Your plant has been updated', mend.click())
  expect(await mend.isDisabled()).toBe(true)
  await tap('Back')
  await page.getByRole('region', { name: 'Watering' }).getByText('Every week').waitFor()
  await button('Plant health check').click()
  // Both the ticked task and the used button have to survive leaving the page, not just the moment
  // of the tap.
  await task.and(page.locator('[aria-checked=true]')).waitFor()
  expect(await mend.isDisabled()).toBe(true)
  await tap('Back')
  await tap('Back')
  await tap('Home')
})

test('what an analysis lets do is no longer due', async () => {
  // Reads the number after "Watering" on the button for today. Without one the count becomes NaN,
  // and the comparison at the end can't succeed.
  const due = async () => /Watering\s+(\d+)/.exec(await button(/^Today, /).innerText())?.[1]
  const before = Number(await due())
  await button(/^AI analysis/).click()
  await button(/^Asparagus Fern/).click()
  await says(page, 'Your plant has been updated', button('Mark as watered').click())
  await tap('Back')
  await expect.poll(due).toBe(String(before - 1))
})

test('the calculators work without a connection', async () => {
  // Cuts off the whole context, so the calculators have to open and count with what the app has
  // already loaded.
  await page.context().setOffline(true)
  await tap('Fertilizer calculator')
  await page.getByRole('textbox', { name: 'Can size' }).fill('3000')
  await page.getByText('60 drops').waitFor()
  await tap('Back')
  await tap('Soil mix calculator')
  await page.getByRole('textbox', { name: 'Diameter' }).fill('20')
  await page.getByRole('textbox', { name: 'Height' }).fill('18')
  // A cylinder 20 cm across and 18 cm high holds π · 10² · 18 ≈ 5655 cm³, rounded to 5.7 L.
  await page.getByText('5.7 L').waitFor()
  await page.context().setOffline(false)
})
