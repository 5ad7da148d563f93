import { makeAutoObservable, observable } from 'mobx'
import type { PlantPhoto } from '../../../model/plant.ts'
import { sortPlantPhotosNewestFirst } from '../../../model/plantRules.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { photoUploads } from '../../../services/drafts.ts'
import { plants } from '../../../services/plants.ts'
import { onSignOut } from '../../../services/session.ts'
import { photoKey, uploadPhotos } from '../../../services/uploads.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showAddPhotoSheet } from '../../../ui/alerts/choosePhotos.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { postPhotoPlant } from '../api.ts'
import type { GalleryPhoto, PhotoUpload } from '../../../ui/pictures/galleryPhoto.ts'

/** What the backend doesn't have yet of each plant's photos. It outlives the page of the plant and the app. */
const uploads = observable.map<number, readonly PhotoUpload[]>([], { deep: false })
onSignOut(() => uploads.clear())
void restoreUploads()

/** The photos of one plant. */
export class PlantPhotoAlbumModel {
  readonly plantId: number
  private readonly others: () => readonly PlantPhoto[]

  constructor(plantId: number, others: () => readonly PlantPhoto[] = () => []) {
    this.plantId = plantId
    this.others = others
    makeAutoObservable<this, 'others'>(this, { plantId: false, others: false })
  }

  get isOwn(): boolean {
    return plants.get(this.plantId) !== undefined
  }

  get isUploading(): boolean {
    return this.uploads.some(photo => !photo.hasFailed)
  }

  /** The newest first, those on their way before them. */
  get photos(): GalleryPhoto[] {
    const own = plants.get(this.plantId)
    return [...this.uploads, ...sortPlantPhotosNewestFirst(own ? (own.photos ?? []) : this.others())]
  }

  get placesLeft(): number {
    return Math.max(0, appConfig.maxPhotosPerPlant - this.photos.length)
  }

  private get uploads(): readonly PhotoUpload[] {
    return uploads.get(this.plantId) ?? []
  }

  /** Asks for photos and uploads them one after another. */
  async add(): Promise<void> {
    if (this.isUploading) return
    if (this.placesLeft === 0) return this.tellLimit()
    const picked = await showAddPhotoSheet(this.placesLeft)
    await this.upload(picked.slice(0, this.placesLeft))
  }

  /** Tries all again that failed. */
  async retry(): Promise<void> {
    await this.upload(this.uploads.map(photo => photo.file))
  }

  /** Gives up a file whose upload failed. */
  discard(file: Blob): void {
    this.keep(this.uploads.filter(photo => photo.file !== file))
  }

  private async upload(files: readonly Blob[]): Promise<void> {
    if (this.isUploading || files.length === 0) return
    const before = this.uploads.filter(photo => !files.includes(photo.file))
    this.keep([...files.map(file => ({ file })), ...before])
    const { missing, reasons } = await uploadPhotos(files, async file => {
      const result = await postPhotoPlant(this.plantId, file, false)
      if (result.status === 'success') this.discard(file)
      return result
    })
    // The plant was deleted, or its owner has signed out.
    if (!this.isOwn) return this.keep([])
    this.keep(this.uploads.map(({ file }) => ({ file, hasFailed: true })))
    if (reasons.has('maxPhotosReached')) this.tellLimit()
    else if (missing.length > 0) showNotice('alert_error')
  }

  private keep(photos: readonly PhotoUpload[]) {
    if (photos.length > 0) uploads.set(this.plantId, photos)
    else uploads.delete(this.plantId)
    storeUploads()
  }

  private tellLimit() {
    void showCustomAlert(textOf('max_limit_photos', appConfig.maxPhotosPerPlant), {
      buttons: ['good_alert_button'],
    })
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
