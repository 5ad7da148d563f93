import { toJpeg } from '../../../platform/jpeg.ts'
import type { Size, View } from '../../../ui/pictures/makeZoomable.ts'

/** What is seen in the window, as a JPEG. Nothing when the picture can't be read. */
export function cropAvatar(picture: Blob, size: Size, view: View, windowSide: number) {
  const { left, top, side } = visibleSquare(size, view, windowSide)
  return toJpeg(picture, { longest: 1080, quality: 85, part: { left, top, width: side, height: side } })
}

/** In pixels of the picture, which covers the window while its scale is 1. */
export function visibleSquare({ width, height }: Size, { scale, x, y }: View, windowSide: number) {
  const cover = windowSide / Math.min(width, height)
  const start = (length: number, moved: number) =>
    Math.max(0, Math.round(((length * cover - windowSide) / 2 - moved / scale) / cover))
  const left = start(width, x)
  const top = start(height, y)
  return { left, top, side: Math.min(Math.round(windowSide / scale / cover), width - left, height - top) }
}
