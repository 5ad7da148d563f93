import { makeAutoObservable, observableRef } from 'mobx'
import type { PlantPhoto } from '../../../model/plant.ts'
import { sortPlantPhotosNewestFirst } from '../../../model/plantRules.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { plants } from '../../../services/plants.ts'
import { uploadPhotos } from '../../../services/uploads.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showAddPhotoSheet } from '../../../ui/alerts/choosePhotos.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { postPhotoPlant } from '../api.ts'
import type { GalleryPhoto } from './galleryPhoto.ts'

/** The photos of one plant. Its uploads go on when the page is left. */
export class PlantPhotoAlbumModel {
  isUploading = false
  /** Picked files that the backend doesn't have yet. */
  private files: readonly Blob[] = []
  private failed: readonly Blob[] = []

  readonly plantId: number
  private readonly others: () => readonly PlantPhoto[]

  constructor(plantId: number, others: () => readonly PlantPhoto[] = () => []) {
    this.plantId = plantId
    this.others = others
    makeAutoObservable<this, 'files' | 'failed' | 'others'>(this, {
      plantId: false,
      others: false,
      files: observableRef,
      failed: observableRef,
    })
  }

  get isOwn(): boolean {
    return plants.get(this.plantId) !== undefined
  }

  /** The newest first, those on their way before them. */
  get photos(): GalleryPhoto[] {
    const own = plants.get(this.plantId)
    return [
      ...this.files.map(file => ({ file, hasFailed: this.failed.includes(file) })),
      ...sortPlantPhotosNewestFirst(own ? (own.photos ?? []) : this.others()),
    ]
  }

  get placesLeft(): number {
    return Math.max(0, appConfig.maxPhotosPerPlant - this.photos.length)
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
    await this.upload(this.failed)
  }

  /** Gives up a file whose upload failed. */
  discard(file: Blob): void {
    this.files = this.files.filter(one => one !== file)
    this.failed = this.failed.filter(one => one !== file)
  }

  private async upload(files: readonly Blob[]): Promise<void> {
    if (this.isUploading || files.length === 0) return
    this.isUploading = true
    this.files = [...new Set([...files, ...this.files])]
    this.failed = this.failed.filter(file => !files.includes(file))
    const { missing, reasons } = await uploadPhotos(files, async file => {
      const result = await postPhotoPlant(this.plantId, file, false)
      if (result.status === 'success') this.discard(file)
      return result
    })
    this.finish(missing)
    if (reasons.has('maxPhotosReached')) this.tellLimit()
    else if (missing.length > 0) showNotice('alert_error')
  }

  private finish(missing: readonly Blob[]) {
    this.failed = [...this.failed, ...missing]
    this.isUploading = false
  }

  private tellLimit() {
    void showCustomAlert(textOf('max_limit_photos', appConfig.maxPhotosPerPlant), {
      buttons: ['good_alert_button'],
    })
  }
}
