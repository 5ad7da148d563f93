import { afterAll, expect, test } from 'vitest'
import { phone, signIn, signOut, startApp } from './app.ts'

const { address, browser, close } = await startApp()
afterAll(close)

test('all tabs of a browser belong to the same user', async () => {
  const context = await browser.newContext(phone)
  const [one, other] = [await context.newPage(), await context.newPage()]
  await Promise.all([one.goto(address), other.goto(address)])
  await signIn(one)
  await other.getByRole('heading', { name: 'Mira Fernwood' }).waitFor()

  await signOut(other)
  await one.getByRole('checkbox').waitFor()
})

/** Stands in the page, beside what the test puts there. */
declare function refuse(): never

test.each([
  ['storage', () => Object.defineProperty(window, 'localStorage', { get: refuse })],
  ['database', () => Object.defineProperty(IDBFactory.prototype, 'open', { value: refuse })],
])('a browser that refuses its %s lets people in all the same', async (_, refuseIt) => {
  const page = await (await browser.newContext(phone)).newPage()
  await page.addInitScript(`function refuse() { throw new DOMException('denied', 'SecurityError') }`)
  await page.addInitScript(refuseIt)
  await page.goto(address)
  await signIn(page)
  await page.getByRole('heading', { name: 'Mira Fernwood' }).waitFor()
})

test("signs in again after the browser's data was cleared under the open app, and stays signed in", async () => {
  const page = await (await browser.newContext(phone)).newPage()
  await page.goto(address)
  await signIn(page)
  const browserData = await page.context().newCDPSession(page)
  await browserData.send('Storage.clearDataForOrigin', { origin: address, storageTypes: 'all' })
  await signOut(page)
  await signIn(page)
  await page.reload()
  await page.getByRole('heading', { name: 'Mira Fernwood' }).waitFor()
})

test("the provider's way back leads into the app when no page waits for it", async () => {
  const page = await (await browser.newContext(phone)).newPage()
  await page.goto(`${address}/sign-in`)
  await page.getByRole('checkbox').waitFor()
  expect(new URL(page.url()).pathname).toBe('/')
})

test('a page that an update has taken from under the open app offers to load that anew', async () => {
  const page = await (await browser.newContext(phone)).newPage()
  await page.goto(address)
  await signIn(page)
  await page.route('**/assets/NotificationsScreen-*.js', route => route.fulfill({ status: 404 }))
  await page.route(`${address}/`, route =>
    route.fulfill({ body: '<script src="/assets/newer.js"></script>' }),
  )
  await page.getByRole('button', { name: 'Notifications' }).click()
  const offer = page.getByRole('alertdialog').getByRole('button', { name: 'Try again' })
  await offer.waitFor()
  await page.unrouteAll()
  await Promise.all([page.waitForEvent('load'), offer.click()])
  await page.getByRole('button', { name: 'Notifications' }).click()
  await page.getByRole('heading', { name: 'Notifications' }).waitFor()
})

test('the browser takes no swipe for a step back', async () => {
  const page = await (await browser.newContext(phone)).newPage()
  await page.goto(address)
  await signIn(page)
  const wentBack = page.evaluate(
    () =>
      new Promise(resolve => {
        addEventListener('popstate', () => resolve(true))
        setTimeout(() => resolve(false), 1000)
      }),
  )
  const hand = await page.context().newCDPSession(page)
  const touch = (type: string, ...xs: number[]) =>
    hand.send('Input.dispatchTouchEvent', { type, touchPoints: xs.map(x => ({ x, y: 600 })) } as never)
  await touch('touchStart', 60)
  for (const x of [130, 200, 270, 340]) await touch('touchMove', x)
  await touch('touchEnd')
  expect(await wentBack).toBe(false)
})
