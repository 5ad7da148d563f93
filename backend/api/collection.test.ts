import { expect, test } from 'vitest'
import { plantGroupsPage, plantsPage } from '../../model/plant.ts'
import { collectionSearch } from '../../model/search.ts'
import { findUser } from '../people.ts'
import { startForTests } from '../testing.ts'
import { addAlbum, addToAlbum } from './albums.ts'
import { addPlant, changePlant } from './plants.ts'

const { signIn } = await startForTests()
const mira = signIn('Mira')
const user = findUser(mira.id)!
const day = 86_400

const add = (name: string, facts: object, age: number) =>
  addPlant(user, { name, ...facts }, 1000 * day - age * day)
const watered = (id: number, days: number) =>
  changePlant(user, id, { watering: { frequency: days, howOften: 3, type: 'each', recent: 1000 * day } }, 0)

const fern = add('fern 10', { price_purchase: 5, is_variegated: true }, 3)
const ficus = add('Ficus', { variety: 'Élan', date_purchase: 2 * day }, 2)
const oldFern = add(
  'Fern 2',
  { variety: 'Dark', price_purchase: 30, date_purchase: day, note: 'From Oma' },
  1,
)
const nameless = add('', { variety: 'Zebra' }, 0)
watered(ficus, 9)
watered(fern, 2)
const archived = add('FICUS ', {}, 5)
changePlant(user, archived, { is_active: false }, 0)

async function list(query = '') {
  const { plants, ...rest } = plantsPage((await mira(`GET plants${query}`)).body)
  return { ids: plants!.map(plant => plant.plant_id), ...rest }
}
const show = (plants_view: object) => mira('PATCH users/me', { preferences: { plants_view } })

test.for([
  ['name', [oldFern, fern, ficus, nameless], [ficus, fern, oldFern, nameless]],
  ['variety', [oldFern, ficus, nameless, fern], [nameless, ficus, oldFern, fern]],
  ['price_purchase', [fern, oldFern, ficus, nameless], [oldFern, fern, nameless, ficus]],
  ['date_added', [fern, ficus, oldFern, nameless], [nameless, oldFern, ficus, fern]],
  ['date_purchase', [oldFern, ficus, fern, nameless], [ficus, oldFern, nameless, fern]],
  // The next watering comes first, however the rest was sorted before.
  ['watering_need', [fern, ficus, oldFern, nameless], [fern, ficus, oldFern, nameless]],
] as const)('sorted by %s, what has none comes last', async ([sort_by, ascending, descending]) => {
  await show({ sort_by, sort_order: 'asc' })
  expect((await list()).ids).toEqual(ascending)
  await show({ sort_by, sort_order: 'desc' })
  expect((await list()).ids).toEqual(descending)
})

test('the filter of the call goes before the stored one, and an album shows all its plants', async () => {
  await show({ sort_by: 'date_added', sort_order: 'asc', filter_status: 'inactive' })
  expect(await list()).toEqual({
    ids: [archived],
    current_page: 1,
    total_pages: 1,
    total_plants: 1,
    total_all_plants: 5,
    has_archived_plants: true,
    has_active_plants: true,
  })
  expect((await list('?filter_status=all')).ids).toHaveLength(5)
  expect((await list('?filter_status=active&group=%20ficus')).ids).toEqual([ficus])
  expect((await list('?filter_status=all&group=gone')).ids).toEqual([])
  expect(await mira('GET plants?filter_status=some')).toMatchObject({ status: 422 })

  const album = addAlbum(user, { name: 'Both' }, 0)
  addToAlbum(user, album, { plant_ids: [ficus, archived] })
  expect((await list(`?album_id=${album}`)).ids).toEqual([archived, ficus])
  expect(await mira('GET plants?album_id=999')).toMatchObject({ status: 404 })
})

test('thirty plants make a page, and none comes twice', async () => {
  const collector = signIn('Collector')
  for (let index = 0; index < 31; index++) addPlant(findUser(collector.id)!, { name: 'Fern' }, 1)
  const pages = await Promise.all([1, 2, 3].map(page => collector(`GET plants?page=${page}`)))
  const ids = pages.map(({ body }) => plantsPage(body).plants!.map(plant => plant.plant_id))
  expect(ids.map(page => page.length)).toEqual([30, 1, 0])
  expect(new Set(ids.flat()).size).toBe(31)
})

test('folders gather plants of the same name, filtered like the list', async () => {
  const groups = async (filter_status: string) => {
    await show({ filter_status })
    return plantGroupsPage((await mira('GET plants/groups')).body)
  }
  expect(await groups('all')).toMatchObject({
    groups: [
      { group_name: 'Fern 2', count: 1 },
      { group_name: 'fern 10', count: 1 },
      { group_name: 'Ficus', count: 2 },
    ],
    total_groups: 3,
    total_plants: 5,
  })
  expect(await groups('inactive')).toMatchObject({ groups: [{ count: 1 }], has_active_plants: true })
})

test('a search finds all words in any order, and notes only in the own collection', async () => {
  const jonas = signIn('Jonas')
  await mira('PATCH users/me', { is_public: true })
  const search = async (caller: typeof mira, text: string) => {
    const { body } = await caller(`GET plants/search?q=${encodeURIComponent(text)}`)
    const { my_plants, public_plants } = collectionSearch(body)
    return [my_plants, public_plants].map(plants => plants.map(plant => plant.plant_id))
  }
  expect(await search(mira, 'dark FERN')).toEqual([[oldFern], []])
  expect(await search(mira, 'oma')).toEqual([[oldFern], []])
  expect(await search(jonas, 'élan')).toEqual([[], [ficus]])
  expect(await search(jonas, 'oma')).toEqual([[], []])
  expect(await search(mira, ' ')).toEqual([[], []])
  expect(await search(mira, `${'dark '.repeat(20)}${'nothing '.repeat(500)}`)).toEqual([[oldFern], []])
})
