import { toBlob } from '../../platform/encodeJpeg.ts'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import { openCanvas, showStill, type Context } from './canvas.ts'
import { mapFromCropRect, type Rect } from './cropRect.ts'
import { drawStrokes } from './drawStrokes.ts'
import { colorPixels, filterMatrix } from './filters.ts'
import type { PhotoEditorSnapshot, PhotoLayer, StickerLayer, TextLayer } from './photoEdit.ts'
import {
  corner,
  directionOf,
  fontOf,
  glow,
  layoutText,
  letterSpacingOf,
  shownText,
  sizeOfText,
  slant,
  textBackgroundColorOf,
  textColorOf,
  underline,
} from './textLayout.ts'

/** The width of the part that is shown, in the units in which layers are laid out. */
const shownUnits = 1600 / 3

/** Pixels of the longer side of an edited photo, at most. */
const longest = 1920

/** The pixels of a part of the photo, as large as the canvas, in its own colours. */
export function cutPhoto(
  context: Context,
  photo: ImageBitmap,
  { left, top, right, bottom }: Rect,
): ImageData {
  const { width, height } = context.canvas
  const [x, y] = [left * photo.width, top * photo.height]
  context.drawImage(photo, x, y, right * photo.width - x, bottom * photo.height - y, 0, 0, width, height)
  return context.getImageData(0, 0, width, height)
}

/** Cut and coloured. It fills the canvas. */
function drawPhoto(context: Context, photo: ImageBitmap, edit: PhotoEditorSnapshot): void {
  const pixels = cutPhoto(context, photo, edit.cropRect)
  colorPixels(pixels.data, pixels.data, filterMatrix(edit.filter, edit.filterIntensity))
  context.putImageData(pixels, 0, 0)
}

const pictures = new WeakMap<Blob, ImageBitmap>()

/** Has to be called before a picture is laid on the photo. Fails when it can't be read. */
export async function loadPicture(picture: Blob): Promise<void> {
  if (!pictures.has(picture)) pictures.set(picture, await createImageBitmap(picture))
}

/** A layer's picture, or its font, which comes by characters. */
export async function prepareLayer(layer: PhotoLayer): Promise<void> {
  if (layer.type === 'image') await loadPicture(layer.picture)
  if (layer.type === 'text') await document.fonts.load(fontOf(layer), shownText(layer)).catch(() => {})
}

const emojiSize = 96

/** In units. */
export function sizeOfLayer(layer: PhotoLayer): Size {
  if (layer.type === 'text') return sizeOfText(layer)
  if (layer.type === 'sticker') return { width: 120, height: 120 }
  const { width, height } = pictures.get(layer.picture)!
  return { width: 240, height: (240 * height) / width }
}

/** From units around the middle of a layer to the pixels of a part of the photo that is shown so large. */
export function placeOfLayer(layer: PhotoLayer, shown: Rect, { width, height }: Size): DOMMatrix {
  const { x, y } = mapFromCropRect(shown, layer.position)
  return new DOMMatrix()
    .translate(x * width, y * height)
    .rotate((layer.rotation * 180) / Math.PI)
    .scale((layer.scale * width) / shownUnits)
}

/** An italic text is slanted, with all that lies around it. */
export const slantOf = (layer: PhotoLayer) =>
  new DOMMatrix([1, 0, layer.type === 'text' && layer.italic ? slant : 0, 1, 0, 0])

export const scaleOf = ({ a, b }: DOMMatrix) => Math.hypot(a, b)

/** How far a glow or a slanted corner reaches beyond the box of a text, in units. */
const margin = 60

/**
 * Draws a layer for the screen with the very pixels that the finished photo will have: the part that is seen, or all of
 * it, which is less fine when it is very large.
 */
