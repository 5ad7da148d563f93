import { expect, test } from 'vitest'
import { name, words } from './input.ts'

const family = '👨‍👩‍👧‍👦'

test.for<[string, written: string, kept: string | undefined]>([
  ['blanks around it', '  Mira Fernwood ', 'Mira Fernwood'],
  ['line breaks', 'Mira\nFernwood\u2028', 'Mira Fernwood'],
  ['signs that turn the direction', 'Mira\u202e\u2066 Fernwood', 'Mira Fernwood'],
  ['joined emoji and letters of other scripts', `${family} می‌خواهم`, `${family} می‌خواهم`],
  ['nothing but blanks', ' \t\u00a0', undefined],
  ['nothing but signs of no width', '\u200b\u200d\ufeff\u00ad', undefined],
  ['nothing but fillers', '\u3164\u115f\u2800\uffa0', undefined],
])('a name with %s', ([, written, kept]) => {
  if (kept) expect(name(1, 50)(written)).toBe(kept)
  else expect(() => name(1, 50)(written)).toThrow('Expected 1 to 50 characters')
})

test('a text keeps its lines, is no text when nothing can be seen, and is measured as fields measure it', () => {
  expect(words(1, 20)('Two\nlines\n')).toBe('Two\nlines')
  expect(() => words(1, 20)('\u200b\n\u3164')).toThrow('Expected 1 to 20 characters')
  expect(words(1, family.length)(family)).toBe(family)
  expect(() => words(1, family.length - 1)(family)).toThrow(`Expected 1 to ${family.length - 1} characters`)
})
