/*
 * Holds the state of the photo editor and every step that changes it. The edit itself is one
 * snapshot that is replaced rather than altered, which lets it be compared with the one the editor
 * was opened with and handed out as it is. Around it lie the open tab, the selections, the drag
 * and the stroke being drawn, none of which is part of the result. Positions are kept as fractions
 * of the whole photo, so input from the shown part is mapped before it is stored. Switching tabs
 * also tidies up, by removing an empty text and finishing a stroke.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { within } from '../../model/numbers.ts'
import type { Point } from '../../ui/finger.ts'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import { aspectRatioOf, fitAspectRect, mapToCropRect, sameRect, wholePhoto, type Rect } from './cropRect.ts'
import {
  isPhotoEditorSnapshotEmpty,
  sameEdit,
  unedited,
  type BrushStroke,
  type ImageLayer,
  type PhotoBrushType,
  type PhotoCropAspect,
  type PhotoEditorSnapshot,
  type PhotoFilterType,
  type PhotoLayer,
  type Place,
  type StickerLayer,
  type TextLayer,
  type TextStyle,
} from './photoEdit.ts'

export const photoEditorTabs = ['filters', 'crop', 'text', 'draw', 'stickers'] as const
export type PhotoEditorTab = (typeof photoEditorTabs)[number]

export const photoTextTools = ['write', 'font', 'color', 'style'] as const
type PhotoTextTool = (typeof photoTextTools)[number]

/** How the first text looks. */
export const plainText: TextStyle = {
  color: '#FFFFFF',
  fontFamily: 'manrope',
  bold: true,
  italic: false,
  underline: false,
  uppercase: false,
  align: 'center',
  background: 'none',
}

/** Lines, as a fraction of the width that is shown. */
const [thinnest, thickest] = [0.006, 0.07]

/**
 * Place is left out of each kind by itself, since Omit on the whole union would keep only the
 * fields that all kinds share. The add method fills in what is missing.
 */
type LayerContent =
  Omit<TextLayer, keyof Place> | Omit<StickerLayer, keyof Place> | Omit<ImageLayer, keyof Place>

interface LayerDrag {
  id: number
  /** The guides that hold it. */
  x?: number | undefined
  y?: number | undefined
  /** Let go here, it is gone. */
  isOverTrash: boolean
}

/** One photo being edited: what was done to it, the open tool, and what that works on. */
export class PhotoEditorModel {
  /**
   * Observed by reference only, so a change made inside the object would go unnoticed. Put a new
   * object here instead, as the change method does.
   */
  edit: PhotoEditorSnapshot
  tab: PhotoEditorTab = 'filters'
  textTool: PhotoTextTool = 'font'
  selectedTextId: number | undefined = undefined
  selectedImageId: number | undefined = undefined
  /** The layer that a finger moves. */
  drag: LayerDrag | undefined = undefined
  /**
   * It joins the edit when it ends. Until then hasEdits and undoStroke know nothing of it.
   */
  activeStroke: BrushStroke | undefined = undefined
  brushType: PhotoBrushType = 'pen'
  brushColor = '#FFFFFF'
  /** From 0 to 1. */
  brushSize = 0.3
  private nextLayerId: number
  private readonly initial: PhotoEditorSnapshot
  private readonly size: Size

  constructor(size: Size, initial: PhotoEditorSnapshot = unedited) {
    this.size = size
    this.edit = this.initial = initial
    // Layers of an earlier edit keep their ids, so counting goes on after the highest: after 1 and
    // 4 comes 5, and without layers it starts at 1.
    this.nextLayerId = Math.max(0, ...initial.layers.map(({ id }) => id)) + 1
    makeAutoObservable<this, 'nextLayerId' | 'initial' | 'size'>(this, {
      edit: observableRef,
      drag: observableRef,
      activeStroke: observableRef,
      nextLayerId: false,
      initial: false,
      size: false,
    })
  }

  // Whoever looks at one of these isn't drawn anew while another part of the edit changes.
  get layers(): readonly PhotoLayer[] {
    return this.edit.layers
  }

  get strokes(): readonly BrushStroke[] {
    return this.edit.strokes
  }

  get filter(): PhotoFilterType {
    return this.edit.filter
  }

  get cropRect(): Rect {
    return this.edit.cropRect
  }

  /** There is something to take back. */
  get hasEdits(): boolean {
    return !isPhotoEditorSnapshotEmpty(this.edit)
  }

  get hasUnsavedChanges(): boolean {
    return !sameEdit(this.edit, this.initial)
  }

  /** The part of the photo that is shown: all of it while it is being cut. */
  get shownRect(): Rect {
    return this.tab === 'crop' ? wholePhoto : this.cropRect
  }

  /** The frame's width by its height, both in fractions of the photo, if they hang together. */
  get relativeCropRatio(): number | undefined {
    // A photo of 1000 by 500 with a ratio of 1 gives 0.5, because half of its width is as long as
    // its full height.
    const ratio = aspectRatioOf(this.edit.cropAspect, this.size)
    return ratio && (ratio * this.size.height) / this.size.width
  }

