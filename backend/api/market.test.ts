import { expect, test } from 'vitest'
import { adFavoriteState, adImage, adWithSeller, marketAd } from '../../model/market.ts'
import { page } from '../../model/page.ts'
import { run } from '../database.ts'
import { photoOf, startForTests, type Caller } from '../testing.ts'

const { signIn } = await startForTests()
const mira = signIn('Mira')
const jonas = signIn('Jonas')
const ad = { deal_type: 'sell', product_type: 'plant', title: 'Monstera' }
const photo = await photoOf(8, 6)
const berlin = { location_lat: 52.52, location_lon: 13.405 }

async function publish(caller: Caller, facts: object = {}): Promise<number> {
  const { status, body } = await caller('POST market', { ...ad, ...facts })
  expect(status).toBe(200)
  return marketAd(body).ad_id!
}

const read = page(marketAd)

async function titles(caller: Caller, path: string) {
  const { body } = await caller(`GET ${path}`)
  return read(body).items.map(({ title }) => title)
}

test('an ad keeps what it was published with, and only its changes change', async () => {
  const facts = { ...berlin, price: '12,50', currency: 'EUR', description: 'Two leaves' }
  const id = await publish(mira, facts)
  await mira(`PATCH market/${id}`, { description: '', extra: { photo_order: [3] }, title: 'Monstera Albo' })
  await mira(`PATCH market/${id}`, { extra: { pot: 'x'.repeat(4000) } })

  const { ad, seller } = adWithSeller((await jonas(`GET market/${id}`)).body)
  expect(ad).toMatchObject({
    ...berlin,
    title: 'Monstera Albo',
    price: '12.50',
    currency: 'EUR',
    extra: { photo_order: [3] },
    seller_username: 'Mira',
    views_count: 1,
  })
  expect(ad!.description).toBeUndefined()
  expect(seller).toMatchObject({ username: 'Mira', plants_count: 0, is_shop: false })
  expect((await mira(`GET market/${id}`)).body.ad.views_count).toBe(1)
})

test('photos stand in the order that the seller chose, new ones behind them', async () => {
  const id = await publish(mira)
  const ids: number[] = []
  for (let count = 0; count < 4; count++) {
    ids.push(adImage((await mira(`POST market/${id}/photos`, photo)).body).image_id!)
  }
  await mira(`PATCH market/${id}`, { extra: { photo_order: [ids[2], ids[0]] } })
  await mira(`DELETE market/${id}/photos/${ids[1]}`)
  const { images } = marketAd((await jonas(`GET market/${id}`)).body.ad)
  expect(images!.map(image => image.image_id)).toEqual([ids[2], ids[0], ids[3]])
})

test('strangers change nothing', async () => {
  const id = await publish(mira)
  const { body } = await mira(`POST market/${id}/photos`, photo)
  for (const call of [
    `PATCH market/${id}`,
    `DELETE market/${id}`,
    `DELETE market/${id}/photos/${body.image_id}`,
  ]) {
    expect((await jonas(call, {})).status, call).toBe(404)
  }
  expect((await jonas(`POST market/${id}/photos`, photo)).status).toBe(404)
  expect((await jonas(`GET market/${id}`)).body.ad.images).toHaveLength(1)
})

test.each([
  [{ title: '  ab ' }, 422],
  [{ price: '1.234' }, 422],
  [{ price: '123456789' }, 422],
  [{ product_type: 'cat' }, 422],
  [{ deal_type: 'all' }, 422],
  [{ currency: 'XYZ' }, 422],
  [{ location_lat: 91 }, 422],
  [{ source_plant_id: 404 }, 404],
])('an ad with %j is refused', async (facts, status) => {
  expect((await mira('POST market', { ...ad, ...facts })).status).toBe(status)
})

