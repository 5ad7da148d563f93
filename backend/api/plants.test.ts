import { expect, test } from 'vitest'
import { plant } from '../../model/plant.ts'
import { limits } from '../appSettings.ts'
import { run, value } from '../database.ts'
import { photoOf, startForTests, type Caller } from '../testing.ts'

const { signIn, guest } = await startForTests()
const mira = signIn('Mira')
run('UPDATE users SET is_public = 1')
const photo = await photoOf(9, 9)

const add = async (caller: Caller, facts: object = { name: 'Fern' }): Promise<number> =>
  (await caller('POST plants', facts)).body.plant_id

test('a plant is kept as it was told, and changes touch only what they name', async () => {
  const { body } = await mira('POST plants', {
    name: '  Monstera ',
    variety: 'Albo',
    is_variegated: true,
    note: 'Two\nlines',
    // The form sends dates as texts.
    date_boarding: '1700000000',
    date_purchase: '1600000000',
    price_purchase: 450,
    purchase_location_lat: 52.5,
    purchase_location_lon: 13.4,
  })
  const id = plant(body).plant_id
  expect(plant(body)).toMatchObject({ name: 'Monstera', date_boarding: 1700000000, is_active: true })

  // 0 and an empty text mean that there is none.
  const changes = { variety: null, date_purchase: 0, custom_identifier: '', note: '', price_purchase: null }
  await mira(`PATCH plants/${id}`, changes)
  const changed = plant((await mira(`GET plants/${id}`)).body)
  expect(changed).toMatchObject({ name: 'Monstera', is_variegated: true, purchase_location_lat: 52.5 })
  for (const key of Object.keys(changes)) expect(changed).not.toHaveProperty(key)
})

test.for([
  { name: 'x'.repeat(151) },
  { name: 5 },
  { note: 'x'.repeat(4001) },
  { price_purchase: -1 },
  { price_purchase: 100_000_000 },
  { is_variegated: 'perhaps' },
  { purchase_location_lat: 91 },
  { date_boarding: 'yesterday' },
  { watering: { frequency: 0, howOften: 3, type: 'each' } },
  { watering: { frequency: 1, howOften: 2, type: 'each' } },
  { watering: { frequency: 1, howOften: 3, type: 'sometimes' } },
  { watering: { howOften: 3, type: 'each' } },
  { watering: 5 },
])('%j is refused, with what else came along', async change => {
  const id = await add(mira)
  const { status, body } = await mira(`PATCH plants/${id}`, { custom_identifier: 'F1', ...change })
  expect([status, typeof body.detail]).toEqual([422, 'string'])
  expect((await mira(`GET plants/${id}`)).body).toMatchObject({ name: 'Fern', custom_identifier: null })
})

test('a schedule is set, kept by changes of others, and ended by an empty object', async () => {
  const id = await add(mira)
  const change = async (changes: object) => plant((await mira(`PATCH plants/${id}`, changes)).body)
  const weekly = { frequency: 1, howOften: 4, type: 'each', recent: 1_700_000_000 }
  expect((await change({ watering: weekly })).watering).toMatchObject(weekly)
  const both = await change({ spraying: { frequency: 2, howOften: 4, type: 'repeat_count' } })
  expect(both.watering).toMatchObject(weekly)
  expect(both.spraying).toMatchObject({ frequency: 2, isChecked: true })
  const one = await change({ watering: {} })
  expect(one).not.toHaveProperty('watering')
  expect(one).toHaveProperty('spraying')
})

test('nobody else reaches a plant, its photos and its care', async () => {
  const stranger = signIn('Stranger')
  const id = await add(mira)
  const { photo_id } = (await mira(`POST plants/${id}/photos`, photo)).body.photo
  const { album_id } = (await mira('POST plants/albums', { name: 'Ferns' })).body
  await mira(`POST plants/albums/${album_id}/plants`, { plant_ids: [id] })
  const before = (await mira(`GET plants/${id}`)).body

  for (const [call, body] of [
    [`GET plants/${id}`],
    [`PATCH plants/${id}`, { name: 'Mine' }],
    [`DELETE plants/${id}`],
    [`POST plants/${id}/photos`, photo],
    [`PATCH plants/${id}/photos/${photo_id}`, { description: 'Mine' }],
    [`DELETE plants/${id}/photos/${photo_id}`],
    [`POST plants/${id}/action`, { action_type: 'watering' }],
    ['POST plants/tasks/batch_action', { action_type: 'watering', plant_ids: [id] }],
    [`GET plants/${id}/history`],
    [`GET plants?album_id=${album_id}`],
    [`PATCH plants/albums/${album_id}`, { name: 'Mine' }],
    [`DELETE plants/albums/${album_id}`],
    [`POST plants/albums/${album_id}/plants`, { plant_ids: [await add(stranger)] }],
    [`DELETE plants/albums/${album_id}/plants`, { plant_ids: [id] }],
  ] as [string, object?][]) {
    expect([call, (await stranger(call, body)).status]).toEqual([call, 404])
    expect([call, (await guest(call, body)).status]).toEqual([call, 401])
  }
  expect((await mira(`GET plants/${id}`)).body).toEqual(before)
  expect((await mira('GET plants/albums')).body.items).toMatchObject([{ name: 'Ferns', plants_count: 1 }])
})

test('a deleted plant leaves nothing behind but the wishes for it', async () => {
  const id = await add(mira)
  await mira(`POST plants/${id}/photos`, photo)
  await mira(`POST plants/${id}/action`, { action_type: 'watering' })
  run("INSERT INTO wishes (user_id, name, source_plant_id, created_at) VALUES (?, 'Fern', ?, 1)", mira.id, id)
  expect(await mira(`DELETE plants/${id}`)).toMatchObject({ status: 200, body: {} })
  const rows = (table: string, column: string) =>
    value<number>(`SELECT count(*) FROM ${table} WHERE ${column} = ?`, id)
  expect([
    rows('photos', 'plant_id'),
    rows('care_log', 'plant_id'),
    rows('wishes', 'source_plant_id'),
  ]).toEqual([0, 0, 1])
  expect(await mira(`GET plants/${id}`)).toMatchObject({ status: 404, body: { detail: 'No such plant' } })
})

test('there is a limit to the plants of one user', async () => {
  const collector = signIn('Collector')
  await add(collector)
  const most = limits.max_cnt_plants_base
  limits.max_cnt_plants_base = 1
  const refused = await collector('POST plants', { name: 'One too many' })
  limits.max_cnt_plants_base = most
  expect(refused).toMatchObject({ status: 403, body: { detail: 'Max plants reached' } })
})
