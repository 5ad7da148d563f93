/*
 * Takes the built app through what only a phone has: restarts, sharing, the camera, links, pushes
 * and quick actions. Each test opens a phone of its own, replaces answers of its plugins where a
 * refusal is wanted, and tells it events as the system would. Browser and backend are shared by
 * all of them.
 */
import { afterAll, expect, test } from 'vitest'
import { openSignInCard, says } from './app.ts'
import { backend, onPhone, startPhones, type Phone } from './phone.ts'

const { open, close } = await startPhones()
afterAll(close)

const tap = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true }).first().click()
/**
 * Gives back a function, as answers are called once per request. What it throws reaches the app as
 * a failed call with this message and code.
 */
const refuse = (message: string, code?: string) => () => {
  throw Object.assign(new Error(message), { code })
}

test.each(['android', 'ios'] as const)(
  '%s: signs in, is still there after a restart, shares and photographs',
  async system => {
    const phone = await open(system)
    await phone.signIn()
    const { page } = await phone.restart()

    await tap(phone, 'Export to Excel')
    phone.answers['Share.share'] = refuse('Share canceled')
    // Twice, because a cancelled share must leave the button usable.
    for (let time = 0; time < 2; time++) {
      // Asked for before the tap, since a call that has already been made is not reported.
      const shared = phone.called('Share.share')
      await tap(phone, 'Create spreadsheet')
      expect(await shared).toEqual({ files: ['file:///cache/All_Plants_Collection.xlsx'] })
    }
    expect(await page.getByRole('alert').count()).toBe(0)
    await tap(phone, 'Back')

    // Connecting takes no time, and the answer a while.
    phone.thinkingTime = 5000
    // From here on a request fails if its limit is under 5000 ms. On ios the limit for connecting
    // counts first.
    await tap(phone, 'My plants')
    await tap(phone, 'Mystery cutting')
    const photograph = async (answer: () => unknown) => {
      phone.answers['Camera.takePhoto'] = answer
      await tap(phone, 'Add photo')
      await tap(phone, 'Take a photo')
    }
    // This code must pass without an alert, the next one must bring a message.
    await photograph(refuse('Cancelled', 'OS-PLUG-CAMR-0006'))
    await page.getByRole('dialog').waitFor({ state: 'hidden' })
    expect(await page.getByRole('alert').count()).toBe(0)
    await says(page, 'No access to the camera', photograph(refuse('Denied', 'OS-PLUG-CAMR-0003')))
    await photograph(() => ({ webPath: onPhone('lib/Resources/Images/PNG/png_alocasia_leaf.png') }))
    await page.getByRole('button', { name: 'photo 1' }).waitFor()
  },
)

test('a phone without a browser leaves the sign-in usable, and says so', async () => {
  const phone = await open('android', {
    'AppLauncher.openUrl': () => ({ completed: false }),
    'SecureStorage.internalGetItem': refuse('The key is lost'),
  })
  await openSignInCard(phone.page)
  await phone.page.getByRole('checkbox').check()
  const google = phone.page.getByRole('button', { name: 'Continue with Google' })
  await says(phone.page, 'Something went wrong', google.click())
  // A trial clicks nothing, but waits until the button could be clicked.
  await google.click({ trial: true })
})

test('what was tapped outside opens once, at the start and later', async () => {
  const phone = await open('android')
  await phone.signIn()
  const plant = () => phone.page.getByRole('heading', { name: 'Peperomia', level: 2 })
  // Were it open twice, one would still be there.
  const opensOnce = async () => {
    await plant().waitFor()
    phone.tell('App.backButton', { canGoBack: false })
    await plant().waitFor({ state: 'hidden' })
  }
  const push = {
    actionId: 'tap',
    notification: { id: '1', data: { target_screen: 'plant_detail', plant_id: '1' } },
  }

  // Told while the app runs and listens, so it arrives directly.
  phone.tell('App.appUrlOpen', { url: 'frondaria://p/1' })
  await opensOnce()
  phone.tell('PushNotifications.pushNotificationActionPerformed', push)
  await opensOnce()
  phone.tell('AppShortcuts.click', { shortcutId: 'action_support_email' })
  await phone.page.getByRole('heading', { name: 'Send feedback' }).waitFor()

  // The link comes in two ways, as the launch address and as an event that waits for a listener.
  // Still the plant may open only once.
  await phone.restart({ link: `${backend}/p/1` })
  await opensOnce()
  // The launch address is still answered with the link, but a reload must not open the plant
  // again.
  await phone.page.reload()
  await phone.page.getByRole('heading', { name: 'Mira Fernwood' }).waitFor()
  // Told before the page exists, the push is kept until the app listens for it.
  await phone.restart({ event: ['PushNotifications.pushNotificationActionPerformed', push] })
  await opensOnce()

  // Android ties the quick actions to the icon that it shows.
  await tap(phone, 'App settings')
  await phone.page.getByText('App settings').click()
  // Set up before the switch to Night, which has to cause the call.
  const offered = phone.called('AppShortcuts.set')
  await tap(phone, 'Night')
  await phone.page.getByRole('button', { name: 'Night', pressed: true }).waitFor()
  await offered
})

test('where the browser is too old for the app, a page says so', async () => {
  const { page } = await open('android')
  // Were the file not in the build, index.html would come instead and the text would be missing.
  await page.goto(new URL('/tooOld.html', page.url()).href)
  await page.getByText('too old for Frondaria').waitFor()
})
