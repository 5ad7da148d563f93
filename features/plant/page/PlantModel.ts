import { makeAutoObservable, observableRef } from 'mobx'
import type { Plant } from '../../../model/plant.ts'
import type { CommunityPost } from '../../../model/post.ts'
import type { UserProfile } from '../../../model/user.ts'
import { currentUser } from '../../../services/currentUser.ts'
import type { ApiResult } from '../../../services/network/call.ts'
import { turn } from '../../../services/optimistic.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { plants } from '../../../services/plants.ts'
import { posts } from '../../../services/posts.ts'
import { PagedList } from '../../../services/PagedList.ts'
import { albums } from '../../../services/albums.ts'
import { getUserProfileInfo } from '../../profile/api.ts'
import {
  deletePlant,
  getInfoPlantID,
  getPlantPosts,
  getPriUserIDByPlantID,
  getUserPlantInfo,
  patchPlant,
} from '../api.ts'
import { PlantPhotoAlbumModel } from '../photos/PlantPhotoAlbumModel.ts'
import { RelatedPlants } from './RelatedPlants.ts'

/** What the opener of a plant's page knows of it. It shows at once. */
export interface OpenedPlant {
  plantId: number
  ownerId?: number | undefined
  plant?: Plant | undefined
}

/** A plant with what its page shows around it. */
export class PlantModel {
  readonly plantId: number
  readonly related: RelatedPlants
  readonly photos: PlantPhotoAlbumModel
  /** The newest posts about it. */
  readonly plantPosts: PagedList<CommunityPost>
  ownerId: number | undefined
  /** Of another's plant. */
  owner: UserProfile | undefined = undefined
  /** False while only a part of the plant is known: no count is wrong then, and nobody asked to add what is there. */
  isWhole: boolean
  /** Its owner shows it to nobody, or there is none. */
  private isHidden = false
  /** The last load got no answer. */
  hasFailed = false
  /** As it was opened or loaded; an own plant is shown as the store has it. */
  private record: Plant | undefined
  /** It was deleted here, and its page is about to close. */
  private isClosing = false
  private hasStarted = false

  constructor({ plantId, ownerId, plant }: OpenedPlant) {
    this.plantId = plantId
    this.record = plant
    this.ownerId = ownerId ?? plant?.pri_user_id ?? (plants.get(plantId) && currentUser.id)
    this.related = new RelatedPlants(plantId)
    this.photos = new PlantPhotoAlbumModel(plantId, {
      isOwn: () => this.isOwnPlant,
      known: () => this.record?.photos ?? [],
      stamp: () => ({ name: this.owner?.username, id: this.ownerId }),
    })
    this.plantPosts = new PagedList(page => getPlantPosts(plantId, page, 3), posts)
    this.isWhole = this.isOwnPlant && plants.get(plantId) !== undefined
    makeAutoObservable<this, 'record' | 'hasStarted'>(this, {
      plantId: false,
      related: false,
      photos: false,
      plantPosts: false,
      record: observableRef,
      owner: observableRef,
      hasStarted: false,
    })
  }

  get plant(): Plant | undefined {
    const plant = plants.get(this.plantId) ?? this.record
    return plant && plantCounters.over({ ...plant, plant_id: this.plantId })
  }

  get isOwnPlant(): boolean {
    return this.ownerId !== undefined && this.ownerId === currentUser.id
  }

  get isArchived(): boolean {
    return this.plant?.is_active === false
  }

  /** With its tile, so that its photo has nowhere to fly back to. */
  get isDeleted(): boolean {
    return this.isOwnPlant && this.isWhole && plants.get(this.plantId) === undefined
  }

  /** There is nothing to show. Until its page has closed, a plant that was deleted there shows as it was. */
  get isUnavailable(): boolean {
    return this.isHidden || (this.isDeleted && !this.isClosing)
  }

  /** It loads by itself only once, however often the page comes into view. */
  start(): void {
    if (this.hasStarted) return
    this.hasStarted = true
    void this.reloadPlant()
  }

  /** False when there was no answer. That the plant isn't to be seen is one. */
  async reloadPlant(): Promise<boolean> {
    this.hasFailed = false
    const keepCounters = plantCounters.ask()
    const loading = this.load()
    void this.related.load()
    void this.plantPosts.refresh()
    const result = await loading
    if (result.status === 'success') {
      this.record = result.data
      this.isWhole = true
      keepCounters([result.data])
    }
    this.isHidden = result.status === 'notFound' || result.status === 'closedProfile'
    this.hasFailed = result.status !== 'success' && !this.isHidden
    return !this.hasFailed
  }

  /** Moves it to the archive or back. */
  toggleArchive(): Promise<ApiResult<Plant> | undefined> {
    const { plantId, isArchived } = this
    return turn(
      `archive of plant ${plantId}`,
      isArchived,
      is_active => plants.change(plantId, { is_active }),
      is_active => patchPlant(plantId, { is_active }),
    )
  }

  async delete(): Promise<ApiResult> {
    this.record = this.plant
    this.isClosing = true
    const result = await deletePlant(this.plantId)
    this.isClosing = result.status === 'success'
    return result
  }

  private async load(): Promise<ApiResult<Plant>> {
    if (this.ownerId === undefined) {
      const found = await getPriUserIDByPlantID(this.plantId)
      if (found.status !== 'success') return found
      this.ownerId = found.data.owner_pri_user_id
      if (this.ownerId === undefined) return { status: 'notFound' }
    }
    if (this.isOwnPlant) {
      void albums.refresh()
      return getInfoPlantID(this.plantId)
    }
    void this.loadOwner(this.ownerId)
    return getUserPlantInfo(this.ownerId, this.plantId)
  }

  private async loadOwner(id: number) {
    const result = await getUserProfileInfo(id)
    if (result.status === 'success') this.owner = result.data.user
  }
}
