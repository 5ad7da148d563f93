/*
 * Paints striped pictures, encodes them as PNG and has their colours picked, so it needs a
 * browser's canvas and image decoder. The colours found then feed the rows of shades. The card
 * colour is read through an object URL instead of the blob.
 */
import { expect, test } from 'vitest'
import { colorToHexText, toHsl } from '../../ui/colors.ts'
import { extractPhotoColor, photoColors, photoShades, plainCardColor } from './photoColors.ts'

/** Stripes from left to right, each as wide as its number says. */
async function drawPicture(stripes: Record<string, number>) {
  const canvas = new OffscreenCanvas(640, 640)
  const context = canvas.getContext('2d')!
  let left = 0
  for (const [color, width] of Object.entries(stripes)) {
    context.fillStyle = color
    context.fillRect(left, 0, width, 640)
    left += width
  }
  return canvas.convertToBlob({ type: 'image/png' })
}

const names = (colors: Parameters<typeof photoShades>[0]) => colors.map(colorToHexText)

// Green and blue tie at 160; the sort is stable, so green, further left, stays ahead. The two
// greens of the last case lie about 6 apart, under the limit of 40, and the first one met gives
// its colour.
test.each([
  ['the fullest first', { '#2E7D32': 160, '#C62828': 320, '#1565C0': 160 }, ['#C62828', '#2E7D32']],
  ['white and black only count where there is nothing else', { white: 500, '#2E7D32': 140 }, ['#2E7D32']],
  ['a white picture', { white: 640 }, ['#FFFFFF']],
  ['what looks alike is one', { '#2E7D32': 320, '#327F36': 320 }, ['#2E7D32']],
])('colours of a picture: %s', async (_, stripes, expected) => {
  const colors = await photoColors(await drawPicture(stripes))
  expect(names(colors).slice(0, expected.length)).toEqual(expected)
})

test('a row of shades has seven, also of one colour', async () => {
  const [green] = await photoColors(await drawPicture({ '#2E7D32': 640 }))
  const shades = photoShades([green!])
  const { lightness } = toHsl(green!)
  expect(shades[0]).toBe(green)
  // The second shade is 0.08 * 1 - 0.2 = -0.12 from the first, and each next one 0.08 lighter.
  expect(shades.slice(1).map(shade => Math.round(100 * (toHsl(shade).lightness - lightness)))).toEqual([
    -12, -4, 4, 12, 20, 28,
  ])
  // With seven or more colours nothing is filled in, only cut off.
  const many = Array.from({ length: 16 }, (_, index) => ({ ...green!, red: index }))
  expect(photoShades(many)).toEqual(many.slice(0, 7))
})

test('a picture that cannot be read has no colours', async () => {
  const colors = await photoColors(new Blob(['a text'], { type: 'image/png' }))
  expect(colors).toEqual([])
  expect(photoShades(colors)).toEqual([])
})

test('a card is dark in the colour of its photo, and plain without one', async () => {
  const address = URL.createObjectURL(await drawPicture({ '#7CFC00': 640 }))
  const { hue, saturation, lightness } = toHsl(await extractPhotoColor(address))
  // A hue near 90 gives 9; the full saturation is held down to 0.62.
  expect([Math.round(hue / 10), saturation.toFixed(1), lightness.toFixed(1)]).toEqual([9, '0.6', '0.2'])
  // The first two are never fetched, the last one is tried.
  for (const none of [undefined, ' ', 'blob:gone'])
    expect(await extractPhotoColor(none)).toEqual(plainCardColor)
})
