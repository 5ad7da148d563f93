import { expect, test } from 'vitest'
import { careState, nextCare, units } from './schedules.ts'

const seconds = (iso: string) => Date.parse(iso) / 1000
const { day, week, month, year } = units
const helsinki = 'Europe/Helsinki'
const newYork = 'America/New_York'

test.for([
  ['each', 3, day, '2026-05-01T10:00Z', '2026-05-04T10:00Z', 'UTC'],
  ['each', 2, week, '2026-05-01T10:00Z', '2026-05-15T10:00Z', 'UTC'],
  ['each', 1, month, '2026-01-31T10:00Z', '2026-02-28T10:00Z', 'UTC'],
  ['each', 13, month, '2026-01-31T10:00Z', '2027-02-28T10:00Z', 'UTC'],
  ['each', 1, year, '2028-02-29T10:00Z', '2029-02-28T10:00Z', 'UTC'],
  ['repeat_count', 3, day, '2026-05-01T10:00Z', '2026-05-01T18:00Z', 'UTC'],
  ['repeat_count', 2, week, '2026-05-01T10:00Z', '2026-05-04T22:00Z', 'UTC'],
  ['repeat_count', 4, month, '2026-02-01T00:00Z', '2026-02-08T00:00Z', 'UTC'],
  ['repeat_count', 5, year, '2026-01-01T00:00Z', '2026-03-15T00:00Z', 'UTC'],
  // Summer time begins and ends in between. 24 hours after the first one the clock shows the day after the next.
  ['each', 1, day, '2026-03-28T23:50+02:00', '2026-03-29T23:50+03:00', helsinki],
  ['each', 1, week, '2026-10-20T00:10+03:00', '2026-10-27T00:10+02:00', helsinki],
  // One moment: in New York it is still April, whose month is a day shorter.
  ['each', 1, month, '2026-05-01T05:00+03:00', '2026-06-01T05:00+03:00', helsinki],
  ['each', 1, month, '2026-04-30T22:00-04:00', '2026-05-30T22:00-04:00', newYork],
] as const)(
  '%s %i of unit %i after %s is %s in %s',
  ([type, frequency, howOften, recent, next, timezone]) => {
    const found = nextCare({ type, frequency, howOften, recent: seconds(recent) }, timezone)
    expect(new Date(found * 1000).toISOString()).toBe(new Date(next).toISOString())
  },
)

test.for([
  ['2026-05-09T23:50+03:00', '2026-05-09T23:59+03:00', 'done', helsinki],
  ['2026-05-09T23:50+03:00', '2026-05-10T00:00+03:00', 'later', helsinki],
  ['2026-05-09T23:50+03:00', '2026-05-11T00:00+03:00', 'today', helsinki],
  ['2026-05-09T23:50+03:00', '2026-05-11T23:59+03:00', 'today', helsinki],
  ['2026-05-09T23:50+03:00', '2026-05-12T00:00+03:00', 'overdue', helsinki],
  // Given in the first hour of the day in Helsinki, which is the day before in New York.
  ['2026-05-10T00:10+03:00', '2026-05-10T20:00+03:00', 'done', helsinki],
  ['2026-05-10T00:10+03:00', '2026-05-10T13:00-04:00', 'later', newYork],
  ['2026-05-10T00:10+03:00', '2026-05-11T13:00-04:00', 'today', newYork],
  ['2026-05-10T00:10+03:00', '2026-05-11T20:00+03:00', 'later', helsinki],
  // The day on which summer time begins has 23 hours, the one on which it ends has 25.
  ['2026-03-28T00:10+02:00', '2026-03-29T23:59+03:00', 'later', helsinki],
  ['2026-03-27T23:50+02:00', '2026-03-30T00:00+03:00', 'overdue', helsinki],
  ['2026-10-23T23:50+03:00', '2026-10-25T00:00+03:00', 'today', helsinki],
] as const)('care of every second day, given at %s, is at %s %s in %s', ([recent, now, state, timezone]) => {
  const schedule = { type: 'each', frequency: 2, howOften: day, recent: seconds(recent) }
  expect(careState(schedule, seconds(now), timezone)).toBe(state)
})
