import { expect, test } from 'vitest'
import { careHistoryPage, careTasksResponse } from '../../model/care.ts'
import { careTasks, enterHistory, recordCare } from '../care.ts'
import { value } from '../database.ts'
import { findUser, type User } from '../people.ts'
import { startForTests, type Caller } from '../testing.ts'
import { addPlant, changePlant } from './plants.ts'

const { signIn } = await startForTests()
const day = 86_400
const seconds = (iso: string) => Date.parse(iso) / 1000

async function begin(name: string, timezone = 'UTC') {
  const caller = signIn(name)
  await caller('PATCH users/me', { preferences: { app: { timezone } } })
  return Object.assign(caller, { user: findUser(caller.id)! })
}

function plantWith(user: User, name: string, schedules: object) {
  const id = addPlant(user, { name }, 1)
  changePlant(user, id, schedules, 1)
  return id
}

const every = (frequency: number, recent: string) => ({
  frequency,
  howOften: 3,
  type: 'each',
  recent: seconds(recent),
})

test('care is due by whole days where the user lives, and what is overdue belongs to today', async () => {
  const { user } = await begin('Mira', 'America/New_York')
  const now = seconds('2026-05-10T16:00Z')
  plantWith(user, 'Today', { watering: every(1, '2026-05-10T02:00Z') /* the evening of the 9th */ })
  plantWith(user, 'Late tonight', { spraying: every(1, '2026-05-10T03:59Z') })
  plantWith(user, 'Tomorrow', { watering: every(1, '2026-05-10T04:00Z') })
  plantWith(user, 'Long ago', {
    transfer: every(2, '2026-05-01T12:00Z'),
    watering: every(9, '2026-05-05T12:00Z'),
  })
  changePlant(
    user,
    plantWith(user, 'Archived', { watering: every(1, '2026-05-01T12:00Z') }),
    { is_active: false },
    1,
  )

  const names = (from: number, to: number) =>
    careTasks(user, from, to, now).map(task => [task.name, task.action, task.is_overdue])
  const today = [
    ['Late tonight', 'spraying', false],
    ['Long ago', 'transfer', true],
    ['Today', 'watering', false],
  ]
  const later = [
    ['Tomorrow', 'watering', false],
    ['Long ago', 'watering', false],
  ]
  expect(names(now, now)).toEqual(today)
  expect(names(now + day, now + 6 * day)).toEqual(later)
  expect(names(now, now + 6 * day)).toEqual([...today, ...later])
})

test('a list for whoever waters meanwhile has each care as often as it returns', async () => {
  const { user } = await begin('Away')
  const now = seconds('2026-05-10T12:00Z')
  plantWith(user, 'Fern', { watering: every(3, '2026-05-09T12:00Z') })
  plantWith(user, 'Ficus', { watering: every(7, '2026-05-01T12:00Z') })
  plantWith(user, 'Moss', { spraying: { ...every(3, '2026-05-09T12:00Z'), type: 'repeat_count' } })
  const days = (name: string, from: number, to: number) =>
    careTasks(user, now + from * day, now + to * day, now, { withRepeats: true })
      .filter(task => task.name === name)
      .map(({ due_date, is_overdue }) => [(due_date! - now) / day, is_overdue])
  // What is overdue is done today, and counts from then.
  expect(days('Ficus', 0, 8)).toEqual([
    [-2, true],
    [7, false],
  ])
  expect(days('Fern', 0, 8)).toEqual([2, 5, 8].map(later => [later, false]))
  expect(days('Fern', 3, 5)).toEqual([[5, false]])
  expect(days('Moss', 0, 2)).toHaveLength(3)
  expect(() => days('Moss', 0, 1e6)).toThrow('a shorter period')
})

