import { expect, test } from 'vitest'
import { adFromPlant } from './sellPlant.ts'

test('what the owner has written for himself stays out of the ad for his plant', () => {
  const plant = { plant_id: 7, name: ' Hoya ', variety: 'Krimson', note: 'Key under the pot' }
  expect(adFromPlant(plant)).toMatchObject({
    source_plant_id: 7,
    title: 'Hoya Krimson',
    description: undefined,
  })
  expect(adFromPlant({ ...plant, public_note: 'Blooms in May' }).description).toBe('Blooms in May')
})
