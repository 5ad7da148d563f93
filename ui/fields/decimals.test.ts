/*
 * Fixes in tables how typed decimals are cleaned, read and written, and how a whole number is
 * found in loose text.
 */
import { expect, test } from 'vitest'
import { formatDecimal, numberIn, parseDecimalInput, sanitizeDecimalText, wholePart } from './decimals.ts'

test.each([
  ['1,5', '1.5', 1.5],
  [',5', '0.5', 0.5],
  ['1.2.3', '1.23', undefined],
  ['12.345', '12.34', 12.345],
  ['1 250,5 €', '1250.5', undefined],
  ['123456789', '12345678', 123456789],
  ['5.', '5.', undefined],
  ['.', '.', undefined],
  ['abc', '', undefined],
])('%s is typed as "%s" and read as %s', (typed, shown, number) => {
  // Both functions get the raw text, so they may differ: "12.345" is shown cut to "12.34" but read
  // as 12.345.
  expect(sanitizeDecimalText(typed)).toBe(shown)
  expect(parseDecimalInput(typed)).toBe(number)
})

test.each([
  ['12.50', '12'],
  ['12,5', '12'],
  ['1e9', '1'],
  ['€ 1 250 a month', '1250'],
  ['1.250', '1250'],
  ['1,250,000.75', '1250000'],
  ['1.2345', '1'],
  ['none', ''],
])('%s is %s as a whole number', (typed, whole) => expect(wholePart(numberIn(typed))).toBe(whole))

// 1.999 is rounded to "2.00" first, and then loses its zeros.
test.each([
  [1010, '1010'],
  [2.5, '2.5'],
  [10.05, '10.05'],
  [1.999, '2'],
])('%d is written as %s', (value, text) => expect(formatDecimal(value)).toBe(text))
