/*
 * Checks the printed documents by what lands on the pages, using real fonts and real measuring,
 * with the writer serving only to measure. Some tests hand a PdfDocument to read, which passes it
 * through pdfElements, pagesOf and reading and ends with one string. Others hand plain elements to
 * pagesOf and look at the draws of each page, so that page breaks, lines and runs can be counted.
 */
import { beforeEach, expect, test } from 'vitest'
import type { CareTask } from '../../../model/care.ts'
import type { Plant } from '../../../model/plant.ts'
import type { Wish } from '../../../model/wish.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { loadTranslations } from '../../../ui/texts/texts.ts'
import { pdfElements, plantColumns, type PdfDocument } from './document.ts'
import { isEmoji, loadFonts } from './fonts.ts'
import { layout, type Draw, type Element, type TextDraw } from './layout.ts'
import { Texts } from './texts.ts'
import { PdfWriter } from './writer.ts'

/**
 * Without a foot, a list runs from y 55 to 823.89 (the height less the bottom margin of 18), so
 * 768.89 points fit on a page. The page counts below rest on this.
 */
const paper = { width: 595.28, height: 841.89 }

beforeEach(() => loadTranslations('en'))

/**
 * The JSON text gathers strings at any depth, so fonts are loaded for nested elements and the foot
 * too. Spreading the generator runs the layout to its last page.
 */
async function pagesOf(elements: Element[], foot: Element = { column: [] }) {
  const fonts = await loadFonts(JSON.stringify([elements, foot]))
  const writer = new PdfWriter(fonts, '')
  return [...layout(elements, foot, paper, new Texts(fonts, writer.measure))]
}

const textsOf = (page: Draw[]) => page.filter((draw): draw is TextDraw => 'text' in draw)

/** What can be read, from top to bottom. */
const reading = (page: Draw[]) =>
  textsOf(page)
    .toSorted((a, b) => a.y - b.y || a.x - b.x)
    .map(({ text }) => text.trim())
    .join(' ')

async function read(document: PdfDocument) {
  const { elements, foot } = pdfElements(document, paper)
  return (await pagesOf(elements, foot)).map(reading).join(' ')
}

const fern: Plant = {
  plant_id: 7,
  name: 'Fern',
  variety: 'Green Lady',
  custom_identifier: 'B-12',
  price_purchase: 1500,
  date_purchase: new Date(2024, 1, 3, 12).getTime() / 1000,
  note: 'Likes rain',
}
const wish = (name: string, rest: Partial<Wish> = {}) => ({ name, ...rest }) as Wish
/**
 * Without a day, due_date is left out. Month 1 is February and the division turns milliseconds
 * into seconds, so day 3 prints as 03.02.2024.
 */
const task = (name: string, day?: number): CareTask => ({
  plant_id: 1,
  action: 'watering',
  name,
  ...(day && { due_date: new Date(2024, 1, day, 12).getTime() / 1000 }),
})

// A part that spans several cells or rows also checks their order, since reading sorts by height
// and then from left to right.
test.each<[what: string, PdfDocument, shown: string[], missing?: string[]]>([
  [
    'a card for each plant',
    { kind: 'allPlantsClassic', plants: [fern, { name: 'Ivy', price_purchase: 0 }], columns: plantColumns },
    [
      '1. Fern',
      'Custom ID: B-12',
      'Price: 1\u00a0500\u00a0KZT',
      '03.02.2024',
      'Notes: Likes rain',
      '2. Ivy',
      'Price: 0',
    ],
  ],
  [
    'only the chosen columns',
    { kind: 'allPlantsClassic', plants: [fern], columns: ['custom_id_title'] },
    ['Custom ID: B-12'],
    ['no photo', 'Price', 'Likes rain', '2024'],
  ],
  [
    'a row for each plant',
    { kind: 'allPlantsList', plants: [fern, {}], columns: plantColumns },
    ['№', '1 B-12 Fern', '03.02.2024', '2 - - - - - -'],
  ],
  [
    'two plants side by side',
    { kind: 'allPlantsGrid', plants: [fern, fern, fern], columns: [] },
    ['1. Fern 2. Fern', '3. Fern'],
  ],
  ['labels', { kind: 'codeAllPlants', plants: [fern, {}] }, ['Fern Plant']],
  [
    'the open wishes, numbered',
    {
      kind: 'wishlistTable',
      wishes: [wish('Ivy'), wish('Fern', { is_checked: true }), wish('Moss', { note: 'Soft' })],
    },
    ['1 Ivy -', '2 Moss Soft'],
    ['Fern'],
  ],
  [
    'a list to tick off',
    { kind: 'wishlistChecklist', wishes: [wish('Ivy', { note: 'Small' })] },
    ['Ivy Small'],
  ],
  [
    'care, day after day',
    { kind: 'servicesTasksList', tasks: [task('Ivy', 5), task('Fern', 3), task('Moss')] },
    ['- Watering Moss 03.02.2024 Watering Fern 05.02.2024 Watering Ivy'],
  ],
  [
    'an empty collection',
    { kind: 'allPlantsGrid', plants: [], columns: [] },
    ['No plants in the collection yet'],
  ],
  [
    'a wishlist that is done',
    { kind: 'wishlistTable', wishes: [wish('Ivy', { is_checked: true })] },
    ['no open wishes'],
  ],
])('prints %s', async (_, document, shown, missing = []) => {
  // The expected price names KZT, so the currency is set before the elements are built.
  currentUser.update({ preferences: { app: { currency: 'KZT' } } } as never)
  const text = await read(document)
  for (const part of shown) expect(text).toContain(part)
  for (const part of missing) expect(text).not.toContain(part)
})

