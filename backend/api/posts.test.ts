import sharp from 'sharp'
import { expect, test } from 'vitest'
import { page } from '../../model/page.ts'
import { communityPost } from '../../model/post.ts'
import { insert, run } from '../database.ts'
import { findUser } from '../people.ts'
import { startForTests } from '../testing.ts'
import { createPost } from './posts.ts'

const { signIn, guest } = await startForTests()
const mira = signIn('Mira')
const jonas = signIn('Jonas')
const hidden = signIn('Hidden')
const blocked = signIn('Blocked')
const noon = Date.parse('2026-05-10T12:00:00Z') / 1000
const day = 86_400
run('UPDATE users SET is_public = 1')

const publish = (author: { id: number }, text_content: string, created = noon, more = {}) =>
  createPost(
    findUser(author.id)!,
    { text_content, post_type: 'showcase', attached_plant_ids: [], ...more },
    created,
  )
const addPlant = (owner: { id: number }, name: string, more = {}) =>
  insert('plants', { user_id: owner.id, name, created_at: noon, ...more })
const texts = (posts: { text_content: string }[]) => posts.map(post => post.text_content)
const photo = async (width: number) =>
  new Blob([
    new Uint8Array(
      await sharp({ create: { width, height: 60, channels: 3, background: 'green' } })
        .jpeg()
        .toBuffer(),
    ),
  ])

const ofMira = publish(mira, 'Look')
const ofHidden = publish(hidden, 'Nobody sees this')
const ofBlocked = publish(blocked, 'Nor this')
run('UPDATE users SET is_public = 0 WHERE id = ?', hidden.id)
run("UPDATE users SET ban = 'blocked' WHERE id = ?", blocked.id)

test('an edited photo takes the place of the one before, and only its author can send it', async () => {
  const id = publish(mira, 'Two photos')
  for (const width of [80, 40]) await mira(`POST posts/${id}/images`, await photo(width))
  const [first, second] = communityPost((await mira(`GET posts/${id}`)).body).images
  const path = `PUT posts/${id}/images/${first!.image_id}`
  expect(await jonas(path, await photo(20))).toMatchObject({ status: 404 })
  expect(await mira(`PUT posts/${ofMira}/images/${first!.image_id}`, await photo(20))).toMatchObject({
    status: 404,
  })
  const { body } = await mira(path, await photo(60))
  expect(body.photo).toMatchObject({ image_id: first!.image_id, order_index: 0, width: 60 })
  expect(body.photo.photo_url).not.toBe(first!.photo_url)
  expect(communityPost((await jonas(`GET posts/${id}`)).body).images).toEqual([body.photo, second])
  // It may have been edited to hide something.
  await expect.poll(async () => (await fetch(first!.photo_url!)).status).toBe(404)
})

test('a post arrives with its plants and photos in their order', async () => {
  const plants = ['Fern', 'Ficus', 'Hoya'].map(name => addPlant(mira, name))
  const created = await mira('POST posts', {
    text_content: ' All of mine ',
    post_type: 'care_tip',
    attached_plant_ids: [plants[2], plants[0], plants[1], plants[2]],
  })
  const id = created.body.post_id
  for (const width of [80, 40]) await mira(`POST posts/${id}/images`, await photo(width))
  run('DELETE FROM plants WHERE id = ?', plants[0])
  run('UPDATE plants SET is_active = 0 WHERE id = ?', plants[1])

  const read = communityPost((await jonas(`GET posts/${id}`)).body)
  expect(read).toMatchObject({
    text_content: 'All of mine',
    post_type: 'care_tip',
    translation_status: 'done',
    author: { pri_user_id: mira.id, username: 'Mira' },
    attached_plants: [
      { name: 'Hoya', is_active: true },
      { name: 'Ficus', is_active: false },
    ],
    images: [
      { order_index: 0, width: 80, height: 60 },
      { order_index: 1, width: 40, height: 60 },
    ],
    views_count: 1,
  })

  run(`UPDATE users SET preferences = '{"privacy":{"show_archived_plants":false}}' WHERE id = ?`, mira.id)
  expect((await jonas(`GET posts/${id}`)).body.attached_plants).toMatchObject([{ name: 'Hoya' }])
  expect((await mira(`GET posts/${id}`)).body).toMatchObject({
    attached_plants: [{ name: 'Hoya' }, { name: 'Ficus' }],
    views_count: 2,
  })
})

