import { expect, test } from 'vitest'
import { usersPage } from '../../model/people.ts'
import { all, run } from '../database.ts'
import { findUser } from '../people.ts'
import { startForTests } from '../testing.ts'
import { follow } from './follows.ts'

const { signIn } = await startForTests()
const [mira, jonas, aiko, blocked] = ['Mira', 'Jonas', 'Aiko', 'Blocked'].map(signIn) as [
  Caller,
  Caller,
  Caller,
  Caller,
]
type Caller = ReturnType<typeof signIn>
run('UPDATE users SET is_public = 1')

const listed = async (caller: Caller, path: string) => {
  const { items, ...page } = usersPage((await caller(`GET users/${path}`)).body)
  return { names: items.map(({ username }) => username), ...page }
}

test('following counts once, is told once, and can be taken back', async () => {
  const told = () => all('SELECT actor_id FROM notifications WHERE user_id = ?', mira.id)
  const ask = async (method: 'POST' | 'DELETE') => (await jonas(`${method} users/${mira.id}/follow`)).status
  expect([await ask('POST'), await ask('POST')]).toEqual([201, 200])
  expect(told()).toEqual([{ actor_id: jonas.id }])
  expect((await mira(`GET users/${jonas.id}`)).body).toMatchObject({ they_follow_me: true, is_mutual: false })
  expect([await ask('DELETE'), await ask('DELETE')]).toEqual([200, 200])
  expect(told()).toEqual([])
  expect((await listed(mira, 'me/followers')).names).toEqual([])
})

test('who may not be followed, and who may not follow', async () => {
  run("UPDATE users SET ban = 'blocked' WHERE id = ?", blocked.id)
  const ask = async (caller: Caller, id: number) => {
    const { status, body } = await caller(`POST users/${id}/follow`)
    return [status, body.detail]
  }
  expect(await ask(mira, mira.id)).toEqual([400, expect.any(String)])
  expect(await ask(mira, 999)).toEqual([404, 'User not found'])
  expect(await ask(mira, blocked.id)).toEqual([403, 'User is banned'])
  expect(await ask(blocked, mira.id)).toEqual([403, 'User is banned'])
  expect((await mira('DELETE users/999/follow')).status).toBe(404)
})

test('the lists show the newest first and leave out who was blocked', async () => {
  const [aikoUser, jonasUser, miraUser] = [aiko, jonas, mira].map(({ id }) => findUser(id)!)
  follow(aikoUser!, mira.id, 2)
  follow(jonasUser!, mira.id, 3)
  follow(miraUser!, jonas.id, 4)
  follow(miraUser!, aiko.id, 5)
  run('INSERT INTO follows (user_id, follower_id, created_at) VALUES (?, ?, 9)', mira.id, blocked.id)
  const followers = { names: ['Jonas', 'Aiko'], total_count: 2, current_page: 1, total_pages: 1 }
  expect(await listed(mira, 'me/followers')).toEqual(followers)
  expect(await listed(aiko, `${mira.id}/followers`)).toEqual(followers)
  expect((await listed(mira, 'me/following')).names).toEqual(['Aiko', 'Jonas'])
  expect((await jonas(`GET users/${mira.id}/following`)).status).toBe(404)
})
