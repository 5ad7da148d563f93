import { expect, test } from 'vitest'
import { careSchedule, dayOf, nextCare, units } from './schedules.ts'

const seconds = (iso: string) => Date.parse(iso) / 1000
const { day, week, month, year } = units

test.for([
  ['each', 3, day, '2026-05-01T10:00Z', '2026-05-04T10:00Z', 'UTC'],
  ['each', 2, week, '2026-05-01T10:00Z', '2026-05-15T10:00Z', 'UTC'],
  ['each', 1, month, '2026-01-31T10:00Z', '2026-02-28T10:00Z', 'UTC'],
  ['each', 13, month, '2026-01-31T10:00Z', '2027-02-28T10:00Z', 'UTC'],
  ['each', 1, year, '2028-02-29T10:00Z', '2029-02-28T10:00Z', 'UTC'],
  ['repeat_count', 2, week, '2026-05-01T10:00Z', '2026-05-04T22:00Z', 'UTC'],
  ['repeat_count', 4, month, '2026-02-01T00:00Z', '2026-02-08T00:00Z', 'UTC'],
  // Half past eleven in the evening: 24 hours later the clock would show the day after the next one.
  ['each', 1, day, '2026-03-28T22:30Z', '2026-03-29T21:30Z', 'Europe/Berlin'],
  ['each', 1, month, '2026-10-01T10:00Z', '2026-11-01T11:00Z', 'Europe/Berlin'],
  // In New York it is still the 31st.
  ['each', 1, month, '2026-04-01T02:00Z', '2026-05-01T02:00Z', 'America/New_York'],
] as const)(
  '%s %i of unit %i after %s is %s in %s',
  ([type, frequency, how_often, recent, next, timezone]) => {
    const found = nextCare({ type, frequency, how_often, recent: seconds(recent) }, timezone)
    expect(new Date(found * 1000).toISOString()).toBe(new Date(next).toISOString())
  },
)

test.for([
  ['2026-05-09T16:00Z', { isChecked: true, showWarningTag: false }],
  // In Tokyo that was yesterday, so the next one is due this evening.
  ['2026-05-09T14:00Z', { isChecked: false, showWarningTag: true }],
  ['2026-05-01T14:00Z', { isChecked: false, showWarningTag: true }],
] as const)('daily care, last given at %s, at noon of May 10 in Tokyo', ([recent, expected]) => {
  const today = dayOf(seconds('2026-05-10T03:00Z'), 'Asia/Tokyo')
  const schedule = { type: 'each', frequency: 1, how_often: day, recent: seconds(recent) }
  expect(careSchedule(schedule, today)).toMatchObject(expected)
})
