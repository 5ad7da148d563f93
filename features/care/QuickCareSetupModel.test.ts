/*
 * Tests the quick setup, which applies the same choices to many plants, one PATCH for each. The
 * stub answers other requests with the whole collection and PATCH with the changed plant, or with
 * 404 for the ids in gone. The tests then compare the requests, the selection that is left and the
 * shared plants.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { plants } from '../../services/plants.ts'
import { QuickCareSetupModel } from './QuickCareSetupModel.ts'

const weekly = { type: 'each', frequency: 1, howOften: 4, recent: 1_700_000_000 }
const collection = [1, 2, 3].map(plant_id => ({
  plant_id,
  name: `Hoya ${plant_id}`,
  watering: weekly,
  spraying: weekly,
  fertilizer: weekly,
}))
/**
 * Each test sets it before its first PATCH; the stub reads it at every one.
 */
let gone: number[]
let sent: Record<string, unknown>[]

beforeEach(() => {
  plants.clear()
  sent = []
  vi.stubGlobal('fetch', async (address: string, { method, body }: RequestInit) => {
    const { pathname } = new URL(address)
    if (method !== 'PATCH') return Response.json({ plants: collection, total_plants: 3, total_pages: 1 })
    // The last part of the path: '/plants/3' gives 3, which is at index 2 of the collection.
    const id = Number(pathname.split('/').at(-1))
    if (gone.includes(id)) return Response.json({}, { status: 404 })
    const changes = JSON.parse(body as string)
    sent.push(changes)
    return Response.json({ ...collection[id - 1], ...changes })
  })
})

test('changes what was decided on the plants that are still there', async () => {
  gone = [2]
  const setup = new QuickCareSetupModel()
  await setup.start()
  expect(setup.selectedIds).toEqual([1, 2, 3])
  // Plants are selected from the start, but nothing has been decided for them yet.
  expect(setup.canApplyQuickCareSetup).toBe(false)

  setup.choose('watering', 'set')
  setup.choose('spraying', 'clear')
  expect(await setup.applyQuickCareSetup()).toBe(2)
  // Another try is for that one alone.
  expect(setup.selectedIds).toEqual([2])
  const changes = {
    watering: { type: 'each', frequency: 1, howOften: 3, recent: expect.any(Number) },
    spraying: {},
  }
  expect(sent).toEqual([changes, changes])
  // The kind that was not decided on keeps its weekly schedule.
  expect(plants.get(3)).toMatchObject({ watering: { howOften: 3 }, fertilizer: weekly })
  expect(plants.get(2)).toMatchObject({ watering: weekly })
})

test('changes only what the search has found, as far as it is chosen', async () => {
  gone = []
  const setup = new QuickCareSetupModel()
  await setup.start()
  setup.choose('transfer', 'set')
  setup.choices.search.searchNow('3')
  await vi.waitFor(() => expect(setup.selectedIds).toEqual([3]))
  // The one plant found was selected, so this leaves none.
  setup.toggleAll()
  expect(setup.canApplyQuickCareSetup).toBe(false)
  setup.toggle(3)
  expect(await setup.applyQuickCareSetup()).toBe(1)
  expect(plants.get(3)).toMatchObject({ transfer: { howOften: 5 } })
  expect(plants.get(1)).not.toHaveProperty('transfer.howOften')
})

test('goes on after one plant that fails, and stops soon without a connection', async () => {
  const many = Array.from({ length: 50 }, (_, index) => ({ plant_id: index + 1 }))
  let isOffline = false
  let tries = 0
  vi.stubGlobal('fetch', async (address: string, { method }: RequestInit) => {
    if (method !== 'PATCH') return Response.json({ plants: many, total_plants: 50, total_pages: 1 })
    tries++
    const plant_id = Number(address.split('/').at(-1))
    if (isOffline || plant_id === 1) throw new TypeError('Failed to fetch')
    return Response.json({ plant_id })
  })
  const setup = new QuickCareSetupModel()
  await setup.start()
  setup.choose('watering', 'set')
  // Plant 1 fails and the other 49 are still changed.
  expect(await setup.applyQuickCareSetup()).toBe(49)

  isOffline = true
  // Only the failed plant was still selected; this selects all 50 again.
  setup.toggleAll()
  tries = 0
  expect(await setup.applyQuickCareSetup()).toBe(0)
  expect(setup.selectedIds).toHaveLength(50)
  // Far fewer than 50 requests: the run gives up early, and the selection stays for another try.
  expect(tries).toBeLessThan(20)
})
