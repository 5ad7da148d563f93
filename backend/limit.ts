const uses = new Map<string, number>()

/** Notes one more use, unless there were too many in the last so many seconds. Tells whether it was allowed. */
export function isWithinLimit(use: string, most: number, seconds: number): boolean {
  const recent = uses.get(use) ?? 0
  if (recent >= most) return false
  uses.set(use, recent + 1)
  setTimeout(() => forget(use), seconds * 1000).unref()
  return true
}

function forget(use: string) {
  const left = uses.get(use)! - 1
  if (left > 0) uses.set(use, left)
  else uses.delete(use)
}
