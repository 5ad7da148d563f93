export const nowUnixSeconds = () => Math.floor(Date.now() / 1000)

export const toUnixSeconds = (date: Date) => Math.floor(date.getTime() / 1000)

/** "dd.MM.yyyy" of the day on which the moment falls here. */
export function unixToDateText(seconds: number): string {
  const date = new Date(seconds * 1000)
  if (Number.isNaN(date.getTime())) throw new RangeError(`no date: ${seconds}`)
  const twoDigits = (number: number) => String(number).padStart(2, '0')
  return `${twoDigits(date.getDate())}.${twoDigits(date.getMonth() + 1)}.${date.getFullYear()}`
}

export function isSameDay(a: Date, b: Date): boolean {
  return a.getFullYear() === b.getFullYear() && a.getMonth() === b.getMonth() && a.getDate() === b.getDate()
}

/** Counted on the calendar: a day on which the clocks change has 23 or 25 hours. */
export const daysBetween = (from: Date, to: Date) => (dayNumber(to) - dayNumber(from)) / 86_400_000

const dayNumber = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate())
