import { observer } from 'mobx-react-lite'
import { useDeferredValue, useEffect, useLayoutEffect, useRef, useState, type KeyboardEvent } from 'react'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Event from '~icons/material-symbols/event-outline-rounded'
import More from '~icons/material-symbols/more-horiz'
import Clock from '~icons/material-symbols/schedule-rounded'
import { unixToDateText } from '../../../model/dates.ts'
import { goBack, open, type Screen } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { HiddenPhotoBadge } from '../../../ui/pictures/Picture.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { photoHeroTag, type GalleryPhoto } from '../../../ui/pictures/galleryPhoto.ts'
import type { PhotoStamp } from '../../export/pictures/viewedPhoto.tsx'
import { PhotoEditSheet } from './PhotoEditSheet.tsx'
import { openOwnPhotoMenu, openPhotoMenu, outgoing, type PhotoReport } from './photoMenu.ts'
import type { PlantPhotoAlbumModel } from './PlantPhotoAlbumModel.ts'
import { useSwipes } from '../../../ui/pictures/useSwipes.ts'
import { ZoomablePhotoPage } from '../../../ui/pictures/ZoomablePhotoPage.tsx'

interface PhotoViewerProps extends Screen {
  /** The photos of a plant, which stay up to date and can be looked after; or any others. */
  album?: PlantPhotoAlbumModel
  photos?: readonly GalleryPhoto[]
  index: number
  /** What others can complain about, for photos that aren't a plant's. */
  report?: PhotoReport | undefined
  /** Whose photos they are, as saved ones tell. */
  stamp?: PhotoStamp | undefined
  /** There is nothing to do with them. */
  hasNoMenu?: boolean
}

/** Photos on the whole screen, one at a time. */
export default observer(function PhotoViewer({
  album,
  photos: given = [],
  index,
  report,
  stamp,
  hasNoMenu = false,
  close,
}: PhotoViewerProps) {
  const all = album?.photos ?? given
  const photos = all.filter(photo => !photo.file)
  const [place, setPlace] = useState({ index, tag: all[index] && photoHeroTag(all[index]), turns: 0 })
  const [isZoomed, setZoomed] = useState(false)
  // Only the photo that was tapped flies in; the two beside it follow.
  const reach = useDeferredValue(1, 0)
  // A photo stays in view when others come or when its date moves it. When it is gone, the next one takes its place.
  const found = photos.findIndex(photo => photoHeroTag(photo) === place.tag)
  const current = found === -1 ? Math.max(0, Math.min(place.index, photos.length - 1)) : found
  const photo = photos[current]
  const tag = photo && photoHeroTag(photo)
  if (current !== place.index || tag !== place.tag) setPlace({ ...place, index: current, tag })

  const isEmpty = photos.length === 0
  useEffect(() => {
    if (isEmpty) close()
  }, [isEmpty, close])

  const turn = (step: number) => {
    const next = photos[current + step]
    if (next) setPlace({ index: current + step, tag: photoHeroTag(next), turns: place.turns + step })
  }
  const pager = useSwipes({
    isActive: !isZoomed,
    turns: place.turns,
    canTurn: step => photos[current + step] !== undefined,
    onTurn: turn,
    onThrown: () => void goBack(),
  })
  const pressKey = ({ key }: KeyboardEvent) => {
    if (key === 'ArrowLeft') turn(-1)
    if (key === 'ArrowRight') turn(1)
  }
  const photoId = photo?.photo_id
  const canChange = album?.canChange && photoId !== undefined
  const complaint = album && !album.isOwn ? { type: 'plant' as const, id: album.plantId } : report
  const showMenu = (shown: GalleryPhoto) => {
    const entries = outgoing(shown, album ? album.stamp : stamp)
    return canChange
      ? openOwnPhotoMenu(album.plantId, photoId, shown, entries)
      : openPhotoMenu(entries, complaint)
  }

  return (
    <main
      data-autofocus
      tabIndex={-1}
      onKeyDown={pressKey}
      className="absolute inset-0 bg-black text-white outline-none"
    >
      <CustomAppBar
        title={!isEmpty && `${current + 1} / ${photos.length}`}
        isHidden={isZoomed}
        className="bg-pak_GrayLightStaticColor/90"
        trailing={
          photo &&
          !hasNoMenu && (
            <button
              type="button"
              aria-label={textOf('more')}
              onClick={() => void showMenu(photo)}
              className="grid size-44 place-items-center press"
            >
              <More className="size-26" />
            </button>
          )
        }
      >
        <div
          {...pager}
          style={{ '--turns': place.turns }}
          className="absolute inset-0 translate-x-[calc(var(--turns)*-100%+var(--x,0px))] translate-y-(--y,0px) transition-[translate] duration-300 ease-out-cubic"
        >
          {photos.map(
            (one, at) =>
              Math.abs(at - current) <= reach && (
                <div
                  key={photoHeroTag(one)}
                  style={{ left: `${(place.turns + at - current) * 100}%` }}
                  className="absolute inset-y-0 w-full"
                >
                  <ZoomablePhotoPage photo={one} isCurrent={at === current} onZoomed={setZoomed} />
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
            key={`${photoHeroTag(photo)} ${photo.description}`}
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
    </main>
  )
})

interface DescriptionPanelProps {
  photo: GalleryPhoto
  isHidden: boolean
  onEdit: (() => void) | undefined
}

function DescriptionPanel({ photo, isHidden, onEdit }: DescriptionPanelProps) {
  const [isExpanded, setExpanded] = useState(false)
  const [isLong, setLong] = useState(false)
  const text = useRef<HTMLButtonElement>(null)
  const { custom_date_unix: eventDate, created_at_unix: addedDate } = photo
  const description = photo.description?.trim()
  const date = eventDate ?? addedDate
  useLayoutEffect(() => {
    const { current } = text
    if (current) setLong(current.scrollHeight > current.clientHeight)
  }, [])
  if (!description && !date && !onEdit) return null
  const DateIcon = eventDate ? Event : Clock
  return (
    <div
      inert={isHidden}
      className={`absolute inset-x-0 bottom-0 bg-black/60 px-15 pt-10 pb-safe transition-[translate] duration-300 ease-out-cubic ${isHidden ? 'translate-y-full' : ''}`}
    >
      {description && (
        <button
          ref={text}
          type="button"
          aria-expanded={isExpanded}
          onClick={({ currentTarget }) => {
            currentTarget.scrollTo({ top: 0 })
            setExpanded(!isExpanded)
          }}
          className={`mb-16 block w-full text-left leading-[1.4] wrap-anywhere whitespace-pre-line transition-[max-height] duration-300 ease-out-cubic type-16 ${
            isExpanded
              ? 'max-h-[min(var(--spacing)*300,var(--screen-height)/2)] overflow-y-auto'
              : `max-h-40 overflow-hidden ${isLong ? '[mask-image:linear-gradient(black_70%,transparent)]' : ''}`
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
