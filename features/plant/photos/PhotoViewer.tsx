import { observer } from 'mobx-react-lite'
import {
  useEffect,
  useRef,
  useState,
  ViewTransition,
  type CSSProperties,
  type KeyboardEvent,
  type PointerEvent,
} from 'react'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Event from '~icons/material-symbols/event-outline-rounded'
import More from '~icons/material-symbols/more-horiz'
import Clock from '~icons/material-symbols/schedule-rounded'
import { unixToDateText } from '../../../model/dates.ts'
import { goBack, open, type Screen } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { HiddenPhotoBadge } from '../../../ui/pictures/Picture.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { photoHeroTag, type GalleryPhoto } from './galleryPhoto.ts'
import { PhotoEditSheet } from './PhotoEditSheet.tsx'
import { openOwnPhotoMenu, openPhotoMenu } from './photoMenu.ts'
import type { PlantPhotoAlbumModel } from './PlantPhotoAlbumModel.ts'
import { ZoomablePhotoPage } from './ZoomablePhotoPage.tsx'

interface PhotoViewerProps extends Screen {
  /** The photos of a plant, which stay up to date and can be looked after; or any others. */
  album?: PlantPhotoAlbumModel
  photos?: readonly GalleryPhoto[]
  index: number
}

/** Photos on the whole screen, one at a time. */
export default observer(function PhotoViewer({ album, photos: given = [], index, close }: PhotoViewerProps) {
  const all = album?.photos ?? given
  const photos = all.filter(photo => !photo.file)
  // A photo stays in view when others come or when its date moves it.
  const [place, setPlace] = useState(() => ({ index, tag: all[index] && photoHeroTag(all[index]) }))
  const [isZoomed, setZoomed] = useState(false)
  const found = photos.findIndex(photo => photoHeroTag(photo) === place.tag)
  const current = found === -1 ? Math.max(0, Math.min(place.index, photos.length - 1)) : found
  const photo = photos[current]

  const isEmpty = photos.length === 0
  useEffect(() => {
    if (isEmpty) close()
  }, [isEmpty, close])

  const show = (next: number) => {
    if (photos[next]) setPlace({ index: next, tag: photoHeroTag(photos[next]) })
  }
  const pager = useSwipes({ isActive: !isZoomed, onTurn: step => show(current + step) })
  const pressKey = ({ key }: KeyboardEvent) => {
    if (key === 'ArrowLeft') show(current - 1)
    if (key === 'ArrowRight') show(current + 1)
  }
  const photoId = photo?.photo_id
  const canChange = album?.isOwn && photoId !== undefined
  const showMenu =
    photo && canChange
      ? () => openOwnPhotoMenu(album.plantId, photoId, photo)
      : album && !album.isOwn
        ? () => openPhotoMenu(album.plantId)
        : undefined

  return (
    <div
      data-autofocus
      tabIndex={-1}
      onKeyDown={pressKey}
      className="absolute inset-0 bg-black text-white outline-none"
    >
      <CustomAppBar
        title={<span className="font-oswald">{`${current + 1} / ${photos.length}`}</span>}
        isHidden={isZoomed}
        className="bg-pak_GrayLightStaticColor/90"
        trailing={
          showMenu && (
            <button
              type="button"
              aria-label={textOf('more')}
              onClick={() => void showMenu()}
              className="grid size-44 place-items-center press"
            >
              <More className="size-26" />
            </button>
          )
        }
      >
        <div
          {...pager}
          style={{ '--place': current } as CSSProperties}
          className="absolute inset-0 translate-x-[calc(var(--place)*-100%+var(--drag,0px))] transition-[translate] duration-300 ease-out-cubic"
        >
          {photos.map(
            (one, at) =>
              Math.abs(at - current) <= 1 && (
                <div
                  key={photoHeroTag(one)}
                  style={{ left: `${at * 100}%` }}
                  className="absolute inset-y-0 w-full"
                >
                  <ViewTransition
                    name={at === current ? photoHeroTag(one) : 'auto'}
                    default="none"
                    share="auto"
                  >
                    <ZoomablePhotoPage photo={one} isCurrent={at === current} onZoomed={setZoomed} />
                  </ViewTransition>
                </div>
              ),
          )}
        </div>
        {album?.isOwn && photo?.is_private && !isZoomed && (
          <span className="absolute top-[calc(var(--inset-top)+56px+var(--spacing)*12)] right-16">
            <HiddenPhotoBadge />
          </span>
        )}
        {photo && (
          <DescriptionPanel
            key={photoHeroTag(photo)}
            photo={photo}
            isHidden={isZoomed}
            onEdit={
              canChange
                ? () => void open(PhotoEditSheet, { plantId: album.plantId, photoId, photo })
                : undefined
            }
          />
        )}
      </CustomAppBar>
    </div>
  )
})

