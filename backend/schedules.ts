import type { CareSchedule } from '../model/plant.ts'
import { fromWallTime, startOfDay, startOfNextDay, wallTime } from './days.ts'

/** How often a plant gets one kind of care, as it is kept. */
export interface Schedule {
  frequency: number
  how_often: number
  type: string
  recent: number
}

/** The numbers by which the app names the units of time. */
export const units = { day: 3, week: 4, month: 5, year: 6 }

/** A day where somebody lives. */
export interface Day {
  timezone: string | undefined
  start: number
  end: number
}

export const dayOf = (moment: number, timezone: string | undefined): Day => ({
  timezone,
  start: startOfDay(moment, timezone),
  end: startOfNextDay(moment, timezone),
})

/** The schedule as the app gets it. */
export function careSchedule(schedule: Schedule, today: Day): CareSchedule {
  const { frequency, how_often, type, recent } = schedule
  const next_action_unix = nextCare(schedule, today.timezone)
  const isChecked = recent >= today.start && recent < today.end
  return {
    frequency,
    howOften: how_often,
    type,
    recent,
    next_action_unix,
    isChecked,
    showWarningTag: !isChecked && next_action_unix < today.end,
    isEdit: false,
  }
}

/** Counts by the calendar where the user lives, so that neither long months nor clock changes move the day. */
export function nextCare({ frequency, how_often, type, recent }: Schedule, timezone?: string): number {
  const last = wallTime(recent, timezone)
  const next =
    type === 'each'
      ? later(last, how_often, frequency)
      : last + Math.floor((later(last, how_often, 1) - last) / frequency)
  return fromWallTime(next, timezone)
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