test('a long note runs over the pages without losing a word', async () => {
  const words = Array.from({ length: 6000 }, (_, index) => `word${index}`)
  const pages = await pagesOf([{ text: words.join(' ') }, { text: 'The end' }], { text: '%page%' })
  expect(pages.length).toBeGreaterThan(3)
  const read = pages.map((page, index) => {
    const lines = textsOf(page)
    // The foot is drawn last on a page, so popping the last text takes the page number and leaves
    // the note.
    expect(lines.pop()!.text).toBe(String(index + 1))
    return lines.map(line => line.text).join(' ')
  })
  expect(read.join(' ')).toBe(`${words.join(' ')} The end`)
})

test('a card stays whole and with its note, and a table is closed at the foot of each page', async () => {
  const card: Element = { box: { column: [{ gap: 200 }] }, border: '#000' }
  const cards = (await pagesOf(Array(7).fill(card))).map(page => page.length)
  // Three cards take 600 of the 768.89 points; a fourth would need 800. Each leaves one draw, its
  // border, because the gap inside has no rule.
  expect(cards).toEqual([3, 3, 1])
  // A card counts the gap of 50 and the 20 it keeps as part of its need. Two groups of 266.39 end
  // at y 587.78. The third card alone would end at 787.78 and fit, but 70 more passes 823.89, so
  // it moves on with its note.
  const noted = await pagesOf(
    Array(3)
      .fill([card, { gap: 50, keep: 20 }, { text: 'Its note' }])
      .flat(),
  )
  expect(noted.map(page => page.length)).toEqual([4, 2])

  const row: Element = { cells: [[1, { text: 'x' }]], line: '#123', pad: 90 }
  for (const page of await pagesOf(Array(7).fill(row))) {
    // A height of 0.5 picks the level lines, not the uprights, which are as high as their row. One
    // stands above each row and one closes the table: three rows, four lines.
    const lines = page.filter(draw => 'fill' in draw && draw.height === 0.5)
    expect(lines).toHaveLength(textsOf(page).length + 1)
  }
})

test('a long word in a table is written smaller, not broken', async () => {
  const plant = { name: 'Philodendron', variety: 'Constellation' }
  const text = await read({ kind: 'allPlantsList', plants: [plant], columns: plantColumns })
  // A broken word would be two texts that reading joins with a blank, so the whole word would not
  // be found.
  for (const word of ['Philodendron', 'Constellation']) expect(text).toContain(word)
})

test('each script takes the fonts that have it, and emoji are pictures', async () => {
  const text = 'กล้วยไม้ 龟背竹 몬스테라 Cây trầu bà Фикус 🌱'
  const [page] = await pagesOf([{ text }])
  const runs = textsOf(page!)
  expect(runs.map(run => run.text).join('')).toBe(text.normalize())
  expect(runs.filter(run => run.font === undefined).map(run => run.text)).toEqual(['🌱'])
  expect(isEmoji('©') || isEmoji('7')).toBe(false)
  expect(await loadFonts('Fern')).toHaveLength(1)
})

test('a text from right to left keeps the order of its words', async () => {
  const [page] = await pagesOf([{ label: 'Notes:', text: 'צמח יפה, 25 cm' }])
  // Label and text differ in colour, so runsOf keeps them apart.
  expect(textsOf(page!).map(run => run.text)).toEqual(['Notes: ', 'צמח יפה, 25 cm'])
})

test('Thai and Chinese break between words, and what is cut says so', async () => {
  // 60 is a width in points, while 1 is a share that takes the remaining 445.28 and stays empty.
  const box = (text: string, lines: number): Element => ({
    row: [
      [60, { text, lines }],
      [1, { column: [] }],
    ],
  })
  const [page] = await pagesOf([
    box('龟背竹喜欢明亮的散射光，不要浇水太多。', 2),
    box('Monstera deliciosa variegata', 1),
  ])
  const lines = textsOf(page!)
  expect(lines.every(line => line.width <= 60)).toBe(true)
  expect(lines.some(line => /^[，。]/.test(line.text))).toBe(false)
  expect(lines.filter(line => line.text.endsWith('…'))).toHaveLength(2)
})
