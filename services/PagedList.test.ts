/*
 * Runs a paged list against a small backend held in memory, where numbers stand for items. The
 * tests change `stored` and switch `fails` between loads. `load` reads both as soon as it is
 * called, so an answer under way shows the state at the time of asking, whatever changes before it
 * is awaited. `asked` records the requested pages and so shows which were repeated or spared. The
 * last tests load a whole list with `loadAllPages`.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Page } from '../model/page.ts'
import type { ApiResult } from './network/call.ts'
import { RecordStore } from './recordStore.ts'
import { loadAllPages, PagedList } from './PagedList.ts'

interface Leaf {
  id: number
  name?: string
}

/** What the backend holds, in pages of three. */
let stored: number[]
let asked: number[]
let fails: boolean

beforeEach(() => {
  stored = [1, 2, 3, 4, 5, 6, 7, 8]
  asked = []
  fails = false
})

const success = <T>(data: T): ApiResult<T> => ({ status: 'success', data, code: 200 })
const leaves = (ids: number[]): Leaf[] => ids.map(id => ({ id }))

async function load(page: number): Promise<ApiResult<Page<Leaf>>> {
  asked.push(page)
  if (fails) return { status: 'error', code: 503 }
  const items = leaves(stored.slice(page * 3 - 3, page * 3))
  return success({ items, total_count: stored.length, total_pages: Math.ceil(stored.length / 3) })
}

const idOf = (leaf: Leaf) => leaf.id

test('pages come one after another until the last', async () => {
  const list = new PagedList(load, idOf)
  expect(list.state).toBe('loading')
  // The first call sets `isLoading` before it waits, so the second returns without asking for a
  // page.
  await Promise.all([list.more(), list.more()])
  expect([list.ids, list.total, list.isComplete]).toEqual([[1, 2, 3], 8, false])
  await list.more()
  await list.more()
  await list.more()
  expect([list.ids, list.isComplete, asked]).toEqual([stored, true, [1, 2, 3]])
})

test('a failed page keeps what is shown and is asked for again', async () => {
  const list = new PagedList(load, idOf)
  fails = true
  await list.more()
  expect([list.state, list.failure?.code]).toEqual(['failed', 503])
  fails = false
  await list.more()
  await list.more()
  fails = true
  await list.more()
  expect([list.state, list.failure?.code, list.ids.length]).toEqual(['filled', 503, 6])
  fails = false
  await list.more()
  // A failure leaves the page number as it was, so 1 and 3 are asked for twice.
  expect([list.failure, list.ids, asked]).toEqual([undefined, stored, [1, 1, 2, 3, 3]])
})

test('a failed refresh changes nothing, not even the next page', async () => {
  const list = new PagedList(load, idOf)
  await list.more()
  await list.more()
  fails = true
  await list.refresh()
  expect([list.ids.length, list.failure, list.refreshFailure?.code]).toEqual([6, undefined, 503])
  fails = false
  // The failed refresh left the list at page 2, so this asks for page 3, which brings 7 and 8.
  await list.more()
  expect(list.ids).toEqual(stored)
})

test('a newer load overtakes an older one', async () => {
  const answers: ((items: number[]) => void)[] = []
  const list = new PagedList<Leaf>(
    () => new Promise(resolve => answers.push(ids => resolve(success(leaves(ids))))),
    idOf,
  )
  const loads = [list.refresh(), list.refresh()]
  answers[1]!([2])
  await loads[1]
  // This answer belongs to load 1 while the last load is 2, so it changes nothing.
  answers[0]!([1])
  await loads[0]
  expect([list.ids, list.isLoading]).toEqual([[2], false])

  const last = list.refresh()
  // Clearing counts as a newer load, so the answer that follows is dropped.
  list.clear()
  answers[2]!([3])
  await last
  expect([list.ids, list.state, list.isLoading]).toEqual([[], 'loading', false])
})

