import { makeAutoObservable, observable, observableRef, when } from 'mobx'
import type { MarketAd, MarketSeller } from '../../../model/market.ts'
import type { ResultStatus } from '../../../services/network/call.ts'
import type { PagedList } from '../../../services/PagedList.ts'
import { ads } from '../ads.ts'
import { getAd } from '../api.ts'

export interface OpenedAd {
  adId: number
  /** The ads through which one can swipe from there. */
  list?: PagedList<MarketAd> | undefined
}

/** One ad with its seller, and those beside it. They stay in their places, whatever becomes of the list. */
export class MarketAdViewModel {
  ids: readonly number[]
  index: number
  /** Of each ad that has come. */
  readonly sellers = observable.map<number, MarketSeller | undefined>([], { deep: false })
  /** Why an ad could not be loaded. */
  readonly failures = observable.map<number, ResultStatus>()
  /** To load an ad counts as a view. */
  private readonly asked = new Set<number>()
  private readonly list: PagedList<MarketAd> | undefined

  constructor({ adId, list }: OpenedAd) {
    this.list = list
    const listed = (list?.ids ?? []) as number[]
    this.ids = listed.includes(adId) ? listed : [adId]
    this.index = this.ids.indexOf(adId)
    makeAutoObservable<this, 'asked' | 'list'>(this, {
      ids: observableRef,
      sellers: false,
      failures: false,
      asked: false,
      list: false,
    })
  }

  get id(): number {
    return this.ids[this.index]!
  }

  start(): void {
    // The page that covered this one may have found out that the ad is gone.
    if (this.asked.has(this.id) && !ads.get(this.id)) this.failures.set(this.id, 'notFound')
    void this.show()
  }

  canTurn(step: number): boolean {
    return this.ids[this.index + step] !== undefined
  }

  turn(step: number): void {
    if (!this.canTurn(step)) return
    this.index += step
    void this.show()
  }

  /** Again after a failure; what has come stays as it is. */
  async load(id: number): Promise<void> {
    if (this.asked.has(id)) return
    this.asked.add(id)
    const keepAnswer = ads.ask()
    const result = await getAd(id)
    if (result.status === 'success') {
      keepAnswer([result.data.ad])
      this.sellers.set(id, result.data.seller)
      this.failures.delete(id)
      return
    }
    this.asked.delete(id)
    this.failures.set(id, result.status)
    if (result.status === 'notFound') ads.hide(id)
  }

  /** The next page is there before the last ad is reached. */
  private async show() {
    void this.load(this.id)
    if (!this.list || this.ids.length < 2 || this.index < this.ids.length - 2) return
    // It may load anew just now, or have asked for the next page by itself.
    await when(() => !this.list!.isLoading)
    await this.list.more()
    const known = new Set(this.ids)
    this.ids = [...this.ids, ...(this.list.ids as number[]).filter(id => !known.has(id))]
  }
}
