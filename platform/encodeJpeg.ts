export interface JpegSize {
  /** Pixels of the longer side, at most. */
  longest: number
  /** From 0 to 100. */
  quality: number
  /** All that is kept of the upright picture, if not everything. */
  part?: { left: number; top: number; width: number; height: number }
}

export async function encodeJpeg(picture: Blob, { longest, quality, part }: JpegSize): Promise<Blob> {
  // Turned as its metadata says.
  const bitmap = await createImageBitmap(picture)
  const kept = part ?? { left: 0, top: 0, width: bitmap.width, height: bitmap.height }
  const scale = Math.min(1, longest / Math.max(kept.width, kept.height))
  const width = Math.max(1, Math.round(kept.width * scale))
  const height = Math.max(1, Math.round(kept.height * scale))
  const canvas = makeCanvas(width, height)
  const context = canvas.getContext('2d') as CanvasRenderingContext2D
  // A JPEG has no transparency, and what was clear would turn black.
  context.fillStyle = 'white'
  context.fillRect(0, 0, width, height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(bitmap, kept.left, kept.top, kept.width, kept.height, 0, 0, width, height)
  bitmap.close()
  return toBlob(canvas, quality / 100)
}

const makeCanvas = (width: number, height: number) =>
  'OffscreenCanvas' in globalThis
    ? new OffscreenCanvas(width, height)
    : Object.assign(document.createElement('canvas'), { width, height })

export function toBlob(canvas: OffscreenCanvas | HTMLCanvasElement, quality: number): Promise<Blob> {
  const type = 'image/jpeg'
  if ('convertToBlob' in canvas) return canvas.convertToBlob({ type, quality })
  return new Promise((resolve, reject) =>
    canvas.toBlob(blob => (blob ? resolve(blob) : reject(new Error('not drawn'))), type, quality),
  )
}
