import type { PageSize, Texts, Word } from './texts.ts'

/** What a document is made of. Sizes are points. Widths up to 1 are shares of the room that the others leave. */
export type Element =
  | TextElement
  | { row: [width: number, Element][]; space?: number; middle?: true }
  | { column: Element[] }
  /** What belongs together begins on one page: with so much of what is below as it keeps. */
  | { gap: number; rule?: string; keep?: number }
  | {
      box: Element
      /** All around, or at the sides and above and below. */
      pad?: number | [sides: number, ends: number]
      height?: number
      fill?: string
      border?: string
      line?: number
      radius?: number
    }
  /** Stands in the room that is left, over the text that tells that there is none. */
  | { photo: string; none: Element; height: number; radius?: number }
  | { qr: string; size: number }
  /** A row of a table. An open one goes on with the row above. */
  | {
      cells: [width: number, Element][]
      line: string
      pad: number
      fill?: string
      middle?: true
      open?: true
    }

export interface TextElement {
  text: string
  /** Stands before the text, in grey. */
  label?: string
  size?: number
  color?: string
  medium?: true
  align?: 'center' | 'right'
  /** What is longer ends with "…". */
  lines?: number
  /** Is written smaller before a word breaks. */
  shrinks?: true
  /** Room at the left and right. */
  indent?: [left: number, right: number]
}

/** Something at its place on a page, from the upper left corner. */
export type Draw =
  | TextDraw
  | (Box & { fill?: string | undefined; border?: string | undefined; line?: number; radius?: number })
  | (Box & { photo: string; radius: number })
  | { qr: string; x: number; y: number; size: number }

export interface TextDraw {
  text: string
  x: number
  /** Of the line that the letters stand on. */
  y: number
  width: number
  size: number
  color: string
  /** Among those loaded. What no font has is drawn as a picture, by the fonts of the device. */
  font: number | undefined
  medium: boolean
}

interface Box {
  x: number
  y: number
  width: number
  height: number
}

/** In the text of a foot. */
export const pageNumber = '%page%'

const top = 55
const side = 45
const bottom = 18

/** Room between the margins. */
export const contentWidth = ({ width }: PageSize) => width - 2 * side

interface Block {
  height: number
  /** A box fills the room below it. */
  draw(x: number, y: number, room?: number): void
}

/**
 * Places the elements on pages, one under the other. Texts of the list itself may run over several pages, everything
 * else stays whole.
 */