export function showLayer(canvas: HTMLCanvasElement, layer: PhotoLayer, place: DOMMatrix, seen?: Size): void {
  const { width, height } = sizeOfLayer(layer)
  const [x, y] = [width / 2 + margin, height / 2 + margin]
  const corners = [new DOMPoint(x, y), new DOMPoint(-x, y), new DOMPoint(x, -y), new DOMPoint(-x, -y)]
  const points = corners.map(corner => place.transformPoint(corner))
  const span = (axis: 'x' | 'y', length: number | undefined) => {
    const values = points.map(point => point[axis])
    const [least, most] = length === undefined ? [-Infinity, Infinity] : [0, length]
    return [Math.max(least, Math.min(...values)), Math.min(most, Math.max(...values))] as const
  }
  const [left, right] = span('x', seen?.width)
  const [top, bottom] = span('y', seen?.height)
  // After another cut it may lie beside the photo.
  const density = Math.min(devicePixelRatio, 2048 / Math.max(right - left, bottom - top, 1))
  // On whole pixels of the screen, or it would be blurred.
  const start = { x: Math.floor(left * density), y: Math.floor(top * density) }
  const size = {
    width: Math.max(0, Math.ceil(right * density) - start.x),
    height: Math.max(0, Math.ceil(bottom * density) - start.y),
  }
  Object.assign(canvas.style, {
    left: `${start.x / density}px`,
    top: `${start.y / density}px`,
    width: `${size.width / density}px`,
    height: `${size.height / density}px`,
    transform: '',
    transformOrigin: `${-start.x / density}px ${-start.y / density}px`,
  })
  if (size.width === 0 || size.height === 0) return
  showStill(canvas, size, context => {
    context.setTransform(new DOMMatrix().translate(-start.x, -start.y).scale(density).multiply(place))
    drawLayer(context, layer)
  })
}

/** Around 0, 0, in units. */
function drawLayer(context: Context, layer: PhotoLayer): void {
  context.save()
  if (layer.type === 'text') drawText(context, layer)
  else if (layer.type === 'sticker') drawEmoji(context, layer)
  else {
    const { width, height } = sizeOfLayer(layer)
    context.beginPath()
    context.roundRect(-width / 2, -height / 2, width, height, 0.04 * width)
    context.clip()
    context.imageSmoothingQuality = 'high'
    context.drawImage(pictures.get(layer.picture)!, -width / 2, -height / 2, width, height)
  }
  context.restore()
}

function drawText(context: Context, layer: TextLayer) {
  const { width, height, lines } = layoutText(layer)
  if (layer.italic) context.transform(1, 0, slant, 1, 0, 0)
  context.translate(-width / 2, -height / 2)
  const background = textBackgroundColorOf(layer)
  if (background) {
    context.fillStyle = background
    context.beginPath()
    context.roundRect(0, 0, width, height, corner)
    context.fill()
  } else {
    // No transform scales a shadow.
    context.shadowBlur = glow.blur * scaleOf(context.getTransform())
    context.shadowColor = glow.color
  }
  context.font = fontOf(layer)
  context.letterSpacing = letterSpacingOf(layer)
  // Else a canvas takes word by word, and the letters beside a space stand where no field has them.
  context.textRendering = 'optimizeLegibility'
  context.direction = directionOf(layer.text)
  context.textAlign = 'left'
  context.fillStyle = textColorOf(layer)
  for (const { text, left, width: length, baseline } of lines) {
    if (layer.underline) context.fillRect(left, baseline + underline.offset, length, underline.thickness)
    context.fillText(text, left, baseline)
  }
}

function drawEmoji(context: Context, { text }: StickerLayer) {
  context.font = `${emojiSize}px sans-serif`
  context.textAlign = 'center'
  const { actualBoundingBoxAscent: above, actualBoundingBoxDescent: below } = context.measureText(text)
  context.fillText(text, 0, (above - below) / 2)
}

/** As it is seen in the editor. Fails when the browser can't make a JPEG of it. */
export const exportEditedPhoto = async (photo: ImageBitmap, edit: PhotoEditorSnapshot): Promise<Blob> =>
  toBlob(await renderEdit(photo, edit), 0.95)

export async function renderEdit(photo: ImageBitmap, edit: PhotoEditorSnapshot): Promise<OffscreenCanvas> {
  const { cropRect: shown, strokes, layers } = edit
  await Promise.all(layers.map(prepareLayer))
  const size = sizeOfExport(photo, shown)
  const context = openCanvas(size)
  drawPhoto(context, photo, edit)
  if (strokes.length > 0) {
    const drawing = new OffscreenCanvas(size.width, size.height)
    drawStrokes(drawing.getContext('2d')!, strokes, shown)
    context.drawImage(drawing, 0, 0)
  }
  for (const layer of layers) {
    context.setTransform(placeOfLayer(layer, shown, size))
    drawLayer(context, layer)
  }
  return context.canvas
}

function sizeOfExport(photo: ImageBitmap, { left, top, right, bottom }: Rect): Size {
  const width = (right - left) * photo.width
  const height = (bottom - top) * photo.height
  const scale = Math.min(1, longest / Math.max(width, height))
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) }
}
