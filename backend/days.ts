const clocks = new Map<string, Intl.DateTimeFormat>()

/** The second at which the day of that moment began where the user lives. */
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

/** The way back. Where the clock was put forward, the time that it skipped lies an hour later. */
export function fromWallTime(shown: number, timezone = 'UTC'): number {
  const guess = shown - (wallTime(shown, timezone) - shown)
  return shown - (wallTime(guess, timezone) - guess)
}
