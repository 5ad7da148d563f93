import { useEffect, useLayoutEffect, useRef, type UIEvent } from 'react'
import BrokenImage from '~icons/material-symbols/broken-image-outline-rounded'
import type { Plant, PlantPhoto } from '../../../model/plant.ts'
import { makeZoomable } from '../../../ui/pictures/makeZoomable.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { textOf } from '../../../ui/texts/texts.ts'

interface PlantPagePhotosProps {
  plant: Plant
  /** The other photos are there only while the page is. */
  isCurrent: boolean
  /** Photos fill the page; else they are seen whole. */
  covers: boolean
  shown: number
  onTurned(index: number): void
  onDoubleTap(point: { x: number; y: number }): void
}

/** The photos of a plant side by side, each as large as the page. */
export function PlantPagePhotos({
  plant,
  isCurrent,
  covers,
  shown,
  onTurned,
  onDoubleTap,
}: PlantPagePhotosProps) {
  const strip = useRef<HTMLDivElement>(null)
  const { photos = [] } = plant
  const start = useRef(shown)
  useLayoutEffect(() => {
    strip.current!.scrollLeft = start.current * strip.current!.clientWidth
  }, [])
  const turn = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) => {
    const next = Math.round(scrollLeft / clientWidth)
    if (next !== shown) onTurned((start.current = next))
  }
  return (
    <div
      ref={strip}
      onScroll={turn}
      className="absolute inset-0 flex snap-x snap-mandatory [scrollbar-width:none] overflow-x-auto overscroll-x-contain"
    >
      {photos.length === 0 && (
        <ZoomArea isActive={isCurrent} onDoubleTap={onDoubleTap}>
          <p
            aria-hidden
            className="grid size-full place-items-center bg-pak_GrayLight01StaticColor px-40 text-center font-bold wrap-anywhere whitespace-pre-line text-pak_BlackDarkStatic01Color/15 type-34"
          >
            {[plant.name || textOf('no_name'), plant.variety].filter(Boolean).join('\n')}
          </p>
        </ZoomArea>
      )}
      {photos.map((photo, index) => (
        <div key={photo.photo_id ?? index} className="relative w-full shrink-0 snap-start snap-always">
          {(isCurrent || index === shown) && (
            <>
              {!covers && <BlurredGround photo={photo} />}
              <ZoomArea isActive={isCurrent && index === shown} onDoubleTap={onDoubleTap}>
                <PagePhoto photo={photo} isWhole={!covers} />
              </ZoomArea>
            </>
          )}
        </div>
      ))}
    </div>
  )
}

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

/** Around a photo that is seen whole. Drawn small, a blur costs little. */
const BlurredGround = ({ photo }: { photo: PlantPhoto }) => (
  <div className="absolute inset-0 overflow-hidden">
    <Picture
      address={photo.photo_url_small}
      alt=""
      // Wider than the page, whose edges would else darken.
      className="-top-[5%]! -left-[5%]! absolute! size-[14%] origin-top-left scale-800 blur-[3px]"
    />
    <div className="absolute inset-0 bg-black/25" />
  </div>
)

function ZoomArea({
  isActive,
  onDoubleTap,
  children,
}: Pick<PlantPagePhotosProps, 'onDoubleTap'> & { isActive: boolean; children: React.ReactNode }) {
  const area = useRef<HTMLDivElement>(null)
  const picture = useRef<HTMLDivElement>(null)
  const tapTwice = useRef(onDoubleTap)
  useEffect(() => void (tapTwice.current = onDoubleTap))
  useEffect(() => {
    if (!isActive) return
    return makeZoomable(area.current!, picture.current!, {
      largestScale: 3,
      isScrolled: true,
      onDoubleTap: point => tapTwice.current(point),
    }).stop
  }, [isActive])
  return (
    <div ref={area} className="absolute inset-0 overflow-hidden select-none">
      <div
        ref={picture}
        className="pointer-events-none size-full origin-top-left transition-transform duration-300 ease-out-cubic"
      >
        {children}
      </div>
    </div>
  )
}
