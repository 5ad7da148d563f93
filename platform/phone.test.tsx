import { expect, test, vi } from 'vitest'
import { readAll, remove, write } from './keyValues.ts'
import { readSecret, writeSecret } from './secureStore.ts'

vi.mock('./phone.ts', () => ({ isPhone: true }))

test("what the phone's own stores keep is read back", async () => {
  await write('lastUserId', '7')
  expect((await readAll()).get('lastUserId')).toBe('7')
  await remove('lastUserId')
  expect((await readAll()).has('lastUserId')).toBe(false)
  await writeSecret('access_token', 'a')
  expect(await readSecret('access_token')).toBe('a')
})
