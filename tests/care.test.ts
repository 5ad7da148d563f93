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
    await section(kind).getByRole('button').click()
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
  await tap('Chinese Money Plant')
  expect(await section('Fertilizing').getByRole('checkbox').isChecked()).toBe(true)
  await section('Repotting').getByRole('checkbox').click()
  await page.getByText('Repotted').waitFor()
  await tap('Care history')
  expect(await page.getByRole('article').first().innerText()).toMatch(/Fertilizing[^]*Repotting/)
  await tap('Back')
  await tap('Back')
  await task('Repotting').waitFor({ state: 'detached' })
  await tap('Back')
  await expect.poll(() => dueToday('Fertilizing')).toBe(fertilizing)
  expect(await dueToday('Repotting')).toBe(repotting)
})
