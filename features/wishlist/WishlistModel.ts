import type { ListQueryOptions } from '../../model/userPreferences.ts'
import type { Wish } from '../../model/wish.ts'
import { patchPreferences } from '../../services/currentUser.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { turn } from '../../services/optimistic.ts'
import { RecordStore } from '../../services/recordStore.ts'
import { ListSearch } from '../../services/ListSearch.ts'
import { PagedList } from '../../services/PagedList.ts'
import { markPlantWished } from './addPlantToWishlist.ts'
import { deleteWish, getWishes, getWishSearch, patchWish, uploadWishImage } from './api.ts'

/** The wishlist with its search. The page of a wish changes it through this too, so that all show the same. */
export class WishlistModel {
  private readonly wishes = new RecordStore<Wish>(wish => wish.wish_id)
  readonly all = new PagedList(page => getWishes(page), this.wishes)
  readonly search = new ListSearch(getWishSearch, this.wishes, { pause: 300, shortest: 2 })

  /** The wish as it is now; nothing once it is deleted. */
  get(wishId: number): Wish | undefined {
    return this.wishes.get(wishId)
  }

  /** A new wish stands at the top. */
  add(wish: Wish): void {
    this.all.add(wish)
  }

  /** Filters and sorts; the backend does it, and remembers. */
  async applyWishlistView(view: ListQueryOptions): Promise<ApiResult | undefined> {
    const result = await patchPreferences({ wishlist_view: view })
    if (result?.status !== 'success') return result
    this.all.clear()
    void this.all.refresh()
    return result
  }

  toggleWishChecked({ wish_id }: Wish): Promise<ApiResult<Wish> | undefined> {
    return turn(
      `check of wish ${wish_id}`,
      !this.get(wish_id)?.is_checked,
      is_checked => this.wishes.change(wish_id, { is_checked }),
      is_checked => patchWish(wish_id, { is_checked }),
    )
  }

  async submitWishEdit(
    { wish_id, name, note = '' }: Wish,
    texts: { name: string; note: string },
  ): Promise<ApiResult<Wish>> {
    // Another device may have changed the rest.
    const changes = {
      ...(texts.name !== name && { name: texts.name }),
      ...(texts.note !== note && { note: texts.note }),
    }
    const result = await patchWish(wish_id, changes)
    if (result.status === 'success') this.wishes.change(wish_id, changes)
    return result
  }

  async uploadWishPhoto({ wish_id }: Wish, photo: Blob): Promise<ApiResult<unknown>> {
    const result = await uploadWishImage(wish_id, photo)
    // Others may have come meanwhile.
    const images = this.get(wish_id)?.images ?? []
    if (result.status === 'success') this.wishes.change(wish_id, { images: [...images, result.data] })
    return result
  }

  async deleteWishFromList({ wish_id, source_plant_id }: Wish): Promise<ApiResult> {
    const result = await deleteWish(wish_id)
    if (result.status !== 'success') return result
    this.wishes.remove(wish_id)
    markPlantWished({ plant_id: source_plant_id }, false)
    return result
  }
}
