import { expect, test, vi } from 'vitest'
import { nowUnixSeconds } from '../../model/dates.ts'
import { issueToken } from '../signIn/issuer.ts'
import { startForTests, type Answer } from '../testing.ts'

const { address, guest, callerWith } = await startForTests()
const anna = { subject: 'anna', name: 'Anna', email: 'anna@example.org' }
const signIn = (id_token: string, more = {}): Promise<Answer> =>
  guest('POST auth/google', { id_token, nonce: 'n', ...more })

test('a new identity gets a private account, a known one finds it again', async () => {
  const now = nowUnixSeconds()
  const first = await signIn(issueToken('google', anna, 'n', now), { username: ' Anna Fern ' })
  const second = await signIn(issueToken('google', anna, 'n', now), { username: 'Somebody' })
  const [before, after] = await Promise.all(
    [first, second].map(({ body }) => callerWith(body.access_token)('GET users/me')),
  )
  expect(before!.body).toMatchObject({
    username: 'Anna Fern',
    email: 'anna@example.org',
    auth_method: 'google',
    is_public: false,
  })
  expect(after!.body.pri_user_id).toBe(before!.body.pri_user_id)
})

test.for<[string, () => string]>([
  ['ended', () => issueToken('google', anna, 'n', nowUnixSeconds() - 601)],
  ['meant for another sign-in', () => issueToken('google', anna, 'other', nowUnixSeconds())],
  ['without a nonce', () => issueToken('google', anna, undefined, nowUnixSeconds())],
  ['of another issuer', () => issueToken('apple', anna, 'n', nowUnixSeconds())],
  ['changed', () => forged({ sub: 'mira' })],
  ['unsigned', () => forged({}, { alg: 'none' })],
  ['unreadable', () => 'no.token'],
])('a token that is %s signs nobody in', async ([, token]) => {
  expect(await signIn(token())).toMatchObject({ status: 400, body: { detail: 'Identity token refused' } })
})

test('a refresh gives a new pair; the token before it stays good until the new one is used', async () => {
  const { body: first } = await signIn(issueToken('google', anna, 'n', nowUnixSeconds()))
  const refresh = (refresh_token: string) => guest('POST auth/refresh', { refresh_token })
  const lost = await refresh(first.refresh_token)
  const second = await refresh(first.refresh_token)
  expect(second.status).toBe(200)
  expect(await callerWith(second.body.access_token)('GET users/me')).toMatchObject({ status: 200 })
  expect((await refresh(lost.body.refresh_token)).status).toBe(200)
  expect(await refresh(first.refresh_token)).toMatchObject({
    status: 401,
    body: { detail: 'Invalid refresh token' },
  })
})

test('a refresh token ends some months after its last use', async () => {
  const { body } = await signIn(issueToken('google', anna, 'n', nowUnixSeconds()))
  vi.setSystemTime(Date.now() + 181 * 86_400_000)
  expect(await guest('POST auth/refresh', { refresh_token: body.refresh_token })).toMatchObject({
    status: 401,
  })
  vi.useRealTimers()
})

const callback = `${address}/api/callbacks/sign_in_with_google`
const script = `javascript://127.0.0.1/api/callbacks/sign_in_with_google%0aalert()`

test.for<[number, string, string, Record<string, string>]>([
  [200, 'the app', callback, {}],
  [200, 'the page itself', callback, { Origin: address }],
  [200, 'the page under its other name', callback, { Origin: address.replace('127.0.0.1', 'localhost') }],
  [403, 'somebody behind a proxy', callback, { 'X-Forwarded-For': '203.0.113.9' }],
  [403, 'a foreign page', callback, { Origin: 'https://example.org' }],
  [403, 'a page that hides its name', callback, { Origin: 'null' }],
  [403, 'who wants the answer elsewhere', 'https://example.org/api/callbacks/sign_in_with_google', {}],
  [403, 'who wants it on another page', `${address}/u/7`, {}],
  [403, 'who wants a script to run', script, {}],
])('the page of accounts answers %i to %s', async ([status, , redirect, headers]) => {
  const page = `${address}/api/identity/google/authorize?redirect_uri=${encodeURIComponent(redirect)}`
  for (const method of ['GET', 'POST']) {
    const body = method === 'POST' ? new URLSearchParams({ cancel: '' }) : null
    const answer = await fetch(page, { method, headers, body })
    expect(answer.status, method).toBe(status)
    expect(answer.headers.get('Access-Control-Allow-Origin')).toBe(null)
  }
})

function forged(changes: object, header?: object) {
  const parts = issueToken('google', anna, 'n', nowUnixSeconds()).split('.')
  const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url')
  const claims = JSON.parse(Buffer.from(parts[1]!, 'base64url').toString())
  return [header ? encode(header) : parts[0], encode({ ...claims, ...changes }), header ? '' : parts[2]].join(
    '.',
  )
}

test('only who is signed in may bring as much as a photo', async () => {
  const photo = new Blob([new Uint8Array(2_000_000)])
  expect(await guest('POST callbacks/sign_in_with_google', photo)).toMatchObject({ status: 413 })
  expect(await guest('PATCH users/me/photo', photo)).toMatchObject({ status: 401 })
})
