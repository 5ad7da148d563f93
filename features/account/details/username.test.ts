import { expect, test } from 'vitest'
import { cleanUsername, symbolPalettes, usernameRefusal } from './username.ts'

test.each([
  ['Mira 🌿', undefined],
  ['Mirа', 'error_latin_only'],
  ['Ёж', 'error_latin_only'],
  ['x'.repeat(50), undefined],
  ['x'.repeat(51), 'error_length_limit'],
  ['🌿'.repeat(25), undefined],
  ['🌿'.repeat(25) + 'x', 'error_length_limit'],
])('an edit to "%s" is refused with %s', (text, refusal) => {
  expect(usernameRefusal(text)).toBe(refusal)
})

test('a name that came with the first sign-in can be edited', () => {
  expect(usernameRefusal('Мир', 'Мира')).toBeUndefined()
  expect(usernameRefusal('Миру', 'Мира')).toBe('error_latin_only')
  expect(cleanUsername('Jürgen é', 'Jürgen')).toBe('Jürgen ')
})

test('letters of other scripts vanish, and no symbol does', () => {
  expect(cleanUsername('Zoé 一 ~')).toBe('Zo  ~')
  const symbols = Object.values(symbolPalettes).flatMap(palette => palette.map(group => group.symbols))
  expect(symbols.map(group => group.length)).toEqual([50, 15, 148, 20, 19, 19])
  for (const symbol of symbols.flat()) expect(cleanUsername(`${symbol}a`)).toBe(`${symbol}a`)
})
