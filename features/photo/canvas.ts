import type { Size } from '../../ui/pictures/makeZoomable.ts'

export type Context = OffscreenCanvasRenderingContext2D | CanvasRenderingContext2D

/** What is drawn on it is read again to be coloured. */
export function openCanvas({ width, height }: Size): OffscreenCanvasRenderingContext2D {
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!
  context.imageSmoothingQuality = 'high'
  return context
}

/**
 * Shows what stays as it is. A canvas that can be drawn on is copied for every frame in which anything on the screen
 * moves, also when it hasn't changed.
 */
export function showStill(canvas: HTMLCanvasElement, size: Size, draw: (context: Context) => void): void {
  const drawing = new OffscreenCanvas(size.width, size.height)
  draw(drawing.getContext('2d')!)
  canvas.getContext('bitmaprenderer')!.transferFromImageBitmap(drawing.transferToImageBitmap())
}

/** Of a canvas that covers the whole photo. It needs no more than two for each of the screen's units. */
export function pixelsOf({ width, height }: Size): Size {
  const density = Math.min(devicePixelRatio, 2)
  return { width: Math.round(width * density), height: Math.round(height * density) }
}
