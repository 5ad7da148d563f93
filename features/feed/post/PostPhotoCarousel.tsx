import { useState, ViewTransition, type SyntheticEvent } from 'react'
import Close from '~icons/material-symbols/close-rounded'
import Handle from '~icons/material-symbols/drag-indicator'
import type { PostImage } from '../../../model/post.ts'
import { photoKey } from '../../../services/uploads.ts'
import { useReorder } from '../../../ui/lists/useReorder.ts'
import { photoHeroTag } from '../../../ui/pictures/galleryPhoto.ts'
import { PickedPhoto } from '../../../ui/pictures/PickedPhoto.tsx'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { usePinch } from './usePinch.ts'
import './strip.css'

interface PostPhotoCarouselProps {
  /** Of a post, or picked for one. */
  photos: readonly (PostImage | Blob)[]
  /** Hears also under which name the photo flies to its page. */
  onPress?(index: number, name: string): unknown
  /** With it, each photo that was picked can be taken out. */
  onRemove?: ((index: number) => void) | undefined
  /** With it, they can be dragged to another place. */
  onReorder?: ((from: number, to: number) => void) | undefined
}

/**
 * The photos of a post side by side, each in its own shape. Two fingers push them together. The strip has its height
 * before any photo is loaded; only those without a known size are measured.
 */
export function PostPhotoCarousel({ photos, onPress, onRemove, onReorder }: PostPhotoCarouselProps) {
  const [measured, setMeasured] = useState<Record<string, number>>({})
  /** Another card may show the same photo, and only one of them can fly. */
  const [flying, setFlying] = useState<{ index: number; name: string }>()
  const pinch = usePinch()
  const canMove = onReorder !== undefined && photos.length > 1
  const reorder = useReorder((from, to) => onReorder?.(from, to), { isEnabled: canMove, hold: 220 })
  const ratios = photos.map(photo => ratioOf(photo) ?? measured[keyOf(photo)])
  const measure = (key: string) => (event: SyntheticEvent) => {
    const { naturalWidth: width, naturalHeight: height } = event.target as HTMLImageElement
    if (width && height) setMeasured(known => ({ ...known, [key]: width / height }))
  }
  const press = (index: number) => {
    const photo = photos[index]!
    // It keeps its name when it comes back as another one.
    const name = photoHeroTag(photo instanceof Blob ? { file: photo } : addressesOf(photo))
    setFlying({ index, name })
    onPress?.(index, name)
  }
  if (photos.length === 0) return null
  return (
    <ul
      {...(photos.length > 1 && pinch)}
      style={{ '--high': stripHeight(ratios) }}
      // What scrolls has a price, also where it can't.
      className={`flex px-side [--highest:calc(var(--screen-height)/3)] [--widest:calc(var(--screen-width)-var(--spacing)*30)] tablet:[--highest:calc(var(--screen-height)/5)] tablet:[--widest:calc(var(--screen-width)-300px)] ${photos.length > 1 ? 'photo-strip touch-pan-x touch-pan-y [scrollbar-width:none] overflow-x-auto' : 'justify-center'}`}
    >
      {photos.map((photo, index) => {
        const key = keyOf(photo)
        const label = textOf('label_photo', { index: index + 1 })
        const picture =
          photo instanceof Blob ? (
            <PickedPhoto photo={photo} />
          ) : (
            <Picture
              address={photo.photo_url}
              fallback={photo.photo_url_small}
              alt={onPress ? '' : label}
              className="size-full"
            />
          )
        return (
          <ViewTransition
            key={key}
            name={flying?.index === index ? flying.name : 'auto'}
            default="none"
            share="photo from-viewer"
          >
            <li
              {...(photo instanceof Blob && reorder(index))}
              {...(ratioOf(photo) === undefined && { onLoadCapture: measure(key) })}
              style={{ width: `min(var(--widest), var(--high) * ${ratios[index] ?? 1})` }}
              className={`relative h-(--high) shrink-0 overflow-hidden bg-pak_BlackDark01Color/6 ring-over round-14 ${canMove ? 'select-none' : ''}`}
            >
              {onPress ? (
                <button
                  type="button"
                  aria-label={label}
                  onClick={() => press(index)}
                  className="block size-full -outline-offset-2"
                >
                  {picture}
                </button>
              ) : (
                picture
              )}
              {canMove && photo instanceof Blob && (
                <span className="pointer-events-none absolute bottom-8 left-8 rounded-full bg-black/45 p-5 text-white">
                  <Handle className="size-16" />
                </span>
              )}
              {onRemove && photo instanceof Blob && (
                <button
                  type="button"
                  aria-label={textOf('delete_photo_short')}
                  onClick={() => onRemove(index)}
                  className="absolute top-0 right-0 p-8 text-white press"
                >
                  <span className="block rounded-full bg-black/55 p-6">
                    <Close className="size-16" />
                  </span>
                </button>
              )}
            </li>
          </ViewTransition>
        )
      })}
    </ul>
  )
}

/** What the photo viewer shows: it tells photos apart by their addresses. */
export const addressesOf = ({ photo_url, photo_url_small }: PostImage) => ({ photo_url, photo_url_small })

const tiles = new WeakMap<Blob, string>()

/** An edited photo takes the tile of the one before: the browser ends a flight when the place to land is gone. */
export const keepTile = (photo: PostImage | Blob, edited: Blob) => tiles.set(edited, keyOf(photo))

const keyOf = (photo: PostImage | Blob): string =>
  photo instanceof Blob ? (tiles.get(photo) ?? photoKey(photo)) : String(photo.image_id ?? photo.photo_url)

const ratioOf = (photo: PostImage | Blob): number | undefined =>
  !(photo instanceof Blob) && photo.width && photo.height ? photo.width / photo.height : undefined

/**
 * As high as its highest photo, when that is as wide as the page. An upright photo takes all the height that there is,
 * and so does one of several that isn't known yet.
 */
function stripHeight(ratios: readonly (number | undefined)[]): string {
  const isAlone = ratios.length === 1
  const flattest = Math.min(...ratios.map(ratio => ratio ?? (isAlone ? 1 : 0)))
  return flattest > 0 ? `min(var(--highest), var(--widest) / ${flattest})` : 'var(--highest)'
}
