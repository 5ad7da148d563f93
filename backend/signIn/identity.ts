import { createPublicKey, verify, type JsonWebKey } from 'node:crypto'
import { isObject } from '../../model/record.ts'
import { identityRefused } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import type { Provider } from '../settings.ts'

/** Who somebody is, by the word of a provider. */
export interface Identity {
  subject: string
  email?: string | undefined
  name?: string | undefined
}

/** What a provider tells about itself, as far as it is needed here. */
export interface Configuration {
  issuer: string
  authorization_endpoint: string
  jwks_uri: string
}

type Key = JsonWebKey & { kid?: string }

const hour = 3_600_000
const pages = new Map<string, { content: unknown; until: number }>()

/** Checks an identity token: who signed it, for whom, until when, and for which sign-in. */
export async function checkIdentity(
  { issuer, clientIds }: Provider,
  token: string,
  nonce: string | null,
  now: number,
): Promise<Identity> {
  const [header, claims] = token.split('.', 2).map(decode)
  const configuration = await readConfiguration(issuer)
  const isValid =
    header &&
    claims?.iss === configuration.issuer &&
    [claims.aud].flat().some(audience => clientIds.includes(audience as string)) &&
    Number(claims.exp) > now &&
    (claims.nonce ?? null) === nonce &&
    typeof claims.sub === 'string'
  const key = isValid ? await findKey(configuration, header.kid) : undefined
  if (!key || !isSignedBy(key, header!.alg, token)) throw new Refusal(400, identityRefused)
  const { sub, email, name } = claims as Record<string, string | undefined>
  return { subject: sub!, email, name }
}

export const readConfiguration = (issuer: string) =>
  readPage<Configuration>(`${issuer}/.well-known/openid-configuration`)

async function findKey({ jwks_uri }: Configuration, id: unknown): Promise<Key | undefined> {
  const find = ({ keys }: { keys: Key[] }) => keys.find(({ kid }) => kid === id)
  const known = find(await readPage(jwks_uri))
  if (known) return known
  // Providers change their keys from time to time.
  pages.delete(jwks_uri)
  return find(await readPage(jwks_uri))
}

async function readPage<Page>(address: string): Promise<Page> {
  let page = pages.get(address)
  if (!page || page.until < Date.now()) {
    const answer = await fetch(address, { signal: AbortSignal.timeout(5000) })
    if (!answer.ok) throw new Error(`${address} answered ${answer.status}`)
    page = { content: await answer.json(), until: Date.now() + hour }
    pages.set(address, page)
  }
  return page.content as Page
}

function isSignedBy(key: Key, algorithm: unknown, token: string) {
  const [content, signature] = [
    token.slice(0, token.lastIndexOf('.')),
    token.slice(token.lastIndexOf('.') + 1),
  ]
  const expected = { EC: 'ES256', RSA: 'RS256' }[key.kty ?? '']
  if (algorithm !== expected) return false
  const publicKey = createPublicKey({ key, format: 'jwk' })
  const options = { key: publicKey, dsaEncoding: 'ieee-p1363' } as const
  return verify('sha256', Buffer.from(content), options, Buffer.from(signature, 'base64url'))
}

function decode(part: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(Buffer.from(part, 'base64url').toString())
    return isObject(value) ? value : undefined
  } catch {
    return undefined
  }
}
