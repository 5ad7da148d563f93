/*
 * Turns a list of plants into elements for the PDF layout, as cards, a grid, a table or a sheet of
 * labels with codes. Each builder answers an empty list with the same single line, and otherwise
 * keeps the order of the plants, from which the numbers in the first three forms come. There the
 * chosen columns decide which facts, photos and notes appear, while the labels depend on the width
 * handed in instead. Nothing is kept between calls, but texts, the user's name and the currency
 * are read during each one.
 */
import { unixToDateText } from '../../../model/dates.ts'
import { plantLink } from '../../../model/links.ts'
import type { Plant } from '../../../model/plant.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { imageSource } from '../../../services/images.ts'
import { formatThousands } from '../../../ui/texts/numbers.ts'
import { labelled, textOf, type TextKey } from '../../../ui/texts/texts.ts'
import type { PlantColumn } from './document.ts'
import type { Element, TextElement } from './layout.ts'
import { splitNoteForTable } from './notes.ts'

/**
 * Both the border of the cards and the fill of the table's header, so a change shows in both.
 */
const edge = '#eee'
const grey = '#bdbdbd'

/** One card under the other, with the photo at the left. */
export function buildCollectionCardsPdf(
  plants: readonly Plant[],
  columns: readonly PlantColumn[],
): Element[] {
  if (plants.length === 0) return noPlants()
  return plants.flatMap((plant, index) => {
    const facts: Element = {
      column: [
        { text: titleOf(plant, index), size: 13 },
        { gap: 2 },
        { text: plant.variety?.trim() || '-', size: 10, color: '#757575' },
        { gap: 4 },
        ...factsOf(plant, columns, 9, 3),
      ],
    }
    // Without photos the cell is left out altogether, and the facts are alone in the row.
    const photo: [number, Element][] = columns.includes('check_photos') ? [[72, photoOf(plant, 72, 10)]] : []
    // The note comes after the box and not in it, so its length never stretches the card.
    return [
      { box: { row: [...photo, [1, facts]], space: 14 }, pad: 12, border: edge, radius: 16 },
      ...noteOf(plant, columns, textOf('check_notes'), 9),
      { gap: 12 },
    ]
  })
}

/** Two cards side by side, with the photo on top. */
export function buildCollectionGridPdf(plants: readonly Plant[], columns: readonly PlantColumn[]): Element[] {
  if (plants.length === 0) return noPlants()
  const card = (plant: Plant, index: number): Element => ({
    box: {
      column: [
        ...(columns.includes('check_photos') ? [photoOf(plant, 95, 8), { gap: 6 }] : []),
        { text: titleOf(plant, index), size: 10.5, lines: 2 },
        { gap: 1 },
        { text: plant.variety?.trim() || '-', size: 8.5, color: '#757575', lines: 1 },
        { gap: 3 },
        ...factsOf(plant, columns, 8, 2),
      ],
    },
    pad: 8,
    border: edge,
    radius: 14,
  })
  // The place in the whole list is worked out again from row and pair: the first plant of the
  // second row has 1 * 2 + 0 = 2 and is titled "3.". Notes follow below both cards, so each label
  // repeats the title of its plant.
  return inRows(plants, 2).flatMap((pair, row) => [
    {
      row: filled(
        pair.map((plant, place) => card(plant, row * 2 + place)),
        2,
      ),
      space: 12,
    },
    { gap: 6 },
    ...pair.flatMap((plant, place) =>
      noteOf(plant, columns, `${titleOf(plant, row * 2 + place)} — ${textOf('check_notes')}`, 8),
    ),
    { gap: 10 },
  ])
}

/** A table. Each plant has a row, and another one for each further part of a long note. */
export function buildCollectionTablePdf(
  plants: readonly Plant[],
  columns: readonly PlantColumn[],
): Element[] {
  if (plants.length === 0) return noPlants()
  const shown = tableColumns.filter(({ column }) => !column || columns.includes(column))
  const text = (text: string): Element => ({ text, size: 9, align: 'center', shrinks: true })
  // The number sign is no key of a text, so it is written as it stands.
  const header: Element = {
    cells: shown.map(({ width, title }) => [width, text(title === '№' ? title : textOf(title))]),
    line: grey,
    pad: 5,
    fill: edge,
    middle: true,
  }
  const rows = plants.flatMap((plant, index): Element[] => {
    // One empty part when notes aren't shown: with no part at all the plant would lose its row. An
    // unbroken note of 1200 characters gives parts of 550, 550 and 100, thus three rows.
    const notes = columns.includes('check_notes') ? splitNoteForTable(plant.note) : ['']
    return notes.map((note, part) => ({
      cells: shown.map(({ width, title, value }) => {
        // Must come before the check of the part, as the note is the one cell that goes on in
        // further rows.
        if (title === 'check_notes') return [width, { text: note, size: 8 }]
        if (part > 0) return [width, { column: [] }]
        // A plant without a photo gets a plain dash. The dash handed to photoOf is for a photo
        // that exists but may not load.
        if (title === 'photo_title') return [width, mainPhoto(plant) ? photoOf(plant, 50, 0, '-') : text('-')]
        // Empty texts become a dash too, not just missing ones. A price of 0 is the text "0" by
        // now and stays.
        return [width, text(value?.(plant, index) || '-')]
      }),
      line: grey,
      pad: 5,
      ...(part > 0 && { open: true }),
    }))
  })
  return [header, ...rows]
}

interface TableColumn {
  title: TextKey | '№'
  width: number
  /** Without it the column always stands there. */
  column?: PlantColumn
  /**
   * Left out for notes and photos, whose cells the table builds by itself, recognising them by
   * their title.
   */
  value?(plant: Plant, index: number): string | undefined
}

