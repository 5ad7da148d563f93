/*
 * Tests the calendar's view model together with the shared list of today and recordCare, against a
 * fetch whose reply each test sets through answer. Timeouts are faked, so a test moves by hand
 * through the pause after which done care leaves the lists. Reloads that nobody awaits are polled
 * for with vi.waitFor. todayTasks, today and currentUser outlive a single test, so what one
 * changes there has to be put back.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { toUnixSeconds } from '../../model/dates.ts'
import { currentUser } from '../../services/currentUser.ts'
import { plants } from '../../services/plants.ts'
import { today } from '../../services/today.ts'
import { getInfoPlantID } from '../plant/api.ts'
import { isTicked, recordCare, todayTasks } from './careTasks.ts'
import { CareTasksViewModel } from './CareTasksViewModel.ts'

const refusal = { status: 400 }
/**
 * Read at each request, so a test can replace it midway and the next request gets the new reply.
 */
let answer: (url: URL, headers: Record<string, string>) => Promise<Response> | Response

beforeEach(() => {
  // Date is not faked: periods are still compared with the real day.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  todayTasks.clear()
  vi.stubGlobal('fetch', async (address: string, { headers }: { headers: Record<string, string> }) =>
    answer(new URL(address), headers),
  )
})

afterEach(() => {
  // Lets a pause that a test has left running end while the timers are still faked; otherwise it
  // would reach into the next test.
  vi.advanceTimersByTime(pause)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/** After it, what is done leaves the lists, the last moments folding. */
const pause = 1500
const folding = 200

/**
 * A function, because the body of a Response can be read only once.
 */
const done = () => Response.json({ plant_id: 1 })
/**
 * The pair ['watering', 1] becomes a task with action 'watering' and plant_id 1.
 */
const due = (...tasks: [action: string, plantId: number][]) =>
  Response.json({ tasks: tasks.map(([action, plant_id]) => ({ action, plant_id })) })
/**
 * Gives texts such as 'watering 1' in the order of the list, so comparing them checks the order
 * too.
 */
const shown = ({ tasks }: CareTasksViewModel) => tasks.items.map(task => `${task.action} ${task.plant_id}`)

test('after a failed first load the retry brings the tasks', async () => {
  answer = () => Response.json({}, refusal)
  const calendar = new CareTasksViewModel()
  await calendar.start()
  expect(calendar.tasks.state).toBe('failed')

  answer = () => due(['watering', 1])
  await calendar.tasks.refresh()
  expect(shown(calendar)).toEqual(['watering 1'])
})

test('a period that is chosen while another one loads is the one that shows', async () => {
  // Months count from 0, so 5 is June.
  const [june, july] = [new Date(2030, 5, 1), new Date(2030, 6, 1)]
  const late = Promise.withResolvers<Response>()
  answer = url =>
    url.searchParams.get('date_from') === String(toUnixSeconds(june)) ? late.promise : due(['transfer', 2])
  const calendar = new CareTasksViewModel()
  // Not awaited, since it can't end before late is resolved, which happens after July has loaded.
  const first = calendar.changeCareTasksPeriod({ start: june })
  await calendar.changeCareTasksPeriod({ start: july })
  late.resolve(due(['watering', 1]))
  // Only now has the reply for June been dealt with, and the checks below mean something.
  await first
  expect(calendar.period).toEqual({ start: july })
  expect(shown(calendar)).toEqual(['transfer 2'])
})

test('care that was recorded leaves today and comes back on the chosen days when it is due there again', async () => {
  const tasks = () => due(['watering', 1], ['watering', 2], ['spraying', 1])
  // Tasks load, but recording is refused, so after the pause all three rows must still be there.
  answer = url => (url.pathname.endsWith('/tasks') ? tasks() : Response.json({}, refusal))
  await todayTasks.refresh()
  const calendar = new CareTasksViewModel()
  await calendar.changeCareTasksPeriod({ start: new Date(), end: new Date(2100, 0) })
  await calendar.markAllCareTasksOfKind('watering')
  vi.advanceTimersByTime(pause)
  expect(shown(calendar)).toHaveLength(3)

  // On one of the chosen days the second plant needs water again.
  answer = url => (url.pathname.endsWith('/tasks') ? due(['watering', 2], ['spraying', 1]) : done())
  await calendar.markAllCareTasksOfKind('watering')
  vi.advanceTimersByTime(pause)
  // Both waterings are gone from today, although the chosen days still have one of them.
  expect(todayTasks.ids).toEqual(['spraying 1'])
  // The chosen days are asked for again after the pause, and nothing here holds the promise of
  // that.
  await vi.waitFor(() => expect(shown(calendar)).toEqual(['watering 2', 'spraying 1']))
  await vi.waitFor(() => expect(calendar.tasks.items.some(isTicked)).toBe(false))

  // Without a connection it can't be known.
  answer = url => (url.pathname.endsWith('/tasks') ? Response.json({}, refusal) : done())
  await recordCare('spraying', [1])
  vi.advanceTimersByTime(pause)
  // The reload fails, so the row that was done just stays away and the others remain.
  await vi.waitFor(() => expect(shown(calendar)).toEqual(['watering 2']))
})

test('no row moves up while one plant after another is ticked', async () => {
  answer = url =>
    url.pathname.endsWith('/tasks') ? due(['watering', 1], ['watering', 2], ['watering', 3]) : done()
  const calendar = new CareTasksViewModel()
  await calendar.start()
  for (const id of [1, 2]) {
    await recordCare('watering', [id])
    // Stops 1 ms before the folding would begin, at 1299 ms. Two rounds make 2598 ms, more than
    // one pause, so the first row is still there only if the second tick has started the pause
    // again.
    vi.advanceTimersByTime(pause - folding - 1)
  }
  expect(calendar.tasks.items.map(isTicked)).toEqual([true, true, false])
  // 1299 and 201 make the full 1500 ms since the second tick, and both rows leave together.
  vi.advanceTimersByTime(folding + 1)
  expect(shown(calendar)).toEqual(['watering 3'])
})

test('who chooses today has the care of each new day, and so has everybody once the chosen days are over', async () => {
  answer = () => due()
  const calendar = new CareTasksViewModel()
  const [start, end] = [new Date(today.get()), new Date(2100, 0)]
  await calendar.changeCareTasksPeriod({ start: end })
  expect(calendar.tasks).not.toBe(todayTasks)
  // The last day equals today and is not after it, so the model gives up the period.
  await calendar.changeCareTasksPeriod({ start })
  expect(calendar.tasks).toBe(todayTasks)
  expect(calendar.period).toBeUndefined()

  await calendar.changeCareTasksPeriod({ start, end })
  expect(calendar.period).toEqual({ start, end })
  // Time reaches the last chosen day without anyone touching the calendar.
  runInAction(() => today.set(end.getTime()))
  expect(calendar.tasks).toBe(todayTasks)
  runInAction(() => today.set(start.getTime()))
})

test('the tasks load anew in another time zone, and for no other setting', async () => {
  let loads = 0
  answer = ({ search }) => {
    // The list of today is requested without a query; chosen days would have date_from.
    if (!search) loads++
    return due()
  }
  await todayTasks.refresh()
  currentUser.change({ plants_view: { sort_by: 'name' } })
  currentUser.change({ app: { timezone: 'Europe/Helsinki' } })
  currentUser.change({ plants_view: { sort_by: 'price' } })
  await vi.waitFor(() => expect(loads).toBeGreaterThan(1))
  // One load from refresh and one from the time zone. The changes of sorting on either side of it
  // add none.
  expect(loads).toBe(2)
  currentUser.clear()
})

test('care whose answer was lost is due no more, and not recorded twice by who ticks it again', async () => {
  const sent: string[] = []
  answer = (url, headers) => {
    // The server did record the care whose answer is lost below, so from then on it lists nothing.
    if (url.pathname.endsWith('/tasks')) return sent.length === 0 ? due(['watering', 1]) : due()
    sent.push(headers['Idempotency-Key']!)
    if (sent.length === 1) throw new TypeError('Failed to fetch')
    return done()
  }
  await todayTasks.refresh()
  await recordCare('watering', [1])
  vi.advanceTimersByTime(pause)
  await vi.waitFor(() => expect(todayTasks.state).toBe('empty'))

  for (let times = 0; times < 2; times++) {
    await recordCare('watering', [1])
    vi.advanceTimersByTime(pause)
  }
  // The same key tells the server that this is the care it already has.
  expect(sent[1]).toBe(sent[0])
  // The next care is another one.
  expect(sent[2]).not.toBe(sent[0])
})

test('a plant that was loading when it got its care keeps it', async () => {
  const schedule = { type: 'each', frequency: 1, howOften: 3 }
  let stored = { plant_id: 1, watering: { ...schedule, recent: 1 } }
  plants.keep([stored])
  const late = Promise.withResolvers<void>()
  answer = async url => {
    if (url.pathname.endsWith('/action')) stored = { plant_id: 1, watering: { ...schedule, recent: 2 } }
    // Made before the wait, so the reply that arrives last still carries the old care.
    const response = Response.json(stored)
    if (!url.pathname.endsWith('/action')) await late.promise
    return response
  }
  const loading = getInfoPlantID(1)
  await recordCare('watering', [1])
  late.resolve()
  await loading
  expect(plants.get(1)?.watering?.recent).toBe(2)
})

test('a plant whose care is on its way does not get it twice', async () => {
  const sent: string[] = []
  const late = Promise.withResolvers<void>()
  answer = async url => {
    if (url.pathname.endsWith('/tasks')) return due(['watering', 1], ['watering', 2], ['spraying', 1])
    sent.push(url.pathname)
    await late.promise
    return done()
  }
  const calendar = new CareTasksViewModel()
  await calendar.start()
  // Started together without waiting: the calls name plant 1 twice and plant 2 twice.
  const recorded = [
    recordCare('watering', [1]),
    calendar.markAllCareTasksOfKind('watering'),
    recordCare('watering', [2]),
  ]
  // The ticks show before any reply has come.
  expect(calendar.tasks.items.map(isTicked)).toEqual([true, true, false])
  late.resolve()
  await Promise.all(recorded)
  vi.advanceTimersByTime(pause)
  expect(sent).toEqual(['/plants/1/action', '/plants/2/action'])
  expect(shown(calendar)).toEqual(['spraying 1'])
})
