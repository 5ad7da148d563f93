import { expect, test } from 'vitest'
import { plant } from '../../model/plant.ts'
import { plantOwner } from '../../model/plantRelated.ts'
import { userProfile } from '../../model/user.ts'
import { run } from '../database.ts'
import { findUser } from '../people.ts'
import { startForTests } from '../testing.ts'
import { addPlant } from './plants.ts'

const { signIn, guest } = await startForTests()
const [mira, jonas, hidden, blocked] = ['Mira', 'Jonas', 'Hidden', 'Blocked'].map(signIn) as [
  Caller,
  Caller,
  Caller,
  Caller,
]
type Caller = ReturnType<typeof signIn>
run('UPDATE users SET is_public = id <> ?', hidden.id)
run("UPDATE users SET ban = 'blocked' WHERE id = ?", blocked.id)

const add = (owner: Caller, name: string, now = 1) => addPlant(findUser(owner.id)!, { name }, now)
const preferences = {
  profile: { about: 'Ferns', bg_color: '96C1A8' },
  contacts: { contact_text: 'Write to me' },
}

test('a profile brings the plants that it shows, page by page, the last added first', async () => {
  for (let count = 1; count <= 31; count++) add(mira, `Plant ${count}`, count)
  run("UPDATE plants SET is_active = 0 WHERE name = 'Plant 31'")
  await mira('PATCH users/me', { preferences })
  const open = async (caller: Caller, page: number) => {
    const { plants, ...shown } = userProfile((await caller(`GET users/${mira.id}?page=${page}`)).body)
    return { ...shown, plants: plants?.map(({ name }) => name) }
  }
  const first = await open(jonas, 1)
  expect(first).toMatchObject({ username: 'Mira', cnt_plants: 31, current_page: 1, total_pages: 2 })
  expect([first.preferences, first.email]).toEqual([preferences, undefined])
  expect(first.plants?.slice(0, 2)).toEqual(['Plant 31', 'Plant 30'])
  expect((await open(jonas, 2)).plants).toEqual(['Plant 1'])

  await mira('PATCH users/me', { preferences: { privacy: { show_archived_plants: false } } })
  for (const caller of [jonas, mira]) {
    expect(await open(caller, 1)).toMatchObject({ cnt_plants: 30, total_pages: 1 })
    expect((await open(caller, 1)).plants?.[0]).toBe('Plant 30')
  }
  expect((await open(mira, 1)).preferences?.plants_view).toBeDefined()
})

test('a private user is found, but shows neither plants nor words; one who is blocked is not', async () => {
  const fern = add(hidden, 'Fern')
  await hidden('PATCH users/me', { preferences })
  const { body } = await jonas(`GET users/${hidden.id}`)
  const shown = userProfile(body)
  expect(shown).toMatchObject({ username: 'Hidden', is_public: false, cnt_plants: 1 })
  expect([shown.plants, shown.preferences]).toEqual([undefined, { profile: { bg_color: '96C1A8' } }])
  expect((await hidden(`GET users/${hidden.id}`)).body.plants).toHaveLength(1)

  const foreign = add(mira, 'Foreign')
  const answers: [string, number, string?][] = [
    [`users/${hidden.id}/plants/${fern}`, 403, 'Profile is private'],
    [`users/${hidden.id}/followers`, 403, 'Profile is private'],
    [`users/${hidden.id}/posts`, 403, 'Profile is private'],
    [`users/plant/${fern}`, 404, 'No such plant'],
    [`users/${blocked.id}`, 403, 'Profile is private'],
    ['users/999', 404, 'User not found'],
    [`users/${jonas.id}/plants/${foreign}`, 404, 'No such plant'],
    [`users/${mira.id}/plants/999`, 404, 'No such plant'],
  ]
  for (const [path, status, detail] of answers) {
    expect([path, await jonas(`GET ${path}`)]).toMatchObject([path, { status, body: { detail } }])
  }
  expect((await guest(`GET users/${mira.id}`)).status).toBe(401)
})

test('the plant of another user can be opened by its id alone', async () => {
  const orchid = add(mira, 'Orchid')
  const { owner_pri_user_id } = plantOwner((await jonas(`GET users/plant/${orchid}`)).body)
  const { body } = await jonas(`GET users/${owner_pri_user_id}/plants/${orchid}`)
  expect(plant(body)).toMatchObject({ plant_id: orchid, name: 'Orchid', pri_user_id: mira.id })
})
