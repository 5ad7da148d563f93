import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { int, record } from '../../model/record.ts'
import { build } from '../build.ts'
import { call, callToDelete } from './call.ts'
import { clearPrimaryQuarantine, setRegion } from './hosts.ts'
import { onSignInEnded, tokens } from './tokens.ts'

const answer = record({ id: int })
type Reply = [status: number, body?: unknown] | 'dead' | 'silent'
let replies: (url: URL, options: RequestInit) => Reply | Promise<Reply>
let sent: { url: URL; headers: Record<string, string>; body: unknown }[]
let signInsEnded = 0

beforeEach(async () => {
  vi.useFakeTimers()
  sent = []
  signInsEnded = 0
  build.globalApiBaseUrl = 'https://one.test/'
  build.regionalApiBaseUrl = 'https://two.test/'
  setRegion(undefined, 'app')
  clearPrimaryQuarantine()
  tokens.isLoggingOut = false
  await tokens.clear()
  onSignInEnded(async () => void signInsEnded++)
  vi.stubGlobal('fetch', async (address: string, options: RequestInit) => {
    const url = new URL(address)
    sent.push({ url, headers: options.headers as Record<string, string>, body: options.body })
    const reply = await replies(url, options)
    if (reply === 'dead') throw new TypeError('connection refused')
    if (reply === 'silent') return new Promise(() => {})
    const [status, body] = reply
    return new Response(body === undefined ? null : JSON.stringify(body), { status })
  })
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const finish = async <T>(promise: Promise<T>) => {
  await vi.runAllTimersAsync()
  return promise
}
const get = (options = {}) => finish(call('getThing', { path: 'thing', read: answer, ...options }))
const hosts = () => sent.map(({ url }) => url.host)

test.each<[string, Reply, object, number, object]>([
  ['a record', [200, { id: 1 }], {}, 1, { status: 'success', data: { id: 1 }, code: 200 }],
  ['an empty answer where a record is needed', [200], {}, 1, { status: 'error' }],
  [
    'an empty answer that stands for something',
    [200],
    { empty: 'none' },
    1,
    { status: 'success', data: 'none' },
  ],
  ['a record of the wrong kind', [200, { id: '1' }], {}, 1, { status: 'error' }],
  ['the same, repeated', [200, { id: '1' }], { repeat: 'always' }, 3, { status: 'error' }],
  ['a server error', [503], {}, 3, { status: 'error', code: 503 }],
  ['a server error, never repeated', [503], { repeat: 'never' }, 1, { status: 'error', code: 503 }],
  ['no answer at all', 'dead', {}, 2, { status: 'noConnection' }],
  [
    'what a blocked user may not do',
    [403, { detail: 'User is banned' }],
    { statuses: { 403: 'maxLimit' } },
    1,
    { status: 'banned' },
  ],
  [
    'something that is gone',
    [404, { detail: 'Not found' }],
    {},
    1,
    { status: 'notFound', detail: 'Not found' },
  ],
  [
    'a refusal with a meaning of its own',
    [403],
    { statuses: { 403: 'closedProfile' } },
    1,
    { status: 'closedProfile' },
  ],
])('%s', async (_, reply, options, requests, expected) => {
  replies = () => reply
  expect(await get(options)).toMatchObject(expected)
  expect(sent).toHaveLength(requests)
})

test('what another device has deleted is deleted here too', async () => {
  replies = () => [404]
  expect(await finish(callToDelete('deleteThing', 'thing'))).toMatchObject({ status: 'success' })
})

test('a dead first host hands over to the second and is left alone for a minute', async () => {
  replies = url => (url.host === 'one.test' ? 'dead' : [200, { id: 1 }])
  expect(await get()).toMatchObject({ status: 'success' })
  await get()
  expect(hosts()).toEqual(['one.test', 'two.test', 'two.test'])

  vi.setSystemTime(Date.now() + 61_000)
  await get()
  expect(hosts().slice(3)).toEqual(['one.test', 'two.test'])

  clearPrimaryQuarantine()
  await get()
  expect(hosts().slice(5)).toEqual(['one.test', 'two.test'])

  sent = []
  setRegion(true, 'app')
  await get()
  expect(hosts()).toEqual(['two.test'])
})

test('a silent host counts as dead after its time', async () => {
  replies = url => (url.host === 'one.test' ? 'silent' : [200, { id: 1 }])
  expect(await get()).toMatchObject({ status: 'success' })
  expect(hosts()).toEqual(['one.test', 'two.test'])
})

test('all repeats of one action carry the same key, another action has its own', async () => {
  let first = true
  replies = () => (first ? ((first = false), 'dead') : [503])
  await get({ method: 'POST' })
  const keys = sent.map(({ headers }) => headers['Idempotency-Key'])
  expect(keys).toHaveLength(4)
  expect(new Set(keys).size).toBe(1)
  await get({ method: 'POST' })
  expect(sent.at(-1)!.headers['Idempotency-Key']).not.toBe(keys[0])
})

test('what is posted again after a lost answer is the same action, after an answer another one', async () => {
  const text = async (body: string, reply: Reply) => {
    replies = () => reply
    await finish(call('addThing', { method: 'POST', path: 'thing', body: { body }, repeat: 'never' }))
    return sent.at(-1)!.headers['Idempotency-Key']
  }
  const first = await text('Fern', 'dead')
  expect(await text('Ferns', [200])).not.toBe(first)
  expect(await text('Fern', [503])).toBe(first)
  expect(await text('Fern', [200])).toBe(first)
  expect(await text('Fern', [200])).not.toBe(first)

  const lost = await text('Moss', 'dead')
  await finish(callToDelete('deleteThing', 'thing/1'))
  expect(await text('Moss', [200])).not.toBe(lost)
})

test('a race takes the first success, else the last refusal', async () => {
  replies = url => (url.host === 'one.test' ? [503] : [200, { id: 2 }])
  expect(await get({ race: true, repeat: 'never' })).toMatchObject({ data: { id: 2 } })
  replies = () => [503]
  expect(await get({ race: true, repeat: 'never' })).toMatchObject({ code: 503 })
  replies = () => 'dead'
  expect(await get({ race: true, repeat: 'never' })).toMatchObject({ status: 'noConnection' })
})

test('ten calls that meet a dead token share one refresh, and none repeats twice', async () => {
  await tokens.store({ access_token: 'old', refresh_token: 'r1' })
  let valid = 'new'
  replies = (url, { headers }) => {
    if (url.pathname === '/auth/refresh') return [200, { access_token: 'new', refresh_token: 'r2' }]
    const isValid = (headers as Record<string, string>).Authorization === `Bearer ${valid}`
    return isValid ? [200, { id: 1 }] : [401, { detail: 'Token expired' }]
  }
  const answers = await Promise.all(Array.from({ length: 10 }, () => get()))
  expect(answers.every(({ status }) => status === 'success')).toBe(true)
  expect(sent.filter(({ url }) => url.pathname === '/auth/refresh')).toHaveLength(1)

  sent = []
  valid = 'none will do'
  expect(await get()).toMatchObject({ status: 'error', code: 401 })
  expect(sent).toHaveLength(1)
})

test.each<[string, Reply, ended: number, kept: string | undefined]>([
  ['refused', [401, { detail: 'Invalid refresh token' }], 1, 'old'],
  [
    'of a closed account',
    [403, { detail: 'Your account has been banned due to policy violations' }],
    1,
    'old',
  ],
  ['met by a server error', [500], 0, 'old'],
  ['answered with half a pair', [200, { access_token: 'new' }], 0, 'old'],
])('a refresh that is %s', async (_, reply, ended, kept) => {
  await tokens.store({ access_token: 'old', refresh_token: 'r1' })
  replies = url => (url.pathname === '/auth/refresh' ? reply : [401, { detail: 'Token expired' }])
  expect(await get()).toMatchObject({ status: 'error', code: 401 })
  expect(signInsEnded).toBe(ended)
  expect(tokens.access).toBe(kept)
})

test('a refresh that ends after a logout stores nothing', async () => {
  await tokens.store({ access_token: 'old', refresh_token: 'r1' })
  replies = async url => {
    if (url.pathname !== '/auth/refresh') return [401, { detail: 'Token expired' }]
    tokens.isLoggingOut = true
    await tokens.clear()
    return [200, { access_token: 'new', refresh_token: 'r2' }]
  }
  await get()
  expect(tokens.isSignedIn).toBe(false)
})

test('an answer that comes after the logout is none', async () => {
  await tokens.store({ access_token: 'old', refresh_token: 'r1' })
  replies = async () => {
    await tokens.clear()
    return [200, { id: 1 }]
  }
  expect(await get()).toMatchObject({ status: 'error' })
})

test('what waits to be repeated is not sent in the name of the next user', async () => {
  await tokens.store({ access_token: 'first', refresh_token: 'r1' })
  replies = () => [503]
  const answer = call('addThing', { method: 'POST', path: 'thing' })
  await vi.advanceTimersByTimeAsync(1000)
  await tokens.clear()
  await tokens.store({ access_token: 'second', refresh_token: 'r2' })
  expect(await finish(answer)).toEqual({ status: 'error' })
  expect(sent).toHaveLength(1)
})

test.each<[string, Reply]>([
  ['a server error', [503]],
  ['a failure', 'dead'],
])('a call that is given up while it waits after %s ends at once and without an error', async (_, reply) => {
  const leaving = new AbortController()
  replies = () => reply
  const answer = call('getThing', { path: 'thing', repeat: 'always', signal: leaving.signal })
  await vi.advanceTimersByTimeAsync(1000)
  const { length } = sent
  leaving.abort()
  expect(await answer).toEqual({ status: 'error' })
  expect(sent).toHaveLength(length)
})

test('a device without a connection is told at once', async () => {
  vi.stubGlobal('navigator', { onLine: false })
  replies = () => 'dead'
  expect(await get({ repeat: 'always' })).toMatchObject({ status: 'noConnection' })
  expect(hosts()).toEqual(['one.test', 'two.test'])
})

test('a guest who is refused stays a guest', async () => {
  replies = () => [401, { detail: 'Could not validate credentials' }]
  expect(await get()).toMatchObject({ code: 401 })
  expect(signInsEnded).toBe(0)
})

test('the log holds no token, address or text of the user', async () => {
  const lines = vi.mocked(console.log).mock.calls
  await tokens.store({ access_token: 'secret-access', refresh_token: 'secret-refresh' })
  replies = url => (url.pathname === '/auth/refresh' ? [500] : [401, { detail: 'Token expired' }])
  await get({
    method: 'POST',
    body: { push_token: 'secret-push', nested: { email: 'secret@mail' }, name: 'Monstera' },
  })
  await get({ path: 'devices/token/secret-push', method: 'DELETE' })
  await get({ path: 'places', query: { lat: 'secret-lat' } })
  const log = lines.flat().join('\n')
  expect(log).toContain('Monstera')
  expect(log).not.toContain('secret')
})
