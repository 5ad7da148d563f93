/**
 * A decimal number as it is typed: with a point, at most eight digits before it and two behind it. It may still end with
 * the point.
 */
export function sanitizeDecimalText(text: string): string {
  const [whole = '', ...rest] = text.replaceAll(',', '.').split('.').map(digits)
  if (rest.length === 0) return whole.slice(0, 8)
  const fraction = rest.join('').slice(0, 2)
  return `${whole.slice(0, 8) || (fraction && '0')}.${fraction}`
}

/** A number as it stands in any text: "€ 1 250.50 a month" holds "1250.50". */
export const numberIn = (text: string): string => /\d[\d.,]*/.exec(text.replace(/\s/g, ''))?.[0] ?? ''

/** The whole part of a number. What follows a point or comma belongs to it only as a group of three digits. */
export const wholePart = (number: string): string =>
  /^(\d{1,3}([.,]\d{3}(?!\d))+|\d*)/.exec(number)![0].replace(/\D/g, '')

/** The typed number, or nothing while it is unfinished or none. */
export function parseDecimalInput(text: string): number | undefined {
  const number = text.trim().replace(',', '.')
  return /^\d*\.?\d+$/.test(number) ? Number(number) : undefined
}

/** At most two decimals, and no zeros at their end. */
export const formatDecimal = (value: number) => String(Number(value.toFixed(2)))

const digits = (text: string) => text.replace(/\D/g, '')
