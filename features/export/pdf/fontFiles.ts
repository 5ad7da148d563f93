import manropeRanges from '@fontsource/manrope/unicode.json'
import koreanRanges from '@fontsource/noto-sans-kr/unicode.json'
import chineseRanges from '@fontsource/noto-sans-sc/unicode.json'
import thaiRanges from '@fontsource/noto-sans-thai/unicode.json'

const files = import.meta.glob<string>(
  [
    '../../../node_modules/@fontsource/manrope/files/*-{400,500}-normal.woff',
    '../../../node_modules/@fontsource/noto-sans-{thai,sc,kr}/files/*-400-normal.woff',
  ],
  { query: '?url', import: 'default', eager: true },
)

/** One file of a family: it has the characters of a few ranges, or most of them. */
export interface FontFile {
  family: string
  /** As style sheets write it. */
  unicodeRange: string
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
      family,
      unicodeRange: text,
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
export const fontFiles = [
  ...filesOf('manrope', manropeRanges),
  ...filesOf('noto-sans-thai', ownParts(thaiRanges, /^thai$/)),
  ...filesOf('noto-sans-sc', ownParts(chineseRanges, /^\[/)),
  ...filesOf('noto-sans-kr', ownParts(koreanRanges, /^\[/)),
]

export const covers = ({ ranges }: FontFile, code: number): boolean =>
  ranges.some(([first, last]) => first <= code && code <= last)

/** Scripts that not every device can write. */
const others = /[\p{Script=Thai}\p{Script=Han}\p{Script=Hangul}\p{Script=Hiragana}\p{Script=Katakana}]/gu

/** Style rules for the family "Scripts", which has the signs of a text that Manrope lacks. */
export function scriptFontRules(text: string): string {
  const codes = [...new Set(text.match(others))].map(sign => sign.codePointAt(0)!)
  return fontFiles
    .filter(file => file.family !== 'manrope' && codes.some(code => covers(file, code)))
    .map(
      ({ regular, unicodeRange }) =>
        `@font-face { font-family: Scripts; src: url('${regular}'); unicode-range: ${unicodeRange} }`,
    )
    .join('\n')
}
