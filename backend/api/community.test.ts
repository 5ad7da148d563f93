import { expect, test } from 'vitest'
import { flowFeedPage } from '../../model/feed.ts'
import { leaderboardPage, usersPage } from '../../model/people.ts'
import { plantsSearch, usersSearch } from '../../model/search.ts'
import { storesDirectory } from '../../model/stores.ts'
import { insert, run } from '../database.ts'
import { findUser } from '../people.ts'
import { startForTests } from '../testing.ts'
import { addPlant } from './plants.ts'

const { signIn } = await startForTests()
const names = ['Mira', 'Jonas', 'Aiko', 'Hidden', 'Blocked', 'Empty'] as const
const users = Object.fromEntries(names.map(name => [name, signIn(name)])) as Record<
  (typeof names)[number],
  Caller
>
type Caller = ReturnType<typeof signIn>
const { Mira: mira, Jonas: jonas, Aiko: aiko, Hidden: hidden, Blocked: blocked } = users
run('UPDATE users SET is_public = id <> ?', hidden.id)
run("UPDATE users SET ban = 'blocked' WHERE id = ?", blocked.id)

/** A plant with a photo that has the plant's name. */
function add(owner: Caller, name: string, now: number, photo = {}) {
  const plant_id = addPlant(findUser(owner.id)!, { name }, now)
  insert('photos', { plant_id, picture: name, width: 1, height: 1, created_at: now, ...photo })
  return plant_id
}

for (const owner of [jonas, aiko, hidden, blocked]) {
  for (let count = 1; count <= 6; count++) add(owner, `Fern ${owner.id}-${count}`, count)
}
const covered = add(aiko, 'Covered', 20, { is_private: true })
const archived = add(aiko, 'Archived', 10)
run('UPDATE plants SET is_active = 0 WHERE id = ?', archived)

function follow(followed: Caller, follower: Caller, days: number) {
  const created_at = Date.now() / 1000 - days * 86_400
  insert('follows', { user_id: followed.id, follower_id: follower.id, created_at: Math.floor(created_at) })
}

test('collectors are others who show plants, each with photos of the newest', async () => {
  const collectors = async (path: string) => usersPage((await mira(`GET ${path}`)).body).items
  const found = await collectors('feed/all')
  expect(found.map(({ username }) => username)).toEqual(['Aiko', 'Jonas'])
  expect(found[0]!.sample_plants?.map(({ photo_url }) => photo_url?.split('/').at(-1))).toEqual([
    'Archived.jpg',
    ...[6, 5, 4, 3].map(count => `Fern ${aiko.id}-${count}.jpg`),
  ])

  follow(jonas, mira, 0)
  await mira('PATCH users/me', { preferences: { feed_view: { sort_by: 'followers_count' } } })
  expect((await collectors('feed/all')).map(({ username }) => username)).toEqual(['Jonas', 'Aiko'])
  for (const path of ['feed/following', 'feed/following/?page=1']) {
    expect((await collectors(path)).map(({ username }) => username)).toEqual(['Jonas'])
  }
  run('DELETE FROM follows')
})

test('the flow brings each plant that can be liked once, until there is none left', async () => {
  const had: number[] = []
  const sizes: number[] = []
  do {
    const { items } = flowFeedPage((await mira('POST flow/feed', { fetched_ids: had })).body)
    for (const entry of items) {
      expect(entry.user?.pri_user_id).toBe(entry.plant.pri_user_id)
      had.push(entry.plant.plant_id!)
    }
    sizes.push(items.length)
  } while (sizes.at(-1))
  expect(sizes).toEqual([10, 2, 0])
  expect(new Set(had).size).toBe(12)
  expect(had).not.toContain(covered)
  expect((await mira('POST flow/feed', { fetched_ids: ['x'] })).status).toBe(422)
  for (let count = 0; count < 60; count++) await mira('POST flow/feed', { fetched_ids: had })
  expect(await mira('POST flow/feed', { fetched_ids: [] })).toMatchObject({
    status: 429,
    body: { detail: 'Too many requests' },
  })
})

test('people are found by name and id, plants by their words, but nothing of who is hidden', async () => {
  const people = async (search: string) =>
    usersSearch((await mira(`GET feed/users/search?q=${search}`)).body).users.map(({ username }) => username)
  expect(await people('O')).toEqual(['Aiko', 'Jonas'])
  expect(await people(`${aiko.id}`)).toEqual(['Aiko'])
  expect(await people('')).toEqual([])
  expect([await people('hidden'), await people(`${hidden.id}`), await people('block')]).toEqual([[], [], []])
  const { body } = await mira('GET feed/plants/search?q=fern')
  expect(new Set(plantsSearch(body).plants.map(plant => plant.pri_user_id))).toEqual(
    new Set([jonas.id, aiko.id]),
  )
})

test('the leaderboard counts the followers of 30 days, and tells everybody where he stands', async () => {
  follow(jonas, mira, 0)
  follow(jonas, aiko, 29)
  follow(jonas, hidden, 30)
  follow(aiko, mira, 3)
  follow(aiko, hidden, 4)
  follow(mira, jonas, 40)
  follow(hidden, mira, 1)
  follow(aiko, blocked, 0)
  const open = async (caller: Caller) => leaderboardPage((await caller('GET leaderboard')).body)
  const { items, my_status, period_days } = await open(aiko)
  expect(period_days).toBe(30)
  expect(items).toMatchObject([
    { rank: 1, username: 'Jonas', followers_period: 2, followers_today: 1 },
    { rank: 2, username: 'Aiko', followers_period: 2, followers_today: 0 },
  ])
  expect(items).toHaveLength(2)
  expect(my_status).toMatchObject({
    is_public: true,
    has_followers: true,
    my_rank: 2,
    my_followers_period: 2,
  })
  expect((await open(mira)).my_status).toMatchObject({ is_public: true, has_followers: false })
  expect((await open(hidden)).my_status).toMatchObject({ is_public: false, has_followers: false })
})

test('shops stand under their country, named in the language of the app', async () => {
  run('UPDATE users SET is_shop = 1')
  run('UPDATE users SET is_featured = 1 WHERE id = ?', mira.id)
  run("UPDATE users SET country_code_override = 'AT' WHERE id = ?", aiko.id)
  for (const [caller, timezone] of [
    [jonas, 'Asia/Kolkata'],
    [mira, 'Asia/Calcutta'],
    [aiko, 'Europe/Berlin'],
  ] as const) {
    await caller('PATCH users/me', { preferences: { app: { timezone } } })
  }
  const { body } = await hidden('GET stores', undefined, { 'Accept-Language': 'de-DE,de;q=0.9' })
  const { meta, countries } = storesDirectory(body)
  expect(
    countries?.map(({ country_name, stores }) => [country_name, stores?.map(store => store.username)]),
  ).toEqual([
    ['Indien', ['Mira', 'Jonas']],
    ['Österreich', ['Aiko']],
    [undefined, ['Empty']],
  ])
  expect(meta).toMatchObject({
    total_stores: 4,
    countries_count: 3,
    viewer: { is_public: false, is_shop: true },
  })
  expect((await hidden('GET stores', undefined, { 'Accept-Language': 'x' })).status).toBe(200)
})
