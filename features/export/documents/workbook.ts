/*
 * Writes a list as a minimal xlsx file: a handful of XML parts, zipped in memory. The two exported
 * functions only describe their columns; `workbook` asks each column for its value per item, and
 * `row` and `cell` turn the values into XML. Cells refer to their looks by position in `styles`,
 * so that string and `cell` have to change together.
 */
import { strToU8, zipSync } from 'fflate'
import type { Plant } from '../../../model/plant.ts'
import type { Wish } from '../../../model/wish.ts'
import type { PlantColumn } from '../pdf/document.ts'

/** A number, a day or a text; nothing leaves the cell empty. */
type Cell = string | number | Date | undefined

interface Column<T> {
  title: string
  /** In characters. */
  width: number
  /**
   * The index counts items from zero and serves the running number.
   */
  value(item: T, index: number): Cell
}

/** The user's plants with their facts. Programs read the titles in every language alike, and can reckon with prices. */
export function collectionWorkbook(
  plants: readonly Plant[],
  chosen: readonly PlantColumn[],
  currency: string | undefined,
): File {
  // The order here is the order in the sheet, whatever the order of `chosen`. A chosen column
  // without an entry, such as photos, is passed over. Notes have to remain last, because `row`
  // measures only the last value.
  const facts: [PlantColumn, Column<Plant>][] = [
    ['custom_id_title', { title: 'Custom ID', width: 15, value: plant => plant.custom_identifier }],
    [
      'paywall_price',
      {
        title: currency ? `Price, ${currency}` : 'Price',
        width: 15,
        value: plant => plant.price_purchase,
      },
    ],
    ['title_date_of_purchase', { title: 'Purchase Date', width: 16, value: purchaseDay }],
    ['check_notes', { title: 'Notes', width: 45, value: plant => plant.note }],
  ]
  // Three fixed columns and up to four facts make seven at most, as many as `letters` holds.
  return workbook<Plant>('All_Plants_Collection.xlsx', 'All Plants', plants, [
    number,
    { title: 'Name', width: 22, value: plant => plant.name },
    { title: 'Variety', width: 22, value: plant => plant.variety },
    ...facts.filter(([key]) => chosen.includes(key)).map(([, column]) => column),
  ])
}

export const wishlistWorkbook = (wishes: readonly Wish[]): File =>
  workbook<Wish>('Plant_Wishlist.xlsx', 'Wishlist', wishes, [
    number,
    { title: 'Wish', width: 30, value: wish => wish.name },
    { title: 'Note', width: 50, value: wish => wish.note },
  ])

/**
 * Typed for unknown items, so plants and wishes can share it. The first item gets 1.
 */
const number: Column<unknown> = { title: 'N', width: 5, value: (_, index) => index + 1 }

/**
 * The stored value is in seconds, a `Date` takes milliseconds. No date, or zero, leaves the cell
 * empty.
 */
const purchaseDay = ({ date_purchase: date }: Plant) => (date ? new Date(date * 1000) : undefined)

/**
 * Put before each part when it is encoded, since an XML declaration may only stand at the very
 * start.
 */
const head = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n'
const spreadsheet = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main'
const relationships = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships'
const packages = 'http://schemas.openxmlformats.org/package/2006'
/**
 * Serves twice: for the content types inside the package and for the type of the file itself.
 */
const officeFile = 'application/vnd.openxmlformats-officedocument.spreadsheetml'