test('an item that comes again takes the place that it has', async () => {
  const list = new PagedList(load, idOf)
  await list.more()
  // Everything moves back by one, so page 2 is now 3, 4, 5. The list has 3 already and adds only 4
  // and 5.
  stored.unshift(0)
  await list.more()
  expect(list.ids).toEqual([1, 2, 3, 4, 5])
  list.add({ id: 2, name: 'Monstera' })
  list.add({ id: 9 })
  expect(list.ids).toEqual([9, 1, 2, 3, 4, 5])
  expect(list.items[2]).toEqual({ id: 2, name: 'Monstera' })
})

// Two pages are loaded, so page 3 would be next. One removal steps back by one page, to 2; four or
// six step back by two, to 1. Items that are told again are not doubled.
test.each([
  { removed: [2], state: 'filled' },
  { removed: [1, 2, 3, 4], state: 'filled' },
  { removed: [1, 2, 3, 4, 5, 6], state: 'loading' },
])('after $removed were removed, nothing is skipped', async ({ removed, state }) => {
  const list = new PagedList(load, idOf)
  await list.more()
  await list.more()
  for (const id of removed) list.remove(id)
  stored = stored.filter(id => !removed.includes(id))
  expect([list.total, list.state]).toEqual([stored.length, state])
  while (!list.isComplete) await list.more()
  expect(list.ids.toSorted()).toEqual(stored)
})

test('an answer that was asked for earlier neither brings back nor loses an item', async () => {
  const list = new PagedList(load, idOf)
  await list.more()
  const refresh = list.refresh()
  // The answer under way still holds 2 and lacks 9. Both changes bear the number of that load, so
  // they are applied on top of it.
  list.remove(2)
  list.add({ id: 9 })
  await refresh
  expect(list.ids).toEqual([9, 1, 3])
  stored = stored.filter(id => id !== 2)
  // The removal happened after the last page was asked for, so page 1 is asked for again. It now
  // ends with 4, which page 2 no longer holds.
  while (!list.isComplete) await list.more()
  expect(list.ids).toEqual([9, 1, 3, 4, 5, 6, 7, 8])
})

test('what is added at the end stays there until a page tells its place', async () => {
  const list = new PagedList(load, idOf)
  await list.more()
  for (const id of [9, 10]) list.add({ id }, { atEnd: true })
  expect([list.ids, list.total]).toEqual([[1, 2, 3, 9, 10], 10])
  await list.more()
  expect(list.ids).toEqual([1, 2, 3, 4, 5, 6, 9, 10])
  const refresh = list.refresh()
  list.add({ id: 11 }, { atEnd: true })
  await refresh
  // 9 and 10 were added before this refresh and are not in its answer, so they go; 11 was added
  // during it and stays.
  expect(list.ids).toEqual([1, 2, 3, 11])
  stored.push(9, 10, 11)
  while (!list.isComplete) await list.more()
  expect(list.ids).toEqual(stored)
})

test('a refused removal puts the item back into its place, wherever the list is by then', async () => {
  const list = new PagedList(load, idOf)
  await list.more()
  const undos = [1, 3].map(id => list.remove(id))
  // The backend still has both, and tells them again.
  await list.more()
  // Two removals lead back to page 1, which brings 1 and 3 again, but the list leaves out what was
  // removed until it begins anew.
  expect(list.ids).toEqual([2])
  await list.more()
  expect(list.ids).toEqual([2, 4, 5, 6])
  undos.forEach(undo => undo())
  // 3 goes behind 2, its nearest neighbour above that is still there. The total stays 8, because a
  // page that came after the removals has counted both.
  expect([list.ids, list.total]).toEqual([[1, 2, 3, 4, 5, 6], 8])

  const undo = list.remove(1)
  await list.refresh()
  // The refresh has already brought 1 back and forgotten its removal, so undoing it must neither
  // double the item nor raise the total.
  undo()
  expect([list.ids, list.total]).toEqual([[1, 2, 3], 8])
  list.remove(2)()
  expect([list.ids, list.total]).toEqual([[1, 2, 3], 8])
  const late = list.remove(1)
  list.clear()
  late()
  expect(list.ids).toEqual([])
})

