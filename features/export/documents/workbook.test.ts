/*
 * Checks the row heights in the written sheet.
 */
import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import type { Wish } from '../../../model/wish.ts'
import { wishlistWorkbook } from './workbook.ts'

test('a note of several lines has room for them', async () => {
  const notes = ['one line', `one\n\n${'long '.repeat(15)}`]
  const file = wishlistWorkbook(notes.map(note => ({ name: 'Fern', note }) as Wish))
  const parts = unzipSync(new Uint8Array(await file.arrayBuffer()))
  const rows = strFromU8(parts['xl/worksheets/sheet1.xml']!).match(/<row[^>]*>/g)
  // The long part has 75 characters at width 50 and takes two lines; with `one` and the blank that
  // makes four, at 15 each.
  expect(rows).toEqual(['<row r="1">', '<row r="2">', '<row r="3" ht="60" customHeight="1">'])
})
