import { makeAutoObservable } from 'mobx'
import { productTypes, wholeWorld, type MarketAd } from '../../model/market.ts'
import type { MarketFilter } from '../../model/userPreferences.ts'
import { currentUser, patchPreferences } from '../../services/currentUser.ts'
import { ListSearch } from '../../services/ListSearch.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { adList, ads, ownAds } from './ads.ts'
import { getAds, getAdSearch } from './api.ts'

/** What others offer and look for, all of it or what was searched. */
export class MarketViewModel {
  readonly list = adList(page => getAds({ page }))
  readonly search = new ListSearch<MarketAd>(getAdSearch, ads, { pause: 500 })

  constructor() {
    makeAutoObservable(this, { list: false, search: false }, { autoBind: true })
  }

  /** Some ads are left out. Their order is no filter. */
  get isFiltered(): boolean {
    const filter = currentUser.preferences.market_view ?? {}
    const { deal_type = 'all', product_types: products = [], price_min, price_max, currency } = filter
    return (
      deal_type !== 'all' ||
      (products.length > 0 && products.length < productTypes.length) ||
      [price_min, price_max, currency].some(limit => limit !== undefined) ||
      isNearby(filter)
    )
  }

  async load(): Promise<void> {
    await this.list.more()
    void ownAds.more()
  }

  /** A second tap on the tab renews it. */
  again(): void {
    void this.renew()
  }

  async renew(): Promise<void> {
    void ownAds.refresh()
    await this.list.refresh()
  }

  /** The backend filters, and remembers how. */
  async applyMarketFilter(filter: MarketFilter): Promise<ApiResult | undefined> {
    const cleared = { price_min: null, price_max: null, currency: null }
    const nowhere = { radius_km: null, location_lat: null, location_lon: null }
    const result = await patchPreferences({ market_view: { ...cleared, ...nowhere, ...told(filter) } })
    if (result?.status !== 'success') return result
    this.list.clear()
    void this.list.refresh()
    if (this.search.text) this.search.searchNow()
    return result
  }
}

/** Only the surroundings of a place are searched. */
export const isNearby = ({ radius_km: radius, location_lat }: MarketFilter): boolean =>
  radius !== undefined && radius < wholeWorld && location_lat !== undefined

const told = (filter: MarketFilter): MarketFilter =>
  Object.fromEntries(Object.entries(filter).filter(([, value]) => value !== undefined))
