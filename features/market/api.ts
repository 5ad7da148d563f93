/*
 * Describes the market's backend calls, one function for each, with its path, what it sends and
 * the reader for its answer. The lists that come by page share the reader adsPage. Writing an ad
 * takes several calls in a row: postAddNewAd or patchAd answers with the ad, and postPhotoAd then
 * sends each photo by itself to that ad's id. Nothing is kept here, so callers put the results
 * into their own records.
 */
import {
  adFavoriteState,
  adImage,
  adsPage,
  adWithSeller,
  marketAd,
  type AdFacts,
  type AdImage,
  type AdWithSeller,
  type MarketAd,
} from '../../model/market.ts'
import { favoritesLimitReached } from '../../model/refusals.ts'
import { storesDirectory } from '../../model/stores.ts'
import { call, callToDelete, type ApiResult } from '../../services/network/call.ts'
import { uploadPhoto } from '../../services/uploads.ts'

/** What others offer, by the filter that the user has set; or all ads of one seller, or the user's own. */
export const getAds = ({
  page,
  mine = false,
  sellerId,
}: {
  page: number
  mine?: boolean
  /**
   * Once this is given, "mine" is not sent at all: a sellerId of 7 with mine set to true asks for
   * seller_id 7 and has no my_ads.
   */
  sellerId?: number
}) =>
  call('getAds', {
    path: 'market/all',
    query: { page, ...(sellerId === undefined ? { my_ads: mine } : { seller_id: sellerId }) },
    read: adsPage,
  })

export const getAdSearch = (text: string, signal: AbortSignal, page: number) =>
  call('getAdSearch', { path: 'market/search', query: { q: text, page }, read: adsPage, signal })

export const getMarketFavorites = (page: number) =>
  call('getMarketFavorites', { path: 'market/favorites', query: { page }, read: adsPage })

/** For somebody else's ad this counts as a view. */
export const getAd = (id: number): Promise<ApiResult<AdWithSeller>> =>
  call('getAd', { path: `market/${id}`, read: adWithSeller })

/**
 * A new ad has no id yet, so only the key can tie a repeated try to the first one. Loses the
 * answer here, and a further try with the same key must still end in one ad.
 */
export const postAddNewAd = (facts: AdFacts, key: string): Promise<ApiResult<MarketAd>> =>
  call('postAddNewAd', { method: 'POST', path: 'market', body: { ...facts }, read: marketAd, key })

/** What is there but has no value is cleared. What isn't there stays as it is. */
export const patchAd = (id: number, facts: AdFacts, photoOrder?: number[]): Promise<ApiResult<MarketAd>> =>
  call('patchAd', {
    method: 'PATCH',
    path: `market/${id}`,
    body: {
      ...Object.fromEntries(Object.entries(facts).map(([fact, value]) => [fact, value ?? null])),
      ...(photoOrder && { extra: { photo_order: photoOrder } }),
    },
    read: marketAd,
  })

export const deleteAd = (id: number) => callToDelete('deleteAd', `market/${id}`)

/**
 * Takes one photo per call, so a series that stops halfway keeps what has arrived, and the next
 * try sends only the rest.
 */
export const postPhotoAd = (adId: number, photo: Blob): Promise<ApiResult<AdImage>> =>
  uploadPhoto('postPhotoAd', photo, { path: `market/${adId}/photos`, read: adImage })

export const deletePhotoAd = (adId: number, photoId: number) =>
  callToDelete('deletePhotoAd', `market/${adId}/photos/${photoId}`)

/** "maxLimit" says that no more can be saved. */
export const postFavoriteAd = (id: number) =>
  call('postFavoriteAd', {
    method: 'POST',
    path: `market/${id}/favorite`,
    read: adFavoriteState,
    empty: { is_favorited: true },
    repeat: 'always',
    // Only the detail decides here. With any other detail this names no status of its own.
    statuses: (_, detail) => (detail === favoritesLimitReached ? 'maxLimit' : undefined),
  })

/**
 * Marking and unmarking are two calls that each name the state they want, so repeating one can't
 * flip it back. The empty answer has no count, and toggleMark then leaves the shown one alone.
 */
export const deleteFavoriteAd = (id: number) =>
  call('deleteFavoriteAd', {
    method: 'DELETE',
    path: `market/${id}/favorite`,
    read: adFavoriteState,
    empty: { is_favorited: false },
    repeat: 'always',
  })

export const getStores = () => call('getStores', { path: 'stores', read: storesDirectory })
