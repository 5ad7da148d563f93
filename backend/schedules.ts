import type { CareSchedule } from '../model/plant.ts'
import { fromWallTime, startOfDay, wallTime } from './days.ts'

/** How often a plant gets one kind of care, as it is kept. */
export interface Schedule {
  frequency: number
  how_often: number
  type: string
  recent: number
}

/** The numbers by which the app names the units of time. */
export const units = { day: 3, week: 4, month: 5, year: 6 }

/** The schedule as the app gets it. Today is the day where the plant's owner lives. */
export function careSchedule(schedule: Schedule, timezone: string | undefined, now: number): CareSchedule {
  const { frequency, how_often, type, recent } = schedule
  const today = startOfDay(now, timezone)
  const tomorrow = startOfDay(today + 36 * 3600, timezone)
  const isChecked = recent >= today && recent < tomorrow
  const next_action_unix = nextCare(schedule, timezone)
  return {
    frequency,
    howOften: how_often,
    type,
    recent,
    next_action_unix,
    isChecked,
    showWarningTag: !isChecked && next_action_unix < tomorrow,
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
  // A month without that day ends a day or more too early: its last day it is.
  if (date.getUTCDate() !== day) date.setUTCDate(0)
  return date.getTime() / 1000
}
