/*
 * Checks the caption of a saved photo by its pixels: a black JPEG is stamped and searched for what
 * has become light, whose outermost columns and rows tell where the text lies.
 */
import { beforeEach, expect, test } from 'vitest'
import { render } from '../../../tests/render.tsx'
import { stampPhotoCaption } from './viewedPhoto.tsx'

beforeEach(() => render(null))

async function photoOf(width: number, height: number) {
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')!.fillRect(0, 0, width, height)
  return canvas.convertToBlob({ type: 'image/jpeg' })
}

/** Where a black picture has become lighter. */
async function drawnIn(picture: Blob) {
  const { width, height } = await createImageBitmap(picture)
  const context = new OffscreenCanvas(width, height).getContext('2d')!
  context.drawImage(await createImageBitmap(picture), 0, 0)
  const { data } = context.getImageData(0, 0, width, height)
  // The first of a pixel's four bytes, its red, is enough for white on black.
  const light = [...Array(width * height).keys()].filter(pixel => data[pixel * 4]! > 100)
  const [x, y] = [light.map(pixel => pixel % width), light.map(pixel => Math.floor(pixel / width))]
  // Reduced, not spread into `Math.min`, since that many arguments could overflow the stack. With
  // no light pixel at all, `reduce` throws and the test fails.
  const edges = (places: number[]) => [
    places.reduce((a, b) => Math.min(a, b)),
    places.reduce((a, b) => Math.max(a, b)),
  ]
  return { size: [width, height], x: edges(x), y: edges(y) }
}

test('a saved photo tells in its corner whose it is, however long the name', async () => {
  const { size, x, y } = await drawnIn(
    await stampPhotoCaption(await photoOf(400, 300), { name: 'Fern '.repeat(30), id: 7 }),
  )
  expect(size).toEqual([400, 300])
  // The margin is 16, as 4% of 300 would be only 12, and the text may take 70% of 400, which is
  // 280. Two pixels are left for soft edges.
  expect(x[0]).toBeGreaterThanOrEqual(400 - 16 - 280 - 2)
  expect(x[1]).toBeLessThanOrEqual(400 - 16 + 1)
  // On several lines, at their full size.
  expect(y[0]).toBeLessThan(300 - 16 - 90)
  expect(y[1]).toBeLessThanOrEqual(300 - 16)
})

test('a photo of nobody is saved as it is', async () => {
  const photo = await photoOf(40, 30)
  expect(await stampPhotoCaption(photo, { name: '  ' })).toBe(photo)
})
