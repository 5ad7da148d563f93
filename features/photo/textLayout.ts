import '@fontsource-variable/caveat/wght.css'
import '@fontsource-variable/comfortaa/wght.css'
import '@fontsource-variable/playfair-display/wght.css'
import '@fontsource/lobster/400.css'
import '@fontsource/pacifico/400.css'
import '@fontsource/russo-one/400.css'
import { colorFromHex, luminance } from '../../ui/colors.ts'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import type { FontFamilyType, TextLayer } from './photoEdit.ts'

interface FontOption {
  label: string
  family: string
  regular: number
  /** Missing when the font has none. */
  bold?: number
  letterSpacing?: string
}

/** In the order in which they are offered. */
export const fontOptions: Record<FontFamilyType, FontOption> = {
  manrope: { label: 'Manrope', family: 'Manrope Variable', regular: 500, bold: 800 },
  oswald: { label: 'Oswald', family: 'Oswald Variable', regular: 500 },
  playfairDisplay: { label: 'Playfair', family: 'Playfair Display Variable', regular: 500, bold: 800 },
  comfortaa: { label: 'Comfortaa', family: 'Comfortaa Variable', regular: 500, bold: 700 },
  caveat: {
    label: 'Caveat',
    family: 'Caveat Variable',
    regular: 500,
    bold: 700,
    // Its letters look different each time, also by those of the line above. With any spacing they stay the same.
    letterSpacing: '0.01px',
  },
  pacifico: { label: 'Pacifico', family: 'Pacifico', regular: 400 },
  lobster: { label: 'Lobster', family: 'Lobster', regular: 400 },
  russoOne: { label: 'Russo One', family: 'Russo One', regular: 400 },
}

/** What a font lacks comes from those that the whole app has. */
export const familyOf = ({ family }: FontOption) =>
  `'${family}', 'Manrope Variable', Signs, system-ui, sans-serif`

// All in whole units, of which only a transform makes pixels: so the browser breaks and places a text that is typed, and
// one that is drawn, in the same way.
const fontSize = 40
const lineHeight = 48
export const padding = { x: 18, y: 8 }
const widest = 480
/** Below the baseline. */
export const underline = { offset: 4, thickness: 2 }
export const corner = 16
/** Around a text without a ground of its own. */
export const glow = { blur: 10, color: 'rgb(0 0 0 / 0.35)' }
/** Moves what lies higher to the right. */
export const slant = Math.tan(-0.2)

export const shownText = ({ text, uppercase }: TextLayer) =>
  uppercase ? text.toLocaleUpperCase(document.documentElement.lang || undefined) : text

/** As a canvas is told. */
export function fontOf({ fontFamily, bold }: TextLayer): string {
  const option = fontOptions[fontFamily]
  return `${(bold && option.bold) || option.regular} ${fontSize}px ${familyOf(option)}`
}

export const letterSpacingOf = ({ fontFamily }: TextLayer) => fontOptions[fontFamily].letterSpacing ?? '0px'

export function textColorOf({ background, color }: TextLayer): string {
  if (background !== 'solid') return color
  return luminance(colorFromHex(color)!) > 0.55 ? '#000000' : '#FFFFFF'
}

export const textBackgroundColorOf = ({ background, color }: TextLayer) =>
  ({ none: undefined, solid: color, translucent: 'rgb(0 0 0 / 0.5)' })[background]

/** That of the first letter that has one, as the browser finds it for a whole text. */
export const directionOf = (text: string) =>
  /^\P{L}*[\p{Script=Hebrew}\p{Script=Arabic}\p{Script=Syriac}\p{Script=Thaana}]/u.test(text) ? 'rtl' : 'ltr'

/** For the field in which a text is typed, and for measuring it. */
export const textStyleOf = (layer: TextLayer) => ({
  font: fontOf(layer),
  lineHeight: `${lineHeight}px`,
  letterSpacing: letterSpacingOf(layer),
  textAlign: layer.align,
  direction: directionOf(layer.text) as 'ltr' | 'rtl',
  textTransform: layer.uppercase ? ('uppercase' as const) : ('none' as const),
  textDecoration: layer.underline ? `underline ${underline.thickness}px` : 'none',
  textUnderlineOffset: `${underline.offset}px`,
  textDecorationSkipInk: 'none' as const,
  textShadow: layer.background === 'none' ? `0 0 ${glow.blur}px ${glow.color}` : 'none',
  textWrap: 'wrap' as const,
  whiteSpace: 'pre-wrap' as const,
  wordBreak: 'normal' as const,
  overflowWrap: 'break-word' as const,
  color: textColorOf(layer),
})

interface TextLine {
  text: string
  left: number
  width: number
  /** How far its baseline is below the top of the text's box. */
  baseline: number
}

/** With its margins, in units. */
export function sizeOfText(layer: TextLayer): Size {
  const { width, height } = layDown(layer).getBoundingClientRect()
  return { width, height }
}

/** The size of a text, and its lines. */
export function layoutText(layer: TextLayer): Size & { lines: TextLine[] } {
  const laid = layDown(layer)
  const box = laid.getBoundingClientRect()
  const baseline = baselineOf(layer)
  const text = shownText(layer)

  const range = document.createRange()
  const characters = laid.firstChild!
  const boxOf = (from: number, to: number) => {
    range.setStart(characters, from)
    range.setEnd(characters, to)
    return range.getBoundingClientRect()
  }
  const lines: TextLine[] = []
  let start = 0
  let current = 0
  const end = (at: number) => {
    const line = text.slice(start, at)
    if (line.trim() !== '') {
      const { left, width: length } = boxOf(start, at)
      const top = padding.y + current * lineHeight
      lines.push({ text: line, left: left - box.left, width: length, baseline: top + baseline })
    }
    start = at
  }
  for (let at = 0; at < text.length; at++) {
    if (text[at] === '\n') {
      end(at)
      start = at + 1
      continue
    }
    const { top, height } = boxOf(at, at + 1)
    const line = Math.floor((top + height / 2 - box.top - padding.y) / lineHeight)
    if (line !== current && at > start) end(at)
    current = line
  }
  end(text.length)
  return { width: box.width, height: box.height, lines }
}

let ruler: HTMLElement | undefined

/** Out of sight, as the browser breaks it. */
function layDown(layer: TextLayer): HTMLElement {
  if (!ruler) {
    ruler = document.createElement('div')
    ruler.ariaHidden = 'true'
    document.body.append(ruler)
  }
  Object.assign(ruler.style, textStyleOf(layer), {
    position: 'fixed',
    visibility: 'hidden',
    boxSizing: 'border-box',
    padding: `${padding.y}px ${padding.x}px`,
    width: 'max-content',
    maxWidth: `${widest}px`,
  })
  const text = shownText(layer)
  // A line that was begun needs its height before anything stands in it.
  ruler.textContent = text === '' || text.endsWith('\n') ? `${text}\u200B` : text
  // An even width keeps its middle on a whole unit.
  const width = Math.min(widest, 2 * Math.ceil(ruler.getBoundingClientRect().width / 2))
  ruler.style.width = `${width}px`
  return ruler
}

let pen: CanvasRenderingContext2D | undefined

/** Below the top of its line. The browser rounds in this way. */
function baselineOf(layer: TextLayer): number {
  pen ??= document.createElement('canvas').getContext('2d')!
  pen.font = fontOf(layer)
  const { fontBoundingBoxAscent: ascent, fontBoundingBoxDescent: descent } = pen.measureText('x')
  return Math.floor((lineHeight - ascent - descent) / 2) + ascent
}
