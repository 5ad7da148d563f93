import { expect, test } from 'vitest'
import { distance, placemark, pointOf, savedLocation } from './place.ts'

const berlin = { lat: 52.52, lon: 13.405 }

test.each([
  ['the same point', berlin, berlin, 0],
  ['Berlin and Paris', berlin, { lat: 48.8566, lon: 2.3522 }, 878_400],
  ['two sides of the date line', { lat: 0, lon: 179.9 }, { lat: 0, lon: -179.9 }, 22_264],
  ['opposite points', { lat: 0, lon: 0 }, { lat: 0, lon: 180 }, 20_037_508],
])('distance: %s', (_, a, b, metres) => {
  expect(Math.abs(distance(a, b) - metres)).toBeLessThan(500)
})

test('0 is a coordinate, half a point is no point', () => {
  expect(pointOf(0, 0)).toEqual({ lat: 0, lon: 0 })
  expect(pointOf(52, null)).toBeUndefined()
  expect(pointOf(NaN, 13)).toBeUndefined()
})

test('a saved place survives being stored', () => {
  const place = { ...berlin, address: 'Leaf "Lane"\n4', tag: 1, customName: 'Дом' }
  expect(savedLocation(JSON.parse(JSON.stringify(place)))).toEqual(place)
})

test.each([{ lat: '1' }, { lon: null }, { address: null }, { tag: 2 }])(
  'a saved place is unreadable with %j',
  change => {
    expect(() => savedLocation({ lat: 1, lon: 2, address: '', tag: 0, ...change })).toThrow(TypeError)
  },
)

test('names that a place lacks are empty', () => {
  expect(placemark({ lat: 1, lon: 2, locality: 'Berlin', street: null })).toMatchObject({
    lat: 1,
    locality: 'Berlin',
    street: '',
    thoroughfare: '',
  })
})
