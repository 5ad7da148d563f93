import { generateKeyPairSync, sign, type KeyObject } from 'node:crypto'
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, expect, test } from 'vitest'
import { checkIdentity } from './identity.ts'

const keys = new Map<string, KeyObject>()
const provider = createServer((request, response) => {
  const isConfiguration = request.url === '/.well-known/openid-configuration'
  const published = [...keys].map(([kid, key]) => ({ ...key.export({ format: 'jwk' }), kid }))
  response.end(
    JSON.stringify(
      isConfiguration ? { issuer: `${issuer}/`, jwks_uri: `${issuer}/keys` } : { keys: published },
    ),
  )
}).listen(0, '127.0.0.1')
await once(provider, 'listening')
const issuer = `http://127.0.0.1:${(provider.address() as AddressInfo).port}`
afterAll(() => provider.close())

const check = (token: string) => checkIdentity({ issuer, clientIds: ['web', 'phone'] }, token, null, 1000)

test('any provider that signs with RSA will do, and may change its keys', async () => {
  const first = newKey('first')
  expect(await check(token('first', first))).toMatchObject({ subject: '7', name: 'Mira' })
  const second = newKey('second')
  expect(await check(token('second', second))).toMatchObject({ subject: '7' })
  await expect(check(token('first', second))).rejects.toThrow('Identity token refused')
  await expect(check(token('third', second))).rejects.toThrow('Identity token refused')
})

function newKey(id: string) {
  const { publicKey, privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
  keys.set(id, publicKey)
  return privateKey
}

function token(kid: string, key: KeyObject) {
  const claims = { iss: `${issuer}/`, aud: ['phone'], sub: '7', name: 'Mira', exp: 1001 }
  const content = [{ alg: 'RS256', kid }, claims]
    .map(part => Buffer.from(JSON.stringify(part)).toString('base64url'))
    .join('.')
  return `${content}.${sign('sha256', Buffer.from(content), key).toString('base64url')}`
}