test.for([
  ['GET', ''],
  ['PATCH', '', { text_content: 'Mine now' }],
  ['DELETE', ''],
  ['POST', '/pin'],
  ['POST', '/like'],
  ['POST', '/bookmark'],
] as const)('%s posts/{id}%s is only for those who may', async ([method, path, body]) => {
  const statusFor = async (caller: typeof jonas | typeof guest, id: number) =>
    (await caller(`${method} posts/${id}${path}`, body)).status
  const isForAll = method === 'GET' || path === '/like' || path === '/bookmark'
  expect(await statusFor(jonas, ofMira)).toBe(isForAll ? 200 : 404)
  expect(await statusFor(jonas, ofHidden)).toBe(404)
  expect(await statusFor(jonas, ofBlocked)).toBe(404)
  expect(await statusFor(guest, ofMira)).toBe(401)
  expect((await hidden(`GET posts/${ofHidden}`)).body.text_content).toBe('Nobody sees this')
})

test('what may not be published is refused, the first reason first', async () => {
  const writer = signIn('Writer')
  const publishAs = async (body: object) => {
    const answer = await writer('POST posts', {
      text_content: 'Text',
      post_type: 'sos',
      attached_plant_ids: [],
      ...body,
    })
    return [answer.status, answer.body.detail]
  }
  const plant = addPlant(writer, 'Fern')
  const ofOther = addPlant(mira, 'Fern')
  const ad = (user: { id: number }) =>
    insert('ads', {
      user_id: user.id,
      title: 'Fern',
      deal_type: 'sell',
      product_type: 'plant',
      created_at: noon,
      updated_at: noon,
    })
  const wrong = { text_content: '', attached_plant_ids: [plant, ofOther] }
  expect(await publishAs(wrong)).toEqual([403, 'Profile is private'])
  run('UPDATE users SET is_public = 1 WHERE id = ?', writer.id)
  expect(await publishAs(wrong)).toEqual([400, 'Attached plant not found or not owned'])
  for (const body of [
    { text_content: '   ' },
    { text_content: 'x'.repeat(3001) },
    { post_type: 'question' },
    { attached_plant_ids: Array(11).fill(plant) },
    { attached_market_ad_id: ad(writer), attached_plant_ids: [plant] },
    { attached_market_ad_id: ad(mira) },
  ]) {
    expect(await publishAs(body)).toEqual([422, expect.any(String)])
  }
  for (let post = 0; post < 30; post++) expect((await publishAs({}))[0]).toBe(200)
  expect(await publishAs(wrong)).toEqual([
    403,
    { code: 'post_limit_reached', detail: 'Daily post limit reached' },
  ])
})

test('a changed text loses the translations of the old one', async () => {
  const id = publish(mira, 'Guten Tag')
  run(`UPDATE posts SET source_lang = 'de', translations = '{"en":"Good day"}' WHERE id = ?`, id)
  expect(communityPost((await jonas(`GET posts/${id}`)).body).translations).toEqual({ en: 'Good day' })
  const { body } = await mira(`PATCH posts/${id}`, { text_content: 'Gute Nacht' })
  expect(communityPost(body)).toMatchObject({ text_content: 'Gute Nacht', translations: {} })
})

test('likes and bookmarks count once for each user, and the answer tells the state', async () => {
  const id = publish(mira, 'Like me')
  for (let time = 0; time < 2; time++) {
    expect((await jonas(`POST posts/${id}/like`)).body).toEqual({ likes_count: 1, is_liked: true })
    expect((await jonas(`POST posts/${id}/bookmark`)).body).toEqual({
      bookmarks_count: 1,
      is_bookmarked: true,
    })
  }
  expect((await mira(`DELETE posts/${id}/like`)).body).toEqual({ likes_count: 1, is_liked: false })
  expect((await jonas(`GET posts/${id}`)).body).toMatchObject({
    likes_count: 1,
    is_liked_by_me: true,
    bookmarks_count: 1,
    is_bookmarked_by_me: true,
  })
  expect((await jonas(`DELETE posts/${id}/like`)).body).toEqual({ likes_count: 0, is_liked: false })
  expect((await jonas(`DELETE posts/${id}/bookmark`)).body).toEqual({
    bookmarks_count: 0,
    is_bookmarked: false,
  })
})

