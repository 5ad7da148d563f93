import { generateKeyPairSync, randomBytes, type JsonWebKey } from 'node:crypto'
import { readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** What the backend signs with. */
export let keys: { secret: string; issuer: JsonWebKey }

/** Made at the first start, so that everybody stays signed in when the backend starts anew. */
export function openKeys(folder: string): void {
  const file = join(folder, 'keys.json')
  try {
    keys = JSON.parse(readFileSync(file, 'utf8'))
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error
    const { privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' })
    keys = { secret: randomBytes(32).toString('base64url'), issuer: privateKey.export({ format: 'jwk' }) }
    // Under another name first: half a file would keep the backend from ever starting again.
    const draft = `${file}.new`
    writeFileSync(draft, JSON.stringify(keys), { mode: 0o600, flush: true })
    renameSync(draft, file)
  }
}
