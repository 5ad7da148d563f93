import { makeAutoObservable } from 'mobx'
import type { Plant } from '../../model/plant.ts'
import type { ListQueryOptions } from '../../model/userPreferences.ts'
import type { PhotoRef, Wish } from '../../model/wish.ts'
import { patchPreferences } from '../../services/currentUser.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { optimistic } from '../../services/optimistic.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { RecordStore } from '../../services/recordStore.ts'
import { PagedList } from '../../ui/lists/PagedList.ts'
import { deleteWish, getWishes, getWishSearch, patchWish, uploadWishImage } from './api.ts'

const pauseAfterTyping = 300
const shortestSearch = 2

/** The wishlist with its search. The page of a wish changes it through this too, so that all show the same. */
export class WishlistModel {
  /** What stands in the search field; nothing while it is closed. */
  searchText: string | undefined = undefined
  /** What the hits belong to; empty while the whole list is shown. */
  searched = ''
  private readonly wishes = new RecordStore<Wish>(wish => wish.wish_id)
  readonly all = new PagedList(page => getWishes(page), this.wishes)
  readonly hits = new PagedList(() => this.find(), this.wishes)
  private typing: ReturnType<typeof setTimeout> | undefined = undefined
  private asking = new AbortController()

  constructor() {
    makeAutoObservable<this, 'wishes' | 'typing' | 'asking'>(this, {
      wishes: false,
      all: false,
      hits: false,
      typing: false,
      asking: false,
    })
  }

  /** The wish as it is now; nothing once it is deleted. */
  get(wishId: number): Wish | undefined {
    return this.wishes.get(wishId)
  }

  /** Once the user pauses; an emptied field shows the whole list at once. */
  search(text: string | undefined): void {
    this.searchText = text
    clearTimeout(this.typing)
    const wanted = text?.trim() ?? ''
    if (wanted === this.searched) return
    if (wanted === '') this.begin('')
    else this.typing = setTimeout(() => this.begin(wanted), pauseAfterTyping)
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
    if (this.searched) void this.hits.refresh()
    return result
  }

  async toggleWishChecked({ wish_id }: Wish): Promise<ApiResult | undefined> {
    const isChecked = !this.get(wish_id)?.is_checked
    const result = await optimistic(
      `check of wish ${wish_id}`,
      () => {
        this.wishes.change(wish_id, { is_checked: isChecked })
        return () => this.wishes.change(wish_id, { is_checked: !isChecked })
      },
      () => patchWish(wish_id, { is_checked: isChecked }),
    )
    return withoutData(result)
  }

  async submitWishEdit(wish: Wish, texts: { name: string; note: string }): Promise<ApiResult | undefined> {
    const { wish_id, is_checked } = this.get(wish.wish_id) ?? wish
    const result = await patchWish(wish_id, { is_checked, ...texts })
    if (result.status === 'success') {
      const { name, note } = result.data
      this.wishes.change(wish_id, { name, note })
    }
    return withoutData(result)
  }

  async uploadWishPhoto({ wish_id }: Wish, photo: Blob): Promise<ApiResult | undefined> {
    const result = await uploadWishImage(wish_id, photo)
    if (result.status === 'success') this.addPhoto(wish_id, result.data)
    return withoutData(result)
  }

  async deleteWishFromList(wish: Wish): Promise<ApiResult | undefined> {
    const result = await deleteWish(wish.wish_id)
    if (result.status !== 'success') return result
    this.wishes.remove(wish.wish_id)
    unmarkPlant(wish.source_plant_id)
    return result
  }

  private begin(wanted: string) {
    this.asking.abort()
    this.searched = wanted
    this.hits.clear()
    if (wanted) void this.hits.refresh()
  }

  private async find(): Promise<ApiResult<Wish[]>> {
    const { signal } = (this.asking = new AbortController())
    if (this.searched.length < shortestSearch) return { status: 'success', data: [], code: 200 }
    const result = await getWishSearch(this.searched, signal)
    return result.status === 'success' ? { ...result, data: result.data.items } : result
  }

  private addPhoto(wishId: number, photo: PhotoRef) {
    const images = this.get(wishId)?.images ?? []
    this.wishes.change(wishId, { images: [...images, photo] })
  }
}

/** The plant can be wished for again. */
function unmarkPlant(plantId: number | undefined) {
  if (plantId === undefined) return
  const plant: Pick<Plant, 'plant_id' | 'wishes_count' | 'is_wished_by_me'> = { plant_id: plantId }
  const { wishes_count, is_wished_by_me } = plantCounters.over(plant)
  const others = wishes_count && is_wished_by_me ? wishes_count - 1 : wishes_count
  plantCounters.keep({ plant_id: plantId, wishes_count: others, is_wished_by_me: false })
}

const withoutData = (result: ApiResult<unknown> | undefined): ApiResult | undefined =>
  result?.status === 'success' ? { ...result, data: undefined } : result
