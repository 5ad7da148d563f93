import { expect, test, vi } from 'vitest'
import { readSecret } from './secureStore.ts'

const stored = vi.hoisted(() => ({ get: async (): Promise<unknown> => null }))
vi.mock('./phone.ts', () => ({ isPhone: true }))
vi.mock('@aparajita/capacitor-secure-storage', () => ({
  KeychainAccess: {},
  SecureStorage: {
    setSynchronize: async () => {},
    setDefaultKeychainAccess: async () => {},
    get: () => stored.get(),
  },
}))

test.each<[string, () => Promise<unknown>, string | undefined]>([
  ['is there', async () => 'a', 'a'],
  ['was never written', async () => null, undefined],
  ['can not be decrypted', () => Promise.reject(new Error('restored from a backup')), undefined],
])("a secret in the phone's store that %s", async (_, get, expected) => {
  stored.get = get
  expect(await readSecret('access_token')).toBe(expected)
})