/**
 * The order here is the order on paper. Widths below 1 are shares, which add up to 1 when notes
 * are shown (0.29 + 0.27 + 0.44); the others are fixed.
 */
const tableColumns: TableColumn[] = [
  { title: '№', width: 32, value: (_, index) => String(index + 1) },
  {
    title: 'custom_id_title',
    width: 55,
    column: 'custom_id_title',
    value: plant => plant.custom_identifier,
  },
  { title: 'field_name', width: 0.29, value: plant => plant.name },
  { title: 'field_type', width: 0.27, value: plant => plant.variety },
  {
    title: 'paywall_price',
    width: 50,
    column: 'paywall_price',
    // The bare number, without the currency that priceText adds on the cards.
    value: ({ price_purchase: price }) => price?.toString(),
  },
  {
    title: 'title_date_of_purchase',
    width: 62,
    column: 'title_date_of_purchase',
    value: purchaseDate,
  },
  { title: 'check_notes', width: 0.44, column: 'check_notes' },
  { title: 'photo_title', width: 80, column: 'check_photos' },
]

/** Labels to cut out for the pots: a code that leads to the plant, and what it is called. */
export function buildQrSheetPdf(plants: readonly Plant[], width: number): Element[] {
  if (plants.length === 0) return noPlants()
  const across = 5
  const space = 10
  // Four gaps lie between five labels: a width of 515 leaves (515 - 40) / 5 = 95 for each, and a
  // height of 133. The inner box then gets 133 - 20 - 11 = 102, where 20 is the padding above and
  // below, so the owner's name stands equally low on all labels.
  const height = ((width - (across - 1) * space) / across) * 1.4
  const owner = currentUser.profile.username ?? ''
  const label = ({ plant_id = 0, name = textOf('plant'), variety }: Plant): Element => ({
    box: {
      column: [
        {
          box: {
            column: [
              { qr: plantLink(appConfig.site, plant_id), size: 50 },
              { gap: 4 },
              { text: name, size: 9, align: 'center', lines: 2, shrinks: true },
              ...(variety
                ? [{ text: variety, size: 7, color: '#616161', align: 'center', lines: 2 } satisfies Element]
                : []),
            ],
          },
          height: height - 20 - 11,
        },
        { gap: 4, rule: '#e0e0e0' },
        { text: owner, size: 5, color: '#9e9e9e', align: 'center', lines: 1 },
      ],
    },
    pad: 10,
    height,
    border: grey,
    line: 0.5,
    radius: 4,
  })
  return inRows(plants, across).flatMap(row => [
    { row: filled(row.map(label), across), space },
    { gap: space },
  ])
}

const noPlants = (): Element[] => [
  { text: textOf('no_plants_in_the_collection_title'), size: 18, align: 'center' },
]

/**
 * Counts from 1, though the index begins at 0. The dash replaces only an undefined name.
 */
const titleOf = ({ name = '-' }: Plant, index: number) => `${index + 1}. ${name}`

const photoOf = (plant: Plant, height: number, radius: number, none = textOf('no_photo')): Element => ({
  photo: imageSource(mainPhoto(plant)?.photo_url_small ?? ''),
  none: { text: none, size: 8, color: grey, align: 'center' },
  height,
  radius,
})

function factsOf(plant: Plant, columns: readonly PlantColumn[], size: number, gap: number): Element[] {
  // This order holds on the cards, whatever the order of the chosen columns.
  const facts: [PlantColumn, string | undefined][] = [
    ['custom_id_title', plant.custom_identifier],
    ['paywall_price', priceText(plant.price_purchase)],
    ['title_date_of_purchase', purchaseDate(plant)],
  ]
  // The gap goes in front of its fact and vanishes with it, so a missing value leaves no hole.
  return facts.flatMap(([column, value]) =>
    columns.includes(column) && value ? [{ gap }, { ...named(textOf(column), value), size }] : [],
  )
}

/** May run over several pages. */
function noteOf({ note }: Plant, columns: readonly PlantColumn[], label: string, size: number): Element[] {
  if (!columns.includes('check_notes') || !note?.trim()) return []
  return [
    { gap: 6, keep: 2 * size },
    { ...named(label, note.trim()), size },
  ]
}

/** Languages set the sign between them differently. */
const named = (label: string, text: string): TextElement => ({ label: labelled(label, '').trimEnd(), text })

/**
 * Has to stay a function declaration: tableColumns refers to it while the module loads, before a
 * constant down here would have its value.
 */
function purchaseDate({ date_purchase: date }: Plant) {
  return date ? unixToDateText(date) : undefined
}

/** In the user's currency. The fonts lack the signs of some. */
function priceText(price: number | undefined): string | undefined {
  // Only a missing price is left out; 0 is written like any other.
  if (price === undefined) return undefined
  const number = formatThousands(String(price))
  const { currency } = currentUser.preferences.app ?? {}
  if (!currency) return number
  const sign = textOf(currency as TextKey)
  // The blank is one that doesn't break, and Texts splits words at plain blanks only, so number
  // and sign stay on one line. For the three signs listed, the currency's own key is written.
  return `${number}\u00a0${/[₸₾֏]/.test(sign) ? currency : sign}`
}

function inRows<T>(items: readonly T[], across: number): T[][] {
  const rows: T[][] = []
  // Seven items at five across give rows of 5 and 2; the short one is padded by "filled".
  for (let start = 0; start < items.length; start += across) rows.push(items.slice(start, start + across))
  return rows
}

/** Those of the last row are as wide as the others. */
const filled = (elements: Element[], across: number): [number, Element][] =>
  Array.from({ length: across }, (_, place) => [1 / across, elements[place] ?? { column: [] }])
