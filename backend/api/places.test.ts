import { expect, test } from 'vitest'
import { placemark } from '../../model/place.ts'
import { list, record } from '../../model/record.ts'
import { startForTests } from '../testing.ts'

const { signIn } = await startForTests()
const mira = signIn('Mira')
const read = record({ items: list(placemark) })
const places = async (path: string) => read((await mira(`GET ${path}`)).body).items!

test.each([
  ['in a known street', 'lat=52.3094&lon=-3.1782', { locality: 'Fernhollow', country: 'United Kingdom' }],
  [
    'in a large city, in the wanted language',
    'lat=48.2&lon=11.4&lang=de',
    { locality: 'Munich', country: 'Deutschland' },
  ],
  ['with a language that nobody knows', 'lat=48.2&lon=11.4&lang=qq_Q', { locality: 'Munich' }],
  ['at sea', 'lat=0&lon=-30', undefined],
])('the address of a point %s', async (_, query, expected) => {
  const [place] = await places(`places?${query}`)
  if (expected) expect(place).toMatchObject(expected)
  else expect(place).toBeUndefined()
})

test('half a point is refused', async () => {
  expect((await mira('GET places?lat=5')).status).toBe(422)
})

test.each([
  ['berl', ['Berlin']],
  ['SAO pau', ['São Paulo']],
  ['ber', ['Berlin', 'Bergen', 'Bern']],
  ['moss lane', ['Moss Lane']],
  ['Fernhollow, Moss Lane, 12', ['Moss Lane 12']],
  ['moss lane 99', []],
  ['erlin', []],
  [' , ', []],
])('a search for "%s"', async (search, names) => {
  const found = await places(`places/search?q=${encodeURIComponent(search)}`)
  expect(found.map(({ name }) => name).toSorted()).toEqual(names.toSorted())
})

test('a search gives at most four, and each is where its address says', async () => {
  const found = await places('places/search?q=f')
  expect(found).toHaveLength(4)
  const [house] = await places('places/search?q=high+street+30')
  const [same] = await places(`places?lat=${house!.lat}&lon=${house!.lon}`)
  expect(same).toEqual(house)
})
