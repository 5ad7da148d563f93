import { beforeEach, expect, test, vi } from 'vitest'
import { wish } from '../../model/wish.ts'
import { appConfig } from '../../services/appConfig.ts'
import { fetchAllWishes } from './api.ts'
import { wishlistText } from './wishlistMenu.ts'

let brokenPage: number | undefined

beforeEach(() => {
  vi.stubGlobal('fetch', async (address: string) => {
    const { searchParams } = new URL(address)
    const page = Number(searchParams.get('page'))
    if (page === brokenPage) return Response.json({}, { status: 400 })
    const wishes = searchParams.get('filter_status') === 'all' ? [{ wish_id: page }] : []
    return Response.json({ wishes, total_pages: 2, total_count: 2 })
  })
})

test('the whole wishlist has every page, or there is none', async () => {
  brokenPage = undefined
  expect(await fetchAllWishes()).toMatchObject({ status: 'success', data: [{ wish_id: 1 }, { wish_id: 2 }] })
  brokenPage = 2
  expect((await fetchAllWishes()).status).toBe('error')
})

test.each([
  ['nothing', [], ''],
  ['only fulfilled wishes', [{ name: 'Hoya', is_checked: true }], ''],
  [
    'wishes of all kinds',
    [
      { name: 'Hoya', is_checked: true },
      { name: 'Monstera', note: 'Albo', source_plant_id: 7 },
      { name: 'Agave', note: '  ', meta: { source: { plant_id: 8 } } },
      { name: 'Ficus' },
    ],
    `🌟 wish_share_text:

1. Monstera
   🔗 https://plants.test/p/7
   📝 Albo

2. Agave
   🔗 https://plants.test/p/8

3. Ficus

`,
  ],
])('the text of a wishlist with %s', (_, wishes, text) => {
  appConfig.webHost = 'plants.test'
  expect(wishlistText(wishes.map(one => wish(one)))).toBe(text)
})
