import { within } from '../../model/numbers.ts'
import { imageBytes } from '../../services/images.ts'
import { fromHsl, toHsl, type Color } from '../../ui/colors.ts'

/** What a card is dressed in without a photo. */
export const plainCardColor: Color = { red: 42, green: 42, blue: 42, alpha: 1 }

/** A dark colour that suits a photo, so that white text can be read on it. */
export async function extractPhotoColor(address: string | undefined): Promise<Color> {
  const photo = address?.trim() ? await imageBytes(address) : undefined
  const [fullest] = photo ? await photoColors(photo) : []
  if (!fullest) return plainCardColor
  const { hue, saturation } = toHsl(fullest)
  return fromHsl({ hue, saturation: within(saturation, 0.2, 0.62), lightness: 0.2 })
}

/**
 * The colours that a picture consists of, at most 16, the fullest first. What is nearly black or white only counts where
 * there is nothing else. None when the picture can't be read.
 */
export async function photoColors(picture: Blob): Promise<Color[]> {
  const pixels = await readPixels(picture).catch(() => undefined)
  if (!pixels) return []
  const colors = groupPixels(pixels)
  const clear = colors.filter(color => {
    const { lightness } = toHsl(color)
    return lightness >= 0.08 && lightness <= 0.93
  })
  return clear.length > 0 ? clear : colors
}

/** Seven colours to choose from. Where a picture has fewer, its fullest one fills the row, ever lighter. */
export function photoShades(colors: readonly Color[]): Color[] {
  const shades = colors.slice(0, 7)
  if (!shades[0]) return []
  const first = toHsl(shades[0])
  while (shades.length < 7) {
    const lightness = within(first.lightness + 0.08 * shades.length - 0.2, 0.1, 0.9)
    shades.push(fromHsl({ ...first, lightness }))
  }
  return shades
}

const side = 64

async function readPixels(picture: Blob) {
  const bitmap = await createImageBitmap(picture, { resizeWidth: side, resizeHeight: side })
  const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side })
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  context.drawImage(bitmap, 0, 0)
  bitmap.close()
  return context.getImageData(0, 0, side, side).data
}

interface Group extends Color {
  count: number
}

/** Equal but for the last four bits is one colour, and the fullest ones take in what looks like them. */
function groupPixels(pixels: Uint8ClampedArray): Color[] {
  const sums = new Map<number, Group>()
  for (let at = 0; at < pixels.length; at += 4) {
    const [red, green, blue, alpha] = pixels.subarray(at, at + 4) as unknown as [
      number,
      number,
      number,
      number,
    ]
    if (alpha < 128) continue
    const name = ((red >> 4) << 8) | ((green >> 4) << 4) | (blue >> 4)
    const sum = sums.get(name) ?? { red: 0, green: 0, blue: 0, alpha: 1, count: 0 }
    sum.red += red
    sum.green += green
    sum.blue += blue
    sum.count++
    sums.set(name, sum)
  }
  const fullestFirst = (one: Group, other: Group) => other.count - one.count
  const groups: Group[] = []
  for (const { red, green, blue, count } of [...sums.values()].toSorted(fullestFirst)) {
    const color = { red: red / count, green: green / count, blue: blue / count, alpha: 1, count }
    const like = groups.find(group => distance(group, color) < 40)
    if (like) like.count += count
    else groups.push(color)
  }
  return groups
    .toSorted(fullestFirst)
    .slice(0, 16)
    .map(({ red, green, blue }) => ({
      red: Math.round(red),
      green: Math.round(green),
      blue: Math.round(blue),
      alpha: 1,
    }))
}

const distance = (one: Color, other: Color) =>
  Math.hypot(one.red - other.red, one.green - other.green, one.blue - other.blue)
