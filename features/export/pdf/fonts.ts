import manropeRanges from '@fontsource/manrope/unicode.json'
import koreanRanges from '@fontsource/noto-sans-kr/unicode.json'
import chineseRanges from '@fontsource/noto-sans-sc/unicode.json'
import thaiRanges from '@fontsource/noto-sans-thai/unicode.json'
import { create, type Font } from 'fontkit'

const files = import.meta.glob<string>(
  [
    '../../../node_modules/@fontsource/manrope/files/*-{400,500}-normal.woff',
    '../../../node_modules/@fontsource/noto-sans-{thai,sc,kr}/files/*-400-normal.woff',
  ],
  { query: '?url', import: 'default', eager: true },
)

/** One file of a family: it has the characters of a few ranges, or most of them. */
interface FontFile {
  ranges: [first: number, last: number][]
  regular: string
  medium: string | undefined
}

const filesOf = (family: string, ranges: Record<string, string>): FontFile[] =>
  Object.entries(ranges).map(([part, text]) => {
    const address = (weight: number) =>
      files[
        `../../../node_modules/@fontsource/${family}/files/${family}-${part.replace(/\W/g, '')}-${weight}-normal.woff`
      ]
    return {
      ranges: text.split(',').map(range => {
        const [first, last = first] = range.slice(2).split('-')
        return [Number.parseInt(first!, 16), Number.parseInt(last!, 16)]
      }),
      regular: address(400)!,
      medium: address(500),
    }
  })

/** Only the signs of their own script: Manrope has the others. */
const ownParts = (ranges: Record<string, string>, part: RegExp) =>
  Object.fromEntries(Object.entries(ranges).filter(([name]) => part.test(name)))

/** In this order a character looks for one that has it. */
const fontFiles = [
  ...filesOf('manrope', manropeRanges),
  ...filesOf('noto-sans-thai', ownParts(thaiRanges, /^thai$/)),
  ...filesOf('noto-sans-sc', ownParts(chineseRanges, /^\[/)),
  ...filesOf('noto-sans-kr', ownParts(koreanRanges, /^\[/)),
]

export interface LoadedFont {
  regular: Font
  medium: Font
}

/** Pictures among the letters. Some signs, such as ©, are both, and letters unless something says otherwise. */
export const isEmoji = (sign: string): boolean => /\p{Emoji_Presentation}|\uFE0F/u.test(sign)

/** The fonts that have the characters of a text, and no others. */
export async function loadFonts(text: string): Promise<LoadedFont[]> {
  const loaded = new Map<FontFile, Promise<LoadedFont>>()
  const load = (file: FontFile) => {
    if (!loaded.has(file)) loaded.set(file, loadFont(file))
    return loaded.get(file)!
  }
  const find = async (character: string) => {
    const code = character.codePointAt(0)!
    for (const file of fontFiles) {
      const covers = file.ranges.some(([first, last]) => first <= code && code <= last)
      if (covers && (await load(file)).regular.hasGlyphForCodePoint(code)) return
    }
  }
  // A blank is in every document, and so are the signs of a cut.
  const characters = new Set(`${text} …`.normalize())
  await Promise.all([...characters].filter(character => !isEmoji(character)).map(find))
  const inOrder = fontFiles.filter(file => loaded.has(file))
  return Promise.all(inOrder.map(load))
}

async function loadFont({ regular, medium }: FontFile): Promise<LoadedFont> {
  const [font, bolder] = await Promise.all([readFont(regular), medium && readFont(medium)])
  return { regular: font, medium: bolder || font }
}

async function readFont(address: string): Promise<Font> {
  const response = await fetch(address)
  if (!response.ok) throw new Error(`no font: ${response.status}`)
  return create(new Uint8Array(await response.arrayBuffer()) as Buffer) as Font
}