  get canResetCrop(): boolean {
    return this.edit.cropAspect !== 'original' || !sameRect(this.cropRect, wholePhoto, 0.001)
  }

  get selectedText(): TextLayer | undefined {
    return this.texts.find(({ id }) => id === this.selectedTextId)
  }

  get isTextInputActive(): boolean {
    return this.tab === 'text' && this.textTool === 'write' && this.selectedText !== undefined
  }

  private get texts(): TextLayer[] {
    return this.layers.filter(layer => layer.type === 'text')
  }

  selectEditorTool(tab: PhotoEditorTab): void {
    // Methods that work on one tab call this first, even when that tab is open. Returning here
    // keeps their selection and a half-written text.
    if (tab === this.tab) return
    if (this.tab === 'text') this.leaveText()
    // A line still under the finger is kept rather than lost with the switch.
    this.endStroke()
    this.tab = tab
    if (tab !== 'stickers') this.selectedImageId = undefined
    if (tab === 'text') this.selectLastText()
  }

  /** The tool and the brush stay. */
  resetAllEdits(): void {
    // The id counter isn't set back, so a new layer doesn't get the id of one that was just thrown
    // away.
    this.edit = unedited
    this.activeStroke = undefined
    this.selectedTextId = undefined
    this.selectedImageId = undefined
    this.textTool = 'font'
  }

  selectFilter(filter: PhotoFilterType): void {
    // Another filter starts at full strength, while a tap on the current one keeps the strength
    // that was set.
    if (filter !== this.filter) this.change({ filter, filterIntensity: 1 })
  }

  setFilterIntensity(value: number): void {
    this.change({ filterIntensity: within(value, 0, 1) })
  }

  setCropRect(cropRect: Rect): void {
    this.change({ cropRect })
  }

  setCropAspect(cropAspect: PhotoCropAspect): void {
    const { left, top, right, bottom } = this.cropRect
    const ratio = aspectRatioOf(cropAspect, this.size)
    const centre = { x: (left + right) / 2, y: (top + bottom) / 2 }
    // The frame keeps its centre as the starting point for the new ratio. Without a fixed ratio
    // nothing is spread in, and the frame stays as it is.
    this.change({ cropAspect, ...(ratio && { cropRect: fitAspectRect(centre, this.size, ratio) }) })
  }

  resetCrop(): void {
    this.change({ cropAspect: 'original', cropRect: wholePhoto })
  }

  selectTextTool(tool: PhotoTextTool): void {
    this.selectEditorTool('text')
    if (tool === 'write') this.addText()
    else this.finishTextInput()
    // Set last, because opening the tab and finishing the input may both put the tool back to
    // font.
    this.textTool = tool
  }

  /** A tap on a text. */
  selectTextLayer(id: number): void {
    this.selectEditorTool('text')
    // This has to come before the new id is set, since only the selected text is checked for being
    // empty. A tap on the selected text itself leaves it alone.
    if (id !== this.selectedTextId) this.removeBlankText()
    this.selectedTextId = id
    this.textTool = 'font'
  }

  editSelectedText(): void {
    this.textTool = 'write'
  }

  changeSelectedText(changes: Partial<TextStyle & Pick<TextLayer, 'text'>>): void {
    if (this.selectedTextId !== undefined) this.changeLayer(this.selectedTextId, changes)
  }

  finishTextInput(): void {
    this.removeBlankText()
    // If the empty text was removed, nothing is selected any more, and the last remaining text
    // takes over.
    if (!this.selectedText) this.selectLastText()
    this.textTool = 'font'
  }

  /** It looks like the one before. */
  private addText() {
    // Removed first, so that the style comes from a text with words. The last one is the one
    // furthest in front, because grabLayer moves layers to the end.
    this.removeBlankText()
    const { color, fontFamily, bold, italic, underline, uppercase, align, background } =
      this.texts.at(-1) ?? plainText
    // Picked one by one, so that id, words and place of the earlier text don't come along.
    const style = { color, fontFamily, bold, italic, underline, uppercase, align, background }
    this.selectedTextId = this.add({ type: 'text', text: '', ...style })
  }

  private leaveText() {
    this.removeBlankText()
    this.selectedTextId = undefined
    this.textTool = 'font'
  }

  private removeBlankText() {
    if (this.selectedText?.text.trim() === '') this.removeLayer(this.selectedText.id)
  }

  private selectLastText() {
    this.selectedTextId = this.texts.at(-1)?.id
  }

  addSticker(emoji: string): void {
    this.selectEditorTool('stickers')
    // A sticker isn't an image, so a picture chosen later must not replace the image that was
    // selected before.
    this.selectedImageId = undefined
    this.add({ type: 'sticker', text: emoji })
  }

  addImageLayer(picture: Blob): void {
    this.selectEditorTool('stickers')
    this.selectedImageId = this.add({ type: 'image', picture })
  }

