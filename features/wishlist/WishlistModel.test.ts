/*
 * Tests the wishlist model against a faked fetch with three wishes. Reads are filtered by the
 * search text and recorded, writes are recorded and echoed but never alter the stored wishes, so
 * what the tests see changed comes from the model's own records.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { wish, type Wish } from '../../model/wish.ts'
import { WishlistModel } from './WishlistModel.ts'

let stored: Wish[]
let searches: (string | null)[]
let changes: unknown[]

beforeEach(() => {
  vi.useFakeTimers()
  stored = ['Monstera', 'Hoya', 'Monstera Albo'].map((name, index) => wish({ wish_id: index + 1, name }))
  searches = []
  changes = []
  vi.stubGlobal('fetch', async (address: string, { method = 'GET', body }: RequestInit) => {
    if (method !== 'GET') {
      const change = body ? JSON.parse(String(body)) : {}
      changes.push(change)
      // The answer holds just the fields that were sent.
      return Response.json(change)
    }
    const search = new URL(address).searchParams.get('q')
    if (search !== null) searches.push(search)
    const wishes = stored.filter(({ name }) => name.includes(search ?? ''))
    return Response.json({ wishes, total_pages: 1, total_count: wishes.length })
  })
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a search needs two characters, and what is done in it is in the whole list too', async () => {
  const wishlist = new WishlistModel()
  const { all, search } = wishlist
  await all.refresh()
  const type = async (text: string | undefined) => {
    search.type(text)
    // Lets the search's pause of 300 ms run out on the fake clock, along with the promises behind
    // it.
    await vi.advanceTimersByTimeAsync(300)
  }
  await type('M')
  expect([search.text, searches]).toEqual(['', []])
  await type('Mo')
  expect([search.hits.ids, searches]).toEqual([[1, 3], ['Mo']])

  await wishlist.toggleWishChecked(stored[0]!)
  await wishlist.deleteWishFromList(stored[2]!)
  wishlist.add(wish({ wish_id: 4, name: 'Monstera Thai' }))
  // Of the hits 1 and 3, the deleted one is gone and the other is checked; the added wish 4
  // doesn't join them.
  expect(search.hits.items.map(({ is_checked }) => is_checked)).toEqual([true])

  await type('M')
  // One deleted and one added leave the total at 3, with the new wish on top.
  expect([search.text, all.ids, all.total, all.get(1)?.is_checked]).toEqual(['', [4, 1, 2], 3, true])
})

test('an edit sends what was edited, as another device may have changed the rest', async () => {
  const wishlist = new WishlistModel()
  await wishlist.all.refresh()
  await wishlist.submitWishEdit(stored[0]!, { name: 'Monstera', note: 'Albo' })
  // Starts from the model's present wish, whose note is Albo by now, so emptying it counts as a
  // change. It is sent as null but kept as an empty string.
  await wishlist.submitWishEdit(wishlist.get(1)!, { name: 'Monstera Albo', note: '' })
  expect(changes).toEqual([{ note: 'Albo' }, { name: 'Monstera Albo', note: null }])
  expect(wishlist.get(1)).toMatchObject({ name: 'Monstera Albo', note: '' })
})
