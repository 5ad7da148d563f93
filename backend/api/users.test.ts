import { randomUUID } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { userProfile } from '../../model/user.ts'
import { insert, run } from '../database.ts'
import { addPhoto } from '../photos.ts'
import { makePicture } from '../pictures.ts'
import { photoOf, startForTests } from '../testing.ts'

const { data, signIn } = await startForTests()

test('a new user has every group of settings, and the app can read them', async () => {
  const { body } = await signIn('Mira')('GET users/me')
  expect(userProfile(body).preferences).toMatchObject({
    profile: {},
    app: { currency: 'USD', is_sound_enabled: true },
    plants_view: { sort_by: 'date_added', sort_order: 'desc', view_mode: 'grid', filter_status: 'active' },
    wishlist_view: { filter_status: 'all', sort_by: 'date_added', sort_order: 'desc' },
    feed_view: { sort_by: 'date_updated' },
    market_view: { deal_type: 'all', product_types: [], sort_by: 'newest' },
    contacts: {},
    privacy: { show_plant_notes: false, show_archived_plants: true },
    notifications: { reminder_time: '12:00', likes_enabled: true, news_enabled: false },
    consent: {},
    region: {},
  })
})

test('a change touches only the keys that it holds, and null brings the initial value back', async () => {
  const mira = signIn('Changing')
  await mira('PATCH users/me', {
    username: ' Mira ',
    preferences: { app: { currency: 'EUR', is_sound_enabled: 0 } },
  })
  await mira('PATCH users/me', {
    preferences: { app: { currency: null, unknown: 1 }, market_view: { price_min: '7.5' } },
  })
  const { body } = await mira('GET users/me')
  expect(body.username).toBe('Mira')
  expect(body.preferences.app).toMatchObject({ currency: 'USD', is_sound_enabled: false })
  expect(body.preferences.app).not.toHaveProperty('unknown')
  expect(body.preferences.market_view.price_min).toBe(7.5)
})

test.for([
  { username: '   ' },
  { username: 'x'.repeat(51) },
  { username: null },
  { is_public: 'perhaps' },
  { preferences: { contacts: { contact_link: 'javascript:alert(1)' } } },
  { preferences: { profile: { bg_color: 'red' } } },
  { preferences: { app: { timezone: 'Moon/Crater' } } },
  { preferences: { market_view: { product_types: ['gold'] } } },
  { preferences: { notifications: [] } },
])('%j is refused, with what else came along', async change => {
  const mira = signIn('Careful')
  const { status, body } = await mira('PATCH users/me', { is_public: true, ...change })
  expect([status, typeof body.detail]).toEqual([422, 'string'])
  expect((await mira('GET users/me')).body).toMatchObject({ username: 'Careful', is_public: false })
})

test('going public is remembered once; who is blocked stays private', async () => {
  const mira = signIn('Public')
  const consent = async (is_public: boolean) => {
    const { body } = await mira('PATCH users/me', { is_public })
    return [body.is_public, body.preferences.consent.profile_made_public_at]
  }
  const [, first] = await consent(true)
  expect(first).toBeTypeOf('number')
  await consent(false)
  expect(await consent(true)).toEqual([true, first])

  run("UPDATE users SET ban = 'blocked' WHERE id = ?", mira.id)
  expect(await mira('PATCH users/me', { is_public: true })).toMatchObject({
    status: 403,
    body: { detail: 'User is banned' },
  })
  expect((await mira('GET users/me')).body).toMatchObject({
    is_public: false,
    is_ban: true,
    can_create_post: false,
  })
})

test('a photo is turned upright, loses its metadata and is kept in two sizes until another replaces it', async () => {
  const mira = signIn('Photo')
  const wide = sharp({ create: { width: 2400, height: 1200, channels: 3, background: 'green' } })
  const bytes = await wide
    .withExif({ IFD0: { Artist: 'Mira' } })
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer()
  const { body } = await mira('PATCH users/me/photo', new Blob([new Uint8Array(bytes)]))
  const load = async (address: string) => {
    const answer = await fetch(address)
    return answer.ok ? sharp(await answer.bytes()).metadata() : answer.status
  }
  const large = await load(body.avatar_url)
  expect(large).toMatchObject({ width: 960, height: 1920 })
  expect(large).not.toHaveProperty('exif')
  expect(await load(body.avatar_url_small)).toMatchObject({ width: 240, height: 480 })

  await mira('PATCH users/me/photo', new Blob([new Uint8Array(bytes)]))
  await expect.poll(() => load(body.avatar_url)).toBe(404)
  expect(await mira('PATCH users/me/photo', new Blob(['<svg/>']))).toMatchObject({
    status: 400,
    body: { detail: 'Not a picture' },
  })
})

test('a photo with a small fault, as some phones write them, is accepted, and half a photo refused', async () => {
  const mira = signIn('Faulty')
  const bytes = new Uint8Array(await (await photoOf(900, 600)).bytes())
  const scan = Buffer.from(bytes.buffer).indexOf(Buffer.of(0xff, 0xda))
  // The last coefficient that the scan says to hold.
  bytes[scan + 12] = 0
  expect(await mira('PATCH users/me/photo', new Blob([bytes]))).toMatchObject({ status: 200 })
  const half = new Blob([bytes.subarray(0, bytes.length / 2)])
  expect(await mira('PATCH users/me/photo', half)).toMatchObject({ status: 400 })
})

test('an account that is deleted leaves no picture, no text, no session and no account of its provider', async () => {
  const mira = signIn('Leaving')
  const plant_id = insert('plants', { user_id: mira.id, name: 'Fern', note: 'Key below it', created_at: 1 })
  const { picture } = addPhoto(
    'plant_id',
    plant_id,
    await makePicture(
      await sharp({ create: { width: 9, height: 9, channels: 3, background: 'green' } })
        .png()
        .toBuffer(),
      mira.id,
    ),
    1,
  )
  const files = () => readdirSync(join(data, 'pictures')).filter(name => name.startsWith(picture))
  expect(files()).toHaveLength(2)
  const headers = { 'Idempotency-Key': randomUUID() }
  expect(await mira('DELETE users/me', undefined, headers)).toMatchObject({ status: 200, body: {} })
  for (const file of ['frondaria.db', 'frondaria.db-wal']) {
    expect(readFileSync(join(data, file)).includes('Key below it'), file).toBe(false)
  }
  await expect.poll(files).toEqual([])
  expect(await mira('GET users/me')).toMatchObject({ status: 401 })
  expect(signIn('Leaving').id).not.toBe(mira.id)
})
