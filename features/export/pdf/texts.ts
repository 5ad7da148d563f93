import { isEmoji, type LoadedFont } from './fonts.ts'

export interface PageSize {
  width: number
  height: number
}

/** A part of a word in one font, or in none. Widths are those of a font size of 1. */
interface Part {
  text: string
  font: number | undefined
  width: number
}

/** With the blank behind it. */
export interface Word {
  text: string
  parts: Part[]
  width: number
  /** In place of the colour of its text. */
  color?: string
  /** Begins a line whatever the room. */
  isFirst?: boolean
  /** Stands in a paragraph that only the device can set in order, letters of the fonts included. */
  isDrawn?: boolean
}

type Measure = (text: string, font: number, isMedium: boolean) => number

const signs = new Intl.Segmenter()
const unspacedWords = new Intl.Segmenter('th', { granularity: 'word' })
/** Thai, Chinese and some others write without blanks. */
const unspaced =
  /[\p{Script=Thai}\p{Script=Lao}\p{Script=Khmer}\p{Script=Myanmar}\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u
const rightToLeft = /[\p{Script=Hebrew}\p{Script=Arabic}\p{Script=Syriac}\p{Script=Thaana}\p{Script=Nko}]/u
/** What never begins a line. */
const closing = /^[\p{Pe}\p{Pf}\p{Po}\p{Lm}\s]/u
/** Join letters or choose their form, and are nothing by themselves. */
const silent = /[\p{Cf}\p{Variation_Selector}]/gu

/** Knows the words of a document, how wide they are, and where lines break. */
export class Texts {
  private readonly known = new Map<string, Word>()
  private readonly canvas = new OffscreenCanvas(1, 1).getContext('2d')!

  private readonly fonts: LoadedFont[]
  private readonly measure: Measure

  constructor(fonts: LoadedFont[], measure: Measure) {
    this.fonts = fonts
    this.measure = measure
    this.canvas.font = pictureFont(100)
  }

  words(text: string, isMedium: boolean): Word[] {
    const paragraphs = text.normalize().replaceAll('\t', ' ').split(/\r?\n/)
    return paragraphs.flatMap((paragraph, index) => {
      // oxlint-disable-next-line no-control-regex
      const words = splitWords(paragraph.replace(/[\0-\x1f\x7f]/g, ''))
      const isDrawn = rightToLeft.test(paragraph)
      return words.map((word, place) => ({
        ...this.word(word, isMedium),
        isFirst: index > 0 && place === 0,
        isDrawn,
      }))
    })
  }

  /** Breaks a text into lines, and ends the last of those allowed with "…" where more would follow. */
  lines(words: Word[], width: number, isMedium: boolean, most = Infinity): Word[][] {
    const lines: Word[][] = [[]]
    let used = 0
    const add = (word: Word) => {
      const line = lines.at(-1)!
      const isBroken = word.isFirst || (line.length > 0 && used + this.seenWidth(word, isMedium) > width)
      if (isBroken) lines.push([word])
      else line.push(word)
      used = (isBroken ? 0 : used) + word.width
    }
    for (const word of words) {
      if (this.seenWidth(word, isMedium) <= width) add(word)
      else {
        // Longer than a line: it begins one, and breaks anywhere.
        const isFirst = word.isFirst || lines.at(-1)!.length > 0
        for (const [index, { segment }] of [...signs.segment(word.text)].entries())
          add({ ...word, ...this.word(segment, isMedium), isFirst: isFirst && index === 0 })
      }
      if (lines.length > most) break
    }
    const shown = lines.slice(0, most)
    if (lines.length > most) shown[most - 1] = this.cut(shown[most - 1]!, width, isMedium)
    return shown.map(line => this.trimmed(line, isMedium))
  }

  widthOf = (words: Word[]): number => words.reduce((sum, word) => sum + word.width, 0)

  private cut(line: Word[], width: number, isMedium: boolean): Word[] {
    let kept = [...signs.segment(line.map(word => word.text).join(''))].map(({ segment }) => segment)
    const withSign = () => this.word(`${kept.join('').trimEnd()}…`, isMedium)
    while (kept.length > 0 && withSign().width > width) kept = kept.slice(0, -1)
    return [{ ...line[0], ...withSign() }]
  }

  /** Without the blank at its end. */
  private trimmed(line: Word[], isMedium: boolean): Word[] {
    const last = line.at(-1)
    if (!last?.text.endsWith(' ')) return line
    return [...line.slice(0, -1), { ...last, ...this.word(last.text.trimEnd(), isMedium) }]
  }

  /** Without the blank behind it. */
  seenWidth(word: Word, isMedium: boolean): number {
    return word.text.endsWith(' ') ? this.word(word.text.trimEnd(), isMedium).width : word.width
  }

  private word(text: string, isMedium: boolean): Word {
    const key = isMedium ? `medium ${text}` : text
    let word = this.known.get(key)
    if (!word) {
      const parts = this.partsOf(text, isMedium)
      word = { text, parts, width: parts.reduce((sum, part) => sum + part.width, 0) }
      this.known.set(key, word)
    }
    return word
  }

  private partsOf(text: string, isMedium: boolean): Part[] {
    const parts: Omit<Part, 'width'>[] = []
    const pieces = /^[ -~]*$/.test(text) ? [text] : [...signs.segment(text)].map(({ segment }) => segment)
    for (const piece of pieces) {
      const font = this.fontOf(piece)
      const written = font === undefined ? piece : piece.replace(silent, '')
      const last = parts.at(-1)
      if (last && last.font === font) last.text += written
      else parts.push({ text: written, font })
    }
    return parts.map(({ text, font }) => ({
      text,
      font,
      width:
        font === undefined ? this.canvas.measureText(text).width / 100 : this.measure(text, font, isMedium),
    }))
  }

  /** The first that has all of it: an accent must stand on its letter. */
  private fontOf(piece: string): number | undefined {
    if (isEmoji(piece)) return undefined
    const codes = [...piece.replace(silent, '')].map(character => character.codePointAt(0)!)
    const place = this.fonts.findIndex(({ regular }) =>
      codes.every(code => regular.hasGlyphForCodePoint(code)),
    )
    return place === -1 ? undefined : place
  }
}

/** Whatever the device writes with. */
export const pictureFont = (size: number) => `${size}px system-ui, sans-serif`

function splitWords(text: string): string[] {
  const words = text.split(/(?<= )(?! )|(?<=\p{L}-)(?=\p{L})/u)
  return words.flatMap(word => {
    if (!unspaced.test(word)) return [word]
    const parts: string[] = []
    for (const { segment } of unspacedWords.segment(word)) {
      if (parts.length > 0 && closing.test(segment)) parts[parts.length - 1] += segment
      else parts.push(segment)
    }
    return parts
  })
}
