import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { renderStack, says } from '../../../tests/render.tsx'
import { currentUser } from '../../../services/currentUser.ts'
import { preferences } from '../../../services/preferences.ts'
import { session } from '../../../services/session.ts'
import { deleteAccount } from './deleteAccount.tsx'

let status: number
let sent: [method: string | undefined, body: unknown][]

beforeEach(async () => {
  sent = []
  vi.stubGlobal('fetch', async (_: string, { method, body }: RequestInit) => {
    sent.push([method, body && JSON.parse(String(body)).text])
    return Response.json({}, { status: method === 'DELETE' ? status : 200 })
  })
  await preferences.open()
  currentUser.clear()
  currentUser.update({ pri_user_id: 1234567, username: 'Mira', is_shop: false })
  session.place = 'shell'
  await renderStack()
})

test('only the whole account number deletes, and after a refusal the user is still there', async () => {
  const leave = async () => {
    void deleteAccount()
    await page.getByRole('button', { name: 'Delete account' }).click()
    await page.getByRole('radio', { name: 'I’m moving to another app' }).click({ force: true })
    await page.getByRole('textbox').fill('Paper')
    await page.getByRole('button', { name: 'Continue' }).click()
    const confirm = page.getByRole('button', { name: 'Delete', exact: true })
    const field = page.getByRole('textbox', { name: 'Account ID' })
    await field.fill('123456')
    await expect.element(confirm).toBeDisabled()
    await field.fill('1 234 567')
    await confirm.click()
  }
  status = 400
  await says('Something went wrong', leave())
  expect(sent).toEqual([
    ['POST', 'Тема: Причина удаления аккаунта\nI’m moving to another app: Paper'],
    ['DELETE', undefined],
  ])
  expect(session.place).toBe('shell')
  expect(currentUser.id).toBe(1234567)

  status = 200
  await leave()
  await expect.poll(() => session.place).toBe('signIn')
  expect(currentUser.id).toBeUndefined()
})
