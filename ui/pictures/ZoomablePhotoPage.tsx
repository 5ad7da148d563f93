import { useEffect, useLayoutEffect, useRef, ViewTransition } from 'react'
import BrokenImage from '~icons/material-symbols/broken-image-outline-rounded'
import { makeZoomable } from './makeZoomable.ts'
import { Picture } from './Picture.tsx'
import { ProgressSpinner } from './ProgressSpinner.tsx'
import { textOf } from '../texts/texts.ts'
import { photoHeroTag, type GalleryPhoto } from './galleryPhoto.ts'

interface ZoomablePhotoPageProps {
  photo: GalleryPhoto
  /** Only this one flies and can be zoomed; it is whole again when it is left. */
  isCurrent: boolean
  onZoomed(isZoomed: boolean): void
}

/** One photo on the whole screen, for two fingers, one that moves it, and the double tap. */
export function ZoomablePhotoPage({ photo, isCurrent, onZoomed }: ZoomablePhotoPageProps) {
  const page = useRef<HTMLDivElement>(null)
  const picture = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (!isCurrent) return
    return makeZoomable(page.current!, picture.current!, {
      doubleTapScale: 3,
      onChanged: ({ scale }) => onZoomed(scale > 1.01),
    }).stop
  }, [isCurrent, onZoomed])
  /** What flies has the shape of the photo, or it would land beside its tile. */
  const fit = () => {
    const seen = [...picture.current!.querySelectorAll('img')].find(image => image.naturalWidth)
    if (seen) picture.current!.style.setProperty('--ratio', `${seen.naturalWidth / seen.naturalHeight}`)
  }
  useLayoutEffect(fit, [])
  const address = photo.photo_url || photo.photo_url_small
  const spinner = <ProgressSpinner className="absolute inset-0 m-auto size-24 text-white/50" />
  return (
    <div ref={page} className="absolute inset-0 touch-none overflow-hidden select-none">
      {/* The fingers stay on the page itself, since what lies in it changes while it loads. */}
      <div
        ref={picture}
        onLoadCapture={fit}
        className="[container-type:size] [--ratio:1] pointer-events-none absolute inset-0 grid origin-top-left place-items-center pt-bar pb-80 transition-transform duration-300 ease-out-cubic"
      >
        <ViewTransition
          name={photoHeroTag(photo)}
          default="none"
          share={isCurrent ? 'photo to-viewer' : 'none'}
        >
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
            className="aspect-(--ratio) w-[min(100cqw,100cqh*var(--ratio))]"
          />
        </ViewTransition>
      </div>
    </div>
  )
}
