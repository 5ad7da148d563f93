import { observer } from 'mobx-react-lite'
import { useState, ViewTransition } from 'react'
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
import { TwoOptionToggle } from '../../../ui/fields/ViewModeSelector.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { formatDate } from '../../../ui/texts/times.ts'
import { photoHeroTag, type GalleryPhoto } from './galleryPhoto.ts'
import { PhotoTile } from './PhotoTile.tsx'
import type { PlantPhotoAlbumModel } from './PlantPhotoAlbumModel.ts'

interface AlbumProps {
  album: PlantPhotoAlbumModel
}

/** All photos of a plant, as a grid or by their days. */
export default observer(function PlantPhotoAlbumView({ album }: AlbumProps) {
  const [isByDay, setByDay] = useState(false)
  const { photos, isOwn } = album
  const isEmpty = photos.length === 0
  const Photos = isByDay ? PhotoDays : PhotoGrid
  return (
    <>
      <main className="absolute inset-0 overflow-y-auto px-side pt-[calc(var(--inset-top)+var(--spacing)*66)] pb-80">
        {isOwn && <AddPhotoRow album={album} />}
        {isOwn && !isEmpty && !photos.some(photo => photo.is_main_photo) && (
          <p className="mb-12 flex items-center gap-10 border border-danger/30 bg-danger/5 p-12 font-medium text-danger round-12 type-14">
            <Info className="size-20 shrink-0" />
            {textOf('no_main_photo_warning_text')}
          </p>
        )}
        {isEmpty ? (
          <p className="card px-20 py-30 text-center font-medium type-15">
            <span className="opacity-65">
              {textOf(isOwn ? 'no_photo_full_gallery_plug' : 'single_photo_plug_no_photo')}
            </span>
          </p>
        ) : (
          <Photos album={album} />
        )}
        {isOwn && photos.length >= 15 && <AddPhotoRow album={album} isAtFoot />}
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
      onClick={() => void album.add()}
      className={`flex min-h-52 w-full items-center gap-10 font-bold press type-16 ${isAtFoot ? 'mt-12 border border-pak_YellowLight07Color/40 px-15 card' : ''}`}
    >
      <Icon className="size-22 shrink-0 text-pak_YellowLight07Color" />
      <span className="min-w-0 flex-1 truncate text-left">
        {isUploading ? `${textOf('download')} ...` : textOf('add_new_photo')}
      </span>
      {!isAtFoot && (
        <span className="font-medium tabular-nums opacity-65 type-14">
          {photos.length} / {appConfig.maxPhotosPerPlant}
        </span>
      )}
    </button>
  )
})

const PhotoGrid = observer(({ album }: AlbumProps) => (
  <div className="grid grid-cols-3 gap-2 overflow-hidden round-15">
    {album.photos.map((photo, index) => (
      <div key={photoHeroTag(photo)} className="relative">
        <ViewTransition name={photoHeroTag(photo)} default="none" share="auto">
          <PhotoTile album={album} photo={photo} index={index} className="aspect-square w-full" />
        </ViewTransition>
        {photo.is_main_photo && <MainPhotoBadge className="bottom-4 left-4" />}
      </div>
    ))}
  </div>
))

const PhotoDays = observer(({ album }: AlbumProps) => (
  <ol>
    {album.photos.map((photo, index) => (
      <li key={photoHeroTag(photo)} className="group flex">
        <div className="flex w-30 shrink-0 flex-col items-center">
          <span className="h-6 w-1 bg-pak_GrayLight07Color group-first:bg-transparent" />
          <span
            className={`size-10 rounded-full border ${photo.is_main_photo ? 'border-pak_GreenLight03Color bg-pak_GreenLight03Color' : 'border-pak_GrayLight05Color bg-white'}`}
          />
          <span className="w-1 flex-1 bg-pak_GrayLight07Color group-last:bg-transparent" />
        </div>
        <div className="min-w-0 flex-1 pb-20">
          <p className="mb-8 min-h-20 font-semibold type-15">{dayOf(photo)}</p>
          <div className="relative">
            <ViewTransition name={photoHeroTag(photo)} default="none" share="auto">
              <PhotoTile
                album={album}
                photo={photo}
                index={index}
                className="aspect-square w-full round-15"
              />
            </ViewTransition>
            {photo.is_main_photo && <MainPhotoBadge className="top-8 right-8" />}
          </div>
        </div>
      </li>
    ))}
  </ol>
))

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
