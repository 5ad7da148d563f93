import { objectStore } from './objectStore.ts'
import { isPhone } from './phone.ts'

/*
 * Secrets never lie on the disk in plain text. The phone keeps them in its own store. A browser encrypts them with a
 * key that no script can export; where it has no cryptography, or refuses its database, they stay in memory.
 */
const memory = new Map<string, string>()
const database = globalThis.crypto?.subtle ? objectStore('secrets') : undefined

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

/** Whatever can't be read, as after a restored backup, counts as absent. */
export async function readSecret(key: string): Promise<string | undefined> {
  try {
    if (isPhone) return ((await (await plugin()).SecureStorage.get(key)) as string | null) ?? undefined
    if (!database || memory.has(key)) return memory.get(key)
    const [sealed, own] = (await Promise.all([database.get(key), database.get('key')])) as [
      Sealed?,
      CryptoKey?,
    ]
    if (!sealed || !own) return undefined
    const data = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, own, sealed.data)
    return new TextDecoder().decode(data)
  } catch {
    return undefined
  }
}

export async function writeSecret(key: string, text: string): Promise<void> {
  if (isPhone) return (await plugin()).SecureStorage.set(key, text)
  memory.set(key, text)
  if (!database) return
  try {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await ownKey(),
      new TextEncoder().encode(text),
    )
    await database.put(key, { iv, data })
    memory.delete(key)
  } catch (error) {
    console.log(`A secret stays in memory: ${error}`)
  }
}

export async function removeSecret(key: string): Promise<void> {
  if (isPhone) return void (await (await plugin()).SecureStorage.remove(key))
  memory.delete(key)
  await database?.delete(key)
}

export async function wipeSecrets(): Promise<void> {
  if (isPhone) return (await plugin()).SecureStorage.clear()
  memory.clear()
  await database?.clear()
}

/** In an object: a promise takes a plugin for another promise, and waits for ever. */
async function plugin() {
  const { KeychainAccess, SecureStorage } = await import('@aparajita/capacitor-secure-storage')
  await SecureStorage.setSynchronize(false)
  await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly)
  return { SecureStorage }
}

let key: Promise<CryptoKey> | undefined

/** Those who ask at the same time share it. Later it is read anew: the browser's data may have been cleared. */
function ownKey() {
  key ??= (async () => {
    const kept = (await database!.get('key')) as CryptoKey | undefined
    if (kept) return kept
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    await database!.put('key', made)
    return made
  })().finally(() => (key = undefined))
  return key
}
