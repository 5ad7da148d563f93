import { within } from '../../model/numbers.ts'
import type { Point } from '../../ui/finger.ts'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import type { PhotoCropAspect } from './photoEdit.ts'

/** Its edges, as fractions of the photo. */
export interface Rect {
  left: number
  top: number
  right: number
  bottom: number
}

export const wholePhoto: Rect = { left: 0, top: 0, right: 1, bottom: 1 }

/** No side gets shorter. */
const shortest = 0.15

export function sameRect(a: Rect, b: Rect, slack: number): boolean {
  const isNear = (one: number, other: number) => Math.abs(one - other) <= slack
  return (
    isNear(a.left, b.left) && isNear(a.top, b.top) && isNear(a.right, b.right) && isNear(a.bottom, b.bottom)
  )
}

/** From a point of the photo to the same point of the part that is shown, and back. */
export const mapFromCropRect = ({ left, top, right, bottom }: Rect, { x, y }: Point): Point => ({
  x: (x - left) / (right - left),
  y: (y - top) / (bottom - top),
})
export const mapToCropRect = ({ left, top, right, bottom }: Rect, { x, y }: Point): Point => ({
  x: left + x * (right - left),
  y: top + y * (bottom - top),
})

const ratios = { square: 1, ratio4x5: 4 / 5, ratio16x9: 16 / 9, ratio9x16: 9 / 16 }

/** Width by height, if they hang together. */
export function aspectRatioOf(aspect: PhotoCropAspect, { width, height }: Size): number | undefined {
  if (aspect === 'free') return undefined
  return aspect === 'original' ? width / height : ratios[aspect]
}

/** The largest frame of that ratio, around the point as far as the photo allows. */
export function fitAspectRect(centre: Point, size: Size, ratio: number): Rect {
  const relative = (ratio * size.height) / size.width
  const width = within(relative, shortest, 1)
  const height = within(1 / relative, shortest, 1)
  const left = within(centre.x - width / 2, 0, 1 - width)
  const top = within(centre.y - height / 2, 0, 1 - height)
  return { left, top, right: left + width, bottom: top + height }
}

/** What a finger has taken: the whole frame, or the edges that follow it. */
export interface CropHandle {
  x?: 'left' | 'right'
  y?: 'top' | 'bottom'
}

/** All lengths in pixels. A corner comes before the edges beside it, and they before the frame. */
export function cropHandleAt({ x, y }: Point, { left, top, right, bottom }: Rect): CropHandle | undefined {
  const reach = 28
  if (x < left - reach || x > right + reach || y < top - reach || y > bottom + reach) return undefined
  const side = x <= left + reach ? 'left' : x >= right - reach ? 'right' : undefined
  const end = y <= top + reach ? 'top' : y >= bottom - reach ? 'bottom' : undefined
  return { ...(side && { x: side }), ...(end && { y: end }) }
}

/** The lines that the frame and the layers catch on: at a quarter, a half and three quarters. */
export const guides = [0.25, 0.5, 0.75]

/** It is caught within 8 pixels and let go after 16, so that it doesn't tremble. */
export function snapToGuide(kept: number | undefined, value: number, length: number): number | undefined {
  const distance = (guide: number) => Math.abs(value - guide) * length
  if (kept !== undefined && distance(kept) < 16) return kept
  const nearest = guides.toSorted((a, b) => distance(a) - distance(b))[0]!
  return distance(nearest) < 8 ? nearest : undefined
}

/** The guides that hold something, by what they hold. */
export type HeldGuides = Partial<Record<keyof Rect | 'x' | 'y', number>>

export interface CropDrag {
  handle: CropHandle
  start: Rect
  held: HeldGuides
}

/**
 * Where the frame is after a finger has moved so far, in fractions of the photo that is shown in that size. `relative` is
 * its width by its height, both as such fractions, if they hang together.
 */
export function dragCrop(drag: CropDrag, moved: Point, shown: Size, relative?: number) {
  if (!drag.handle.x && !drag.handle.y) return moveFrame(drag, moved, shown)
  return relative ? resizeLocked(drag, moved, shown, relative) : resizeFree(drag, moved, shown)
}