export function* layout(elements: Element[], foot: Element, size: PageSize, texts: Texts): Generator<Draw[]> {
  let page: Draw[] = []
  let number = 1
  let y = top
  /** The table that the last row belongs to, still open at its lower end. */
  let table: string | undefined
  const width = contentWidth(size)
  const measure = (element: Element, room: number): Block => measureElement(element, room)
  const end = size.height - bottom - measure(foot, width).height

  const line = (color: string, x: number, at: number, length: number) =>
    page.push({ x, y: at - 0.25, width: length, height: 0.5, fill: color })
  const closeTable = () => {
    if (table) line(table, side, y, width)
    table = undefined
  }
  const finish = () => {
    closeTable()
    measure(foot, width).draw(side, end)
    const finished = page
    page = []
    number++
    y = top
    return finished
  }

  for (const [index, element] of elements.entries()) {
    if (!('cells' in element)) closeTable()
    const next = elements[index + 1]
    const kept = next && 'gap' in next && next.keep ? next.gap + next.keep : 0
    const blocks = 'text' in element ? linesOf(element, width) : [measure(element, width)]
    for (let block of blocks) {
      if (y > top && y + block.height + kept > end) {
        yield finish()
        if ('cells' in element && element.open) {
          // It no longer follows the text above, but the edge of the table.
          const { open: _, ...first } = element
          block = measure(first, width)
        }
      }
      if ('gap' in element && !element.rule && y === top) continue
      if ('cells' in element) {
        if (!element.open || !table) line(element.line, side, y, width)
        table = element.line
      }
      block.draw(side, y)
      y += block.height
    }
  }
  yield finish()

  function measureElement(element: Element, room: number): Block {
    if ('text' in element) return columnOf(linesOf(element, room))
    if ('column' in element) return columnOf(element.column.map(one => measure(one, room)))
    if ('row' in element) {
      const { row, space = 0, middle } = element
      const widths = share(row, room - space * (row.length - 1))
      const blocks = row.map(([, one], index) => measure(one, widths[index]!))
      const height = Math.max(...blocks.map(block => block.height))
      return {
        height,
        draw(x, at) {
          for (const [index, block] of blocks.entries()) {
            if (middle) block.draw(x, at + (height - block.height) / 2)
            else block.draw(x, at, height)
            x += widths[index]! + space
          }
        },
      }
    }
    if ('gap' in element) {
      const { gap, rule } = element
      return { height: gap, draw: (x, at) => void (rule && line(rule, x, at + gap / 2, room)) }
    }
    if ('box' in element) {
      const { box, pad = 0, fill, border, line: thickness = 0.8, radius = 0 } = element
      const [sides, ends] = typeof pad === 'number' ? [pad, pad] : pad
      const block = measure(box, room - 2 * sides)
      const { height = block.height + 2 * ends } = element
      return {
        height,
        draw(x, at, tall = height) {
          if (fill || border)
            page.push({ x, y: at, width: room, height: tall, fill, border, line: thickness, radius })
          block.draw(x + sides, at + ends)
        },
      }
    }
    if ('photo' in element) {
      const { photo, none, height, radius = 0 } = element
      const block = measure(none, room)
      return {
        height,
        draw(x, at) {
          page.push({ x, y: at, width: room, height, fill: '#f5f5f5', radius })
          block.draw(x, at + (height - block.height) / 2)
          if (photo) page.push({ photo, x, y: at, width: room, height, radius })
        },
      }
    }
    if ('qr' in element) {
      const { qr, size: side } = element
      return {
        height: side,
        draw: (x, at) => void page.push({ qr, x: x + (room - side) / 2, y: at, size: side }),
      }
    }
    const { cells, line: color, pad, fill, middle, open } = element
    const above = open ? 0 : pad
    const widths = share(cells, room)
    const blocks = cells.map(([, cell], index) => measure(cell, widths[index]! - 2 * pad))
    const height = Math.max(...blocks.map(block => block.height)) + above + pad
    return {
      height,
      draw(x, at) {
        if (fill) page.push({ x, y: at, width: room, height, fill })
        const upright = (place: number) =>
          page.push({ x: place - 0.25, y: at, width: 0.5, height, fill: color })
        for (const [index, block] of blocks.entries()) {
          upright(x)
          block.draw(x + pad, at + above + (middle ? (height - above - pad - block.height) / 2 : 0))
          x += widths[index]!
        }
        upright(x)
      },
    }
  }

  function linesOf(element: TextElement, room: number): Block[] {
    const { text, label, size = 12, color = '#000', medium = false, align, indent = [0, 0] } = element
    const width = room - indent[0] - indent[1]
    const words = [
      ...(label ? texts.words(`${label} `, medium).map(word => ({ ...word, color: '#616161' })) : []),
      ...texts.words(text === pageNumber ? String(number) : text, medium),
    ]
    const longest = element.shrinks ? Math.max(...words.map(word => texts.seenWidth(word, medium))) : 0
    const em = Math.max(smallest * size, Math.min(size, width / longest))
    const lines = texts.lines(words, width / em, medium, element.lines)
    return lines.map(words => ({
      height: em * lineHeight,
      draw(x, at) {
        const free = width - texts.widthOf(words) * em
        x += indent[0] + (align === 'right' ? free : align === 'center' ? free / 2 : 0)
        for (const run of runsOf(words)) {
          const { text, font, width, color: own = color } = run
          page.push({
            text,
            x,
            y: at + em * baseline,
            width: width * em,
            size: em,
            color: own,
            font,
            medium,
          })
          x += width * em
        }
      },
    }))
  }
}

/** What is left of the size of a text that shrinks. */
const smallest = 0.7

/** Those of Manrope, for a font size of 1. */
const lineHeight = 1.366
const baseline = 1.066

/** Neighbours in the same font and colour are one text. */
function runsOf(words: Word[]) {
  const runs: { text: string; font: number | undefined; width: number; color?: string | undefined }[] = []
  for (const { parts, color, isDrawn } of words)
    for (const { text, width, ...part } of parts) {
      const font = isDrawn ? undefined : part.font
      const last = runs.at(-1)
      if (last && last.font === font && last.color === color) {
        last.text += text
        last.width += width
      } else runs.push({ text, width, font, color })
    }
  return runs
}

function columnOf(blocks: Block[]): Block {
  return {
    height: blocks.reduce((height, block) => height + block.height, 0),
    draw(x, y) {
      for (const block of blocks) {
        block.draw(x, y)
        y += block.height
      }
    },
  }
}

function share(columns: [width: number, unknown][], room: number): number[] {
  const fixed = columns.reduce((sum, [width]) => sum + (width > 1 ? width : 0), 0)
  const shares = columns.reduce((sum, [width]) => sum + (width > 1 ? 0 : width), 0)
  return columns.map(([width]) => (width > 1 ? width : ((room - fixed) * width) / shares))
}
