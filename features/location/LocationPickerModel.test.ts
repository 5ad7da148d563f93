import { beforeEach, expect, test, vi } from 'vitest'
import type { Point } from '../../model/place.ts'
import { findMapAddress } from './addresses.ts'
import { LocationPickerModel } from './LocationPickerModel.ts'
import { findPosition } from '../../platform/position.ts'

vi.mock('./addresses.ts', () => ({ findMapAddress: vi.fn() }))
vi.mock('../../platform/position.ts', () => ({ findPosition: vi.fn() }))

const [home, shop, park] = [
  { lat: 0, lon: 7 },
  { lat: 50, lon: 8 },
  { lat: 51, lon: 9 },
]
const moscow = { lat: 55.7558, lon: 37.6173 }

beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(findMapAddress)
    .mockReset()
    .mockImplementation(async ({ lat }) => `address ${lat}`)
})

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
  expect(answers).toHaveLength(0)
  vi.advanceTimersByTime(100)
  model.moveTo(park)
  vi.advanceTimersByTime(700)
  answers[1]!('park')
  await vi.runAllTimersAsync()
  answers[0]!('shop')
  await vi.runAllTimersAsync()
  expect([model.selectedPoint, model.address]).toEqual([park, 'park'])
})
