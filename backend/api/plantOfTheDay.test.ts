import { expect, test } from 'vitest'
import { plantOfTheDay } from '../../model/feed.ts'
import { insert, run } from '../database.ts'
import { findUser } from '../people.ts'
import { startForTests } from '../testing.ts'
import { likePlant } from './plantLikes.ts'
import { findPlantOfTheDay } from './plantOfTheDay.ts'
import { addPlant } from './plants.ts'

const { signIn } = await startForTests()
const [mira, jonas] = [signIn('Mira'), signIn('Jonas')]
run('UPDATE users SET is_public = 1')
const day = 86_400
const noon = Math.floor(Date.now() / 1000 / day) * day + day / 2

function add(name: string) {
  const plant_id = addPlant(findUser(mira.id)!, { name }, 1)
  insert('photos', { plant_id, picture: name, width: 1, height: 1, created_at: 1 })
  return plant_id
}

test('without any plant there is none of the day', async () => {
  addPlant(findUser(mira.id)!, { name: 'Without photo' }, 1)
  expect((await jonas('GET plants/plant-of-the-day')).status).toBe(404)
})

test('the best liked plant of yesterday has its day, and no second one within a month', () => {
  const [fern, orchid, cactus] = [add('Fern'), add('Orchid'), add('Cactus')]
  const like = (plant: number, now: number) => likePlant(findUser(jonas.id)!, plant, now)
  like(fern, noon - 5 * day)
  like(orchid, noon - 4 * day)
  like(cactus, noon - 3 * day)
  expect(findPlantOfTheDay(noon - 4 * day)).toBe(fern)
  // What is liked during the day changes nothing any more.
  expect(findPlantOfTheDay(noon - 4 * day + 100)).toBe(fern)
  expect(findPlantOfTheDay(noon - 3 * day)).toBe(orchid)
  run('UPDATE plants SET is_active = 0 WHERE id = ?', orchid)
  expect(findPlantOfTheDay(noon - 3 * day)).toBe(cactus)
  run('UPDATE plants SET is_active = 1 WHERE id = ?', orchid)
  expect(findPlantOfTheDay(noon - 2 * day)).toBe(orchid)
  // All had their day: the choice is between all of them again.
  run('UPDATE plant_likes SET created_at = ? WHERE plant_id = ?', noon - 2 * day, fern)
  expect(findPlantOfTheDay(noon - day)).toBe(fern)
  run("DELETE FROM plants WHERE name <> 'Cactus'")
})

test('it comes with its owner, what it got since yesterday, and what the viewer did with it', async () => {
  await jonas(`POST users/${mira.id}/follow`)
  const { body } = await jonas('GET plants/plant-of-the-day')
  const { seconds_until_next, ...shown } = plantOfTheDay(body)
  expect(seconds_until_next).toBeGreaterThan(0)
  expect(seconds_until_next).toBeLessThanOrEqual(day)
  expect(shown).toMatchObject({
    day_date: new Date().toISOString().slice(0, 10),
    plant: { name: 'Cactus', photo_url: expect.stringContaining('Cactus.jpg'), likes_count: 1 },
    author: { username: 'Mira' },
    today_stats: { likes_got: 0, comments_got: 0, wishes_got: 0 },
    viewer_context: { is_liked_by_me: true, is_wished_by_me: false, am_i_following: true },
  })
})
