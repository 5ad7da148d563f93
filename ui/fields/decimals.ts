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

/** The typed number, or nothing while it is unfinished or none. */
export function parseDecimalInput(text: string): number | undefined {
  const number = text.trim().replace(',', '.')
  return /^\d*\.?\d+$/.test(number) ? Number(number) : undefined
}

/** At most two decimals, and no zeros at their end. */
export const formatDecimal = (value: number) => String(Number(value.toFixed(2)))

const digits = (text: string) => text.replace(/\D/g, '')
