/*
 * Checks which plants the store takes in, how they move between its lists, and how albums are
 * found through them. The tests use the shared stores directly, without any network. Both are
 * emptied before each test, which also forgets the removed ids.
 */
import { beforeEach, expect, test } from 'vitest'
import { albums, albumsOfPlant } from './albums.ts'
import { currentUser } from './currentUser.ts'
import { plants } from './plants.ts'

beforeEach(() => {
  plants.clear()
  albums.clear()
})

test('an archived plant changes its list, a deleted one leaves both and the count, once', () => {
  plants.count = 2
  plants.keep([{ plant_id: 1 }, { plant_id: 2, is_active: true }])
  plants.change(2, { is_active: false })
  expect([plants.active, plants.archived]).toEqual([[{ plant_id: 1 }], [{ plant_id: 2, is_active: false }]])

  plants.remove(2)
  // The second removal finds the id already marked, so the count goes from 2 to 1 and no further.
  plants.remove(2)
  expect(plants.keep([{ plant_id: 1, name: 'Hoya' }, { plant_id: 2 }])).toEqual([
    { plant_id: 1, name: 'Hoya' },
  ])
  expect([plants.active.length, plants.archived.length, plants.count]).toEqual([1, 0, 1])
})

test("what lies here is the user's own", () => {
  // Has to be set first: while the current user has no id, every record passes as own.
  currentUser.profile = { pri_user_id: 1, is_shop: false }
  const own = { plant_id: 1, pri_user_id: 1 }
  const others = { plant_id: 2, pri_user_id: 2 }
  expect(plants.keep([own, others])).toEqual([own])
  plants.ask()([others])
  expect(plants.active).toEqual([own])
  currentUser.clear()
})

test('a plant tells which albums hold it, as far as they still exist', () => {
  const album = (album_id: number, name = '') => ({ album_id, name, plants_count: 0, preview_photos: [] })
  // The later album 3 takes the place of the first, and the result follows this order, not the
  // plant's `[7, 3]`.
  for (const one of [album(3), album(5), album(7), album(3, 'Kitchen')]) albums.add(one, { atEnd: true })
  plants.keep([{ plant_id: 1, album_ids: [7, 3] }])
  expect(albumsOfPlant(1)).toEqual([album(3, 'Kitchen'), album(7)])
  albums.remove(7)
  expect([albumsOfPlant(1).length, albumsOfPlant(2).length]).toEqual([1, 0])
})
