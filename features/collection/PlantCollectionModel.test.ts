import { beforeEach, expect, test, vi } from 'vitest'
import { currentUser } from '../../services/currentUser.ts'
import { plants } from '../../services/plants.ts'
import { preferences } from '../../services/preferences.ts'
import { PlantCollectionModel } from './PlantCollectionModel.ts'

const settings = { sort_by: 'name', sort_order: 'asc', filter_status: 'active' } as const
let isRefused: boolean
let inCollection: number[]
let loads: number

beforeEach(async () => {
  vi.stubGlobal('fetch', async (address: string) => {
    if (new URL(address).pathname === '/users/me') return Response.json({}, { status: isRefused ? 400 : 200 })
    loads++
    return Response.json({
      plants: inCollection.map(plant_id => ({ plant_id })),
      total_plants: inCollection.length,
    })
  })
  await preferences.open()
  plants.clear()
  currentUser.clear()
  currentUser.update({ pri_user_id: 1, is_shop: false, preferences: { plants_view: settings } })
})

test.each([
  ['refused', [1, 2], settings],
  ['accepted', [2, 1], { ...settings, sort_order: 'desc' }],
])('a display setting that is %s', async (outcome, ids, expected) => {
  isRefused = outcome === 'refused'
  inCollection = [1, 2]
  const model = new PlantCollectionModel()
  await model.plants.all.refresh()
  inCollection = [2, 1]
  const result = await model.applyDisplaySettings({ sort_order: 'desc' })
  expect(result?.status === 'success').toBe(!isRefused)
  expect(model.plants.all.ids).toEqual(ids)
  expect(model.settings).toEqual(expected)
})

test('a plant that goes into the archive leaves the others where they are, and one that returns is loaded', async () => {
  inCollection = [1, 2]
  const model = new PlantCollectionModel()
  await model.plants.all.refresh()
  loads = 0
  plants.change(1, { is_active: false })
  model.start()
  expect([model.plants.all.ids, plants.count, loads]).toEqual([[2], 1, 0])
  plants.change(1, { is_active: true })
  model.start()
  await vi.waitFor(() => expect(model.plants.all.ids).toEqual([1, 2]))
  expect([plants.count, loads]).toEqual([2, 1])
})

test.each([
  ['nobody answers', () => Promise.reject(new Error('no route')), 'no route'],
  ['an answer is cut off', async () => new Response('{"plants": ['), 'JSON'],
  ['the backend refuses', async () => Response.json({}, { status: 418 }), 'unexpected status'],
])('whoever tries again when %s tells the support why', async (_, answer, reason) => {
  let message = ''
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    if (!address.endsWith('/send_msg')) return answer()
    message = JSON.parse(String(body)).text
    return Response.json({})
  })
  const model = new PlantCollectionModel()
  await model.load()
  await model.retryAfterLoadError()
  await expect.poll(() => message).toMatch(new RegExp(`Причина: .*${reason}`))
})
