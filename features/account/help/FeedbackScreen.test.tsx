import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { renderStack } from '../../../tests/render.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import FeedbackScreen from './FeedbackScreen.tsx'

test('a guest sends ten characters, not nine, and keeps them when there were too many messages', async () => {
  let status = 429
  const bodies: unknown[] = []
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    bodies.push(JSON.parse(String(body)))
    return Response.json({}, { status })
  })
  await renderStack()
  const closed = vi.fn()
  void open(FeedbackScreen).then(closed)

  const message = page.getByRole('textbox', { name: 'Message' })
  const send = page.getByRole('button', { name: 'Send', exact: true })
  await message.fill('123456789   ')
  await expect.element(send).toHaveAttribute('aria-disabled', 'true')
  await message.fill('1234567890')
  await send.click()
  const alert = (name: RegExp) => page.getByRole('alertdialog', { name })
  await alert(/without an email/)
    .getByRole('button', { name: 'Send' })
    .click()
  await alert(/several messages/)
    .getByRole('button', { name: 'Got it' })
    .click()
  await expect.element(message).toHaveValue('1234567890')

  status = 200
  await page.getByRole('textbox', { name: 'Your email' }).fill('me@example.org')
  await send.click()
  await alert(/reply by email/)
    .getByRole('button', { name: 'Got it' })
    .click()
  await expect.poll(() => closed).toHaveBeenCalled()
  expect(bodies).toEqual([{ text: '1234567890' }, { text: '1234567890', contact: 'me@example.org' }])
})