function moveFrame({ start, held }: CropDrag, moved: Point, shown: Size) {
  const next: HeldGuides = {}
  const place = (near: 'left' | 'top', far: 'right' | 'bottom', middle: 'x' | 'y', length: number) => {
    const size = start[far] - start[near]
    const from = within(start[near] + moved[middle], 0, 1 - size)
    // Its first edge wins, then the last, then its middle.
    for (const [part, offset] of [
      [near, 0],
      [far, size],
      [middle, size / 2],
    ] as const) {
      const guide = snapToGuide(held[part], from + offset, length)
      if (guide === undefined || guide < offset || guide - offset > 1 - size) continue
      next[part] = guide
      return [guide - offset, guide - offset + size] as const
    }
    return [from, from + size] as const
  }
  const [left, right] = place('left', 'right', 'x', shown.width)
  const [top, bottom] = place('top', 'bottom', 'y', shown.height)
  return { rect: { left, top, right, bottom }, held: next }
}

function resizeFree({ handle, start, held }: CropDrag, moved: Point, shown: Size) {
  const rect = { ...start }
  const next: HeldGuides = {}
  const move = (edge: keyof Rect | undefined, by: number, length: number) => {
    if (!edge) return
    const [least, most] = {
      left: [0, start.right - shortest],
      top: [0, start.bottom - shortest],
      right: [start.left + shortest, 1],
      bottom: [start.top + shortest, 1],
    }[edge] as [number, number]
    const to = within(start[edge] + by, least, most)
    const guide = snapToGuide(held[edge], to, length)
    const isCaught = guide !== undefined && guide >= least && guide <= most
    if (isCaught) next[edge] = guide
    rect[edge] = isCaught ? guide : to
  }
  move(handle.x, moved.x, shown.width)
  move(handle.y, moved.y, shown.height)
  return { rect, held: next }
}

/** The size is limited, and not its edges: else the frame would lose its ratio at the border. */
function resizeLocked({ handle, start, held }: CropDrag, moved: Point, shown: Size, relative: number) {
  const least = Math.max(shortest, shortest * relative)
  // The edges opposite stay. Along an edge that was taken alone, the frame grows to both sides.
  const anchor = {
    x: handle.x && start[handle.x === 'left' ? 'right' : 'left'],
    y: handle.y && start[handle.y === 'top' ? 'bottom' : 'top'],
  }
  const x = handle.x ? start[handle.x] + moved.x : 0
  const y = handle.y ? start[handle.y] + moved.y : 0
  // A corner may be drawn past the one opposite, if there is room.
  const isCorner = handle.x !== undefined && handle.y !== undefined
  const isBefore = (at: number, fixed: number, smallest: number) =>
    at < fixed ? fixed >= smallest : 1 - fixed < smallest
  const isLeft = isCorner ? isBefore(x, anchor.x!, least) : handle.x === 'left'
  const isUp = isCorner ? isBefore(y, anchor.y!, least / relative) : handle.y === 'top'
  const across = anchor.x === undefined ? 1 : isLeft ? anchor.x : 1 - anchor.x
  const down = anchor.y === undefined ? 1 : isUp ? anchor.y : 1 - anchor.y
  const room = Math.min(across, down * relative)

  const reachX = anchor.x === undefined ? 0 : isLeft ? anchor.x - x : x - anchor.x
  const reachY = anchor.y === undefined ? 0 : isUp ? anchor.y - y : y - anchor.y
  let width = Math.min(Math.max(reachX, reachY * relative, least), room)
  const next: HeldGuides = {}
  const snap = (edge: 'left' | 'right' | 'top' | 'bottom', fixed: number, factor: number, length: number) => {
    const side = edge === 'left' || edge === 'top' ? -1 : 1
    const guide = snapToGuide(held[edge], fixed + (side * width) / factor, length)
    const wanted = guide === undefined ? 0 : (guide - fixed) * side * factor
    if (wanted < least || wanted > room) return false
    next[edge] = guide!
    width = wanted
    return true
  }
  const isCaught = anchor.x !== undefined && snap(isLeft ? 'left' : 'right', anchor.x, 1, shown.width)
  if (!isCaught && anchor.y !== undefined) snap(isUp ? 'top' : 'bottom', anchor.y, relative, shown.height)

  const span = (fixed: number | undefined, isFirst: boolean, size: number, middle: number) => {
    const from = fixed === undefined ? within(middle - size / 2, 0, 1 - size) : isFirst ? fixed - size : fixed
    return [from, from + size] as const
  }
  const [left, right] = span(anchor.x, isLeft, width, (start.left + start.right) / 2)
  const [top, bottom] = span(anchor.y, isUp, width / relative, (start.top + start.bottom) / 2)
  return { rect: { left, top, right, bottom }, held: next }
}
