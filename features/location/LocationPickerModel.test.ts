/*
 * Tests the picker's model without map or screen: where it begins, when it looks up an address,
 * and how it keeps, finds and drops saved places. Address lookup and positioning are replaced by
 * mocks and time is faked, so a test moves the clock itself and decides in which order answers
 * arrive. The saved places go through the real preferences, which are cleared before each test
 * because a model reads them when it is constructed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Point } from '../../model/place.ts'
import { preferences } from '../../services/preferences.ts'
import { findMapAddress, searchAddress } from './addresses.ts'
import { LocationPickerModel } from './LocationPickerModel.ts'
import { findPosition } from '../../platform/position.ts'

// Vitest lifts these calls above the imports, so the model already gets the mocks when it is
// loaded.
vi.mock('./addresses.ts', () => ({ findMapAddress: vi.fn(), searchAddress: vi.fn() }))
vi.mock('../../platform/position.ts', () => ({ findPosition: vi.fn() }))

/**
 * The latitudes differ so that the mocked address, such as 'address 50' for shop, tells which
 * point was asked for. That of home is 0, a coordinate that is falsy.
 */
const [home, shop, park] = [
  { lat: 0, lon: 7 },
  { lat: 50, lon: 8 },
  { lat: 51, lon: 9 },
]
const moscow = { lat: 55.7558, lon: 37.6173 }

beforeEach(() => {
  vi.useFakeTimers()
  void preferences.remove('saved_locations')
  vi.mocked(findMapAddress)
    .mockReset()
    .mockImplementation(async ({ lat }) => `address ${lat}`)
})

// Each row ends with the expected point, user and error; what is left out counts as undefined.
// [shop] thus expects neither a user nor an error, and 'late' leads to Moscow without a message,
// unlike 'denied' and 'off'.
test.each([
  ['at the given place, and shows the user', shop, home, [shop, home, undefined]],
  ['at the given place, and says nothing of a position that is missing', shop, 'denied', [shop]],
  ['at the user', undefined, home, [home, home]],
  ['in Moscow when the position is refused', undefined, 'denied', [moscow, undefined, 'geo_error_text']],
  ['in Moscow when the position is switched off', undefined, 'off', [moscow, undefined, 'geo_error_text']],
  ['in Moscow when the position takes too long', undefined, 'late', [moscow]],
] as const)('begins %s', async (_, start, position, [point, user, error]: readonly unknown[]) => {
  vi.mocked(findPosition).mockResolvedValue(position)
  const model = new LocationPickerModel(start)
  model.start()
  await vi.runAllTimersAsync()
  expect([model.selectedPoint, model.userLocation, model.locationError]).toEqual([point, user, error])
  expect(model.address).toBe(`address ${(point as Point).lat}`)
})

test('asks for the address once the map has come to rest, and only the newest answer counts', async () => {
  const answers: ((address: string) => void)[] = []
  vi.mocked(findMapAddress).mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const model = new LocationPickerModel(home)
  for (const point of [home, shop]) {
    model.moveTo(point)
    vi.advanceTimersByTime(600)
  }
  // The second move came at 600 ms and cancelled the wait of the first. At 1200 ms its own wait of
  // 700 still has 100 to go, so nobody was asked yet.
  expect(answers).toHaveLength(0)
  vi.advanceTimersByTime(100)
  model.moveTo(park)
  vi.advanceTimersByTime(700)
  // Home was never asked for, so answers[0] belongs to shop and answers[1] to park. The late
  // answer for shop must be dropped, as the selected point is no longer that object.
  answers[1]!('park')
  await vi.runAllTimersAsync()
  answers[0]!('shop')
  await vi.runAllTimersAsync()
  expect([model.selectedPoint, model.address]).toEqual([park, 'park'])
})

const place = (name: string, { lat, lon } = home) =>
  JSON.stringify({ lat, lon, address: `at ${name}`, tag: 1, customName: name })

test('begins at the first saved place when the user is nowhere to be found, and one that is damaged hides no other', async () => {
  // The first entry parses but lacks most fields, the third isn't JSON at all. Both are skipped
  // and the rest keep their order.
  void preferences.set('saved_locations', ['{"lat":1}', place('shop', shop), 'no place', place('park', park)])
  vi.mocked(findPosition).mockResolvedValue('denied')
  const model = new LocationPickerModel(undefined)
  model.start()
  await vi.runAllTimersAsync()
  expect(model.savedPlaces.map(({ customName }) => customName)).toEqual(['shop', 'park'])
  expect(model.activePlace).toBe(model.savedPlaces[0])
  // 'at shop' is the stored address; a lookup would have given 'address 50'.
  expect([model.selectedPoint, model.address, model.locationError]).toEqual([
    shop,
    'at shop',
    'geo_error_text',
  ])
})

test('a saved place is the chosen one until the map shows another, and is there the next time', async () => {
  const model = new LocationPickerModel(shop)
  // Without a known address keepPlace does nothing.
  model.keepPlace()
  expect(model.savedPlaces).toEqual([])
  model.moveTo(shop)
  await vi.runAllTimersAsync()
  model.keepPlace()
  model.tag = 1
  model.customName = ' Greenhouse '
  model.keepPlace()
  // The tag stays for the next place, while the name is emptied; it was trimmed when the place was
  // kept.
  expect([model.tag, model.customName]).toEqual([1, ''])
  const [meetingPoint, greenhouse] = model.savedPlaces
  // In degrees of latitude, the earth's girth being about 40,075 km. The limit of 20.5 metres lies
  // between the two moves of 15 and 30.
  const metre = 360 / 40_075_000
  model.moveTo({ ...shop, lat: shop.lat + 15 * metre })
  expect(model.activePlace).toBe(greenhouse)
  // Measured from the saved place and not from the last position, which is only 15 metres away.
  model.moveTo({ ...shop, lat: shop.lat + 30 * metre })
  expect(model.activePlace).toBeUndefined()

  model.choosePlace(greenhouse!)
  // The answer for where the map was before.
  await vi.runAllTimersAsync()
  // The lookup that waited since the last move was called off, else the address would begin with
  // 'address 50.0002'.
  expect(model.address).toBe('address 50')
  model.removePlace(meetingPoint!)
  expect(model.activePlace).toBe(greenhouse)
  // A second model reads what the first one stored, so this covers the saving after the removal
  // too.
  const next = new LocationPickerModel(undefined)
  expect(next.savedPlaces).toEqual([{ ...shop, address: 'address 50', tag: 1, customName: 'Greenhouse' }])
})

test('a search that was closed brings nothing, and what it found is chosen with its address', async () => {
  const found = { ...park, name: 'Lindenweg, 7', detail: 'Bonn', address: 'Bonn, Lindenweg, 7' }
  vi.mocked(searchAddress).mockResolvedValue({ status: 'success', code: 200, data: [found] })
  const model = new LocationPickerModel(home)
  model.search.type('li')
  vi.advanceTimersByTime(600)
  // Closed after 600 ms, before the search's pause of 700 has passed.
  model.search.type(undefined)
  await vi.runAllTimersAsync()
  expect(searchAddress).not.toHaveBeenCalled()
  model.search.type('li')
  await vi.runAllTimersAsync()
  model.chooseFound(model.search.hits.items[0]!)
  // The selected point equals park exactly, so name and detail of the hit must not be carried into
  // it.
  expect([model.selectedPoint, model.address, model.search.typed]).toEqual([park, found.address, undefined])
})
