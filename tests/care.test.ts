import { afterAll, expect, test } from 'vitest'
import { openApp, says } from './app.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const section = (name: string) => page.getByRole('region', { name })
const today = () => page.getByRole('button', { name: /^Today, / })
const dueToday = async (kind: string) =>
  Number(new RegExp(`${kind}\\s+(\\d+)`).exec(await today().innerText())?.[1] ?? 0)

test('care that is due leaves home page and calendar once it is done, wherever that was', async () => {
  const [fertilizing, repotting] = [await dueToday('Fertilizing'), await dueToday('Repotting')]
  await tap('My plants')
  await tap('Chinese Money Plant')
  await tap('Fertilizing')
  for (const kind of ['Fertilizing', 'Repotting']) {
    if (kind === 'Repotting') await section(kind).getByRole('button').click()
    await section(kind).getByRole('button', { name: 'Last done' }).click()
    const calendar = page.getByRole('dialog')
    await calendar.getByRole('button', { pressed: true }).press('ArrowUp')
    await page.keyboard.press('Enter')
    await calendar.getByRole('button', { name: 'Done' }).click()
    await calendar.waitFor({ state: 'detached' })
  }
  await tap('Save')
  await section('Fertilizing').getByText('7 days ago').waitFor()
  await tap('Back')
  await tap('Home')
  await expect.poll(() => dueToday('Fertilizing')).toBe(fertilizing + 1)
  expect(await dueToday('Repotting')).toBe(repotting + 1)

  const loaded = page.waitForResponse('**/plants/tasks')
  await today().click()
  await loaded
  const task = (kind: string) => page.getByRole('checkbox', { name: `${kind}: Chinese Money Plant` })
  await task('Fertilizing').click()
  await task('Fertilizing').waitFor({ state: 'detached' })
  await page.mouse.wheel(0, 1000)
  await tap('Chinese Money Plant')
  expect(await section('Fertilizing').getByRole('checkbox').isChecked()).toBe(true)
  await says(page, 'Repotted', section('Repotting').getByRole('checkbox').click())
  await tap('Care history')
  expect(await page.getByRole('article').first().innerText()).toMatch(/Fertilizing[^]*Repotting/)
  await tap('Back')
  await tap('Back')
  await task('Repotting').waitFor({ state: 'detached' })
  await tap('Back')
  await expect.poll(() => dueToday('Fertilizing')).toBe(fertilizing)
  expect(await dueToday('Repotting')).toBe(repotting)
})

test('what was ticked by mistake is due again everywhere, and leaves the history', async () => {
  const watering = await dueToday('Watering')
  const due = page.getByRole('checkbox', { name: /^Watering: / })
  await today().click()
  await tap('Mark all: Watering')
  // What has the focus doesn't go.
  await page.getByRole('button', { name: 'Undo' }).focus()
  await due.first().waitFor({ state: 'detached' })
  await tap('Undo')
  await expect.poll(() => due.count()).toBe(watering)

  await tap('Boston Fern')
  const box = section('Watering').getByRole('checkbox')
  await says(page, 'Watered', box.click())
  await tap('Care history')
  const latest = page.getByRole('article').first()
  const done = await latest.innerText()
  expect(done).toContain('Watering')
  await tap('Undo')
  await expect.poll(() => latest.innerText()).not.toBe(done)
  await tap('Back')
  await expect.poll(() => box.isChecked()).toBe(false)
  await tap('Back')
  await expect.poll(() => due.count()).toBe(watering)
  await tap('Back')
  await expect.poll(() => dueToday('Watering')).toBe(watering)
})

test('the list for whoever waters has each care as often as it returns', async () => {
  await today().click()
  await tap('Today')
  const calendar = page.getByRole('dialog')
  await calendar.getByRole('button', { pressed: true }).press('Enter')
  for (const key of ['ArrowDown', 'ArrowDown', 'Enter']) await page.keyboard.press(key)
  await calendar.getByRole('button', { name: 'Done' }).click()
  await calendar.waitFor({ state: 'detached' })
  await tap('Share')
  await page.getByText('Plant care').first().waitFor()
  const texts = await page.locator('svg text').allTextContents()
  expect(texts.filter(text => text === 'Boston Fern').length).toBeGreaterThan(2)
  await tap('Back')
  await tap('Back')
})

test('whoever comes back to the app in another time zone has the days of that place', async () => {
  const browserItself = await page.context().newCDPSession(page)
  await browserItself.send('Emulation.setTimezoneOverride', { timezoneId: 'America/New_York' })
  const told = page.waitForRequest(request => Boolean(request.postData()?.includes('America/New_York')))
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await told
  await page.waitForResponse('**/plants/tasks')
})

test("the day's care that could not be loaded comes with the connection", async () => {
  const context = page.context()
  await context.setOffline(true)
  const failed = page.waitForEvent('requestfailed', request => request.url().endsWith('/plants/tasks'))
  await tap('My plants')
  await tap('Home')
  await failed
  const loaded = page.waitForResponse('**/plants/tasks')
  await context.setOffline(false)
  await loaded
})
