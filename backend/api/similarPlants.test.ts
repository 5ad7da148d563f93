import { expect, test } from 'vitest'
import { sameGrowersCount, similarPlantsPage } from '../../model/plantRelated.ts'
import { likeState } from '../../model/reactions.ts'
import { all, run } from '../database.ts'
import { findUser } from '../people.ts'
import { startForTests } from '../testing.ts'
import { likePlant } from './plantLikes.ts'
import { addPlant } from './plants.ts'

const { signIn } = await startForTests()
const [mira, jonas, aiko, hidden] = ['Mira', 'Jonas', 'Aiko', 'Hidden'].map(signIn) as [
  Caller,
  Caller,
  Caller,
  Caller,
]
type Caller = ReturnType<typeof signIn>
run('UPDATE users SET is_public = 1 WHERE id <> ?', hidden.id)

const add = (owner: Caller, name: string, variety?: string) =>
  addPlant(findUser(owner.id)!, { name, variety: variety ?? null }, 1)

test('similar plants are those of others, the most alike first, then the most liked', async () => {
  const own = add(mira, 'Monstera deliciosa', 'Albo')
  add(mira, 'Monstera deliciosa', 'Albo')
  const sameWord = add(jonas, 'MONSTERA')
  const sameName = add(jonas, 'monstera deliciosa', 'Thai')
  const same = add(aiko, 'Monstera Deliciosa ', 'albo')
  const liked = add(jonas, 'Monstera deliciosa', 'ALBO')
  add(jonas, 'Monsterella deliciosa')
  add(hidden, 'Monstera deliciosa', 'Albo')
  run('UPDATE plants SET is_active = 0 WHERE id = ?', add(jonas, 'Monstera deliciosa'))
  likePlant(findUser(mira.id)!, liked, 1)

  const { items, ...rest } = similarPlantsPage((await mira(`GET plants/${own}/similar`)).body)
  expect(items.map(item => item.plant_id)).toEqual([liked, same, sameName, sameWord])
  expect(items[0]).toMatchObject({ username: 'Jonas', likes_count: 1, is_liked_by_me: true })
  expect(rest).toEqual({ total_count: 4, current_page: 1, total_pages: 1 })
  // The hidden one grows it too.
  expect(sameGrowersCount((await mira(`GET plants/${own}/same-growers-count`)).body).same_growers_count).toBe(
    3,
  )
})

test('a plant without a name is like no other', async () => {
  const nameless = add(mira, '')
  add(jonas, '')
  expect((await mira(`GET plants/${nameless}/similar`)).body).toMatchObject({
    items: [],
    total: 0,
    has_more: false,
  })
  expect((await mira(`GET plants/${nameless}/same-growers-count`)).body).toEqual({ same_growers_count: 0 })
})

test('a like counts once, is told to the owner once, and can be taken back', async () => {
  const fern = add(mira, 'Fern')
  const like = async (caller: Caller, method: 'POST' | 'DELETE') =>
    likeState((await caller(`${method} plants/${fern}/like`)).body)
  const told = () => all('SELECT actor_id FROM notifications WHERE plant_id = ?', fern)
  await like(jonas, 'POST')
  expect(await like(jonas, 'POST')).toEqual({ likes_count: 1, is_liked: true })
  expect(await like(mira, 'POST')).toEqual({ likes_count: 2, is_liked: true })
  expect(told()).toEqual([{ actor_id: jonas.id }])
  await like(jonas, 'DELETE')
  expect(await like(jonas, 'DELETE')).toEqual({ likes_count: 1, is_liked: false })
  expect(told()).toEqual([])
})
