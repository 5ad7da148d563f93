/*
 * Builds the bodies of the documents made from wishes and care tasks: a table, a checklist and a
 * schedule. Each builder returns elements from top to bottom, and a single centred line of text
 * when there is nothing to print. The data is filtered or sorted into new arrays, so the caller's
 * lists stay as they are.
 */
import type { CareTask } from '../../../model/care.ts'
import { unixToDateText } from '../../../model/dates.ts'
import type { Wish } from '../../../model/wish.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import type { Element } from './layout.ts'
import { splitNoteForTable } from './notes.ts'

const edge = '#eee'
const grey = '#bdbdbd'

const nothing = (text: string): Element[] => [{ text, size: 18, align: 'center' }]

/**
 * A wish without is_checked counts as open.
 */
const openWishes = (wishes: readonly Wish[]) => wishes.filter(wish => !wish.is_checked)

export function buildWishlistTablePdf(wishes: readonly Wish[]): Element[] {
  const open = openWishes(wishes)
  if (open.length === 0) return nothing(textOf('all_wishes_done'))
  const cells = (number: string, name: string, note: string): [number, Element][] => [
    [50, { text: number }],
    [0.4, { text: name }],
    [0.6, { text: note }],
  ]
  const header = cells('№', textOf('wish_one'), textOf('note_one'))
  return [
    { cells: header, line: '#9e9e9e', pad: 6, fill: '#f5f5f5' },
    ...open.flatMap(({ name, note }, index) =>
      splitNoteForTable(note).map((part, place): Element => {
        const row = place === 0 ? cells(String(index + 1), name, part) : cells('', '', part)
        return { cells: row, line: '#9e9e9e', pad: 6, ...(place > 0 && { open: true }) }
      }),
    ),
  ]
}

/** To be ticked off on paper. */
export function buildWishlistChecklistPdf(wishes: readonly Wish[]): Element[] {
  const open = openWishes(wishes)
  if (open.length === 0) return nothing(textOf('all_wishes_done'))
  // The note stands outside the box so that it may run over pages. Its indent of 38 is the box's
  // pad of 12, the square of 14 and the space of 12, which puts it under the name. Keeping 17
  // points holds its first line, 11.61 high, with the box.
  return open.flatMap(({ name, note }): Element[] => [
    {
      box: {
        row: [
          [14, checkBox(14, 0.8, grey, 3.5)],
          [1, { text: name, size: 11 }],
        ],
        space: 12,
        middle: true,
      },
      pad: [12, 10],
      border: edge,
      line: 0.6,
      radius: 10,
    },
    ...(note?.trim()
      ? [
          { gap: 2, keep: 17 },
          { text: note.trim(), size: 8.5, color: '#757575', indent: [38, 12] } satisfies Element,
        ]
      : []),
    { gap: 8 },
  ])
}

/** What is due, day after day. */
export function buildCareTasksPdf(tasks: readonly CareTask[]): Element[] {
  if (tasks.length === 0) return nothing(textOf('no_data'))
  const text = (text: string): Element => ({ text, size: 10, align: 'center' })
  // The fixed columns take 199 points and the plant gets the rest, 306.28 of 505.28.
  const row = (...[box, date, action, plant]: Element[]): Element => ({
    cells: [
      [25, box!],
      [74, date!],
      [100, action!],
      [1, plant!],
    ],
    line: grey,
    pad: 6,
    middle: true,
  })
  const space: Element = { column: [] }
  const header = row(
    space,
    text(textOf('event_date_label')),
    text(textOf('menu_action_action')),
    text(textOf('plant')),
  )
  // Tasks without a date count as 0 and so come before those due after 1970; equal dates keep
  // their order.
  return [
    { ...header, fill: edge } as Element,
    ...tasks
      .toSorted((a, b) => (a.due_date ?? 0) - (b.due_date ?? 0))
      .map(({ due_date, action, name = '-', variety }) =>
        row(
          {
            row: [
              [0.5, space],
              [10, checkBox(10, 0.5, '#000', 0)],
              [0.5, space],
            ],
          },
          text(due_date === undefined ? '-' : unixToDateText(due_date)),
          text(textOf(`title_${action}`)),
          { text: variety ? `${name} (${variety})` : name, size: 10 },
        ),
      ),
  ]
}

/**
 * The width comes from the room around it, so callers give the column the same number as the size
 * to get a square.
 */
const checkBox = (size: number, line: number, border: string, radius: number): Element => ({
  box: { column: [] },
  height: size,
  border,
  line,
  radius,
})
