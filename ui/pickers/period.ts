import { daysBetween, isSameDay } from '../../model/dates.ts'

/** Days are local midnights. The end is missing while only the start was chosen. */
export interface Period {
  start: Date
  end?: Date
}

export interface PeriodLimits {
  /** Start and end instead of one day. */
  isPeriod?: boolean
  disableFuture?: boolean
  disablePast?: boolean
  /** The longest period, both ends counted. */
  maxPeriodDays?: number
}

/** What a choice leads to: one that would be too long begins anew at the chosen day. */
export type Choice = Period & { isTooLong?: boolean }

/** What the calendar opens with is a whole period, so that the first tap begins another one. */
export function initialPeriod(start: Date, end: Date | undefined, limits: PeriodLimits): Period {
  const last = end ?? (limits.disablePast ? start : new Date())
  return limits.isPeriod && daysBetween(start, last) >= 0
    ? { start: startOfDay(start), end: startOfDay(last) }
    : { start: startOfDay(start) }
}

/** The months to choose from: a year ahead, or the years around the start. */
export function monthsAround(start: Date, { disablePast }: PeriodLimits): Date[] {
  const first = disablePast ? startOfMonth(new Date()) : new Date(start.getFullYear() - 11, 0)
  return Array.from({ length: disablePast ? 13 : 13 * 12 }, (_, index) => startOfMonth(first, index))
}

export const startOfDay = (date: Date) => addDays(date, 0)

export const isToday = (date: Date) => isSameDay(date, new Date())

export const startOfMonth = (date: Date, months = 0) =>
  new Date(date.getFullYear(), date.getMonth() + months, 1)

/** The days of a month in rows from Monday to Sunday. */
export function weeksOfMonth(month: Date): (Date | undefined)[][] {
  const emptyCells = (startOfMonth(month).getDay() + 6) % 7
  const days = addDays(startOfMonth(month, 1), -1).getDate()
  return Array.from({ length: Math.ceil((emptyCells + days) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, column) => {
      const day = week * 7 + column - emptyCells + 1
      return day >= 1 && day <= days ? addDays(startOfMonth(month), day - 1) : undefined
    }),
  )
}

export function isDayDisabled(day: Date, { disableFuture, disablePast }: PeriodLimits): boolean {
  const ahead = daysBetween(new Date(), day)
  return Boolean((disableFuture && ahead > 0) || (disablePast && ahead < 0))
}

export function tapDay({ start, end }: Period, day: Date, limits: PeriodLimits): Choice {
  if (!limits.isPeriod) return { start: day, end: day }
  if (end || day < start) return { start: day }
  return isTooLong(start, day, limits) ? { start: day, isTooLong: true } : { start, end: day }
}

/** A whole month, as far as it may be chosen; of the current one the days up to today. Nothing for a month out of reach. */
export function tapMonth(month: Date, { disableFuture, disablePast }: PeriodLimits): Period | undefined {
  const today = startOfDay(new Date())
  const current = startOfMonth(today)
  if ((disableFuture && month > current) || (disablePast && month < current)) return undefined
  if (isSameDay(month, current)) return { start: disablePast ? today : month, end: today }
  return { start: month, end: addDays(startOfMonth(month, 1), -1) }
}

export function setByWheel(
  { start, end }: Period,
  edited: keyof Period,
  picked: Date,
  limits: PeriodLimits,
): Choice {
  if (!limits.isPeriod) return { start: picked, end: picked }
  const other = edited === 'end' ? start : end
  if (!other || (edited === 'start' && other < picked)) return { start: picked }
  const period = { start: earlier(other, picked), end: later(other, picked) }
  return isTooLong(period.start, period.end, limits) ? { start: picked, isTooLong: true } : period
}

/** The first and the last day that the wheel offers. */
export function wheelBounds({ start, end }: Period, edited: keyof Period, limits: PeriodLimits) {
  const { isPeriod, disableFuture, disablePast, maxPeriodDays } = limits
  const today = new Date()
  const yearsAway = (years: number) =>
    new Date(today.getFullYear() + years, today.getMonth(), today.getDate())
  let first = yearsAway(disablePast ? 0 : disableFuture ? -200 : -100)
  let last = yearsAway(disableFuture ? 0 : disablePast ? 200 : 100)
  if (isPeriod && maxPeriodDays) {
    if (edited === 'end') {
      first = later(first, start)
      last = earlier(last, addDays(start, maxPeriodDays - 1))
    } else if (end) {
      first = later(first, addDays(end, 1 - maxPeriodDays))
      last = earlier(last, end)
    }
  }
  return { first, last: later(first, last) }
}

export const earlier = (a: Date, b: Date) => (a < b ? a : b)
export const later = (a: Date, b: Date) => (a > b ? a : b)

export const addDays = (date: Date, days: number) =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days)

const isTooLong = (start: Date, end: Date, { maxPeriodDays = Infinity }: PeriodLimits) =>
  daysBetween(start, end) >= maxPeriodDays
