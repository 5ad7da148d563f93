import { observer } from 'mobx-react-lite'
import { useState, ViewTransition } from 'react'
import { Virtualizer } from 'virtua'
import DayView from '~icons/material-symbols/calendar-view-day-outline-rounded'
import GridView from '~icons/material-symbols/grid-view-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Lock from '~icons/material-symbols/lock'
import Star from '~icons/material-symbols/star-rounded'
import Sync from '~icons/material-symbols/sync-rounded'
import { photoDate } from '../../../model/plantRules.ts'
import { selectionClick } from '../../../platform/haptics.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { GlassBackButton } from '../../../ui/buttons/GlassBackButton.tsx'
import { TwoOptionToggle } from '../../../ui/fields/TwoOptionToggle.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { formatDate } from '../../../ui/texts/times.ts'
import { photoHeroTag, type GalleryPhoto } from '../../../ui/pictures/galleryPhoto.ts'
import { addPhotos } from './photoActions.ts'
import { PhotoTile } from './PhotoTile.tsx'
import type { PlantPhotoAlbumModel } from './PlantPhotoAlbumModel.ts'

interface AlbumProps {
  album: PlantPhotoAlbumModel
}

/** All photos of a plant, as a grid or by their days. Only those near the visible part exist as elements. */
export default observer(function PlantPhotoAlbumView({ album }: AlbumProps) {
  const [isByDay, setByDay] = useState(false)
  const { photos, isOwn, canChange } = album
  const uploaded = photos.filter(photo => !photo.file)
  const isEmpty = photos.length === 0
  return (
    <>
      <main key={Number(isByDay)} className="absolute inset-0 tappable overflow-y-auto px-side pb-80">
        <Virtualizer>
          <div className="pt-[calc(var(--inset-top)+56px+var(--spacing)*10)]">
            {canChange && <AddPhotoRow album={album} />}
            {canChange && uploaded.length > 0 && !uploaded.some(photo => photo.is_main_photo) && (
              <p className="mb-12 flex items-center gap-10 border border-danger/30 bg-danger/5 p-12 font-medium text-danger round-12 type-14">
                <Info className="size-20 shrink-0" />
                {textOf('no_main_photo_warning_text')}
              </p>
            )}
            {isEmpty && (
              <p className="card px-20 py-30 text-center font-medium type-15">
                <span className="opacity-65">
                  {textOf(isOwn ? 'no_photo_full_gallery_plug' : 'single_photo_plug_no_photo')}
                </span>
              </p>
            )}
          </div>
          {photos.map((photo, index) =>
            isByDay ? (
              <Day key={photoHeroTag(photo)} {...{ album, photos, index }} />
            ) : (
              index % 3 === 0 && <GridRow key={index} {...{ album, photos, index }} />
            ),
          )}
          {canChange && photos.length >= 15 && <AddPhotoRow album={album} isAtFoot />}
        </Virtualizer>
      </main>
      <div className="top-fade" />
      <header className="absolute inset-x-15 top-[calc(var(--inset-top)+10px)] flex h-44 items-center gap-8">
        <div className="min-w-0 flex-1">
          <GlassBackButton title={textOf('photo_album')} />
        </div>
        {!isEmpty && (
          <TwoOptionToggle
            options={[
              { icon: GridView, label: textOf('grid') },
              { icon: DayView, label: textOf('label_list') },
            ]}
            selected={Number(isByDay)}
            onChanged={index => {
              selectionClick()
              setByDay(index === 1)
            }}
          />
        )}
      </header>
    </>
  )
})

const AddPhotoRow = observer(function AddPhotoRow({
  album,
  isAtFoot = false,
}: AlbumProps & { isAtFoot?: boolean }) {
  const { isUploading, placesLeft, photos } = album
  const Icon = isUploading ? Sync : placesLeft === 0 ? Lock : Image
  return (
    <button
      type="button"
      disabled={isUploading}
      onClick={() => void addPhotos(album)}
      className={`flex min-h-52 w-full items-center gap-10 font-bold press type-16 disabled:opacity-50 ${isAtFoot ? 'mt-12 border border-pak_YellowLight07Color/40 px-15 card' : ''}`}
    >
      <Icon className="size-22 shrink-0 text-pak_YellowLight07Color" />
      <span className="min-w-0 flex-1 truncate text-left">
        {textOf(isUploading ? 'wish_photo_uploading' : 'add_new_photo')}
      </span>
      {!isAtFoot && (
        <span className="font-medium tabular-nums opacity-65 type-14">
          {photos.length} / {appConfig.maxPhotosPerPlant}
        </span>
      )}
    </button>
  )
})

interface PlaceProps extends AlbumProps {
  photos: readonly GalleryPhoto[]
  index: number
}

/** The photo and the two after it. */
const GridRow = ({ album, photos, index }: PlaceProps) => (
  <div
    className={`mb-2 grid grid-cols-3 gap-2 [--corner:calc(var(--spacing)*15)] *:overflow-hidden ${index === 0 ? '*:first:rounded-tl-(--corner) *:nth-3:rounded-tr-(--corner)' : ''} ${index + 3 >= photos.length ? '*:first:rounded-bl-(--corner) *:nth-3:rounded-br-(--corner)' : ''}`}
  >
    {photos.slice(index, index + 3).map((photo, column) => (
      <ViewTransition
        key={photoHeroTag(photo)}
        name={photoHeroTag(photo)}
        default="none"
        share="photo from-viewer"
      >
        <div className="relative">
          <PhotoTile album={album} photo={photo} index={index + column} className="aspect-square w-full" />
          {photo.is_main_photo && <MainPhotoBadge className="bottom-4 left-4" />}
        </div>
      </ViewTransition>
    ))}
  </div>
)

/** The photo under its date, beside a line that joins it with the others. */
function Day({ album, photos, index }: PlaceProps) {
  const photo = photos[index]!
  return (
    <div className="flex">
      <div className="flex w-30 shrink-0 flex-col items-center">
        <span className={`h-6 w-1 ${index === 0 ? '' : 'bg-pak_GrayLight07Color'}`} />
        <span
          className={`size-10 rounded-full border ${photo.is_main_photo ? 'border-pak_GreenLight03Color bg-pak_GreenLight03Color' : 'border-pak_GrayLight05Color bg-white'}`}
        />
        <span className={`w-1 flex-1 ${index === photos.length - 1 ? '' : 'bg-pak_GrayLight07Color'}`} />
      </div>
      <div className="min-w-0 flex-1 pb-20">
        <p className="mb-8 min-h-20 font-semibold type-15">{dayOf(photo)}</p>
        <ViewTransition name={photoHeroTag(photo)} default="none" share="photo from-viewer">
          <div className="relative">
            <PhotoTile album={album} photo={photo} index={index} className="aspect-square w-full round-15" />
            {photo.is_main_photo && <MainPhotoBadge className="top-8 right-8" />}
          </div>
        </ViewTransition>
      </div>
    </div>
  )
}

function dayOf(photo: GalleryPhoto): string {
  const date = photoDate(photo)
  return date ? formatDate(new Date(date * 1000), { day: 'numeric', month: 'long', year: 'numeric' }) : ''
}

const MainPhotoBadge = ({ className }: { className: string }) => (
  <span
    role="img"
    aria-label={textOf('photo_info_is_main')}
    className={`pointer-events-none absolute rounded-full border border-white bg-black/50 p-4 text-[12px] text-white ${className}`}
  >
    <Star />
  </span>
)
