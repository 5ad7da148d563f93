import { reaction } from 'mobx'
import type { AdFavoriteState, MarketAd } from '../../model/market.ts'
import { reacted } from '../../model/reactions.ts'
import { currentUser } from '../../services/currentUser.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { turn, turnedTo } from '../../services/optimistic.ts'
import { PagedList, type Load, type Records } from '../../services/PagedList.ts'
import { RecordStore } from '../../services/recordStore.ts'
import { onSignOut } from '../../services/session.ts'
import { deleteFavoriteAd, getAds, getMarketFavorites, postFavoriteAd } from './api.ts'

const records = new RecordStore<MarketAd>(ad => ad.ad_id)

/** Every ad that was loaded, whoever has written it. Lists, tiles and pages show these records. */
export const ads = {
  idOf: records.idOf,
  get: records.get,
  change: records.change,
  remove: records.remove,
  isRemoved: records.isRemoved,
  /** Its seller shows it to nobody, or has deleted it. */
  hide: records.hide,
  keep: (known: readonly MarketAd[]) => records.keep(known.map(withShownMark)),
  ask() {
    const keepAnswer = records.ask()
    return (answer: readonly MarketAd[]) => keepAnswer(answer.map(withShownMark))
  },
} satisfies Records<MarketAd> & Partial<RecordStore<MarketAd>>

/** An answer that comes while the mark is on its way can't know of it. */
function withShownMark(ad: MarketAd): MarketAd {
  const shown = isMarking(ad.ad_id) && records.get(ad.ad_id)
  if (!shown) return ad
  return { ...ad, is_favorited_by_me: shown.is_favorited_by_me, favorites_count: shown.favorites_count }
}

export const adList = (load: Load<MarketAd>) => new PagedList(load, ads)

export const ownAds = adList(page => getAds({ page, mine: true }))

/** Those that the user has marked. One that he unmarks leaves at once, and is back at its place if that is refused. */
export const savedAds = new PagedList(getMarketFavorites, {
  ...ads,
  get(id) {
    const ad = ads.get(id)
    return ad?.is_favorited_by_me ? ad : undefined
  },
})

onSignOut(() => {
  records.clear()
  ownAds.clear()
  savedAds.clear()
})

reaction(
  () => ownAds.total,
  cnt_market_ads => {
    if (cnt_market_ads !== undefined && currentUser.id !== undefined)
      currentUser.update({ ...currentUser.profile, cnt_market_ads })
  },
)

const isMarking = (id: number): boolean => turnedTo(markOf(id)) !== undefined

const markOf = (id: number) => `mark of ad ${id}`

/** Puts the ad among the saved ones, or takes it out. Answers nothing while an earlier tap is on its way. */
export async function toggleMark(id: number): Promise<ApiResult<AdFavoriteState> | undefined> {
  if (isMarking(id)) return undefined
  const result = await turn(
    markOf(id),
    !ads.get(id)?.is_favorited_by_me,
    isOn => ads.change(id, reacted(ads.get(id), 'is_favorited_by_me', 'favorites_count', isOn)),
    async isOn => {
      const result = await (isOn ? postFavoriteAd(id) : deleteFavoriteAd(id))
      if (result.status === 'success') {
        const { is_favorited, favorites_count: count } = result.data
        ads.change(id, {
          is_favorited_by_me: is_favorited,
          ...(count !== undefined && { favorites_count: count }),
        })
      }
      if (result.status === 'notFound') ads.hide(id)
      return result
    },
  )
  // A new one comes first. One that is back keeps its place, unless a further page has come meanwhile.
  const ad = ads.get(id)
  if (result && ad?.is_favorited_by_me) savedAds.add(ad)
  return result
}
