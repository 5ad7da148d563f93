import { makeAutoObservable, observableRef } from 'mobx'
import type { Wish } from '../../model/wish.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { uploadPhotos } from '../../services/uploads.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { addNewWish, uploadWishImage } from './api.ts'

/** Time to see that all is done. */
const pauseAtEnd = 450

/** A new wish on its way to the list. */
export class WishFormModel {
  name = ''
  note = ''
  photos: readonly Blob[] = []
  isBusy = false
  /** Only photos take so long that it is worth showing: how far they are, from 0 to 1. */
  progress: { share: number; caption: string } | undefined = undefined

  constructor() {
    makeAutoObservable(this, {
      photos: observableRef,
      progress: observableRef,
    })
  }

  change(changes: Partial<Pick<this, 'name' | 'note' | 'photos'>>): void {
    Object.assign(this, changes)
  }

  /** Gives the wish with the photos that have arrived. One that fails doesn't hold it up. */
  async submitWish(): Promise<ApiResult<Wish>> {
    this.isBusy = true
    try {
      this.report(0.05, textOf('wish_status_create'))
      const result = await addNewWish({ name: this.name.trim(), note: this.note.trim() || undefined })
      if (result.status !== 'success' || this.photos.length === 0) return result
      return { ...result, data: await this.withPhotos(result.data) }
    } finally {
      this.isBusy = false
      this.progress = undefined
    }
  }

  private async withPhotos(wish: Wish): Promise<Wish> {
    const total = this.photos.length
    const { sent } = await uploadPhotos(this.photos, photo => uploadWishImage(wish.wish_id, photo), {
      onTurn: index =>
        this.report(0.2 + (0.75 * index) / total, textOf('wish_status_photo', { index: index + 1, total })),
    })
    this.report(1, textOf('wish_status_finish'))
    await new Promise(resolve => setTimeout(resolve, pauseAtEnd))
    return { ...wish, images: [...wish.images, ...sent] }
  }

  private report(share: number, caption: string) {
    if (this.photos.length > 0) this.progress = { share, caption }
  }
}
