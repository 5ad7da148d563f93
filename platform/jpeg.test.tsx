import { expect, test } from 'vitest'
import { toJpeg } from './jpeg.ts'

/** Left half red, right half clear. */
async function drawPicture(width: number, height: number, type: string) {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')!
  context.fillStyle = 'red'
  context.fillRect(0, 0, width / 2, height)
  return canvas.convertToBlob({ type })
}

/** As a phone stores a photo that was taken upright: lying on its side, with a note to turn it. */
async function turned(jpeg: Blob) {
  const bytes = new Uint8Array(await jpeg.arrayBuffer())
  const tiff = [0x4d, 0x4d, 0, 42, 0, 0, 0, 8, 0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0]
  const note = [...new TextEncoder().encode('Exif\0\0'), ...tiff]
  const segment = new Uint8Array([0xff, 0xe1, 0, note.length + 2, ...note])
  return new Blob([bytes.slice(0, 2), segment, bytes.slice(2)], { type: 'image/jpeg' })
}

async function look(jpeg: Blob) {
  const bitmap = await createImageBitmap(jpeg)
  const { width, height } = bitmap
  const context = new OffscreenCanvas(width, height).getContext('2d')!
  context.drawImage(bitmap, 0, 0)
  const colorAt = (x: number, y: number) => {
    const [red, green] = context.getImageData(x, y, 1, 1).data
    return red! > 200 && green! > 200 ? 'white' : red! > 200 ? 'red' : 'other'
  }
  return { width, height, first: colorAt(2, 2), last: colorAt(width - 3, height - 3) }
}

test.each([
  ['a large one is made smaller', { width: 400, height: 200 }, { width: 100, height: 50 }],
  ['a small one keeps its size', { width: 40, height: 20 }, { width: 40, height: 20 }],
  ['a very long one keeps a line', { width: 400, height: 1 }, { width: 100, height: 1 }],
])('%s', async (_, { width, height }, expected) => {
  const jpeg = await toJpeg(await drawPicture(width, height, 'image/png'), { longest: 100, quality: 85 })
  expect(jpeg!.type).toBe('image/jpeg')
  expect(await look(jpeg!)).toMatchObject(expected)
})

test('what was clear becomes white', async () => {
  const jpeg = await toJpeg(await drawPicture(80, 40, 'image/png'), { longest: 100, quality: 85 })
  expect(await look(jpeg!)).toMatchObject({ first: 'red', last: 'white' })
})

test('a photo is turned upright and loses its notes', async () => {
  const photo = await turned(await drawPicture(80, 40, 'image/jpeg'))
  const jpeg = await toJpeg(photo, { longest: 100, quality: 85 })
  expect(await look(jpeg!)).toMatchObject({ width: 40, height: 80, first: 'red' })
  expect(await photo.text()).toContain('Exif')
  expect(await jpeg!.text()).not.toContain('Exif')
})

test('only a part of the upright photo is kept', async () => {
  const lying = await toJpeg(await drawPicture(80, 40, 'image/png'), { longest: 80, quality: 85 })
  const photo = await turned(lying!)
  const part = { left: 0, top: 30, width: 40, height: 40 }
  const jpeg = await toJpeg(photo, { longest: 20, quality: 85, part })
  expect(await look(jpeg!)).toEqual({ width: 20, height: 20, first: 'red', last: 'white' })
})

test('what is no picture gives nothing, and the next one is still read', async () => {
  const size = { longest: 100, quality: 85 }
  const picture = await drawPicture(40, 20, 'image/png')
  const text = toJpeg(new Blob(['a text'], { type: 'image/jpeg' }), size)
  expect(await toJpeg(picture, size)).toBeDefined()
  expect(await text).toBeUndefined()
})
