import { makeAutoObservable } from 'mobx'
import type { MarketAd } from '../../model/market.ts'
import type { MarketFilter } from '../../model/userPreferences.ts'
import { patchPreferences } from '../../services/currentUser.ts'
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

const told = (filter: MarketFilter): MarketFilter =>
  Object.fromEntries(Object.entries(filter).filter(([, value]) => value !== undefined))
