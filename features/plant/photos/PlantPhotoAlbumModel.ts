import { makeAutoObservable, observable } from 'mobx'
import type { PlantPhoto } from '../../../model/plant.ts'
import { sortPlantPhotosNewestFirst } from '../../../model/plantRules.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { photoUploads } from '../../../services/drafts.ts'
import type { ApiFailure } from '../../../services/network/call.ts'
import { plants } from '../../../services/plants.ts'
import { onSignOut } from '../../../services/session.ts'
import { photoKey, uploadPhotos } from '../../../services/uploads.ts'
import type { PhotoStamp } from '../../export/pictures/viewedPhoto.tsx'
import { postPhotoPlant } from '../api.ts'
import type { GalleryPhoto, PhotoUpload } from '../../../ui/pictures/galleryPhoto.ts'

/** What the backend doesn't have yet of each plant's photos. It outlives the page of the plant and the app. */
const uploads = observable.map<number, readonly PhotoUpload[]>([], { deep: false })
onSignOut(() => uploads.clear())
void restoreUploads()

interface AlbumOwner {
  isOwn?(): boolean
  /** Photos that show while the user's own plant isn't loaded, and all that others show. */
  known?(): readonly PlantPhoto[]
  stamp?(): PhotoStamp
}

/** The photos of one plant. */
export class PlantPhotoAlbumModel {
  readonly plantId: number
  private readonly owner: AlbumOwner

  constructor(plantId: number, owner: AlbumOwner = {}) {
    this.plantId = plantId
    this.owner = owner
    makeAutoObservable<this, 'owner'>(this, { plantId: false, owner: false })
  }

  get isOwn(): boolean {
    return this.owner.isOwn?.() ?? true
  }

  /** Whose photos they are, as saved ones tell. */
  get stamp(): PhotoStamp | undefined {
    return this.isOwn ? { name: currentUser.profile.username, id: currentUser.id } : this.owner.stamp?.()
  }

  /** The user's own plant has loaded. */
  get canChange(): boolean {
    return plants.get(this.plantId) !== undefined
  }

  get isUploading(): boolean {
    return this.uploads.some(photo => !photo.hasFailed)
  }

  /** The newest first, those on their way before them. */
  get photos(): GalleryPhoto[] {
    const own = plants.get(this.plantId)
    const photos = own ? own.photos : this.owner.known?.()
    return [...this.uploads, ...sortPlantPhotosNewestFirst(photos ?? [])]
  }

  get placesLeft(): number {
    return Math.max(0, appConfig.maxPhotosPerPlant - this.photos.length)
  }

  private get uploads(): readonly PhotoUpload[] {
    return uploads.get(this.plantId) ?? []
  }

  /** Sends photos one after another, and answers why some of them are missing. They wait for another try. */
  async upload(files: readonly Blob[]): Promise<ApiFailure['status'] | undefined> {
    if (this.isUploading || files.length === 0) return undefined
    const before = this.uploads.filter(photo => !files.includes(photo.file))
    this.keep([...files.map(file => ({ file })), ...before])
    const { reasons } = await uploadPhotos(files, async file => {
      const result = await postPhotoPlant(this.plantId, file, false)
      if (result.status === 'success') this.discard(file)
      return result
    })
    // The plant was deleted, or its owner has signed out.
    if (!this.canChange) {
      this.keep([])
      return undefined
    }
    this.keep(this.uploads.map(({ file }) => ({ file, hasFailed: true })))
    return reasons.has('maxPhotosReached') ? 'maxPhotosReached' : [...reasons][0]
  }

  /** Tries all again that failed. */
  retry(): Promise<ApiFailure['status'] | undefined> {
    return this.upload(this.uploads.map(photo => photo.file))
  }

  /** Gives up a file whose upload failed. */
  discard(file: Blob): void {
    this.keep(this.uploads.filter(photo => photo.file !== file))
  }

  private keep(photos: readonly PhotoUpload[]) {
    if (photos.length > 0) uploads.set(this.plantId, photos)
    else uploads.delete(this.plantId)
    storeUploads()
  }
}

function storeUploads() {
  const files = [...uploads.values()].flat().map(({ file }) => file)
  const plants = [...uploads].map(([plant_id, photos]) => ({
    plant_id,
    photos: photos.map(({ file }) => photoKey(file)),
  }))
  photoUploads.keep({ plants }, files)
  void photoUploads.saveNow()
}

async function restoreUploads() {
  const found = await photoUploads.find()
  if (!found) return
  for (const { plant_id, photos } of found.value.plants) {
    const files = found.photos.filter(file => photos.includes(photoKey(file)))
    uploads.set(
      plant_id,
      files.map(file => ({ file, hasFailed: true })),
    )
  }
}
