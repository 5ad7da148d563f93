/*
 * Fetches the bytes of a photo and either saves it with a caption in its corner or shares it
 * without one. The caption is laid out as an element over the photo and drawn by `drawPicture`, so
 * the browser itself breaks a long name into lines.
 */
import { within } from '../../../model/numbers.ts'
import { savePicture } from '../../../platform/gallery.ts'
import { share } from '../../../platform/share.ts'
import { imageBytes } from '../../../services/images.ts'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { drawPicture } from './drawPicture.tsx'

/** Whose photo it is, as a saved one tells. */
export interface PhotoStamp {
  name?: string | undefined
  id?: number | undefined
}

/** Puts a photo among those of the device, with its owner in the corner. */
export async function saveViewedPhotoWithStamp(address: string, stamp: PhotoStamp = {}): Promise<void> {
  const photo = await imageBytes(address)
  if (!photo) return tellFailure({ status: 'noConnection' })
  try {
    // Stamping and saving share one `try`: whichever fails, the same notice tells of it.
    await savePicture(await stampPhotoCaption(photo, stamp), `frondaria_${Date.now()}`)
    showNotice('photo_saved_success')
  } catch (error) {
    console.log(`❌ photo: ${error}`)
    showNotice('photo_save_error', 'error')
  }
}

export async function shareViewedPhoto(address: string): Promise<void> {
  const photo = await imageBytes(address)
  if (!photo) return tellFailure({ status: 'noConnection' })
  // "image/jpeg" gives the ending "jpeg".
  const extension = photo.type.replace('image/', '')
  const file = new File([photo], `frondaria_${Date.now()}.${extension}`, { type: photo.type })
  if (!(await share({ files: [file] }))) showNotice('alert_error')
}

/** Draws the caption into the lower right corner. A photo of nobody stays as it is. */
export async function stampPhotoCaption(photo: Blob, { name, id }: PhotoStamp): Promise<Blob> {
  const title = name?.trim()
  // A name of mere spaces counts as none, but an id of 0 counts as an id.
  if (!title && id === undefined) return photo
  // Decoded for its size alone, and closed at once to free the memory.
  const picture = await createImageBitmap(photo)
  const { width, height } = picture
  picture.close()
  const source = URL.createObjectURL(photo)
  const short = Math.min(width, height)
  // Measured by the shorter side, within limits: 300 gives 12, raised to 16, and 3000 gives 120,
  // lowered to 72.
  const margin = within(0.04 * short, 16, 72)
  const stamped = (
    <div className="relative" style={{ height }}>
      <img src={source} alt="" className="size-full" />
      <div
        className="absolute text-right font-semibold wrap-anywhere text-white [text-shadow:0_1px_8px_rgb(0_0_0/0.8)]"
        style={{ right: margin, bottom: margin, maxWidth: width * 0.7, lineHeight: 1.2 }}
      >
        {title && (
          <p
            className="font-oswald font-medium"
            style={{ fontSize: within(0.032 * short, 18, 56), lineHeight: 1.15 }}
          >
            {title}
          </p>
        )}
        {id !== undefined && (
          <p className="opacity-92" style={{ fontSize: within(0.024 * short, 14, 40) }}>
            {textOf('save_photo_stamp_id', { id })}
          </p>
        )}
        <p className="opacity-85" style={{ fontSize: within(0.02 * short, 12, 32) }}>
          {textOf('report_was_generated_in_the_app')}
        </p>
      </div>
    </div>
  )
  try {
    // One CSS pixel for each pixel of the photo, so the size stays the same. The `await` matters:
    // without it `finally` would revoke the address before the photo has been loaded from it.
    return await drawPicture(stamped, { width, scale: 1 })
  } finally {
    URL.revokeObjectURL(source)
  }
}
