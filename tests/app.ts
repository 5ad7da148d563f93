import { cpSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type BrowserContextOptions, type Page } from 'playwright-core'
import { startBackend } from '../backend/server.ts'
import type { Settings } from '../backend/settings.ts'
import { findChromium } from '../tools/chromium.mjs'

/** A phone's screen and fingers. */
export const phone: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  hasTouch: true,
  isMobile: true,
  locale: 'en-US',
  colorScheme: 'light',
}

/** The backend with a data folder of its own, which goes with it. */
export async function startServer(settings: Partial<Settings> = {}) {
  const data = mkdtempSync(join(tmpdir(), 'frondaria-'))
  // Filled for all tests at once; else the backend does it now.
  if (process.env.COMMUNITY) cpSync(process.env.COMMUNITY, data, { recursive: true })
  const backend = await startBackend({ data, port: 0, analysisSeconds: 0, ...settings })
  return {
    address: backend.address,
    async close() {
      await backend.close()
      rmSync(data, { recursive: true, force: true })
    },
  }
}

export const openBrowser = () => chromium.launch({ executablePath: findChromium() })

/** Past the introduction, which comes at the first start and not after a sign-out. */
export async function openSignInCard(page: Page): Promise<void> {
  await page.getByRole('checkbox').waitFor()
  // Whoever taps while one page fades into the other would scroll the introduction.
  await page.evaluate(() => document.activeViewTransition?.finished)
  const skip = page.getByRole('button', { name: 'Skip' })
  if (!(await skip.isVisible())) return
  const arrived = page.evaluate(
    () =>
      new Promise(resolve => document.addEventListener('scrollend', resolve, { capture: true, once: true })),
  )
  await skip.click()
  await arrived
}

/** Into the shell. */
export async function signIn(page: Page, name?: string): Promise<void> {
  await chooseAccount(page, name)
  await page.getByRole('navigation').waitFor()
}

/** The way to the provider and back. */
export async function chooseAccount(page: Page, name = 'Mira Fernwood'): Promise<void> {
  await openSignInCard(page)
  await page.getByRole('checkbox').check()
  const opened = page.waitForEvent('popup')
  await page.getByRole('button', { name: /google/i }).click()
  await (await opened).getByRole('button', { name }).click()
}

/** The backend, and a browser to visit it with. */
export async function startApp() {
  const [server, browser] = await Promise.all([startServer(), openBrowser()])
  return {
    address: server.address,
    browser,
    close: () => Promise.all([browser.close(), server.close()]),
  }
}

/** The app on the phone of a signed-in user. */
export async function openApp() {
  const { address, browser, close } = await startApp()
  const page = await browser.newPage(phone)
  await page.goto(address)
  await signIn(page)
  return {
    page,
    tap: (name: string) => page.getByRole('button', { name, exact: true }).first().click(),
    close,
  }
}

/**
 * Does something and sees what is said about it. A message goes by itself, and a busy machine may take that long to
 * answer one tap, so the page itself looks for it from the start.
 */
export async function says(page: Page, message: string, action: Promise<unknown>): Promise<void> {
  const isSaid = (text: string) =>
    [...document.querySelectorAll('[role=status], [role=alert]')].some(bar => bar.textContent.includes(text))
  await Promise.all([page.waitForFunction(isSaid, message), action])
}

export async function signOut(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'App settings' }).click()
  await page.getByRole('button', { name: 'Account', exact: true }).click()
  await page.getByRole('button', { name: 'Sign out' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click()
}