/** The fewest parts that every program opens. */
function workbook<T>(name: string, title: string, items: readonly T[], columns: Column<T>[]): File {
  const widths = columns.map(
    ({ width }, index) => `<col min="${index + 1}" max="${index + 1}" width="${width}" customWidth="1"/>`,
  )
  const row = (values: Cell[], place: number, style?: number) => {
    // Notes stand last.
    const lines = linesOf(values.at(-1), columns.at(-1)!.width)
    // Not every program makes room for them itself, and none has more.
    const height = lines > 1 ? ` ht="${Math.min(15 * lines, 409)}" customHeight="1"` : ''
    // Empty cells keep their place in the count, so those after them aren't shifted: the third
    // value of row 5 is C5 even if the second is undefined.
    return `<row r="${place}"${height}>${values.map((value, column) => cell(value, `${letters[column]}${place}`, style)).join('')}</row>`
  }
  const titles = columns.map(column => column.title)
  // Row 1 holds the titles, so item 0 goes to row 2.
  const rows = items.map((item, index) =>
    row(
      columns.map(column => column.value(item, index)),
      index + 2,
    ),
  )
  // The parts find each other by path and id: the package points to the workbook, which finds the
  // sheet as rId1, and its relationships name the styles. A renamed part has to be changed in the
  // content types and the relationships too.
  const files = {
    '[Content_Types].xml': `<Types xmlns="${packages}/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/xl/workbook.xml" ContentType="${officeFile}.sheet.main+xml"/><Override PartName="/xl/styles.xml" ContentType="${officeFile}.styles+xml"/><Override PartName="/xl/worksheets/sheet1.xml" ContentType="${officeFile}.worksheet+xml"/></Types>`,
    '_rels/.rels': `<Relationships xmlns="${packages}/relationships"><Relationship Id="rId1" Type="${relationships}/officeDocument" Target="xl/workbook.xml"/></Relationships>`,
    'xl/workbook.xml': `<workbook xmlns="${spreadsheet}" xmlns:r="${relationships}"><sheets><sheet name="${title}" sheetId="1" r:id="rId1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': `<Relationships xmlns="${packages}/relationships"><Relationship Id="rId1" Type="${relationships}/worksheet" Target="worksheets/sheet1.xml"/><Relationship Id="rId2" Type="${relationships}/styles" Target="styles.xml"/></Relationships>`,
    'xl/styles.xml': styles,
    'xl/worksheets/sheet1.xml': `<worksheet xmlns="${spreadsheet}"><cols>${widths.join('')}</cols><sheetData>${row(titles, 1, 1)}${rows.join('')}</sheetData></worksheet>`,
  }
  const parts = Object.entries(files).map(([path, xml]) => [path, strToU8(head + xml)])
  // A worker would take longer to start than this takes.
  const content = zipSync(Object.fromEntries(parts))
  return new File([content], name, { type: `${officeFile}.sheet` })
}

/**
 * The order of the four calls in `styles` gives the numbers that `cell` uses: 0 plain, 1 bold, 2
 * day, 3 wrapped.
 */
const format = (look = '', alignment = '') =>
  `<xf xfId="0" ${look} applyAlignment="1"><alignment vertical="top" ${alignment}/></xf>`

/** Plain cells, bold titles, days as each country writes them, and notes that keep their lines. */
const styles = `<styleSheet xmlns="${spreadsheet}"><fonts count="2"><font><sz val="11"/><name val="Calibri"/></font><font><b/><sz val="11"/><name val="Calibri"/></font></fonts><fills count="2"><fill><patternFill patternType="none"/></fill><fill><patternFill patternType="gray125"/></fill></fills><borders count="1"><border/></borders><cellStyleXfs count="1"><xf/></cellStyleXfs><cellXfs count="4">${format()}${format('fontId="1" applyFont="1"')}${format('numFmtId="14" applyNumberFormat="1"')}${format('', 'wrapText="1"')}</cellXfs></styleSheet>`

/**
 * One letter per column, so an eighth column would need another here.
 */
const letters = 'ABCDEFG'

/**
 * Decides both the wrapped look and the counting of lines. A long text without a break stays on
 * one line and gets no extra height. At width 45, a note of a short line, a blank and 100
 * characters takes 1 + 1 + 3 = 5 lines, a height of 75. From 28 lines on the limit of 409 applies.
 */
const hasLines = (value: Cell): value is string => typeof value === 'string' && value.includes('\n')

/** How many a text takes that has several. */
const linesOf = (value: Cell, width: number): number =>
  hasLines(value)
    ? value.split('\n').reduce((sum, line) => sum + Math.max(1, Math.ceil(line.length / width)), 0)
    : 1

function cell(value: Cell, place: string, style = 0): string {
  if (value === undefined) return ''
  // Numbers and days ignore `style`, which only matters for the titles, and those are texts.
  if (typeof value === 'number') return `<c r="${place}" s="0"><v>${value}</v></c>`
  // Stored as a plain number; only look 2 makes it a day. The first day of 1970 gives 0 + 25,569.
  if (value instanceof Date) return `<c r="${place}" s="2"><v>${dayNumber(value)}</v></c>`
  return `<c r="${place}" s="${hasLines(value) ? 3 : style}" t="inlineStr"><is><t xml:space="preserve">${escaped(value)}</t></is></c>`
}

/** Spreadsheets count the days from the end of 1899. It is the day on which the moment falls here. */
const dayNumber = (date: Date) =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / 86_400_000 + 25_569

/**
 * What `escaped` finds but doesn't list here is removed. Tabs and line breaks aren't matched and
 * stay. Quotes need no entry, as the text stands between tags and not in an attribute.
 */
const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' }

/** XML can't hold control characters nor half an emoji, and no program would open the file. */
const escaped = (text: string) =>
  text
    .toWellFormed()
    // oxlint-disable-next-line no-control-regex
    .replace(/[&<>\0-\x08\x0b\x0c\x0e-\x1f\ufffe\uffff]/g, sign => entities[sign] ?? '')
