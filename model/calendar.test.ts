import { expect, test } from 'vitest'
import { fromWallTime, startOfDay } from './calendar.ts'

const seconds = (iso: string) => Date.parse(iso) / 1000

test.for([
  ['2026-07-01T23:30:00Z', undefined, '2026-07-01T00:00:00Z'],
  ['2026-07-01T23:30:00Z', 'Europe/Berlin', '2026-07-01T22:00:00Z'],
  ['2026-07-01T23:30:00Z', 'America/New_York', '2026-07-01T04:00:00Z'],
  // The clock is put forward and back in these nights, after the day has begun.
  ['2026-03-29T20:00:00Z', 'Europe/Berlin', '2026-03-28T23:00:00Z'],
  ['2026-10-25T20:00:00Z', 'Europe/Berlin', '2026-10-24T22:00:00Z'],
  // Here that happens at midnight, so the day begins at one.
  ['2026-09-06T20:00:00Z', 'America/Santiago', '2026-09-06T04:00:00Z'],
  ['2026-07-01T03:00:00Z', 'Asia/Kolkata', '2026-06-30T18:30:00Z'],
] as const)('the day of %s in %s began at %s', ([moment, timezone, start]) => {
  expect(startOfDay(seconds(moment), timezone)).toBe(seconds(start))
})

test('a time that the clock skips lies an hour later', () => {
  expect(fromWallTime(seconds('2026-03-29T02:30:00Z'), 'Europe/Berlin')).toBe(seconds('2026-03-29T01:30:00Z'))
})
