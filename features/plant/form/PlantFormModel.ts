import { makeAutoObservable } from 'mobx'
import type { KeptPlant, Plant, PlantPhoto } from '../../../model/plant.ts'
import { isValidPurchasePrice } from '../../../model/plantRules.ts'
import type { AddPlantFlow } from '../../../model/userPreferences.ts'
import { Creation, type FoundDraft } from '../../../services/Creation.ts'
import { currentUser, setPreferredAddPlantFlow } from '../../../services/currentUser.ts'
import { plantDraft } from '../../../services/drafts.ts'
import type { ApiResult, ResultStatus } from '../../../services/network/call.ts'
import { preferences } from '../../../services/preferences.ts'
import { patchPlant, postAddNewPlant, postPhotoPlant, type PlantFacts } from '../api.ts'

const plantFormSteps = {
  details_first: ['details', 'notes', 'photos'],
  photo_first: ['photos', 'details', 'notes'],
} as const satisfies Record<AddPlantFlow, string[]>

export type KnownFacts = Pick<Plant, 'name' | 'note'>

/** A new plant on its way into the collection. */
export class PlantFormModel {
  /** Nothing until the user has chosen one. */
  flow: AddPlantFlow | undefined
  private readonly creation: Creation<Plant, KeptPlant, PlantPhoto>

  constructor(known: KnownFacts = {}) {
    if (preferences.get('hasChosenAddPlantFlow')) {
      const preferred = currentUser.preferences.plants_view?.add_plant_flow
      this.flow = preferred === 'photo_first' ? preferred : 'details_first'
    }
    this.creation = new Creation(plantDraft, known, {
      make: postAddNewPlant,
      idOf: made => made.plant_id,
      change: (id, facts) => patchPlant(id, clearing(facts)),
      sendPhoto: (id, photo, isFirst) => this.sendPhoto(id, photo, isFirst && this.hasCover),
    })
    makeAutoObservable<this, 'creation'>(this, { creation: false })
  }

  /** Only what the form knows of it. */
  get plant(): Plant {
    return this.creation.facts
  }

  /** Known once it is made. */
  get plantId(): number | undefined {
    return this.creation.id
  }

  /** Those that are still to be sent, the cover first. */
  get photos(): readonly Blob[] {
    return this.creation.photos
  }

  get uploaded(): readonly PlantPhoto[] {
    return this.creation.sent
  }

  /** The first photo will be the main one, unless that has arrived already. */
  get hasCover(): boolean {
    return !this.uploaded.some(photo => photo.is_main_photo)
  }

  get hasChanges(): boolean {
    return this.creation.hasChanges
  }

  get steps() {
    return plantFormSteps[this.flow ?? 'details_first']
  }

  /** Position among the steps of the flow. */
  get position(): number {
    const steps: readonly string[] = this.steps
    return Math.max(steps.indexOf(this.creation.step ?? ''), 0)
  }

  get step() {
    return this.steps[this.position]!
  }

  get isLastStep(): boolean {
    return this.position === this.steps.length - 1
  }

  choosePlantFlow(flow: AddPlantFlow): void {
    this.flow = flow
    void preferences.set('hasChosenAddPlantFlow', true)
    void setPreferredAddPlantFlow(flow)
  }

  /** False on the first step. */
  stepBack(): boolean {
    if (this.position === 0) return false
    this.creation.stepTo(this.steps[this.position - 1]!)
    return true
  }

  stepForward(): void {
    this.creation.stepTo(this.steps[this.position + 1]!)
  }

  change(changes: Partial<Plant>): void {
    this.creation.change(changes)
  }

  setPhotos(photos: readonly Blob[]): void {
    this.creation.setPhotos(photos)
  }

  findDraft() {
    return this.creation.findDraft()
  }

  restore(draft: FoundDraft<Plant, PlantPhoto>): void {
    this.creation.restore(draft)
    if (!isValidPurchasePrice(this.plant.price_purchase)) this.change({ price_purchase: undefined })
  }

  async save(): Promise<ResultStatus> {
    return (await this.creation.save())?.status ?? 'success'
  }

  private async sendPhoto(id: number, photo: Blob, isCover: boolean): Promise<ApiResult<PlantPhoto>> {
    const result = await postPhotoPlant(id, photo, isCover)
    if (result.status !== 'success') return result
    // The backend marks whichever comes first; the cover may still be missing.
    return { ...result, data: { ...result.data, is_main_photo: isCover } }
  }
}

/** What is missing is cleared, where a change would else leave it as it was. */
export const clearing = (facts: PlantFacts): PlantFacts =>
  Object.fromEntries(
    Object.entries(facts).map(([key, value]) => [key, value ?? (key === 'is_variegated' ? false : null)]),
  )
