import { within } from '../../model/numbers.ts'
import type { Point } from '../../ui/finger.ts'
import { mapToCropRect, sameRect, wholePhoto, type Rect } from './cropRect.ts'

export const photoFilters = [
  'original',
  'vivid',
  'warm',
  'cool',
  'forest',
  'sunset',
  'fade',
  'sepia',
  'mono',
  'noir',
] as const
export type PhotoFilterType = (typeof photoFilters)[number]

export const cropAspects = ['free', 'original', 'square', 'ratio4x5', 'ratio16x9', 'ratio9x16'] as const
export type PhotoCropAspect = (typeof cropAspects)[number]

export const brushTypes = ['pen', 'marker', 'neon', 'eraser'] as const
export type PhotoBrushType = (typeof brushTypes)[number]

export type FontFamilyType =
  'manrope' | 'oswald' | 'playfairDisplay' | 'comfortaa' | 'caveat' | 'pacifico' | 'lobster' | 'russoOne'

/** Where a layer lies. Its middle is told in fractions of the photo, so that it stays there on every screen. */
export interface Place {
  id: number
  position: Point
  scale: number
  /** In radians. */
  rotation: number
}

/** Colours are written as style sheets do. */
export interface TextStyle {
  color: string
  fontFamily: FontFamilyType
  bold: boolean
  italic: boolean
  underline: boolean
  uppercase: boolean
  align: 'center' | 'left' | 'right'
  background: 'none' | 'solid' | 'translucent'
}

export interface TextLayer extends Place, TextStyle {
  type: 'text'
  text: string
}

/** An emoji. */
export interface StickerLayer extends Place {
  type: 'sticker'
  text: string
}

export interface ImageLayer extends Place {
  type: 'image'
  picture: Blob
}

export type PhotoLayer = TextLayer | StickerLayer | ImageLayer

export interface BrushStroke {
  /** In fractions of the photo. */
  points: readonly Point[]
  color: string
  /** A fraction of the photo's width. */
  width: number
  brush: PhotoBrushType
}

/** All that was done to a photo. It never changes: whatever is done next makes another one. */
export interface PhotoEditorSnapshot {
  filter: PhotoFilterType
  /** From 0 to 1. */
  filterIntensity: number
  /** From back to front. */
  layers: readonly PhotoLayer[]
  strokes: readonly BrushStroke[]
  cropRect: Rect
  cropAspect: PhotoCropAspect
}

export interface PhotoEditorResult {
  photo: Blob
  /** Missing when nothing is edited: then the photo is the unedited one. */
  snapshot?: PhotoEditorSnapshot
}

export const unedited: PhotoEditorSnapshot = {
  filter: 'original',
  filterIntensity: 1,
  layers: [],
  strokes: [],
  cropRect: wholePhoto,
  cropAspect: 'original',
}

/** Nothing of it can be seen, whatever strength and ratio were chosen. */
export const isPhotoEditorSnapshotEmpty = ({ filter, layers, strokes, cropRect }: PhotoEditorSnapshot) =>
  filter === 'original' &&
  layers.length === 0 &&
  strokes.length === 0 &&
  sameRect(cropRect, wholePhoto, 0.001)

export const sameEdit = (a: PhotoEditorSnapshot, b: PhotoEditorSnapshot): boolean =>
  a.filter === b.filter &&
  a.filterIntensity === b.filterIntensity &&
  a.cropAspect === b.cropAspect &&
  sameRect(a.cropRect, b.cropRect, 5e-4) &&
  a.layers.length === b.layers.length &&
  a.layers.every((layer, index) => sameLayer(layer, b.layers[index]!)) &&
  a.strokes.length === b.strokes.length &&
  a.strokes.every((stroke, index) => stroke === b.strokes[index])

function sameLayer({ position: from, ...a }: PhotoLayer, { position: to, ...b }: PhotoLayer) {
  const values = b as Record<string, unknown>
  return (
    from.x === to.x && from.y === to.y && Object.entries(a).every(([key, value]) => values[key] === value)
  )
}

/** The same layer at another point of the part that is shown. Its middle stays in there, and it can still be held. */
export const transformLayer = (
  layer: PhotoLayer,
  shown: Rect,
  { x, y, scale, rotation }: Point & { scale: number; rotation: number },
): PhotoLayer => ({
  ...layer,
  position: mapToCropRect(shown, { x: within(x, 0, 1), y: within(y, 0, 1) }),
  scale: within(scale, 0.3, 6),
  rotation,
})
