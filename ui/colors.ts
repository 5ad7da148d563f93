import { within } from '../model/numbers.ts'
export interface Color {
  red: number
  green: number
  blue: number
  alpha: number
}

/** Six digits, or eight with the opacity first, with or without "#". Nothing for any other text. */
export function colorFromHex(text: string | undefined): Color | undefined {
  const digits = text?.replaceAll('#', '') ?? ''
  if (!/^([\da-f]{6}|[\da-f]{8})$/i.test(digits)) return undefined
  const value = Number.parseInt(digits.padStart(8, 'F'), 16)
  return {
    red: (value >>> 16) & 255,
    green: (value >>> 8) & 255,
    blue: value & 255,
    alpha: (value >>> 24) / 255,
  }
}

/** "#A5D6A7": six digits, whatever the opacity. */
export const colorToHexText = ({ red, green, blue }: Color) =>
  `#${[red, green, blue].map(part => part.toString(16).padStart(2, '0')).join('')}`.toUpperCase()

/** An entry of the palette as it looks in the current theme, for what is drawn without style sheets. */
export function colorExtensionValue(entry: `pak_${string}`): Color {
  const probe = document.createElement('i')
  probe.style.color = `var(--color-${entry})`
  document.body.append(probe)
  const [red = 0, green = 0, blue = 0, alpha = 1] =
    getComputedStyle(probe)
      .color.match(/[\d.]+/g)
      ?.map(Number) ?? []
  probe.remove()
  return { red, green, blue, alpha }
}

/** The colour of a readable text on that ground, as an entry of the palette. */
export const contrastTextColor = (ground: Color) =>
  luminance(ground) > 0.251 ? 'pak_BlackDarkStatic01Color' : 'pak_WhiteDefaultColor'

/** On some colours between light and dark no small text can be read. They get as much darker as a white one needs. */
export function readableGround(color: Color): Color {
  let ground = color
  while (contrastTextColor(ground) === 'pak_WhiteDefaultColor' && luminance(ground) > 0.183)
    ground = darkenColor(ground, 0.005)
  return ground
}

/** As bright as the eye sees it, from 0 to 1. */
export function luminance({ red, green, blue }: Color) {
  const [r, g, b] = [red, green, blue].map(part => {
    const share = part / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return 0.2126 * r + 0.7152 * g + 0.0722 * b
}

/** Hue in degrees, the others from 0 to 1. */
interface Hsv {
  hue: number
  saturation: number
  value: number
}

export function toHsv({ red, green, blue }: Color): Hsv {
  const highest = Math.max(red, green, blue)
  const span = highest - Math.min(red, green, blue)
  const sixth =
    span === 0
      ? 0
      : highest === red
        ? (green - blue) / span + 6
        : highest === green
          ? (blue - red) / span + 2
          : (red - green) / span + 4
  return { hue: (sixth % 6) * 60, saturation: highest && span / highest, value: highest / 255 }
}

export function fromHsv({ hue, saturation, value }: Hsv): Color {
  const part = (offset: number) => {
    const place = (offset + hue / 60) % 6
    const shade = Math.max(0, Math.min(place, 4 - place, 1))
    return Math.round(255 * value * (1 - saturation * shade))
  }
  return { red: part(5), green: part(3), blue: part(1), alpha: 1 }
}

/** Hue in degrees, the others from 0 to 1. Half the lightness is the full colour, 0 black and 1 white. */
interface Hsl {
  hue: number
  saturation: number
  lightness: number
}

export function toHsl(color: Color): Hsl {
  const { hue, saturation, value } = toHsv(color)
  const lightness = value * (1 - saturation / 2)
  const room = Math.min(lightness, 1 - lightness)
  return { hue, saturation: room && (value - lightness) / room, lightness }
}

export function fromHsl({ hue, saturation, lightness }: Hsl): Color {
  const value = lightness + saturation * Math.min(lightness, 1 - lightness)
  return fromHsv({ hue, saturation: value && 2 * (1 - lightness / value), value })
}

export const darkenColor = (color: Color, amount: number) => shiftLightness(color, -amount)

/** Moves the lightness, from 0 for black to 1 for white, and leaves hue and purity. */
export function shiftLightness(color: Color, amount: number): Color {
  const hsl = toHsl(color)
  const lightness = within(hsl.lightness + amount, 0, 1)
  return { ...fromHsl({ ...hsl, lightness }), alpha: color.alpha }
}