interface DescriptionPanelProps {
  photo: GalleryPhoto
  isHidden: boolean
  onEdit: (() => void) | undefined
}

function DescriptionPanel({ photo, isHidden, onEdit }: DescriptionPanelProps) {
  const [isExpanded, setExpanded] = useState(false)
  const { description, custom_date_unix: eventDate, created_at_unix: addedDate } = photo
  const date = eventDate ?? addedDate
  if (!description && !date && !onEdit) return null
  const DateIcon = eventDate ? Event : Clock
  return (
    <div
      inert={isHidden}
      className={`absolute inset-x-0 bottom-0 bg-black/60 px-15 pt-10 pb-safe transition-[translate] duration-300 ease-out-cubic ${isHidden ? 'translate-y-full' : ''}`}
    >
      {description && (
        <button
          type="button"
          aria-expanded={isExpanded}
          onClick={() => setExpanded(!isExpanded)}
          className={`mb-16 block w-full text-left leading-[1.4] wrap-anywhere whitespace-pre-line transition-[max-height] duration-300 ease-out-cubic type-16 ${
            isExpanded
              ? 'max-h-300 overflow-y-auto'
              : 'max-h-40 overflow-hidden [mask-image:linear-gradient(black_70%,transparent)]'
          }`}
        >
          {description}
        </button>
      )}
      <div className="flex min-h-36 items-center justify-between">
        {date ? (
          <span className="flex items-center gap-8 type-15">
            <DateIcon className={`size-18 ${eventDate ? 'text-pak_YellowLight05Color' : 'opacity-65'}`} />
            {unixToDateText(date)}
          </span>
        ) : (
          <span />
        )}
        {onEdit && (
          <button
            type="button"
            onClick={onEdit}
            className="flex min-h-36 items-center gap-6 rounded-full bg-white/15 px-14 font-semibold press type-15"
          >
            <Edit className="size-16" />
            {textOf('edit')}
          </button>
        )}
      </div>
    </div>
  )
}

/** In pixels a millisecond. */
const turningSpeed = 0.4
const closingSpeed = 0.8

/** A finger turns the pages sideways; up or down, when it is fast, it closes them. */
function useSwipes({ isActive, onTurn }: { isActive: boolean; onTurn(step: 1 | -1): void }) {
  const swipe = useRef<{ x: number; y: number; axis?: 'x' | 'y'; at: number; time: number; speed: number }>(
    undefined,
  )
  const follow = (pager: HTMLElement, distance: number | undefined) => {
    pager.style.transition = distance === undefined ? '' : 'none'
    if (distance === undefined) pager.style.removeProperty('--drag')
    else pager.style.setProperty('--drag', `${distance}px`)
  }
  const begin = ({
    isPrimary,
    clientX: x,
    clientY: y,
    timeStamp: time,
    currentTarget,
  }: PointerEvent<HTMLElement>) => {
    // A second finger zooms.
    swipe.current = isActive && isPrimary ? { x, y, at: 0, time, speed: 0 } : undefined
    follow(currentTarget, undefined)
  }
  const move = ({ clientX, clientY, timeStamp, currentTarget }: PointerEvent<HTMLElement>) => {
    const { current } = swipe
    if (!current) return
    const x = clientX - current.x
    const y = clientY - current.y
    if (!current.axis && Math.hypot(x, y) < 10) return
    current.axis ??= Math.abs(x) > Math.abs(y) ? 'x' : 'y'
    const at = current.axis === 'x' ? x : y
    current.speed = (at - current.at) / Math.max(1, timeStamp - current.time)
    current.at = at
    current.time = timeStamp
    if (current.axis === 'x') follow(currentTarget, x)
  }
  const end = ({ type, timeStamp, currentTarget }: PointerEvent<HTMLElement>) => {
    const { current } = swipe
    swipe.current = undefined
    follow(currentTarget, undefined)
    if (!current?.axis || type !== 'pointerup') return
    const speed = timeStamp - current.time < 100 ? current.speed : 0
    if (current.axis === 'y') {
      if (Math.abs(speed) > closingSpeed) void goBack()
    } else if (
      Math.abs(speed) > turningSpeed
        ? speed * current.at > 0
        : Math.abs(current.at) > currentTarget.clientWidth / 3
    ) {
      onTurn(current.at < 0 ? 1 : -1)
    }
  }
  return { onPointerDown: begin, onPointerMove: move, onPointerUp: end, onPointerCancel: end }
}
