import { randomUUID } from 'node:crypto'
import sharp from 'sharp'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { limits } from './appSettings.ts'
import { Created, Refusal } from './answers.ts'
import { reads, routes, uploads, writes } from './calls.ts'
import { insert, run, value } from './database.ts'
import { page } from './page.ts'
import { addPhoto } from './photos.ts'
import { largestUpload } from './pictures.ts'
import { startForTests, type Answer } from './testing.ts'

routes.get(
  '/numbers/:id',
  reads(({ params }) => ({ id: params.id })),
)
routes.get(
  '/numbers/fixed',
  reads(() => ({ fixed: true })),
)
routes.get(
  '/numbers',
  reads(({ page: asked }) =>
    page<{ value: number }, number>(
      asked,
      'SELECT value FROM json_each(?) ORDER BY id',
      ['[1,2,3]'],
      row => row.value,
      2,
    ),
  ),
)
routes.post(
  '/wishes-for-tests',
  writes(({ user, body, now }) => {
    insert('wishes', { user_id: user.id, name: String(body.name), created_at: now })
    if (body.fails) throw new Refusal(409, 'Too late')
    return new Created({ wishes: countWishes() })
  }),
)
routes.post(
  '/photos-for-tests',
  uploads(
    () => {},
    ({ user, picture, now }) => {
      const wish_id = insert('wishes', { user_id: user.id, name: 'Photos', created_at: now })
      for (let photo = 0; photo <= limits.max_cnt_photos_for_wish_base; photo++) {
        addPhoto('wish_id', wish_id, picture, now)
      }
    },
  ),
)

const { signIn, callerWith, guest } = await startForTests()
const countWishes = () => value<number>('SELECT count(*) FROM wishes')
const jpeg = async () =>
  new Uint8Array(
    await sharp({ create: { width: 9, height: 9, channels: 3, background: 'green' } })
      .jpeg()
      .toBuffer(),
  )
const gif = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64')

afterEach(() => vi.useRealTimers())

function withExpiredToken() {
  const mira = signIn('Mira')
  vi.setSystemTime(Date.now() + 3_600_000)
  return mira
}

function withEndedSession() {
  const mira = signIn('Ended')
  run('DELETE FROM sessions WHERE user_id = ?', mira.id)
  return mira
}

function withBan(ban: 'blocked' | 'closed') {
  const mira = signIn('Mira')
  run('UPDATE users SET ban = ? WHERE id = ?', ban, mira.id)
  onTestFinished(() => void run('UPDATE users SET ban = NULL WHERE id = ?', mira.id))
  return mira
}

test.for<[number, string, () => Promise<Answer>]>([
  [401, 'Could not validate credentials', () => guest('GET users/me')],
  [401, 'Could not validate credentials', () => callerWith('null')('GET users/me')],
  [401, 'Invalid token', () => callerWith('a.9999999999.ü')('GET users/me')],
  [401, 'Invalid token', () => withEndedSession()('GET users/me')],
  [401, 'Token expired', () => withExpiredToken()('GET users/me')],
  [401, 'Invalid refresh token', () => guest('POST auth/refresh', { refresh_token: 'a' })],
  [403, 'Your account has been banned due to policy violations', () => withBan('closed')('GET users/me')],
  [403, 'Your account has been banned due to policy violations', () => withBan('closed')('GET app/settings')],
  [403, 'User is banned', () => withBan('blocked')('PATCH users/me', { is_public: true })],
  [404, 'Not found', () => signIn('Mira')('GET no/such/call')],
  [404, 'Not found', () => signIn('Mira')('GET numbers/1e3')],
  [403, 'Max photos reached', async () => signIn('Mira')('POST photos-for-tests', new Blob([await jpeg()]))],
  [400, 'Not a picture', () => signIn('Mira')('PATCH users/me/photo', new Blob([gif]))],
  [400, 'Not a picture', () => signIn('Mira')('PATCH users/me/photo', { photo: 'none' })],
  [
    413,
    'File too large',
    () => signIn('Mira')('PATCH users/me/photo', new Blob([new Uint8Array(largestUpload + 1)])),
  ],
  [413, 'File too large', () => signIn('Mira')('PATCH users/me', { about: 'a'.repeat(1_000_000) })],
  [422, 'The body has to be a JSON object', () => signIn('Mira')('PATCH users/me', [1])],
  [422, 'username: Expected 2 to 50 characters', () => signIn('Mira')('PATCH users/me', { username: 'M' })],
])('%i %s', async ([status, detail, ask]) => {
  const answer = await ask()
  expect([answer.status, answer.body]).toEqual([status, { detail }])
  expect(answer.headers.get('Access-Control-Allow-Origin')).toBe('*')
})

test('guests may ask what needs no user, with a useless token too', async () => {
  expect((await withExpiredToken()('GET app/settings')).status).toBe(200)
  expect((await guest('GET app/settings')).body.limits.max_cnt_plants_base).toBe(2000)
})

test('guests may write a few times an hour', async () => {
  const write = () => guest('POST app/guest_feedback', { text: 'It does not start' })
  for (let time = 0; time < 5; time++) expect((await write()).status).toBe(200)
  expect(await write()).toMatchObject({ status: 429, body: { detail: 'Too many requests' } })
})

test('a request that arrives again gets its first answer and changes nothing, also while the first still runs', async () => {
  const mira = signIn('Repeating')
  const before = countWishes()
  const headers = { 'Idempotency-Key': randomUUID() }
  const send = () => mira('POST wishes-for-tests', { name: 'Fern' }, headers)
  const answers = [...(await Promise.all([send(), send()])), await send()]
  for (const { status, body } of answers) expect([status, body]).toEqual([201, { wishes: before + 1 }])

  await signIn('Somebody else')('POST wishes-for-tests', { name: 'Fern' }, headers)
  await mira('POST wishes-for-tests', { name: 'Fern' })
  expect(countWishes()).toBe(before + 3)
})

test('a request may arrive again days later', async () => {
  const headers = { 'Idempotency-Key': randomUUID() }
  const { body } = await signIn('Slow')('POST wishes-for-tests', {}, headers)
  vi.setSystemTime(Date.now() + 6 * 86_400_000)
  await signIn('Slow')('POST wishes-for-tests', {})
  expect(await signIn('Slow')('POST wishes-for-tests', {}, headers)).toMatchObject({ body })
})

test('a refused call leaves nothing behind and may be sent again', async () => {
  const mira = signIn('Refused')
  const before = countWishes()
  const headers = { 'Idempotency-Key': randomUUID() }
  expect(await mira('POST wishes-for-tests', { name: 'Fern', fails: true }, headers)).toMatchObject({
    status: 409,
  })
  expect(countWishes()).toBe(before)
  expect(await mira('POST wishes-for-tests', { name: 'Fern' }, headers)).toMatchObject({ status: 201 })
})

test('fixed words win over ids, and pages end', async () => {
  const mira = signIn('Reading')
  expect((await mira('GET numbers/fixed')).body).toEqual({ fixed: true })
  expect((await mira('GET numbers/7')).body).toEqual({ id: 7 })
  const shared = { total_count: 3, total_pages: 2 }
  expect((await mira('GET numbers?page=2')).body).toEqual({ ...shared, items: [3], current_page: 2 })
  expect((await mira('GET numbers?page=-1')).body).toEqual({ ...shared, items: [1, 2], current_page: 1 })
  expect((await mira('GET numbers?page=9')).body).toEqual({ ...shared, items: [], current_page: 9 })
})
