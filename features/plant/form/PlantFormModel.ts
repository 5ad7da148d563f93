import { makeAutoObservable, observableRef } from 'mobx'
import type { Plant, PlantPhoto } from '../../../model/plant.ts'
import { isValidPurchasePrice } from '../../../model/plantRules.ts'
import type { AddPlantFlow } from '../../../model/userPreferences.ts'
import { randomText } from '../../../platform/random.ts'
import { currentUser, setPreferredAddPlantFlow } from '../../../services/currentUser.ts'
import { plantDraft } from '../../../services/drafts.ts'
import type { ResultStatus } from '../../../services/network/call.ts'
import { preferences } from '../../../services/preferences.ts'
import { uploadPhotos } from '../../../services/uploads.ts'
import { patchPlant, postAddNewPlant, postPhotoPlant, type PlantFacts } from '../api.ts'

const plantFormSteps = {
  details_first: ['details', 'notes', 'photos'],
  photo_first: ['photos', 'details', 'notes'],
} as const satisfies Record<AddPlantFlow, string[]>

type FoundDraft = NonNullable<Awaited<ReturnType<typeof plantDraft.find>>>

export type KnownFacts = Pick<Plant, 'name' | 'note'>

/** A new plant on its way into the collection. */
export class PlantFormModel {
  /** With its id once it is made, and with the photos that have arrived. */
  plant: Plant
  /** Those that are still to be sent, the cover first. */
  photos: readonly Blob[] = []
  /** Nothing until the user has chosen one. */
  flow: AddPlantFlow | undefined
  /** Position among the steps of the flow. */
  position = 0
  hasChanges = false
  /** Marks all tries to make the plant, so that it is made once. */
  private key: string | undefined
  /** The names of all facts that were changed after they were sent. The others may have been changed elsewhere. */
  private changed = new Set<string>()
  private wasDraftAsked = false

  constructor(known: KnownFacts = {}) {
    this.plant = known
    if (preferences.get('hasChosenAddPlantFlow')) {
      const preferred = currentUser.preferences.plants_view?.add_plant_flow
      this.flow = preferred === 'photo_first' ? preferred : 'details_first'
    }
    makeAutoObservable<this, 'key' | 'changed' | 'wasDraftAsked'>(this, {
      plant: observableRef,
      photos: observableRef,
      key: false,
      changed: false,
      wasDraftAsked: false,
    })
  }

  get steps() {
    return plantFormSteps[this.flow ?? 'details_first']
  }

  get step() {
    return this.steps[this.position]!
  }

  get isLastStep(): boolean {
    return this.position === this.steps.length - 1
  }

  get uploaded(): readonly PlantPhoto[] {
    return this.plant.photos ?? []
  }

  /** The first photo will be the main one, unless that has arrived already. */
  get hasCover(): boolean {
    return !this.uploaded.some(photo => photo.is_main_photo)
  }

  choosePlantFlow(flow: AddPlantFlow): void {
    this.flow = flow
    void preferences.set('hasChosenAddPlantFlow', true)
    void setPreferredAddPlantFlow(flow)
  }

  /** False on the first step. */
  stepBack(): boolean {
    if (this.position === 0) return false
    this.stepTo(this.position - 1)
    return true
  }

  stepForward(): void {
    this.stepTo(this.position + 1)
  }

  change(changes: Partial<Plant>): void {
    this.plant = { ...this.plant, ...changes }
    if (this.key) for (const fact in changes) this.changed.add(fact)
    this.hasChanges = true
    this.keepDraft()
  }

  setPhotos(photos: readonly Blob[]): void {
    this.photos = photos
    this.hasChanges = true
    // Unlike a text, they would take too long once the app is being closed.
    void this.keepDraftNow()
  }

  /** What an earlier visit left. The form asks for it once. */
  async findDraft(): Promise<FoundDraft | undefined> {
    if (this.wasDraftAsked) return undefined
    this.wasDraftAsked = true
    return plantDraft.find()
  }

  restore({ value: { model, key, changed, step }, photos }: FoundDraft): void {
    const price_purchase = isValidPurchasePrice(model.price_purchase) ? model.price_purchase : undefined
    this.plant = { ...model, price_purchase }
    this.photos = photos
    this.key = key
    this.changed = new Set(changed)
    const steps: readonly string[] = this.steps
    this.position = Math.max(steps.indexOf(step ?? ''), 0)
    this.hasChanges = true
    // What was typed before the question may have taken its place.
    this.keepDraft()
  }

  /** Makes the plant and sends its photos. After a failure it goes on with what is missing. */
  async save(): Promise<ResultStatus> {
    const status = await this.sendFacts()
    if (status !== 'success') return status
    const { reasons } = await uploadPhotos(this.photos, (photo, index) => this.sendPhoto(photo, index === 0))
    const [reason] = reasons
    if (reason) return reason
    this.hasChanges = false
    await plantDraft.clear()
    return 'success'
  }

  private async sendFacts(): Promise<ResultStatus> {
    const isRepeat = this.key !== undefined
    this.key ??= randomText()
    if (this.plant.plant_id === undefined) {
      await this.keepDraftNow()
      const made = await postAddNewPlant(this.facts, this.key)
      if (made.status !== 'success') return made.status
      this.plant = { ...this.plant, plant_id: made.data.plant_id }
      await this.keepDraftNow()
    }
    if (!isRepeat) return 'success'
    // An earlier try may have made it, with the facts of that time.
    const changes = Object.entries(this.facts).filter(([fact]) => this.changed.has(fact))
    const { status } = await patchPlant(this.plant.plant_id!, clearing(Object.fromEntries(changes)))
    if (status === 'success') {
      this.changed.clear()
      this.keepDraft()
    }
    if (status !== 'notFound') return status
    // It was deleted since.
    this.key = undefined
    this.changed.clear()
    this.plant = { ...this.plant, plant_id: undefined, photos: undefined }
    return this.sendFacts()
  }

  private async sendPhoto(photo: Blob, isFirst: boolean) {
    const isCover = isFirst && this.hasCover
    const result = await postPhotoPlant(this.plant.plant_id!, photo, isCover)
    if (result.status === 'success') {
      // The backend marks whichever comes first; the cover may still be missing.
      const arrived = { ...result.data, is_main_photo: isCover }
      this.plant = { ...this.plant, photos: [...this.uploaded, arrived] }
      this.photos = this.photos.filter(one => one !== photo)
      await this.keepDraftNow()
    }
    return result
  }

  private stepTo(position: number) {
    this.position = position
    if (this.hasChanges) this.keepDraft()
  }

  private get facts(): PlantFacts {
    const { plant } = this
    return {
      name: plant.name,
      variety: plant.variety,
      custom_identifier: plant.custom_identifier,
      is_variegated: plant.is_variegated,
      note: plant.note,
      public_note: plant.public_note,
      date_boarding: plant.date_boarding,
      date_purchase: plant.date_purchase,
      price_purchase: plant.price_purchase,
      purchase_location_lat: plant.purchase_location_lat,
      purchase_location_lon: plant.purchase_location_lon,
    }
  }

  private keepDraft() {
    const { plant: model, key, changed, step } = this
    plantDraft.keep({ model, key, changed: [...changed], step }, this.photos)
  }

  private keepDraftNow() {
    this.keepDraft()
    return plantDraft.saveNow()
  }
}

/** What is missing is cleared, where a change would else leave it as it was. */
export const clearing = (facts: PlantFacts): PlantFacts =>
  Object.fromEntries(
    Object.entries(facts).map(([key, value]) => [key, value ?? (key === 'is_variegated' ? false : null)]),
  )
