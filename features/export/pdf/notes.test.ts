/*
 * Checks the cutting of notes on both sides of the limit of 550 characters, each kind of cut, and
 * the dash that stands for an empty note.
 */
import { expect, test } from 'vitest'
import { splitNoteForTable } from './notes.ts'

const x = (count: number) => 'x'.repeat(count)

test.each([
  ['nothing', undefined, ['-']],
  ['blanks', '   ', ['-']],
  ['what fits', x(550), [x(550)]],
  ['one long word', x(551), [x(550), x(1)]],
  ['at the end of a line', `${x(300)}\n${x(299)}`, [x(300), x(299)]],
  [
    'between words, when the line ends too early',
    `${x(100)}\n${x(299)} ${x(199)}`,
    [`${x(100)}\n${x(299)}`, x(199)],
  ],
])('a note for a table is cut: %s', (_, note, parts) => {
  expect(splitNoteForTable(note)).toEqual(parts)
})
