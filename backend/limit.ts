const uses = new Map<string, number[]>()

/** Notes one more use, unless there were too many in the last so many seconds. Tells whether it was allowed. */
export function isWithinLimit(use: string, most: number, seconds: number, now: number): boolean {
  const recent = (uses.get(use) ?? []).filter(time => time > now - seconds)
  if (recent.length < most) recent.push(now)
  else return false
  uses.set(use, recent)
  return true
}
