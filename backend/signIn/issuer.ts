import { createPrivateKey, sign } from 'node:crypto'
import { keys } from '../keys.ts'
import { settings, type Provider, type ProviderName } from '../settings.ts'
import type { Configuration, Identity } from './identity.ts'

// The backend is its own provider as long as no other is set. Everything but the page that asks for a name goes the
// same way as with a real one.

const clientId = 'frondaria'

export const providerOf = (name: ProviderName): Provider =>
  settings.providers[name] ?? { issuer: localIssuer(name), clientIds: [clientId] }

export function issueToken(
  provider: ProviderName,
  identity: Identity,
  nonce: string | undefined,
  now: number,
): string {
  const { subject, email, name } = identity
  const claims = {
    iss: localIssuer(provider),
    aud: clientId,
    sub: subject,
    email,
    name,
    nonce,
    iat: now,
    exp: now + 600,
  }
  const content = [{ alg: 'ES256', kid: keyId() }, claims].map(encode).join('.')
  const key = createPrivateKey({ key: keys.issuer, format: 'jwk' })
  return `${content}.${sign('sha256', Buffer.from(content), { key, dsaEncoding: 'ieee-p1363' }).toString('base64url')}`
}

export function localConfiguration(name: ProviderName): Configuration {
  const issuer = localIssuer(name)
  return { issuer, authorization_endpoint: `${issuer}/authorize`, jwks_uri: `${issuer}/keys` }
}

export function publicKeys() {
  const { kty, crv, x, y } = keys.issuer
  return { keys: [{ kty, crv, x, y, kid: keyId(), alg: 'ES256', use: 'sig' }] }
}

const localIssuer = (name: ProviderName) => `${settings.address}/api/identity/${name}`
const keyId = () => keys.issuer.x?.slice(0, 16)
const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url')
