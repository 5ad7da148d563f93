import { groupDigits } from '../../model/numbers.ts'
import { locales, plural, textOf, type Countable, type TextKey } from './texts.ts'

export const formatIntegerThousands = (count: number): string => groupDigits(count)

/** For prices, which travel as texts. Decimals stay as they are, and so does what is no number. */
export function formatThousands(number: string): string {
  const value = Number(number)
  if (number.trim() === '' || Number.isNaN(value)) return number
  return groupDigits(Number.isInteger(value) ? value : number)
}

export const formatPrice = (price = '0', currency = 'USD'): string =>
  `${formatThousands(price)}\u00a0${textOf(currency as TextKey)}`

/** "1 500 km" */
export const formatKilometres = (distance: string | number): string =>
  `${groupDigits(distance)}\u00a0${textOf('km_unit')}`

/** A measure as the shown language writes it: "1,5" in German. Prices keep their point. */
export const withDecimalSign = (number: string): string =>
  number.replace('.', () => (1.1).toLocaleString(locales())[1]!)

/** Made at its first use: that takes long, and nothing on the first page needs it. */
let compact: Intl.NumberFormat | undefined

/** Beside small icons: 999, 1.2K, 12K, 1.5M. */
export function formatCompactCount(count = 0): string {
  compact ??= new Intl.NumberFormat('en', { notation: 'compact' })
  return compact.format(Math.max(count, 0))
}

/** "1.2K likes": what is read out where a compact count stands. */
export const compactPlural = (count: number, things: Countable): string =>
  plural(count, things, { withCount: formatCompactCount(count) })

/** With room for four digits: 9999, 10K, 12.3K, 1.5M. */
export function shortCount(count: number): string {
  if (count < 10_000) return String(count)
  // From here on a thousand thousands would be shown.
  const [unit, letter] = count < 999_950 ? [1000, 'K'] : [1_000_000, 'M']
  const share = count / unit
  return `${Number.isInteger(share) ? share : share.toFixed(1)}${letter}`
}