test('the market shows what others offer, by the stored filter', async () => {
  const seller = signIn('Seller')
  const buyer = signIn('Buyer')
  const dear = { title: 'Dear one', price: '100', currency: 'EUR', ...berlin }
  const cheap = { title: 'Cheap one', price: '9.5', currency: 'USD', product_type: 'seeds' }
  const wanted = { title: 'Wanted', deal_type: 'buy', location_lat: 48.85, location_lon: 2.35 }
  for (const ad of [dear, cheap, wanted]) await publish(seller, { description: 'for the filter', ...ad })
  await publish(buyer, { description: 'for the filter' })

  const near = { radius_km: 50, location_lat: 52.4, location_lon: 13.1 }
  const cases: [filter: Partial<Record<string, unknown>>, found: string[]][] = [
    [{}, ['Wanted', 'Cheap one', 'Dear one']],
    [{ deal_type: 'buy' }, ['Wanted']],
    [{ product_types: ['seeds', 'bulb'] }, ['Cheap one']],
    [{ price_min: 9.5, price_max: 99.5 }, ['Cheap one']],
    [{ price_min: 1, currency: 'EUR' }, ['Dear one']],
    [near, ['Dear one']],
    [{ ...near, radius_km: 2000 }, ['Wanted', 'Cheap one', 'Dear one']],
    [{ radius_km: 50 }, ['Wanted', 'Cheap one', 'Dear one']],
    [{ sort_by: 'price_asc' }, ['Cheap one', 'Dear one', 'Wanted']],
    [{ sort_by: 'price_desc' }, ['Dear one', 'Cheap one', 'Wanted']],
  ]
  const none = Object.fromEntries(cases.flatMap(([filter]) => Object.keys(filter)).map(key => [key, null]))
  for (const [filter, found] of cases) {
    await buyer('PATCH users/me', { preferences: { market_view: { ...none, ...filter } } })
    expect(await titles(buyer, 'market/search?q=FILTER'), JSON.stringify(filter)).toEqual(found)
  }

  await buyer('PATCH users/me', { preferences: { market_view: { ...none, deal_type: 'buy' } } })
  expect(await titles(buyer, 'market/all?my_ads=false')).toEqual(['Wanted'])
  expect(await titles(buyer, 'market/all?my_ads=true')).toEqual(['Monstera'])
  expect(await titles(buyer, `market/all?seller_id=${seller.id}`)).toHaveLength(3)
})

test('ads of blocked people vanish from all lists', async () => {
  const banned = signIn('Banned')
  const id = await publish(banned, { title: 'Hidden' })
  await jonas(`POST market/${id}/favorite`)
  run("UPDATE users SET ban = 'blocked' WHERE id = ?", banned.id)

  expect((await jonas(`GET market/${id}`)).status).toBe(404)
  for (const path of ['market/search?q=hidden', 'market/favorites', `market/all?seller_id=${banned.id}`]) {
    expect(await titles(jonas, path), path).toEqual([])
  }
  expect(await titles(banned, 'market/all?my_ads=true')).toEqual(['Hidden'])
  expect((await banned('POST market', ad)).status).toBe(403)
})

test('favourites: twice is once, last saved first, and no more than 200', async () => {
  const collector = signIn('Collector')
  const first = await publish(mira, { title: 'First' })
  const second = await publish(mira, { title: 'Second' })
  await collector(`POST market/${second}/favorite`)
  run('UPDATE favorites SET created_at = created_at - 60')
  for (const count of [1, 1]) {
    const state = adFavoriteState((await collector(`POST market/${first}/favorite`)).body)
    expect(state).toEqual({ favorites_count: count, is_favorited: true })
  }
  expect(await titles(collector, 'market/favorites')).toEqual(['First', 'Second'])
  expect((await jonas(`GET market/${first}`)).body.ad).toMatchObject({
    favorites_count: 1,
    is_favorited_by_me: false,
  })

  run(
    `INSERT INTO ads (user_id, title, deal_type, product_type, created_at, updated_at)
     SELECT ?, 'One of many', 'sell', 'plant', 1, 1 FROM json_each(?)`,
    mira.id,
    JSON.stringify(Array(198).fill(0)),
  )
  run("INSERT INTO favorites SELECT id, ?, 1 FROM ads WHERE title = 'One of many'", collector.id)
  const full = await collector(`POST market/${await publish(mira)}/favorite`)
  expect(full).toMatchObject({ status: 403, body: { detail: 'Favorites limit reached' } })
  expect((await collector(`POST market/${first}/favorite`)).status).toBe(200)
  expect((await collector(`DELETE market/${first}/favorite`)).body).toEqual({
    favorites_count: 0,
    is_favorited: false,
  })
})