test('care that was given leaves the tasks of today and counts from now', async () => {
  const mira = await begin('Busy')
  const [fern, ficus, palm] = ['Fern', 'Ficus', 'Palm'].map(name =>
    plantWith(mira.user, name, { watering: every(7, '2026-01-01T12:00Z') }),
  )
  const read = async () => careTasksResponse((await mira('GET plants/tasks')).body)
  expect(await read()).toMatchObject({ count_watering: 3, count_spraying: 0 })

  const { body } = await mira(`POST plants/${fern}/action`, { action_type: 'watering' })
  expect(body).toMatchObject({ count_watering: 1, watering: { isChecked: true, showWarningTag: false } })
  // One has been deleted on another device, and one came twice.
  const plant_ids = [ficus, 999, ficus]
  expect(await mira('POST plants/tasks/batch_action', { action_type: 'watering', plant_ids })).toMatchObject({
    status: 200,
    body: {},
  })
  expect((await read()).tasks).toMatchObject([{ plant_id: palm, action: 'watering', is_overdue: true }])
  expect(value<number>('SELECT count(*) FROM care_log WHERE plant_id = ?', ficus!)).toBe(1)
  expect(await mira(`POST plants/${fern}/action`, { action_type: 'singing' })).toMatchObject({ status: 422 })
})

test('care that was recorded by mistake can be taken back, as long as it is the latest', async () => {
  const mira = await begin('Hasty')
  const stranger = await begin('Stranger')
  const plants = ['Fern', 'Ficus'].map(name =>
    plantWith(mira.user, name, { watering: every(7, '2026-01-01T12:00Z') }),
  )
  const [fern] = plants
  const state = async () => {
    const { body } = await mira(`GET plants/${fern}`)
    return [body.watering.recent, body.count_watering]
  }
  const act = (request: string) =>
    mira(`POST plants/${fern}/action`, { action_type: 'watering' }, { 'Idempotency-Key': request })
  const undo = (request: string, caller: Caller = mira) =>
    caller('POST plants/tasks/undo_action', { request })
  const never = [seconds('2026-01-01T12:00Z'), 0]

  const batch = { action_type: 'watering', plant_ids: plants }
  await mira('POST plants/tasks/batch_action', batch, { 'Idempotency-Key': 'all' })
  expect((await undo('all', stranger)).body).toEqual([])
  expect((await mira('GET plants/tasks')).body.tasks).toEqual([])
  expect((await undo('all')).body).toMatchObject(plants.map(plant_id => ({ plant_id, count_watering: 0 })))
  expect((await mira('GET plants/tasks')).body.tasks).toHaveLength(2)
  expect(await state()).toEqual(never)

  await act('first')
  await act('second')
  const twice = await state()
  expect(await undo('first')).toMatchObject({ status: 409 })
  expect(await state()).toEqual(twice)
  await undo('second')
  await undo('second')
  expect((await state())[1]).toBe(1)
  changePlant(mira.user, fern!, { watering: every(7, '2026-02-02T12:00Z') }, 1)
  await undo('first')
  expect(await state()).toEqual([seconds('2026-02-02T12:00Z'), 0])
})

test('the history tells whole days, newest first, with the notes of each', async () => {
  const mira = await begin('Historian', 'Asia/Tokyo')
  const id = plantWith(mira.user, 'Fern', {})
  const first = seconds('2026-05-01T15:00Z') // the beginning of May 2 in Tokyo
  recordCare(id, 'watering', first - 1)
  recordCare(id, 'watering', first)
  changePlant(mira.user, id, { note: 'New leaf', is_variegated: true }, first + 1)
  changePlant(mira.user, id, { note: 'New leaf', is_variegated: true, name: 'Old fern' }, first + 2)
  changePlant(mira.user, id, { note: 'Two leaves' }, first + 3)
  changePlant(mira.user, id, { note: '' }, first + 4)

  const read = async (page: number) =>
    careHistoryPage((await mira(`GET plants/${id}/history?page=${page}`)).body)
  expect(await read(1)).toEqual({
    items: [
      {
        date: '02.05.2026',
        actions: ['watering', 'note', 'is_variegated', 'note'],
        comment: ['New leaf', 'Two leaves'],
      },
      { date: '01.05.2026', actions: ['watering'] },
    ],
    total_count: 2,
    current_page: 1,
    total_pages: 1,
  })

  for (let index = 1; index <= 20; index++) {
    enterHistory(id, 'spraying', first + index * day)
    enterHistory(id, 'fertilizer', first + index * day)
  }
  expect((await read(1)).items).toHaveLength(20)
  expect(await read(2)).toMatchObject({
    items: [{ date: '02.05.2026' }, { date: '01.05.2026' }],
    total_pages: 2,
  })
})
