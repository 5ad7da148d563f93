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

/** The colour of a readable text on that ground, as an entry of the palette. */
export const contrastTextColor = (ground: Color) =>
  luminance(ground) > 0.5 ? 'pak_BlackDarkStatic01Color' : 'pak_WhiteDefaultColor'

function luminance({ red, green, blue }: Color) {
  const [r, g, b] = [red, green, blue].map(part => {
    const share = part / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return 0.2126 * r + 0.7152 * g + 0.0722 * b
}
