/*
 * Checks the kit page of a Vite dev server for faults, first as a whole and then with what each
 * path of button names opens on it. One page, made by the first test that needs it, serves all
 * tests. So a test has to leave it closed again, and only the height is set anew each time.
 */
import type { Browser, Page } from 'playwright-core'
import { createServer, type ViteDevServer } from 'vite'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openBrowser, phone } from './app.ts'
import { findFaults } from './findFaults.ts'

/** The buttons that lead to each sheet, dialog, menu, picker and page of the kit. */
const ways: (string | RegExp)[][] = [
  ['Question'],
  ['Everything at once'],
  ['Notes'],
  ['400 in two columns'],
  ['Nothing comes'],
  [/^Planting date/],
  ['From today, up to 90 days', /^Start: /],
  ['Up to 180 days'],
  ['Choose'],
  ['Long'],
  ['Drawer'],
  ['Actions'],
  ['Menu'],
  ['Delete account'],
  ['Update'],
  ['Survey'],
  ['Report'],
  ['Draft found'],
  ['Leave the form'],
  ['Confetti'],
  ['Over a page', 'Work'],
  ['Over a page', 'Upload'],
  ['Anywhere'],
  ['Add photos'],
]

let server: ViteDevServer
let browser: Browser

beforeAll(async () => {
  // Only the sources have this page.
  server = await createServer({
    logLevel: 'error',
    server: { port: 0, hmr: false, watch: null },
  })
  // The port is chosen here, so the address can be read from resolvedUrls only afterwards.
  await server.listen()
  browser = await openBrowser()
})
// Either is still undefined if the start failed before it.
afterAll(() => Promise.all([browser?.close(), server?.close()]))

test('everybody can read and use the pieces of the kit', async () => {
  expect(await findFaults(await openKit(12_000))).toEqual([])
})

for (const way of ways) {
  test(`everybody can read and use what opens with ${way.join(', ')}`, async () => {
    const kit = await openKit(1600)
    for (const name of way) await kit.getByRole('button', { name, exact: true }).click()
    await kit.locator('[inert] > main').waitFor({ state: 'attached' })
    const faults = await findFaults(kit)
    // Closed before the comparison: a fault would otherwise end the test with the sheet still
    // open, in the way of the next one.
    await closeAll(kit)
    expect(faults).toEqual([])
  })
}

let page: Page | undefined

/** One page for all tests. What is out of view is not checked. */
async function openKit(height: number): Promise<Page> {
  if (!page) {
    page = await browser.newPage({ ...phone, reducedMotion: 'reduce' })
    await page.route('**/api/app/settings*', route => route.fulfill({ json: {} }))
    await page.goto(`${server.resolvedUrls!.local[0]}kit`)
    await page.getByRole('heading', { name: 'The kit' }).waitFor()
  }
  await page.setViewportSize({ width: 390, height })
  return page
}

async function closeAll(page: Page) {
  // As a string the import is left to the browser, which gets the module from the dev server.
  await page.evaluate('import("/ui/navigation/navigation.ts").then(stack => stack.closeAll())')
  await page.locator(':not([inert]) > main').waitFor()
}
