const clocks = new Map<string, Intl.DateTimeFormat>()
const offsetsByDay = new Map<string, Map<number, number>>()

/** The second at which the day of that moment began where the user is. */
export function startOfDay(moment: number, timezone = 'UTC'): number {
  const midnight = Math.floor(wallTime(moment, timezone) / 86_400) * 86_400
  return fromWallTime(midnight, timezone)
}

/** The same of the day after it, which may be 23 or 25 hours later. */
export const startOfNextDay = (moment: number, timezone = 'UTC'): number =>
  startOfDay(startOfDay(moment, timezone) + 36 * 3600, timezone)

/** What clock and calendar show in a time zone, counted as if it were UTC: day and month are then easy to compute. */
export function wallTime(moment: number, timezone = 'UTC'): number {
  if (timezone === 'UTC') return moment
  const day = Math.floor(moment / 86_400)
  const offset = offsetAt(day, timezone)
  // Reading the clock is slow, and all but two days of a year begin and end alike.
  return offset === offsetAt(day + 1, timezone) ? moment + offset : readClock(moment, timezone)
}

/** The way back. Where the clock was put forward, the time that it skipped lies an hour later. */
export function fromWallTime(shown: number, timezone = 'UTC'): number {
  const byClockOf = (moment: number) => shown - (wallTime(moment, timezone) - moment)
  const before = byClockOf(shown - 86_400)
  if (wallTime(before, timezone) === shown) return before
  const after = byClockOf(shown + 86_400)
  return wallTime(after, timezone) === shown ? after : before
}

/** How far the clock is ahead of UTC when that day begins there. */
function offsetAt(day: number, timezone: string) {
  let offsets = offsetsByDay.get(timezone)
  if (!offsets) offsetsByDay.set(timezone, (offsets = new Map()))
  let offset = offsets.get(day)
  if (offset === undefined) {
    offset = readClock(day * 86_400, timezone) - day * 86_400
    offsets.set(day, offset)
  }
  return offset
}

function readClock(moment: number, timezone: string) {
  let clock = clocks.get(timezone)
  if (!clock) {
    clock = new Intl.DateTimeFormat('en', {
      timeZone: timezone,
      hourCycle: 'h23',
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
      second: 'numeric',
    })
    clocks.set(timezone, clock)
  }
  const shown = Object.fromEntries(
    clock.formatToParts(moment * 1000).map(({ type, value }) => [type, Number(value)]),
  )
  return Date.UTC(shown.year!, shown.month! - 1, shown.day, shown.hour, shown.minute, shown.second) / 1000
}
