import { expect, test } from 'vitest'
import { mainPhoto, parsePurchasePrice, sortPlantPhotosNewestFirst } from './plantRules.ts'

test.each([
  ['', undefined],
  ['0', 0],
  [' 450 ', 450],
  ['99999999', 99_999_999],
  ['100000000', undefined],
  ['-1', undefined],
  ['4.5', undefined],
  ['12a', undefined],
])('"%s" typed as a price is %s', (typed, price) => {
  expect(parsePurchasePrice(typed)).toBe(price)
})

test('photos are ordered by the day they tell of, and the marked one is the main one wherever it stands', () => {
  const photos = [
    { photo_id: 1, custom_date_unix: 5, created_at_unix: 100 },
    { photo_id: 2 },
    { photo_id: 3, created_at_unix: 7 },
    { photo_id: 4, custom_date_unix: 9, created_at_unix: 1 },
    { photo_id: 5, created_at_unix: 7 },
  ]
  const sorted = sortPlantPhotosNewestFirst(photos)
  expect(sorted.map(photo => photo.photo_id)).toEqual([4, 5, 3, 1, 2])
  expect(mainPhoto({ photos: sorted })?.photo_id).toBe(4)
  expect(mainPhoto({ photos: [...sorted, { photo_id: 6, is_main_photo: true }] })?.photo_id).toBe(6)
})
