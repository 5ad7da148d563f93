import { fromWallTime, startOfDay, startOfNextDay, wallTime } from './calendar.ts'
import type { CareSchedule } from './plant.ts'

/** What makes a schedule. All else follows from it. */
export type Schedule = Required<Pick<CareSchedule, 'type' | 'frequency' | 'howOften' | 'recent'>>

/** The numbers by which `howOften` names the units of time. */
export const units = { day: 3, week: 4, month: 5, year: 6 }

/**
 * When the care after the last one is due. Counts by the calendar where the user is, so that neither long months nor
 * clock changes move the day.
 */
export function nextCare(
  { type, frequency = 1, howOften = units.day, recent = 0 }: CareSchedule,
  timezone?: string,
): number {
  const last = wallTime(recent, timezone)
  const next =
    type === 'repeat_count'
      ? last + Math.floor((later(last, howOften, 1) - last) / frequency)
      : later(last, howOften, frequency)
  return fromWallTime(next, timezone)
}

/** How a kind of care stands at that moment, by whole days where the user is. Once given, it is done for the day. */
export function careState(
  schedule: CareSchedule,
  now: number,
  timezone?: string,
): 'done' | 'overdue' | 'today' | 'later' {
  const today = startOfDay(now, timezone)
  if (startOfDay(schedule.recent ?? 0, timezone) === today) return 'done'
  const next = nextCare(schedule, timezone)
  if (next < today) return 'overdue'
  return next < startOfNextDay(now, timezone) ? 'today' : 'later'
}

function later(time: number, unit: number, count: number) {
  if (unit === units.day) return time + count * 86_400
  if (unit === units.week) return time + count * 7 * 86_400
  const date = new Date(time * 1000)
  const day = date.getUTCDate()
  date.setUTCMonth(date.getUTCMonth() + (unit === units.month ? count : 12 * count))
  // That month has no such day: its last one it is.
  if (date.getUTCDate() !== day) date.setUTCDate(0)
  return date.getTime() / 1000
}