  replaceLayerImage(picture: Blob): void {
    if (this.selectedImageId !== undefined) this.changeLayer(this.selectedImageId, { picture })
  }

  selectImageLayer(id: number): void {
    this.selectEditorTool('stickers')
    this.selectedImageId = id
  }

  /** A finger begins to move it. */
  grabLayer(id: number): void {
    // The id must belong to a layer of the edit. Later layers lie further in front, so the grabbed
    // one moves to the end. If it is there already, the edit isn't touched.
    const { layers } = this
    const layer = layers.find(one => one.id === id)!
    if (layer !== layers.at(-1)) this.change({ layers: [...layers.filter(one => one !== layer), layer] })
    if (layer.type === 'image') this.selectImageLayer(id)
    this.drag = { id, isOverTrash: false }
  }

  moveOver(place: Omit<LayerDrag, 'id'>): void {
    // The guides are replaced as a whole: a place without x lets go of the guide that held it.
    // Without a drag nothing happens.
    if (this.drag) this.drag = { id: this.drag.id, ...place }
  }

  /** The layer that is gone when the finger lets go. */
  get fallingId(): number | undefined {
    return this.drag?.isOverTrash ? this.drag.id : undefined
  }

  /** Tells whether the layer fell into the bin. */
  dropLayer(): boolean {
    const { drag } = this
    // The drag ends whether or not the layer is removed, so a second call finds nothing and
    // returns false.
    this.drag = undefined
    if (drag?.isOverTrash) this.removeLayer(drag.id)
    return drag?.isOverTrash === true
  }

  replaceLayer(layer: PhotoLayer): void {
    this.changeLayer(layer.id, layer)
  }

  removeLayer(id: number): void {
    // Both selections are cleared below if they point at this layer, so no later change is aimed
    // at an id that is gone.
    this.change({ layers: this.layers.filter(layer => layer.id !== id) })
    if (this.selectedTextId === id) this.selectedTextId = undefined
    if (this.selectedImageId === id) this.selectedImageId = undefined
  }

  private add(content: LayerContent): number {
    const id = this.nextLayerId++
    // The callers open their own tab first, so the shown part is the cut one and not the whole
    // photo. With a frame from 0 to 0.5, the new layer stands at x 0.25.
    const position = mapToCropRect(this.shownRect, { x: 0.5, y: 0.5 })
    this.change({ layers: [...this.layers, { id, position, scale: 1, rotation: 0, ...content }] })
    return id
  }

  /**
   * The other layers stay the same objects, and an unknown id alters none of them.
   */
  private changeLayer(id: number, changes: object) {
    this.change({
      layers: this.layers.map(layer => (layer.id === id ? { ...layer, ...changes } : layer)),
    })
  }

  setBrushType(brush: PhotoBrushType): void {
    this.brushType = brush
  }

  /** Nobody chooses a colour to erase with. */
  setBrushColor(color: string): void {
    this.brushColor = color
    if (this.brushType === 'eraser') this.brushType = 'pen'
  }

  setBrushSize(size: number): void {
    this.brushSize = within(size, 0, 1)
  }

  /** Points are those of the part that is shown, and the line is as wide there as its size says. */
  startStroke(point: Point): void {
    // The width is stored as a fraction of the whole photo. Size 0 gives 0.006 and size 1 gives
    // 0.07 of the shown width, scaled down by how much of the photo that is.
    const { left, right } = this.shownRect
    this.activeStroke = {
      points: [mapToCropRect(this.shownRect, point)],
      color: this.brushColor,
      width: (thinnest + (thickest - thinnest) * this.brushSize) * (right - left),
      brush: this.brushType,
    }
  }

  extendStroke(through: readonly Point[]): void {
    if (!this.activeStroke) return
    const points = [...this.activeStroke.points]
    for (const point of through) {
      const next = mapToCropRect(this.shownRect, point)
      const last = points.at(-1)!
      // Points closer than 0.001 of the photo to the last kept one are dropped. Since it is the
      // kept one that counts, slow movements add up until they are far enough.
      if ((next.x - last.x) ** 2 + (next.y - last.y) ** 2 >= 1e-6) points.push(next)
    }
    // A new object is needed for observers to notice, and it is made only if a point was added.
    if (points.length > this.activeStroke.points.length) this.activeStroke = { ...this.activeStroke, points }
  }

  endStroke(): void {
    const { activeStroke: stroke } = this
    // Cleared before anything is decided, so a second call, for instance from a tab switch, can't
    // add the same stroke twice.
    this.activeStroke = undefined
    const { strokes } = this
    // There may be nothing to erase.
    if (stroke && (stroke.brush !== 'eraser' || strokes.length > 0))
      this.change({ strokes: [...strokes, stroke] })
  }

  undoStroke(): void {
    // Without strokes the list stays empty.
    this.change({ strokes: this.strokes.slice(0, -1) })
  }

  private change(changes: Partial<PhotoEditorSnapshot>) {
    this.edit = { ...this.edit, ...changes }
  }
}
