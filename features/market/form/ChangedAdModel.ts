import { makeAutoObservable, observableRef } from 'mobx'
import type { AdFacts, AdImage, MarketAd } from '../../../model/market.ts'
import type { ResultStatus } from '../../../services/network/call.ts'
import { uploadPhotos } from '../../../services/uploads.ts'
import { moved } from '../../../ui/lists/useReorder.ts'
import { ads } from '../ads.ts'
import { deletePhotoAd, patchAd, postPhotoAd } from '../api.ts'
import { adFormSteps, missingInAdStep } from './adFormSteps.ts'
import { adBegun, adFinished, adPhotoSent, pauseAtEnd, type AdProgress } from './progress.ts'

/** A published ad while it is changed. A save that fails goes on where it stopped. */
export class ChangedAdModel {
  progress: AdProgress | undefined = undefined
  /** Those that the ad has, before those that are new. */
  photos: readonly (AdImage | Blob)[]
  private readonly opened: MarketAd
  /** Only these are sent: another device may have changed the rest. */
  private changes: AdFacts = {}
  private removed: readonly AdImage[] = []

  constructor(ad: MarketAd) {
    this.opened = ad
    this.photos = ad.images ?? []
    makeAutoObservable<this, 'opened' | 'changes' | 'removed'>(
      this,
      {
        progress: observableRef,
        photos: observableRef,
        changes: observableRef,
        removed: observableRef,
        opened: false,
      },
      { autoBind: true },
    )
  }

  get facts(): AdFacts {
    return { ...this.opened, ...this.changes }
  }

  get missing() {
    // One that was published without a photo can do without.
    const photos = this.opened.images?.length ? this.photos.length : 1
    return adFormSteps.map(step => missingInAdStep(step, this.facts, photos)).find(text => text !== undefined)
  }

  get hasChanges(): boolean {
    const { images = [] } = this.opened
    const isChanged = Object.entries(this.changes).some(
      ([fact, value]) => value !== this.opened[fact as keyof AdFacts],
    )
    return (
      isChanged ||
      this.photos.length !== images.length ||
      this.photos.some((photo, index) => photo !== images[index])
    )
  }

  change(changes: AdFacts): void {
    this.changes = { ...this.changes, ...changes }
  }

  addPhotos(photos: readonly Blob[]): void {
    this.photos = [...this.photos, ...photos]
  }

  removePhoto(index: number): void {
    const photo = this.photos[index]!
    this.photos = this.photos.toSpliced(index, 1)
    if (!(photo instanceof Blob)) this.removed = [...this.removed, photo]
  }

  movePhoto(from: number, to: number): void {
    const photos = moved(this.photos, from, to)
    this.photos = [...photos.filter(isSent), ...photos.filter(isNew)]
  }

  async saveAd(): Promise<ResultStatus> {
    this.progress = adBegun()
    try {
      const status = await this.send()
      if (status !== 'success') return status
      this.progress = adFinished()
      await pauseAtEnd()
      return status
    } finally {
      this.progress = undefined
    }
  }

  /** Removed photos go first, since they may stand in the way of new ones. Those come in order, after the others. */
  private async send(): Promise<ResultStatus> {
    const id = this.opened.ad_id
    for (const photo of this.removed) {
      const result = await deletePhotoAd(id, photo.image_id!)
      if (result.status !== 'success') return result.status
      this.removed = this.removed.filter(one => one !== photo)
      ads.change(id, { images: this.othersThan(photo) })
    }
    const order = this.photos.filter(isSent).flatMap(photo => photo.image_id ?? [])
    const result = await patchAd(id, this.changes, order)
    if (result.status === 'notFound') ads.remove(id)
    if (result.status !== 'success') return result.status
    ads.keep([result.data])

    const fresh = this.photos.filter(isNew)
    const { reasons } = await uploadPhotos(
      fresh,
      async photo => {
        const arrived = await postPhotoAd(id, photo)
        if (arrived.status === 'success') {
          this.photos = this.photos.map(one => (one === photo ? arrived.data : one))
          // Its first answer may have been lost, and another device may have added photos too.
          ads.change(id, { images: [...this.othersThan(arrived.data), arrived.data] })
        }
        return arrived
      },
      { inOrder: true, onTurn: index => (this.progress = adPhotoSent(index, fresh.length)) },
    )
    const [reason = 'success'] = reasons
    return reason
  }

  /** As the ad shows by now. */
  private othersThan({ image_id }: AdImage): AdImage[] {
    return (ads.get(this.opened.ad_id)?.images ?? []).filter(image => image.image_id !== image_id)
  }
}

const isNew = (photo: AdImage | Blob): photo is Blob => photo instanceof Blob
const isSent = (photo: AdImage | Blob): photo is AdImage => !isNew(photo)
