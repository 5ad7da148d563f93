import { photoRef, wish, wishesPage, type PhotoRef, type Wish } from '../../model/wish.ts'
import type { WishlistSortField } from '../../model/userPreferences.ts'
import { call, callToDelete, type ApiResult } from '../../services/network/call.ts'
import { uploadPhoto } from '../../services/uploads.ts'
import { loadAllPages } from '../../services/PagedList.ts'

/** A page of the wishlist, sorted and filtered as the user has chosen, unless another filter is given. */
export const getWishes = (page: number, filter?: WishlistSortField) =>
  call('getWishes', { path: 'wishes', query: { page, filter_status: filter }, read: wishesPage })

/** Every wish, whatever the user has filtered, or none at all. */
export const fetchAllWishes = (): Promise<ApiResult<Wish[]>> => loadAllPages(page => getWishes(page, 'all'))

export const getWishSearch = (text: string, signal: AbortSignal) =>
  call('getWishSearch', {
    path: 'wishes/search',
    query: { q: text },
    read: wishesPage,
    repeat: 'always',
    signal,
  })

interface NewWish {
  name: string
  note?: string | undefined
  /** The plant of somebody else that is wished for. */
  source_plant_id?: number
}

export const addNewWish = (wished: NewWish): Promise<ApiResult<Wish>> =>
  call('addNewWish', {
    method: 'POST',
    path: 'wishes',
    body: { ...wished },
    read: wish,
    statuses: { 403: 'maxLimit', 404: 'plantUnavailable', 409: 'wishAlreadyExists' },
  })

/** What isn't given stays as it is. An empty note clears it. */
export const patchWish = (
  wishId: number,
  { note, ...changes }: { is_checked?: boolean; name?: string; note?: string },
): Promise<ApiResult<Wish>> =>
  call('patchWish', {
    method: 'PATCH',
    path: `wishes/${wishId}`,
    body: { ...changes, ...(note !== undefined && { note: note || null }) },
    read: wish,
  })

export const deleteWish = (wishId: number) => callToDelete('deleteWish', `wishes/${wishId}`)

export const uploadWishImage = (wishId: number, photo: Blob): Promise<ApiResult<PhotoRef>> =>
  uploadPhoto('uploadWishImage', photo, { path: `wishes/${wishId}/images`, read: photoRef })
