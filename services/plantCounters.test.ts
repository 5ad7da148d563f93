/*
 * Checks how likes and counts of plants are merged, shown and taken back. Both stores are shared
 * by the whole module, so they are emptied before each test. `fetch` answers with whatever
 * `respond` holds when it is called, and the outcome is read through `over`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { plantCounters, togglePlantLike } from './plantCounters.ts'
import { plants } from './plants.ts'

let respond: () => Response

beforeEach(() => {
  vi.stubGlobal('fetch', async () => respond())
  plantCounters.clear()
  plants.clear()
})

test('what a record does not tell is filled from what is known', () => {
  plantCounters.keep({ plant_id: 1, likes_count: 3, comments_count: 7 })
  plantCounters.keep({ plant_id: 1, likes_count: 5 })
  // The 5 heard last beats the plant's own 4; the 7 survives because the second record had no
  // `comments_count`.
  expect(plantCounters.over({ plant_id: 1, likes_count: 4, wishes_count: 2 })).toEqual({
    plant_id: 1,
    likes_count: 5,
    comments_count: 7,
    wishes_count: 2,
  })
})

test('an answer that was asked for before a like does not take it back', () => {
  // Has to come before the `keep`: the like then has a later clock value than the asking, so the
  // answer's 3 is skipped.
  const keepAnswer = plantCounters.ask()
  plantCounters.keep({ plant_id: 1, likes_count: 4, is_liked_by_me: true })
  keepAnswer([{ plant_id: 1, likes_count: 3, is_liked_by_me: false }])
  expect(plantCounters.over({ plant_id: 1 })).toMatchObject({ likes_count: 4, is_liked_by_me: true })
})

test('an archived plant takes no like', async () => {
  plants.keep([{ plant_id: 1, is_active: false }])
  expect(await togglePlantLike({ plant_id: 1, is_active: false })).toBeUndefined()
  expect(plantCounters.over({ plant_id: 1 })).toEqual({ plant_id: 1 })
})

test.each(['own', 'foreign'])(
  'a like shows at once, and a refused one is taken back: %s plant',
  async owner => {
    const plant = { plant_id: 1, likes_count: 3, is_liked_by_me: false }
    if (owner === 'own') plants.keep([plant])
    const shown = () => plantCounters.over(plant)

    respond = () => new Response('', { status: 404 })
    const refused = togglePlantLike(plant)
    // Read before awaiting, since `turn` shows the tap before its first wait: 3 becomes 4.
    expect(shown()).toMatchObject({ likes_count: 4, is_liked_by_me: true })
    expect(await refused).toMatchObject({ status: 'notFound' })
    expect(shown()).toEqual(plant)

    respond = () => Response.json({ likes_count: 9, is_liked: true })
    await togglePlantLike(plant)
    expect(shown()).toMatchObject({ likes_count: 9, is_liked_by_me: true })
    if (owner === 'own') expect(plants.get(1)).toEqual(shown())
  },
)
