/*
 * Shows up to five photos of a plant in a row, under a title that counts them all. The tiles, the
 * full album page and the upload button work on the same album model, so an added photo shows up
 * in each of them. What appears below the title depends on whether there are photos and whether
 * the plant is the user's own.
 */
import { observer } from 'mobx-react-lite'
import AddPhoto from '~icons/material-symbols/add-a-photo-outline-rounded'
import Lock from '~icons/material-symbols/lock'
import { appConfig } from '../../../services/appConfig.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { photoHeroTag } from '../../../ui/pictures/galleryPhoto.ts'
import { addPhotos } from '../photos/photoActions.ts'
import { PhotoTile } from '../photos/PhotoTile.tsx'
import type { PlantPhotoAlbumModel } from '../photos/PlantPhotoAlbumModel.ts'
import type { PlantModel } from './PlantModel.ts'

/** The first photos of a plant, and the way to all and to new ones. */
export const PhotoStrip = observer(function PhotoStrip({ model }: { model: PlantModel }) {
  const album = model.photos
  const { photos } = album
  // An empty album has no count and no "show all" action in its header. An own plant then shows
  // just the button for adding, and someone else's a "no data" button that still opens the album.
  const isEmpty = photos.length === 0
  const title = textOf('photo_album')
  const showAll = () => void open('/plantAlbum', { album })
  // With 12 photos the title says 12, while the strip holds the first 5 in equal widths.
  return (
    <section>
      <SectionHeader
        title={isEmpty ? title : textOf('with_brackets', { text: title, more: photos.length })}
        action="show_all_photos"
        {...(!isEmpty && { onAction: showAll })}
      />
      <div className="flex flex-col gap-10 px-side">
        {!isEmpty && (
          <div className="flex h-(--strip-height) gap-[1px] overflow-hidden round-15">
            {photos.slice(0, 5).map((photo, index) => (
              <PhotoTile
                key={photoHeroTag(photo)}
                album={album}
                photo={photo}
                index={index}
                className="min-w-0 flex-1"
              />
            ))}
          </div>
        )}
        {isEmpty && !model.isOwnPlant && (
          <button
            type="button"
            onClick={showAll}
            className="h-(--strip-height) font-medium press card type-14"
          >
            {textOf('no_data')}
          </button>
        )}
        {model.isOwnPlant && <AddPhotoButton album={album} />}
      </div>
    </section>
  )
})

const AddPhotoButton = observer(function AddPhotoButton({ album }: { album: PlantPhotoAlbumModel }) {
  // A full album changes the icon, colours and text, but the button can still be pressed and
  // leaves the response to addPhotos. Only a running upload disables it, which also prevents a
  // second one from being started here.
  const isFull = album.placesLeft === 0
  const Icon = isFull ? Lock : AddPhoto
  return (
    <button
      type="button"
      disabled={album.isUploading}
      onClick={() => void addPhotos(album)}
      className={`flex min-h-44 items-center justify-center gap-8 border bg-pak_WhiteColor p-12 font-bold round-12 press type-15 ${isFull ? 'border-pak_GrayLight05Color/35' : 'border-pak_YellowLight07Color/40'}`}
    >
      <Icon
        className={`size-20 transition-[scale] duration-600 ease-back starting:scale-0 ${isFull ? 'text-pak_GrayLight08Color' : 'text-pak_YellowLight07Color'}`}
      />
      {album.isUploading
        ? textOf('wish_photo_uploading')
        : isFull
          ? textOf('plant_photo_limit_reached', appConfig.maxPhotosPerPlant)
          : textOf('add_photograph')}
    </button>
  )
})
