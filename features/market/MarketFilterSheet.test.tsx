/*
 * Runs the filter sheet in a real browser and the market's view model against a stubbed network.
 * The sheet tests open it with a filter, work its controls and check what the promise from open
 * resolves to after Apply. The last test skips the sheet and checks what is sent, stored and
 * listed when a filter is refused or accepted.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { currentUser } from '../../services/currentUser.ts'
import { renderStack } from '../../tests/render.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { MarketFilterSheet } from './MarketFilterSheet.tsx'
import { MarketViewModel } from './MarketViewModel.ts'

type Answer = 'denied' | { lat: number; lon: number }
/**
 * Mocks are moved above the imports, so their factory can only use what is hoisted with them.
 * Tests change the field of this object to choose the next answer, which may be a promise still
 * pending.
 */
const position = vi.hoisted(() => ({ answer: 'denied' as Answer | Promise<Answer> }))
vi.mock('../../platform/position.ts', () => ({ findPosition: async () => position.answer }))

/**
 * Exact, because a short name such as "To" could otherwise match part of a longer one.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const field = (name: string) => page.getByRole('textbox', { name, exact: true })

beforeEach(async () => {
  position.answer = 'denied'
  await renderStack()
})

test('prices come as they were meant, and what is not touched stays', async () => {
  const given = { price_min: 1500, price_max: 0, currency: 'JPY', sort_by: 'price_asc' as const }
  const chosen = open(MarketFilterSheet, { filter: given })
  await expect.element(field('From')).toHaveValue('1500')
  // Zero is a real price limit and must not appear as an empty field.
  await expect.element(field('To')).toHaveValue('0')
  await field('From').fill('12,5')
  await field('To').fill('')
  await button('Apply').click()
  // A decimal comma is read as a point, an emptied field gives undefined, and deal_type is filled
  // in although it wasn't given.
  expect(await chosen).toMatchObject({ ...given, price_min: 12.5, price_max: undefined, deal_type: 'all' })
})

test('without a position the surroundings of any place can be searched', async () => {
  // A locator searches anew at each use, so this one serves all three sheets.
  const nearby = page.getByRole('switch')
  const first = open(MarketFilterSheet, { filter: {} })
  await nearby.click()
  await expect.element(page.getByText(/find your location/)).toBeVisible()
  await expect.element(button('Choose on the map')).toBeVisible()
  // After a refusal the switch goes back by itself, and the sheet can still be applied.
  await expect.element(nearby).not.toBeChecked()
  await button('Apply').click()
  expect(await first).toMatchObject({ product_types: expect.any(Array) })

  position.answer = { lat: 53, lon: -6 }
  const second = open(MarketFilterSheet, { filter: {} })
  await nearby.click()
  // The radius that is preselected once a position is found.
  await expect.element(button('50 km')).toHaveAttribute('aria-pressed', 'true')
  await button('5 km').click()
  await button('Apply').click()
  const around = await second
  expect(around).toMatchObject({ location_lat: 53, location_lon: -6, radius_km: 5 })

  // Starts from the previous result, so the switch is already on and one click turns it off.
  const third = open(MarketFilterSheet, { filter: around! })
  await nearby.click()
  await button('Apply').click()
  expect(await third).toMatchObject({ location_lat: undefined, radius_km: undefined })
})

test('the surroundings that are turned off while the position is looked for stay off', async () => {
  const { promise, resolve } = Promise.withResolvers<Answer>()
  position.answer = promise
  const chosen = open(MarketFilterSheet, { filter: {} })
  const nearby = page.getByRole('switch')
  await nearby.click()
  // The switch is on before the position is known, which leaves time to turn it off again.
  await expect.element(nearby).toBeChecked()
  await nearby.click()
  await expect.element(nearby).not.toBeChecked()
  // The position arrives only now, after the switch is off, and must not turn it back on or reach
  // the result.
  resolve({ lat: 53, lon: -6 })
  await promise
  await button('Apply').click()
  expect(await chosen).toMatchObject({ location_lat: undefined, radius_km: undefined })
})

test('a filter that was refused leaves list and sheet as they were; one that holds clears what was taken out', async () => {
  const before = { deal_type: 'sell' as const, price_min: 5, radius_km: 10, location_lat: 1, location_lon: 2 }
  currentUser.profile = { pri_user_id: 1, is_shop: false, preferences: { market_view: before } }
  let isRefused = true
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (_: string, { method, body }: RequestInit) => {
    if (method === 'PATCH') sent.push(JSON.parse(String(body)))
    // Only the saving of preferences can be refused; requests for the list succeed throughout.
    return method === 'PATCH' && isRefused
      ? Response.json({}, { status: 400 })
      : Response.json({ items: [{ ad_id: 1 }], total_pages: 1 })
  })
  const market = new MarketViewModel()
  await market.load()
  const refused = await market.applyMarketFilter({ deal_type: 'buy' })
  expect(refused?.status).toBe('error')
  // Neither the loaded ads nor the stored filter may change after the refusal.
  expect([market.list.ids, currentUser.preferences.market_view]).toEqual([[1], before])

  isRefused = false
  await market.applyMarketFilter({ deal_type: 'buy', price_max: 9 })
  expect(currentUser.preferences.market_view).toMatchObject({ deal_type: 'buy', price_max: 9 })
  // Fields that the new filter lacks are sent as null, not left out: price_min was 5 and radius_km
  // 10 before, and both are cleared this way.
  expect(sent.at(-1)).toEqual({
    preferences: {
      market_view: {
        deal_type: 'buy',
        price_min: null,
        price_max: 9,
        currency: null,
        radius_km: null,
        location_lat: null,
        location_lon: null,
      },
    },
  })
})
