import type { PlantPhoto } from '../../model/plant.ts'
import { photoKey } from '../../services/uploads.ts'

/** A photo that was picked here, and that the backend doesn't have yet. */
export interface PhotoUpload {
  file: Blob
  /** Its upload can be tried again. */
  hasFailed?: boolean
}

/** A photo as albums and the viewer show it. */
export interface GalleryPhoto extends PlantPhoto, Partial<PhotoUpload> {}

/** Tells a photo from all others, and lets it fly from its tile into the viewer. */
export function photoHeroTag({ photo_id, file, photo_url, photo_url_small }: GalleryPhoto): string {
  if (photo_id !== undefined) return `photo_album_${photo_id}`
  if (file) return `photo_album_local_${photoKey(file)}`
  return `photo_album_${CSS.escape(photo_url ?? photo_url_small ?? '')}`
}
