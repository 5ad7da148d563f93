/*
 * Checks the arithmetic of the colour filters: first the twelve numbers that a filter comes to at
 * a given strength, then what they do to bytes.
 */
import { expect, test } from 'vitest'
import { colorPixels, filterMatrix } from './filters.ts'
import { photoFilters, type PhotoFilterType } from './photoEdit.ts'

/**
 * Adding 0 turns a -0 into 0, since toEqual tells the two apart.
 */
const rounded = (filter: PhotoFilterType, intensity: number) =>
  filterMatrix(filter, intensity).map(value => Math.round(value * 1e5) / 1e5 + 0)

const asItIs = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0]

// Noir makes 0.2126 * 1.35 = 0.28701 and takes off 128 * 0.35 = 44.8.
test.each<[PhotoFilterType, number, number[]]>([
  [
    'vivid',
    1,
    [1.35433, -0.32184, -0.03249, 0, -0.09567, 1.12816, -0.03249, 0, -0.09567, -0.32184, 1.41751, 0],
  ],
  ['mono', 1, [0.2126, 0.7152, 0.0722, 0, 0.2126, 0.7152, 0.0722, 0, 0.2126, 0.7152, 0.0722, 0]],
  [
    'noir',
    1,
    [0.28701, 0.96552, 0.09747, -44.8, 0.28701, 0.96552, 0.09747, -44.8, 0.28701, 0.96552, 0.09747, -44.8],
  ],
  ['fade', 0.5, [0.925, 0.025, 0.025, 14, 0.025, 0.925, 0.025, 14, 0.025, 0.025, 0.925, 14]],
  ...photoFilters.map((filter): [PhotoFilterType, number, number[]] => [filter, 0, asItIs]),
])('%s at %f', (filter, intensity, expected) => {
  expect(rounded(filter, intensity)).toEqual(expected)
})

test('colours stay within what a pixel can hold', () => {
  // 250 comes to 250 * 1.35 - 44.8 = 292.7 and 10 to -31.3, which the clamped array holds at 255
  // and 0.
  const pixels = new Uint8ClampedArray([250, 250, 250, 255, 10, 10, 10, 128])
  colorPixels(pixels, pixels, filterMatrix('noir', 1))
  expect([...pixels]).toEqual([255, 255, 255, 255, 0, 0, 0, 128])
})
