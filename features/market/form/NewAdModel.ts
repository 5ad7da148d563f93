import { makeAutoObservable, observableRef } from 'mobx'
import type { AdFacts, AdImage, MarketAd } from '../../../model/market.ts'
import { Creation, type FoundDraft } from '../../../services/Creation.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { adDraft } from '../../../services/drafts.ts'
import type { ApiResult, ResultStatus } from '../../../services/network/call.ts'
import { ownAds } from '../ads.ts'
import { getAd, patchAd, postAddNewAd, postPhotoAd } from '../api.ts'
import { adFormSteps, missingInAdStep, type AdFormStep } from './adFormSteps.ts'
import { adBegun, adFinished, adPhotoSent, pauseAtEnd, type AdProgress } from './progress.ts'

/** What is known of an ad before its form is seen, as of a plant that is for sale. */
export interface KnownAd {
  ad?: AdFacts | undefined
  photos?: readonly Blob[] | undefined
}

/** A new ad. Whatever fails, trying again goes on where it stopped. */
export class NewAdModel {
  progress: AdProgress | undefined = undefined
  /** As it was published, perhaps without some of its photos. */
  ad: MarketAd | undefined = undefined
  private readonly creation: Creation<AdFacts, MarketAd, AdImage>
  /** The draft of another ad stays as it is, unless the user puts this one in its place. */
  private readonly hasDraft: boolean

  constructor({ ad, photos = [] }: KnownAd = {}) {
    this.hasDraft = !ad
    const usual: AdFacts = { deal_type: 'sell', currency: currentUser.preferences.app?.currency }
    this.creation = new Creation<AdFacts, MarketAd, AdImage>(
      ad ? undefined : adDraft,
      { ...usual, ...ad },
      {
        make: async (facts, key) => this.take(await postAddNewAd(facts, key)),
        idOf: made => made.ad_id,
        change: async (id, changes) => this.take(await sendChanges(id, changes)),
        sendPhoto: (id, photo) => this.sendPhoto(id, photo),
        inOrder: true,
      },
    )
    this.creation.photos = photos
    makeAutoObservable<this, 'creation' | 'hasDraft'>(
      this,
      { progress: observableRef, ad: observableRef, creation: false, hasDraft: false },
      { autoBind: true },
    )
  }

  get facts(): AdFacts {
    return this.creation.facts
  }

  /** Those that are still to be sent. */
  get photos(): readonly Blob[] {
    return this.creation.photos
  }

  get sent(): readonly AdImage[] {
    return this.creation.sent
  }

  get hasChanges(): boolean {
    return this.creation.hasChanges
  }

  get position(): number {
    return Math.max(adFormSteps.indexOf(this.creation.step as AdFormStep), 0)
  }

  get step(): AdFormStep {
    return adFormSteps[this.position]!
  }

  get isLastStep(): boolean {
    return this.position === adFormSteps.length - 1
  }

  get missing() {
    return missingInAdStep(this.step, this.facts, this.photos.length + this.sent.length)
  }

  /** False on the first step. */
  stepBack(): boolean {
    if (this.position === 0) return false
    this.creation.stepTo(adFormSteps[this.position - 1]!)
    return true
  }

  stepForward(): void {
    this.creation.stepTo(adFormSteps[this.position + 1]!)
  }

  change(changes: AdFacts): void {
    this.creation.change(changes)
  }

  setPhotos(photos: readonly Blob[]): void {
    this.creation.setPhotos(photos)
  }

  findDraft(): Promise<FoundDraft<AdFacts, AdImage> | undefined> {
    return this.creation.findDraft()
  }

  restore(draft: FoundDraft<AdFacts, AdImage>): void {
    this.creation.restore(draft)
  }

  /** What the question asks for on leaving: to keep the ad for another day, or to forget it. */
  get keeping() {
    return {
      saveNow: () => this.creation.keepIn(adDraft),
      clear: async () => !this.hasDraft || adDraft.clear(),
    }
  }

  async saveAd(): Promise<ResultStatus> {
    this.progress = adBegun()
    try {
      const failure = await this.creation.save()
      if (failure) return failure.status
      this.progress = adFinished()
      await pauseAtEnd()
      return 'success'
    } finally {
      this.progress = undefined
    }
  }

  /** Puts it before the user's other ads. */
  show(): void {
    if (this.ad) ownAds.add(this.ad)
  }

  private async sendPhoto(id: number, photo: Blob): Promise<ApiResult<AdImage>> {
    const { sent, photos } = this
    this.progress = adPhotoSent(sent.length, sent.length + photos.length)
    const result = await postPhotoAd(id, photo)
    if (result.status === 'success' && this.ad) {
      // Its first answer may have been lost.
      const others = this.ad.images?.filter(image => image.image_id !== result.data.image_id) ?? []
      this.ad = { ...this.ad, images: [...others, result.data] }
    }
    return result
  }

  private take(result: ApiResult<MarketAd>) {
    if (result.status === 'success') this.ad = result.data
    return result
  }
}

/** Perhaps nothing was changed since the first try. */
async function sendChanges(id: number, changes: AdFacts): Promise<ApiResult<MarketAd>> {
  if (Object.keys(changes).length > 0) return patchAd(id, changes)
  const result = await getAd(id)
  return result.status === 'success' ? { ...result, data: result.data.ad } : result
}
