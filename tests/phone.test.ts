import { afterAll, expect, test, vi } from 'vitest'
import { openSignInCard, says } from './app.ts'
import { onPhone, startPhones, type Phone } from './phone.ts'

const { open, close } = await startPhones()
afterAll(close)

const systems = ['android', 'ios'] as const
const tap = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true }).first().click()
const refuse = (message: string, code?: string) => () => {
  throw Object.assign(new Error(message), { code })
}

test.each(systems)('%s: signs in, is still there after a restart, shares and photographs', async system => {
  const phone = await open(system)
  await phone.signIn()
  const { page } = await phone.restart()

  await tap(phone, 'Export to Excel')
  phone.answers['Share.share'] = refuse('Share canceled')
  await tap(phone, 'Create spreadsheet')
  await expect.poll(() => phone.calls).toContain('Share.share')
  expect(await page.getByRole('alert').count()).toBe(0)
  const shared = vi.fn()
  phone.answers['Share.share'] = shared
  await tap(phone, 'Create spreadsheet')
  await expect
    .poll(() => shared.mock.lastCall)
    .toEqual([{ files: ['file:///cache/All_Plants_Collection.xlsx'] }])
  await tap(phone, 'Back')

  // Connecting takes no time, and the answer a while.
  phone.thinkingTime = 5000
  await tap(phone, 'My plants')
  await tap(phone, 'Mystery cutting')
  const photograph = async (answer: () => unknown) => {
    phone.answers['Camera.takePhoto'] = answer
    await tap(phone, 'Add photo')
    await tap(phone, 'Take a photo')
  }
  await photograph(refuse('Cancelled', 'OS-PLUG-CAMR-0006'))
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
  expect(await page.getByRole('alert').count()).toBe(0)
  await says(page, 'No access to the camera', photograph(refuse('Denied', 'OS-PLUG-CAMR-0003')))
  await photograph(() => ({ webPath: onPhone('lib/Resources/Images/PNG/png_alocasia_leaf.png') }))
  await page.getByRole('button', { name: 'photo 1' }).waitFor()
})

test('a phone without a browser leaves the sign-in usable, and says so', async () => {
  const phone = await open('android', {
    'AppLauncher.openUrl': () => ({ completed: false }),
    'SecureStorage.internalGetItem': refuse('The key is lost'),
  })
  await openSignInCard(phone.page)
  await phone.page.getByRole('checkbox').check()
  const google = phone.page.getByRole('button', { name: 'Continue with Google' })
  await says(phone.page, 'Something went wrong', google.click())
  await google.click({ trial: true })
})
