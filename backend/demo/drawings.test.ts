import sharp from 'sharp'
import { expect, test } from 'vitest'
import { avatarDrawing, plantDrawing } from './drawings.ts'
import { plantKinds } from './plants.ts'

test('the same seed gives the same picture, its neighbours other ones', () => {
  expect(plantDrawing(8)).toBe(plantDrawing(8))
  expect(new Set(Array.from({ length: 60 }, (_, seed) => plantDrawing(seed))).size).toBe(60)
  expect(new Set(Array.from({ length: 24 }, (_, index) => avatarDrawing(index))).size).toBe(24)
})

test.each(plantKinds)('%s is drawn whole in every view', async plant => {
  for (let seed = 0; seed < 28; seed++) {
    expect(plantDrawing(seed, { plant, variegated: seed % 2 === 1 })).not.toMatch(/NaN|undefined|Infinity/)
  }
  for (const [format, ...size] of [
    [undefined, 960, 1200],
    ['square', 960, 960],
    ['wide', 1200, 800],
  ] as const) {
    const drawing = plantDrawing(5, { plant, format })
    expect(drawing).not.toMatch(/NaN|undefined|Infinity/)
    const { width, height } = await sharp(Buffer.from(drawing)).metadata()
    expect([width, height], format).toEqual(size)
  }
})
