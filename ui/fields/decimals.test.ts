import { expect, test } from 'vitest'
import { formatDecimal, parseDecimalInput, sanitizeDecimalText } from './decimals.ts'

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
  expect(sanitizeDecimalText(typed)).toBe(shown)
  expect(parseDecimalInput(typed)).toBe(number)
})

test.each([
  [1010, '1010'],
  [2.5, '2.5'],
  [10.05, '10.05'],
  [1.999, '2'],
])('%d is written as %s', (value, text) => expect(formatDecimal(value)).toBe(text))
