/*
 * Checks how saving an ad shows at once, before the server has answered, and is then confirmed,
 * corrected or taken back, with the list of saved ads following each step. The replaced fetch
 * gives answerMark to requests other than GET and cuts pages from favorites for the saved list.
 * The last test is separate and settles which settings count as a filter.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { marketAd, productTypes, wholeWorld } from '../../model/market.ts'
import { favoritesLimitReached } from '../../model/refusals.ts'
import type { MarketFilter } from '../../model/userPreferences.ts'
import { currentUser } from '../../services/currentUser.ts'
import { ads, adList, savedAds, toggleMark } from './ads.ts'
import { getAds } from './api.ts'
import { MarketViewModel } from './MarketViewModel.ts'

const pageSize = 2
let favorites: number[]
let answerMark: () => Response | Promise<Response>

const ad = (ad_id: number, more = {}) =>
  marketAd({ ad_id, title: `Ad ${ad_id}`, favorites_count: 3, ...more })

beforeEach(() => {
  favorites = [1, 2, 3, 4, 5]
  vi.stubGlobal('fetch', async (address: string, { method }: RequestInit) => {
    if (method !== 'GET') return answerMark()
    const { pathname, searchParams } = new URL(address)
    // Other lists get ad 1 unmarked and with 3 marks, which is outdated while a mark is under way.
    if (pathname !== '/market/favorites') return Response.json({ items: [ad(1)], total_pages: 1 })
    const page = Number(searchParams.get('page'))
    // With five favorites, page 2 is slice(2, 4), ads 3 and 4, and there are Math.ceil(5 / 2) = 3
    // pages.
    return Response.json({
      items: favorites
        .slice((page - 1) * pageSize, page * pageSize)
        .map(id => ad(id, { is_favorited_by_me: true })),
      total_pages: Math.ceil(favorites.length / pageSize),
    })
  })
  for (const id of [1, 2, 3, 4, 5, 6]) ads.hide(id)
  savedAds.clear()
})

const shown = () => [ads.get(1)?.favorites_count, ads.get(1)?.is_favorited_by_me]

// The last two columns are count and mark right after the tap and after the answer. From 3 the
// count goes to 4 at once, then to the server's 9, or back to 3 on a refusal. It neither falls
// below 0 nor rises above 999,999.
test.each([
  [
    'is accepted with another count',
    3,
    false,
    { favorites_count: 9, is_favorited: true },
    200,
    [4, true],
    [9, true],
  ],
  ['is refused', 3, false, {}, 400, [4, true], [3, false]],
  ['meets the limit', 3, false, { detail: favoritesLimitReached }, 403, [4, true], [3, false]],
  [
    'is taken back from none',
    0,
    true,
    { favorites_count: 0, is_favorited: false },
    200,
    [0, false],
    [0, false],
  ],
  ['is one too many to count', 999_999, false, { is_favorited: true }, 200, [999_999, true], [999_999, true]],
])('a mark that %s', async (_, favorites_count, is_favorited_by_me, answer, status, atOnce, atLast) => {
  ads.keep([ad(1, { favorites_count, is_favorited_by_me })])
  // Holds the server's answer back, so that the state in between can be examined.
  const { promise: held, resolve: letGo } = Promise.withResolvers<void>()
  answerMark = async () => {
    await held
    return Response.json(answer, { status })
  }
  const marking = toggleMark(1)
  expect(shown()).toEqual(atOnce)
  // A second tap during the request changes nothing and gives no result.
  expect(await toggleMark(1)).toBeUndefined()
  // What is loaded meanwhile can't know of it.
  await adList(page => getAds({ page })).refresh()
  expect(shown()).toEqual(atOnce)
  letGo()
  const result = await marking
  expect(result?.status).toBe(status === 200 ? 'success' : status === 403 ? 'maxLimit' : 'error')
  expect(shown()).toEqual(atLast)
  expect(savedAds.ids).toEqual(atLast[1] ? [1] : [])
})

test('an ad that is unmarked leaves the saved ones at once, is back at its place when refused, and none is skipped', async () => {
  // Two pages bring ads 1 to 4; ad 5 stays on the third.
  await savedAds.more()
  await savedAds.more()
  answerMark = () => Response.json({}, { status: 400 })
  const refused = toggleMark(2)
  expect(savedAds.ids).toEqual([1, 3, 4])
  await refused
  expect(savedAds.ids).toEqual([1, 2, 3, 4])

  answerMark = () => Response.json({ is_favorited: false })
  await toggleMark(2)
  // Without ad 2, ad 5 moves up to the server's second page, slice(2, 4) of [1, 3, 4, 5]. Asking
  // only for page 3 would give nothing and skip it.
  favorites = [1, 3, 4, 5]
  await savedAds.more()
  expect(savedAds.ids).toEqual([1, 3, 4, 5])

  ads.keep([ad(6)])
  answerMark = () => Response.json({ is_favorited: true })
  // A newly saved ad goes to the front of the list without a reload.
  await toggleMark(6)
  expect(savedAds.ids).toEqual([6, 1, 3, 4, 5])
})

// Sorting, all product types and a radius of the whole world hide nothing and so are no filters. A
// highest price of 0 is one, so it mustn't be treated as missing.
test.each<[boolean, MarketFilter]>([
  [false, {}],
  [false, { deal_type: 'all', product_types: [...productTypes], sort_by: 'price_asc' }],
  [false, { radius_km: wholeWorld, location_lat: 53, location_lon: -6 }],
  [true, { radius_km: 50, location_lat: 53, location_lon: -6 }],
  [true, { product_types: ['seeds'] }],
  [true, { deal_type: 'sell' }],
  [true, { price_max: 0 }],
])('the market is filtered (%s) by %o', (isFiltered, market_view) => {
  currentUser.profile = { is_shop: false, preferences: { market_view } }
  expect(new MarketViewModel().isFiltered).toBe(isFiltered)
})
