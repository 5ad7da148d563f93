import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { plants } from '../../services/plants.ts'
import { OwnPlantList } from './OwnPlantList.ts'

let answer: (url: URL) => unknown
let sent: URL[]

beforeEach(() => {
  vi.useFakeTimers()
  plants.clear()
  sent = []
  vi.stubGlobal('fetch', async (address: string) => {
    const url = new URL(address)
    sent.push(url)
    return Response.json(await answer(url))
  })
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const searches = () => sent.map(url => url.searchParams.get('q'))
const pause = (milliseconds = 500) => vi.advanceTimersByTimeAsync(milliseconds)

test('asks once the user has paused, for what he means', async () => {
  answer = () => ({ my_plants: [{ plant_id: 1 }] })
  const list = new OwnPlantList()
  list.search.type('h')
  await pause(499)
  list.search.type(' hoya ')
  await pause(499)
  expect(searches()).toEqual([])
  await pause(1)
  expect(searches()).toEqual(['hoya'])
  expect(list.search.hits.ids).toEqual([1])

  list.search.type('hoya k')
  list.search.type('hoya')
  await pause()
  expect(searches()).toEqual(['hoya'])

  list.search.type('hoya k')
  list.search.type('  ')
  expect(list.search).toMatchObject({ text: '', typed: '  ' })
  await pause()
  expect(searches()).toEqual(['hoya'])
})

test.each(['hoya', ''])('a late answer to an older text changes nothing after "%s"', async next => {
  const late = Promise.withResolvers<unknown>()
  answer = url =>
    url.searchParams.get('q') === 'ficus'
      ? late.promise
      : { my_plants: [{ plant_id: 1 }], public_plants: [{ plant_id: 11 }] }
  const list = new OwnPlantList()
  list.search.type('ficus')
  await pause()
  list.search.type(next)
  await pause()
  const shown = [list.search.hits.ids, list.hitsOfOthers]
  expect(shown).toEqual(next ? [[1], [{ plant_id: 11 }]] : [[], []])
  late.resolve({ my_plants: [{ plant_id: 2 }], public_plants: [{ plant_id: 12 }] })
  await pause()
  expect([list.search.hits.ids, list.hitsOfOthers]).toEqual(shown)
})

test('in a folder only own plants of its name are found', async () => {
  const names = ['hoya ', 'Hoya kerrii', ' HOYA', undefined]
  answer = () => ({
    my_plants: names.map((name, index) => ({ plant_id: index + 1, name })),
    public_plants: [{ plant_id: 11, name: 'Hoya' }],
  })
  const list = new OwnPlantList({ group: ' Hoya' })
  list.search.type('ho')
  await pause()
  expect(list.search.hits.ids).toEqual([1, 3])
  expect(list.hitsOfOthers).toEqual([])
})

test('a first page that counts plants but brings none has failed, an empty last one ends the list', async () => {
  const pages: Record<string, object[]> = { 1: [], 2: [] }
  answer = url => ({ plants: pages[url.searchParams.get('page')!], total_plants: 1, total_pages: 2 })
  const { all } = new OwnPlantList()
  await all.refresh()
  expect(all.state).toBe('failed')
  pages[1] = [{ plant_id: 1 }]
  await all.refresh()
  await all.more()
  expect(all).toMatchObject({ ids: [1], isComplete: true, failure: undefined })
})

test.each([
  [{}, 7],
  [{ group: 'Hoya' }, 40],
  [{ albumId: 3 }, 40],
])('only the whole collection tells how many plants there are: %o', async (part, count) => {
  answer = () => ({ plants: [{ plant_id: 1 }], total_plants: 7, total_pages: 7 })
  plants.count = 40
  const { all } = new OwnPlantList(part)
  await all.refresh()
  expect(all.total).toBe(7)
  expect(plants.count).toBe(count)
})
