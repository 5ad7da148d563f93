/** How the picture lies in the window: its scale, and how far it was moved, in pixels of the screen. */
export interface View {
  scale: number
  x: number
  y: number
}

export interface Size {
  width: number
  height: number
}

const largestSide = 1080

/** What is seen in the window, as a JPEG. Nothing when the picture can't be read. */
export async function cropAvatar(picture: Blob, view: View, windowSide: number): Promise<Blob | undefined> {
  try {
    // Turned as its metadata says.
    const bitmap = await createImageBitmap(picture)
    const { left, top, side } = visibleSquare(bitmap, view, windowSide)
    const drawn = Math.min(side, largestSide)
    const canvas = new OffscreenCanvas(drawn, drawn)
    const context = canvas.getContext('2d')!
    // A JPEG has no transparency, and what was clear would turn black.
    context.fillStyle = 'white'
    context.fillRect(0, 0, drawn, drawn)
    context.imageSmoothingQuality = 'high'
    context.drawImage(bitmap, left, top, side, side, 0, 0, drawn, drawn)
    bitmap.close()
    return await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.85 })
  } catch {
    return undefined
  }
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

/** The nearest view in which the picture fills the window. */
export function fillWindow({ width, height }: Size, { scale, x, y }: View, windowSide: number): View {
  const inside = (length: number, moved: number) => {
    const beyond = ((length / Math.min(width, height) - 1) * windowSide) / 2
    const furthest = beyond * scale
    return Math.min(furthest, Math.max(windowSide * (1 - scale) - furthest, moved))
  }
  return { scale, x: inside(width, x), y: inside(height, y) }
}
