import { expect, test } from 'vitest'
import { formatCompactCount, formatIntegerThousands, formatThousands, shortCount } from './numbers.ts'

const table = (format: (value: never) => string, cases: [number | string | undefined, string][]) =>
  test.each(cases)(`${format.name} makes %j %j`, (value, text) => {
    expect(format(value as never).replaceAll('\u00a0', ' ')).toBe(text)
  })

table(formatIntegerThousands, [
  [999, '999'],
  [1234567, '1 234 567'],
  [-1000, '-1 000'],
  [-123456, '-123 456'],
])

table(formatThousands, [
  ['1500000', '1 500 000'],
  ['1500.5', '1 500.5'],
  ['1234567.12345', '1 234 567.12345'],
  ['0020.00', '20'],
  ['by agreement', 'by agreement'],
  ['', ''],
])

table(formatCompactCount, [
  [undefined, '0'],
  [-3, '0'],
  [999, '999'],
  [1000, '1K'],
  [1234, '1.2K'],
  [9990, '10K'],
  [12345, '12K'],
  [999999, '1M'],
  [1500000, '1.5M'],
])

table(shortCount, [
  [9999, '9999'],
  [10000, '10K'],
  [12345, '12.3K'],
  [12960, '13.0K'],
  [999949, '999.9K'],
  [999999, '1.0M'],
  [1500000, '1.5M'],
])
