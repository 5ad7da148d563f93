/*
 * Lays the photos of a plant in a row and moves the row sideways by swipes, while each mounted
 * photo can be enlarged. The shown index belongs to the parent: a swipe calls onTurn, and the new
 * index comes back as a prop and shifts the row. ZoomArea connects the gestures of makeZoomable to
 * the callbacks. Once a photo is enlarged, swiping is switched off here and, through onZoomed, in
 * PlantPager as well. A plant without photos shows its name as text instead.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react'
import BrokenImage from '~icons/material-symbols/broken-image-outline-rounded'
import type { Plant, PlantPhoto } from '../../../model/plant.ts'
import { makeZoomable } from '../../../ui/pictures/makeZoomable.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { useSwipes } from '../../../ui/pictures/useSwipes.ts'
import { textOf } from '../../../ui/texts/texts.ts'

interface PlantPagePhotosProps {
  plant: Plant
  /** The photos beside the shown one are there only while the page is. */
  isCurrent: boolean
  /** Photos fill the page; else they are seen whole. */
  covers: boolean
  shown: number
  onTurn(index: number): void
  onDoubleTap(point: { x: number; y: number }): void
  /** While a photo is enlarged, a finger moves it and turns no page. */
  onZoomed(isZoomed: boolean): void
}

/** The photos of a plant side by side, each as large as the page. */
export function PlantPagePhotos({
  plant,
  isCurrent,
  covers,
  shown,
  onTurn,
  onDoubleTap,
  onZoomed,
}: PlantPagePhotosProps) {
  const { photos = [] } = plant
  const [isZoomed, setZoomed] = useState(false)
  // Scale changes arrive as a stream during a pinch; just the switch between enlarged and not is
  // stored and passed up.
  const zoom = (next: boolean) => {
    if (next === isZoomed) return
    setZoomed(next)
    onZoomed(next)
  }
  const pager = useSwipes({
    isActive: !isZoomed,
    turns: shown,
    // Stops at both ends without comparing lengths: with three photos and shown 2, photos[3] is
    // undefined, and so is photos[-1] at the start.
    canTurn: step => photos[shown + step] !== undefined,
    onTurn: step => onTurn(shown + step),
  })
  const area = { onDoubleTap, onZoomed: zoom }
  // The row shifts by -100% per turn and a photo lies at index * 100%: with shown 2 the row is at
  // -200% and photo 2, at 200%, fills the page. --x adds the finger's way on top.
  return (
    <div
      {...pager}
      style={{ '--turns': shown }}
      className="absolute inset-0 translate-x-[calc(var(--turns)*-100%+var(--x,0px))] transition-[translate] duration-300 ease-out-cubic"
    >
      {photos.length === 0 && (
        <ZoomArea isActive={isCurrent} {...area}>
          <p
            aria-hidden
            className="grid size-full place-items-center bg-pak_GrayLight01StaticColor px-40 text-center font-bold wrap-anywhere whitespace-pre-line text-pak_BlackDarkStatic01Color/15 type-34"
          >
            {[plant.name || textOf('no_name'), plant.variety].filter(Boolean).join('\n')}
          </p>
        </ZoomArea>
      )}
      {photos.map(
        (photo, index) =>
          (index === shown || (isCurrent && Math.abs(index - shown) === 1)) && (
            <div
              key={photo.photo_id ?? index}
              style={{ left: `${index * 100}%` }}
              className="absolute inset-y-0 w-full overflow-hidden"
            >
              {!covers && <BlurredGround photo={photo} />}
              <ZoomArea isActive={isCurrent && index === shown} {...area}>
                <PagePhoto photo={photo} isWhole={!covers} />
              </ZoomArea>
            </div>
          ),
      )}
    </div>
  )
}

/**
 * The small picture fills the time until the large one has loaded and also serves as its fallback.
 */
const PagePhoto = ({ photo, isWhole }: { photo: PlantPhoto; isWhole: boolean }) => (
  <Picture
    address={photo.photo_url}
    fallback={photo.photo_url_small}
    alt={photo.description || textOf('photo_one')}
    isWhole={isWhole}
    loading={<Picture address={photo.photo_url_small} alt="" isWhole={isWhole} className="size-full" />}
    placeholder={<BrokenImage className="absolute inset-0 m-auto size-50 text-white" />}
    className="size-full"
  />
)

/** Around a photo that is seen whole. Drawn small, a blur costs little; beyond the page it may end. */
const BlurredGround = ({ photo }: { photo: PlantPhoto }) => (
  <>
    <div className="absolute -top-[6%] -left-[6%] size-[14%] origin-top-left scale-800 blur-[3px]">
      <Picture address={photo.photo_url_small} alt="" className="size-full" />
    </div>
    <div className="absolute inset-0 bg-black/25" />
  </>
)

interface ZoomAreaProps extends Pick<PlantPagePhotosProps, 'onDoubleTap' | 'onZoomed'> {
  isActive: boolean
  children: ReactNode
}

/**
 * Two layers: the outer one stays put and takes the touches, the inner one is what gets moved and
 * scaled.
 */
function ZoomArea({ isActive, onDoubleTap, onZoomed, children }: ZoomAreaProps) {
  const area = useRef<HTMLDivElement>(null)
  const picture = useRef<HTMLDivElement>(null)
  // The callbacks are new on each render. Reading them through this ref keeps them current without
  // making them dependencies below, which would stop and restart the zooming in the middle of a
  // gesture.
  const latest = useRef({ onDoubleTap, onZoomed })
  // Runs after each render, as it has no dependency list. void matters: otherwise the arrow would
  // return the object, and React expects a cleanup function or nothing.
  useEffect(() => void (latest.current = { onDoubleTap, onZoomed }))
  useEffect(() => {
    if (!isActive) return
    // Returns stop as the cleanup, so the gestures end when the photo is turned away or unmounted.
    return makeZoomable(area.current!, picture.current!, {
      largestScale: 3,
      onDoubleTap: point => latest.current.onDoubleTap(point),
      // The margin keeps rounding near 1 from counting as enlarged: 1.005 doesn't, 1.2 does.
      onChanged: ({ scale }) => latest.current.onZoomed(scale > 1.01),
    }).stop
  }, [isActive])
  return (
    <div ref={area} className="absolute inset-0 touch-none overflow-hidden select-none">
      <div
        ref={picture}
        className="pointer-events-none size-full origin-top-left transition-transform duration-300 ease-out-cubic"
      >
        {children}
      </div>
    </div>
  )
}
