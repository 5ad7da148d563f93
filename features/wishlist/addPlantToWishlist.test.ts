import { beforeEach, expect, test, vi } from 'vitest'
import { wish } from '../../model/wish.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { loadTranslations } from '../../ui/texts/texts.ts'
import { addPlantToWishlist } from './addPlantToWishlist.ts'
import { WishlistModel } from './WishlistModel.ts'

vi.mock('../../ui/alerts/notice.tsx')

const plant = { plant_id: 7, name: 'Monstera', wishes_count: 2, is_wished_by_me: false }
let status: number
let sent: { name?: string }

beforeEach(async () => {
  vi.stubGlobal('document', { documentElement: {} })
  await loadTranslations('en')
  plantCounters.clear()
  vi.mocked(tellFailure).mockImplementation((result, words = {}) =>
    showNotice(words[result!.status as 'error'] ?? 'alert_error'),
  )
  status = 200
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    sent = body ? JSON.parse(String(body)) : {}
    return Response.json(sent, { status })
  })
})

const wishes = () => plantCounters.over(plant).wishes_count
function notice() {
  const [failure, words = {}] = vi.mocked(tellFailure).mock.lastCall ?? []
  return failure ? words[failure.status as 'error'] : vi.mocked(showNotice).mock.lastCall![0]
}

test.each([
  [' Monstera ', 'Thai Constellation', 'Monstera Thai Constellation'],
  [undefined, 'Thai Constellation', 'Thai Constellation'],
  ['Monstera', '  ', 'Monstera'],
  [undefined, undefined, 'Plant'],
  ['x'.repeat(150), `${'y'.repeat(98)}🌵`, `${'x'.repeat(150)} ${'y'.repeat(98)}`],
])('a plant of the name "%s" and the variety "%s"', async (name, variety, wished) => {
  await addPlantToWishlist({ ...plant, name, variety })
  expect(sent.name).toBe(wished)
})

test('an archived plant is no wish', async () => {
  await addPlantToWishlist({ ...plant, is_active: false })
  expect([wishes(), notice()]).toEqual([2, 'wish_plant_unavailable'])
})

test.each([
  [200, 3, 'Added to your wishlist: Monstera'],
  [409, 3, 'Already on your wishlist: Monstera'],
  [404, 2, 'wish_plant_unavailable'],
  [403, 2, 'wishlist_full'],
  [400, 2, undefined],
])('an answer %i leaves %i wishes for the plant', async (answer, count, text) => {
  status = answer
  await addPlantToWishlist(plant)
  expect([wishes(), notice()]).toEqual([count, text])
})

test('a plant is wished for once, until the wish is deleted', async () => {
  await addPlantToWishlist(plant)
  await addPlantToWishlist(plant)
  expect(wishes()).toBe(3)
  await new WishlistModel().deleteWishFromList(wish({ wish_id: 1, source_plant_id: 7 }))
  expect(plantCounters.over(plant)).toMatchObject({ wishes_count: 2, is_wished_by_me: false })
})
