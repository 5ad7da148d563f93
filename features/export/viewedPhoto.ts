/*
 * Fetches the bytes of a photo and either saves it with a caption or shares it as it came. The
 * caption is written straight onto a canvas that has the size of the photo, from the lowest line
 * upwards, after the photo itself has been painted.
 */
import { savePicture } from '../../platform/gallery.ts'
import { share } from '../../platform/share.ts'
import { imageBytes } from '../../services/images.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { textOf } from '../../ui/texts/texts.ts'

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
    await savePicture(await stampPhotoCaption(photo, stamp), `frondaria_${Date.now()}`)
    showNotice('photo_saved_success')
  } catch (error) {
    console.log(`Ошибка при сохранении фото: ${error}`)
    showNotice('photo_save_error', 'error')
  }
}

export async function shareViewedPhoto(address: string): Promise<void> {
  const photo = await imageBytes(address)
  if (!photo) return tellFailure({ status: 'noConnection' })
  const extension = photo.type.replace('image/', '')
  const file = new File([photo], `frondaria_${Date.now()}.${extension}`, { type: photo.type })
  if (!(await share({ files: [file] }))) showNotice('alert_error')
}

/** Draws the caption into the lower right corner. A photo of nobody stays as it is. */
export async function stampPhotoCaption(photo: Blob, { name, id }: PhotoStamp): Promise<Blob> {
  const title = name?.trim()
  if (!title && id === undefined) return photo
  const picture = await createImageBitmap(photo)
  const { width, height } = picture
  const short = Math.min(width, height)
  // A share of the shorter side, held between two limits: for a photo of 400 by 300 the title
  // would get 9.6 pixels and is raised to 18.
  const within = (share: number, least: number, most: number) =>
    Math.min(most, Math.max(least, short * share))
  // From top to bottom. The `*` in a font gives way to the size, `space` is the line height as a
  // multiple of it, and `light` is the opacity. A missing name or id leaves a falsy text.
  const lines = [
    { text: title, font: '500 *px "Oswald Variable"', size: within(0.032, 18, 56), space: 1.15, light: 1 },
    {
      text: id !== undefined && textOf('save_photo_stamp_id', { id }),
      font: '600 *px "Manrope Variable"',
      size: within(0.024, 14, 40),
      space: 1.2,
      light: 0.92,
    },
    {
      text: textOf('report_was_generated_in_the_app'),
      font: '600 *px "Manrope Variable"',
      size: within(0.02, 12, 32),
      space: 1.2,
      light: 0.85,
    },
  ]

  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')!
  context.drawImage(picture, 0, 0)
  // Only after it has been drawn, as a closed bitmap can't be.
  picture.close()
  context.textAlign = 'right'
  context.textBaseline = 'middle'
  // Set after the photo is on the canvas, so that the shadow falls from the text alone.
  context.shadowColor = 'rgb(0 0 0 / 0.8)'
  context.shadowBlur = 8
  context.shadowOffsetY = 1
  const margin = within(0.04, 16, 72)
  let bottom = height - margin
  // Begins with the lowest line, and skipped ones leave no gap, as `bottom` moves only for what is
  // drawn. At a height of 300 it starts at 284; the last line takes 12 * 1.2 = 14.4, so its middle
  // lies at 276.8 and the next one ends at 269.6.
  for (const { text, font, size, space, light } of lines.reverse()) {
    if (!text) continue
    context.font = font.replace('*', String(size))
    // A canvas doesn't wait for them.
    await document.fonts.load(context.font, text)
    context.fillStyle = `rgb(255 255 255 / ${light})`
    // The last argument is the greatest width: a longer text is squeezed into it, not broken into
    // lines.
    context.fillText(text, width - margin, bottom - (size * space) / 2, width * 0.7)
    bottom -= size * space
  }
  // Without a type this gives a PNG, whatever the photo was.
  return canvas.convertToBlob()
}
