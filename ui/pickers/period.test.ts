import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { unixToDateText, toUnixSeconds } from '../../model/dates.ts'
import {
  isDayDisabled,
  setByWheel,
  tapDay,
  tapMonth,
  weeksOfMonth,
  wheelBounds,
  type Period,
  type PeriodLimits,
} from './period.ts'

// Clocks change here on 30 March and 26 October 2025.
process.env.TZ = 'Europe/Berlin'
beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 5, 16, 15, 30) }))
afterEach(() => void vi.useRealTimers())

/** "1.3.-29.5." and back, all in 2025. */
const day = (text: string) => {
  const [date, month] = text.split('.').map(Number)
  return new Date(2025, month! - 1, date)
}
const period = (text: string): Period => {
  const [start, end] = text.split('-')
  return { start: day(start!), ...(end && { end: day(end) }) }
}
const written = (choice: (Period & { isTooLong?: boolean }) | undefined) =>
  choice &&
  [choice.start, choice.end]
    .filter(date => date !== undefined)
    .map(date => `${date.getDate()}.${date.getMonth() + 1}.`)
    .join('-') + (choice.isTooLong ? ' too long' : '')

const upTo90: PeriodLimits = { isPeriod: true, maxPeriodDays: 90 }

test.each([
  ['begins on a Sunday', new Date(2025, 5), [1, 7, 7, 7, 7, 1]],
  ['February of a leap year', new Date(2024, 1), [4, 7, 7, 7, 4]],
  ['four full weeks', new Date(2027, 1), [7, 7, 7, 7]],
  ['with the change to summer time', new Date(2025, 2), [2, 7, 7, 7, 7, 1]],
])('the weeks of a month that %s', (_, month, lengths) => {
  const weeks = weeksOfMonth(month)
  expect(weeks.map(week => week.filter(Boolean).length)).toEqual(lengths)
  expect(weeks.flat().flatMap(date => date?.getDate() ?? [])).toEqual(
    Array.from({ length: lengths.reduce((a, b) => a + b) }, (_, index) => index + 1),
  )
  for (const week of weeks)
    week.forEach((date, column) => date && expect(date.getDay()).toBe((column + 1) % 7))
})

test.each([
  ['a first day after the whole period', '1.3.-5.3.', '2.3.', { isPeriod: true }, '2.3.'],
  ['a day before the start', '5.3.', '1.3.', { isPeriod: true }, '1.3.'],
  ['the start again', '5.3.', '5.3.', { isPeriod: true }, '5.3.-5.3.'],
  ['the 90th day, over the change to summer time', '1.3.', '29.5.', upTo90, '1.3.-29.5.'],
  ['the 91st day, over the change to summer time', '1.3.', '30.5.', upTo90, '30.5. too long'],
  ['the 90th day, over the change to winter time', '1.10.', '29.12.', upTo90, '1.10.-29.12.'],
  ['the 91st day, over the change to winter time', '1.10.', '30.12.', upTo90, '30.12. too long'],
  ['any day where one is wanted', '5.3.', '1.3.', {}, '1.3.-1.3.'],
])('a tap on %s', (_, before, tapped, limits, after) => {
  expect(written(tapDay(period(before), day(tapped), limits))).toBe(after)
})

test('today can always be chosen, its neighbours only without a limit', () => {
  for (const [limits, disabled] of [
    [{}, [false, false, false]],
    [{ disableFuture: true }, [false, false, true]],
    [{ disablePast: true }, [true, false, false]],
  ] as const)
    expect(['15.6.', '16.6.', '17.6.'].map(text => isDayDisabled(day(text), limits))).toEqual(disabled)
})

test.each([
  ['1.5.', { disableFuture: true }, '1.5.-31.5.'],
  ['1.6.', {}, '1.6.-16.6.'],
  ['1.6.', { disablePast: true }, '16.6.-16.6.'],
  ['1.5.', { disablePast: true }, undefined],
  ['1.7.', { disableFuture: true }, undefined],
])('the month of %s with %o gives %s', (month, limits, chosen) => {
  expect(written(tapMonth(day(month), limits))).toBe(chosen)
})

describe('the wheel', () => {
  test.each([
    ['start', '5.3.-9.3.', '7.3.', '7.3.-9.3.'],
    ['start', '5.3.-9.3.', '10.3.', '10.3.'],
    ['start', '5.3.', '10.3.', '10.3.'],
    ['start', '1.6.-29.6.', '1.4.', '1.4.-29.6.'],
    ['start', '1.6.-30.6.', '1.4.', '1.4. too long'],
    ['end', '5.3.', '7.3.', '5.3.-7.3.'],
    ['end', '5.3.', '1.3.', '1.3.-5.3.'],
    ['end', '1.3.', '30.5.', '30.5. too long'],
  ] as const)('sets the %s of %s to %s: %s', (edited, before, picked, after) => {
    expect(written(setByWheel(period(before), edited, day(picked), upTo90))).toBe(after)
  })

  test.each([
    ['any day', 'start', '5.3.', {}, '16.06.1925 16.06.2125'],
    ['the past', 'start', '5.3.', { disableFuture: true }, '16.06.1825 16.06.2025'],
    ['the future', 'start', '20.6.', { disablePast: true }, '16.06.2025 16.06.2225'],
    ['a start near the end', 'start', '1.5.-29.5.', upTo90, '01.03.2025 29.05.2025'],
    ['an end near the start', 'end', '1.3.', upTo90, '01.03.2025 29.05.2025'],
    ['no end in the past', 'end', '10.6.', { ...upTo90, disablePast: true }, '16.06.2025 07.09.2025'],
    ['today at least', 'end', '1.1.', { ...upTo90, disablePast: true }, '16.06.2025 16.06.2025'],
  ] as const)('offers %s', (_, edited, before, limits, bounds) => {
    const { first, last } = wheelBounds(period(before), edited, limits)
    expect([first, last].map(date => unixToDateText(toUnixSeconds(date))).join(' ')).toBe(bounds)
  })
})
