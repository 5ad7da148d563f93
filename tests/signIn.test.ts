import { afterAll, expect, test } from 'vitest'
import { chooseAccount, openSignInCard, phone, says, signIn, signOut, startApp } from './app.ts'

const { address, browser, close } = await startApp()
afterAll(close)

const visit = async (options = {}) => {
  const context = await browser.newContext({ ...phone, ...options })
  const page = await context.newPage()
  await page.goto(address)
  await openSignInCard(page)
  return page
}

test('signs in, moves between the tabs, is still there after a reload, and leaves', async () => {
  const page = await visit()
  await page.getByRole('button', { name: 'Continue with Google' }).click({ force: true })
  expect(page.context().pages()).toHaveLength(1)
  // What still shakes can't be tapped.
  await page
    .locator('label')
    .evaluate(agreement => Promise.all(agreement.getAnimations().map(({ finished }) => finished)))

  await signIn(page)
  await page.getByRole('heading', { name: 'Mira Fernwood' }).waitFor()
  await page.getByRole('button', { name: 'Community' }).click()
  await page.getByRole('heading', { name: 'Community' }).waitFor()

  const bar = (await page.getByRole('navigation').boundingBox())!
  await page.mouse.move(bar.x + bar.width * 0.7, bar.y + 30)
  await page.mouse.down()
  await page.mouse.move(bar.x + bar.width * 0.9, bar.y + 30, { steps: 5 })
  await page.mouse.up()
  await page.getByRole('button', { name: /^My ads/ }).waitFor()

  await page.reload()
  await page.getByRole('heading', { name: 'Mira Fernwood' }).waitFor()
  await signOut(page)
  await page.getByRole('checkbox').waitFor()
  await page.reload()
  await page.getByRole('checkbox').waitFor()
})

test('a link to a plant opens it after the sign-in, and not again when the page is loaded anew', async () => {
  const page = await browser.newPage(phone)
  await page.goto(`${address}/p/1`)
  await chooseAccount(page)
  await page.getByRole('heading', { name: 'Peperomia', level: 2 }).waitFor()
  await page.reload()
  await page.getByRole('heading', { name: 'Mira Fernwood' }).waitFor()
  expect(new URL(page.url()).pathname).toBe('/')
})

test('a provider that was left frees the buttons without a word, one that refuses says so', async () => {
  const page = await visit()
  await page.getByRole('checkbox').check()
  const google = page.getByRole('button', { name: 'Continue with Google' })

  let popup = page.waitForEvent('popup')
  await google.click()
  await (await popup).getByRole('button', { name: 'Cancel' }).click()
  await google.waitFor()
  expect(await page.getByRole('alert').count()).toBe(0)

  popup = page.waitForEvent('popup')
  await google.click()
  await (await popup).close()
  await google.waitFor()
  expect(await page.getByRole('alert').count()).toBe(0)

  await page.route('**/api/auth/google', route => route.fulfill({ status: 400, json: { detail: 'refused' } }))
  popup = page.waitForEvent('popup')
  await google.click()
  const account = (await popup).getByRole('button', { name: 'Mira Fernwood' })
  await says(page, 'Something went wrong', account.click())
  await google.waitFor()
})

test('terms that are still owed are accepted, or the way leads out', async () => {
  const page = await visit()
  await page.route('**/api/users/me/accept-terms', route => route.fulfill({ status: 400 }))
  await page.route('**/api/users/me', async route => {
    const response = await route.fetch()
    const { consent: _, ...preferences } = (await response.json()).preferences
    await route.fulfill({ response, json: { ...(await response.json()), preferences } })
  })
  await chooseAccount(page)
  const question = page.getByRole('heading', { name: 'Please accept our terms' })
  await question.waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('checkbox').check()
  const accept = page.getByRole('button', { name: 'Accept and continue' })
  await says(page, 'Something went wrong', accept.click())

  await page.unroute('**/api/users/me/accept-terms')
  await accept.click()
  await question.waitFor({ state: 'detached' })
  await page.reload()
  await question.waitFor()
  await page.getByRole('button', { name: 'Decline' }).click()
  await page.getByRole('button', { name: 'Continue with Google' }).waitFor()
})

test('without a backend the start says so, and goes on once it is back', async () => {
  const context = await browser.newContext({ ...phone, locale: 'de-DE', colorScheme: 'dark' })
  const page = await context.newPage()
  await page.route('**/api/**', route => route.abort())
  await page.goto(address)
  const alert = page.getByRole('alertdialog')
  await alert.waitFor()
  await page.unroute('**/api/**')
  await alert.getByRole('button').first().click()
  await page.getByRole('button', { name: 'Weiter mit Google' }).waitFor()
})

test('a message for everybody waits for the page that it belongs to', async () => {
  const page = await (await browser.newContext(phone)).newPage()
  await page.route('**/api/app/settings*', route => route.fulfill({ json: { notification: true } }))
  await page.route('**/api/app/notification*', route =>
    route.fulfill({ json: { header: 'Hello', button_text: 'Good' } }),
  )
  const hasMessage = page.waitForResponse('**/api/app/notification*')
  await page.route('**/assets/signIn-*.js', async route => {
    await hasMessage
    await new Promise(resolve => setTimeout(resolve, 500))
    await route.continue()
  })
  await page.goto(address)
  await page.getByRole('checkbox', { includeHidden: true }).waitFor()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Good' }).click()
  await openSignInCard(page)
  await page.getByRole('checkbox').check()
})

test('a message that keeps everybody out lets try again when it has no button of its own', async () => {
  const page = await (await browser.newContext(phone)).newPage()
  await page.route('**/api/app/settings*', route => route.fulfill({ json: { plug_version: true } }))
  await page.route('**/api/app/plug_version*', route => route.fulfill({ json: { header: 'Back soon' } }))
  await page.goto(address)
  const alert = page.getByRole('alertdialog', { name: 'Back soon' })
  await alert.waitFor()
  await page.unrouteAll()
  await alert.getByRole('button', { name: 'Try again' }).click()
  await page.getByRole('checkbox').waitFor()
})

test('a part of the app that is out of reach can be asked for again', async () => {
  const page = await visit()
  await page.route('**/assets/shell-*', route => route.abort())
  const signedIn = signIn(page)
  const alert = page.getByRole('alertdialog')
  await alert.waitFor()
  await page.unroute('**/assets/shell-*')
  await alert.getByRole('button').click()
  await signedIn
})

test('a tab and a page that are on their way show it', async () => {
  const page = await visit()
  const hold = async (part: string) => {
    const { promise, resolve } = Promise.withResolvers<void>()
    await page.route(`**/assets/${part}-*`, route => promise.then(() => route.continue()))
    return resolve
  }
  const letTabCome = await hold('MarketScreen')
  const letPageCome = await hold('StoresScreen')
  await signIn(page)
  await page.getByRole('button', { name: 'Market' }).click()
  await page.getByRole('progressbar', { name: 'Loading' }).waitFor()
  letTabCome()
  await page.getByRole('button', { name: /^Shops/ }).click()
  await page.locator('[data-opening]').waitFor()
  letPageCome()
  await page.getByRole('heading', { name: 'Shops' }).waitFor()
  expect(await page.locator('[data-opening]').count()).toBe(0)
})