test('a wall shows the one pinned post first, then the newest', async () => {
  const author = signIn('Author')
  run('UPDATE users SET is_public = 1 WHERE id = ?', author.id)
  const [first, second] = [1, 2, 3].map(age => publish(author, `${age} days`, noon - age * day))
  const wall = async () => texts((await jonas(`GET users/${author.id}/posts`)).body.items)
  await author(`POST posts/${first}/pin`)
  expect((await author(`POST posts/${second}/pin`)).body.is_pinned).toBe(true)
  expect(await wall()).toEqual(['2 days', '1 days', '3 days'])
  await author(`POST posts/${second}/pin`)
  expect(await wall()).toEqual(['1 days', '2 days', '3 days'])

  expect(await jonas(`GET users/${hidden.id}/posts`)).toMatchObject({
    status: 403,
    body: { detail: 'Profile is private' },
  })
  expect((await jonas(`GET users/${blocked.id}/posts`)).status).toBe(403)
  expect((await hidden(`GET users/${hidden.id}/posts`)).body.total_count).toBe(1)
  expect((await jonas('GET users/99999/posts')).body).toEqual({ detail: 'User not found' })
})

test("a plant's posts have a short form", async () => {
  const plant = addPlant(mira, 'Talked about')
  const long = '🌿'.repeat(300)
  publish(mira, 'Old', noon - day, { attached_plant_ids: [plant] })
  publish(mira, long, noon, { attached_plant_ids: [plant] })
  const { body } = await jonas(`GET plants/${plant}/posts?limit=1`)
  expect(body).toMatchObject({ total_count: 2, total_pages: 2 })
  expect(body.items).toMatchObject([{ text_content: long, text_preview: '🌿'.repeat(200), images_count: 0 }])
  run('UPDATE plants SET is_active = 0 WHERE id = ?', plant)
  expect((await jonas(`GET plants/${plant}/posts`)).body).toEqual({ detail: 'No such plant' })
})

test('each feed has its posts and its order', async () => {
  run('DELETE FROM posts')
  const now = Math.floor(Date.now() / 1000)
  const old = publish(mira, 'Old but loved', now - 40 * day)
  const liked = publish(mira, 'Liked', now - 3 * day)
  const discussed = publish(jonas, 'Discussed', now - 2 * day, { post_type: 'sos' })
  publish(jonas, 'New', now - day)
  insert('posts', {
    user_id: hidden.id,
    text_content: 'Hidden',
    post_type: 'sos',
    created_at: now,
    updated_at: now,
  })
  const reader = signIn('Reader')
  for (const id of [liked, old]) await reader(`POST posts/${id}/like`)
  run('UPDATE users SET is_public = 1 WHERE id = ?', reader.id)
  insert('comments', { post_id: discussed, user_id: mira.id, text_content: 'Oh', created_at: now })
  insert('follows', { user_id: mira.id, follower_id: reader.id, created_at: now })
  insert('bookmarks', { post_id: liked, user_id: reader.id, created_at: now })
  insert('bookmarks', { post_id: discussed, user_id: reader.id, created_at: now - day })

  const feed = async (path: string, caller = reader) => {
    const { items, total_count } = page(communityPost)((await caller(`GET posts/${path}`)).body)
    expect(total_count).toBe(items.length)
    return items.map(post => post.text_content)
  }
  expect(await feed('feed/global')).toEqual(['New', 'Discussed', 'Liked', 'Old but loved'])
  expect(await feed('feed/global', hidden)).toEqual(['Hidden', 'New', 'Discussed', 'Liked', 'Old but loved'])
  expect(await feed('feed/global?post_type=sos')).toEqual(['Discussed'])
  expect(await feed('feed/global?post_type=')).toHaveLength(4)
  expect(await feed('feed/popular')).toEqual(['Discussed', 'Liked', 'New'])
  expect(await feed('feed/following')).toEqual(['Liked', 'Old but loved'])
  expect(await feed('bookmarks')).toEqual(['Liked', 'Discussed'])
})