test('what is changed while a list loads is not taken back by the answer, but by the next one', async () => {
  const store = new RecordStore(idOf)
  const list = new PagedList(load, store)
  await list.more()
  const reload = list.reload()
  store.change(1, { name: 'Ficus' })
  await reload
  expect(list.items[0]).toEqual({ id: 1, name: 'Ficus' })
  // This load is asked for after the change, so its answer counts and the name is gone.
  await list.reload()
  expect(list.items[0]).toEqual({ id: 1 })
})

test('reload keeps as many pages as are shown', async () => {
  const list = new PagedList(load, idOf)
  for (let page = 1; page <= 2; page++) await list.more()
  stored = [8, 7, 6, 5, 4, 3, 2, 1]
  const reload = list.reload()
  expect(list.ids).toEqual([1, 2, 3, 4, 5, 6])
  // Both pages come as one result, so the old order stays until the new one replaces it whole.
  await reload
  expect(list.ids).toEqual([8, 7, 6, 5, 4, 3])
  await list.more()
  expect(list.ids).toEqual(stored)
})

test('lists over one store show the same records, and lose what leaves it', async () => {
  const store = new RecordStore(idOf)
  const lists = [new PagedList(load, store), new PagedList(load, store)]
  for (const list of lists) await list.more()
  store.change(1, { name: 'Ficus' })
  expect(lists.map(list => list.items[0])).toEqual([
    { id: 1, name: 'Ficus' },
    { id: 1, name: 'Ficus' },
  ])
  const refresh = lists[0]!.refresh()
  store.remove(1)
  stored.shift()
  await refresh
  // The ids without a record still stand in the order of both lists, but they are neither shown
  // nor counted: 8 - 1 = 7.
  expect(lists.map(list => [list.ids, list.total])).toEqual([
    [[2, 3], 7],
    [[2, 3], 7],
  ])
  for (const list of lists) {
    // `more` first turns the lost record into a removal, which leads back to page 1, so that 4 is
    // not skipped.
    while (!list.isComplete) await list.more()
    expect(list.ids).toEqual(stored)
  }
})

test('a list that comes whole has no further page', async () => {
  // A bare array counts as the only page, with its length as the total.
  const list = new PagedList(async () => success(leaves([1, 2])), idOf)
  await list.more()
  expect([list.ids, list.total, list.isComplete]).toEqual([[1, 2], 2, true])
})

test('all pages come together or not at all', async () => {
  expect(await loadAllPages(load)).toMatchObject({ status: 'success', data: leaves(stored) })
  expect(
    await loadAllPages(async page => {
      fails = page === 2
      return load(page)
    }),
  ).toMatchObject({ status: 'error', code: 503 })
})

test('what another device removes meanwhile hides nothing of the whole', async () => {
  const all = loadAllPages(async page => {
    // The first try gets 1, 2, 3, then 5, 6, 7, and misses 4. The totals 8 and 7 differ, so the
    // whole is loaded again.
    if (page === 2) stored = stored.filter(id => id !== 1)
    return load(page)
  })
  expect(await all).toMatchObject({ data: leaves([2, 3, 4, 5, 6, 7, 8]) })
})

test('a whole list that changes with every page is not loaded for ever', async () => {
  const all = loadAllPages(async page => {
    stored.push(stored.length + 1)
    // Ends the test with an error, not an endless loop, should the tries have no limit. Three
    // tries need 4 + 6 + 9 = 19 pages, well below 50.
    if (asked.length > 50) fails = true
    return load(page)
  })
  expect(await all).toMatchObject({ status: 'success' })
})
