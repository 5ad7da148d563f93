import { useEffect, useRef } from 'react'
import BrokenImage from '~icons/material-symbols/broken-image-outline-rounded'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import type { GalleryPhoto } from './galleryPhoto.ts'

interface ZoomablePhotoPageProps {
  photo: GalleryPhoto
  /** Only this one can be zoomed; it is whole again when it is left. */
  isCurrent: boolean
  onZoomed(isZoomed: boolean): void
}

/** One photo on the whole screen, for two fingers, one that moves it, and the double tap. */
export function ZoomablePhotoPage({ photo, isCurrent, onZoomed }: ZoomablePhotoPageProps) {
  const page = useRef<HTMLDivElement>(null)
  useEffect(() => (isCurrent ? makeZoomable(page.current!, onZoomed) : undefined), [isCurrent, onZoomed])
  const address = photo.photo_url || photo.photo_url_small
  const spinner = <ProgressSpinner className="absolute inset-0 m-auto size-24 text-white/50" />
  return (
    <div ref={page} className="absolute inset-0 touch-none overflow-hidden select-none">
      {/* The fingers stay on the page itself, since what lies in it changes while it loads. */}
      <div className="pointer-events-none absolute inset-0 origin-top-left pt-bar">
        <Picture
          address={address}
          fallback={photo.photo_url_small}
          alt={photo.description || textOf('photo_one')}
          isWhole
          placeholder={<BrokenImage className="absolute inset-0 m-auto size-50 text-white" />}
          loading={
            photo.photo_url_small && photo.photo_url_small !== address ? (
              <Picture
                address={photo.photo_url_small}
                alt=""
                isWhole
                loading={spinner}
                className="size-full"
              />
            ) : (
              spinner
            )
          }
          className="size-full"
        />
      </div>
    </div>
  )
}

const largestScale = 4
const doubleTapScale = 3

interface Point {
  x: number
  y: number
}

function makeZoomable(page: HTMLElement, onZoomed: (isZoomed: boolean) => void): () => void {
  const picture = page.firstElementChild as HTMLElement
  const listening = new AbortController()
  const fingers = new Map<number, Point>()
  let view = { x: 0, y: 0, scale: 1 }
  let isZoomed = false
  /** Where a finger went down that may still tap, and the tap before. */
  let touch: Point | undefined
  let lastTap: (Point & { time: number }) | undefined

  /** The photo always fills the page: it can't be moved past its edges. */
  const show = (x: number, y: number, scale: number, { isAnimated = false } = {}) => {
    const inside = (value: number, size: number) => Math.min(0, Math.max(size * (1 - scale), value))
    view = { x: inside(x, page.clientWidth), y: inside(y, page.clientHeight), scale }
    picture.style.transition = isAnimated ? 'transform 300ms var(--ease-out-cubic)' : ''
    picture.style.transform = scale === 1 ? '' : `translate(${view.x}px, ${view.y}px) scale(${scale})`
    if (scale > 1.01 !== isZoomed) onZoomed((isZoomed = !isZoomed))
  }
  /** Keeps what lies under one point under another, while the scale changes. */
  const zoom = (from: Point, to: Point, scale: number, options?: { isAnimated: boolean }) => {
    const growth = scale / view.scale
    show(to.x - (from.x - view.x) * growth, to.y - (from.y - view.y) * growth, scale, options)
  }
  const pointOf = (event: PointerEvent): Point => {
    const { left, top } = page.getBoundingClientRect()
    return { x: event.clientX - left, y: event.clientY - top }
  }
  /** The middle of the fingers, and how far they are apart. */
  const grip = () => {
    const [a, b = a] = [...fingers.values()] as [Point, Point?]
    return { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2, spread: Math.hypot(a.x - b.x, a.y - b.y) || 1 }
  }

  const begin = (event: PointerEvent) => {
    if (event.isPrimary) fingers.clear()
    page.setPointerCapture(event.pointerId)
    fingers.set(event.pointerId, pointOf(event))
    touch = fingers.size === 1 ? pointOf(event) : undefined
  }
  const move = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return
    const before = grip()
    const point = pointOf(event)
    fingers.set(event.pointerId, point)
    if (touch && distance(touch, point) > 10) touch = undefined
    if (touch) return void fingers.set(event.pointerId, touch)
    const after = grip()
    const scale = Math.min(largestScale, Math.max(1, (view.scale * after.spread) / before.spread))
    zoom(before, after, scale)
  }
  const end = (event: PointerEvent) => {
    fingers.delete(event.pointerId)
    if (touch && event.type === 'pointerup') tap(touch, event.timeStamp)
    else if (fingers.size === 0 && view.scale <= 1.05) show(0, 0, 1)
    touch = undefined
  }
  const tap = (point: Point, time: number) => {
    const isSecond = lastTap && time - lastTap.time < 300 && distance(lastTap, point) < 40
    lastTap = isSecond ? undefined : { ...point, time }
    if (!isSecond) return
    if (view.scale > 1.1) show(0, 0, 1, { isAnimated: true })
    else zoom(point, point, doubleTapScale, { isAnimated: true })
  }

  const { signal } = listening
  page.addEventListener('pointerdown', begin, { signal })
  page.addEventListener('pointermove', move, { signal })
  page.addEventListener('pointerup', end, { signal })
  page.addEventListener('pointercancel', end, { signal })
  return () => {
    listening.abort()
    show(0, 0, 1)
  }
}

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y)
