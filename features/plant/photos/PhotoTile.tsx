import { observer } from 'mobx-react-lite'
import BrokenImage from '~icons/material-symbols/broken-image-outline-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Refresh from '~icons/material-symbols/refresh-rounded'
import { showActionSheet } from '../../../ui/alerts/actionSheet.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { HiddenPhotoBadge, Picture } from '../../../ui/pictures/Picture.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { labelled, textOf } from '../../../ui/texts/texts.ts'
import type { GalleryPhoto } from '../../../ui/pictures/galleryPhoto.ts'
import { PickedPhoto } from '../../../ui/pictures/PickedPhoto.tsx'
import { retryPhotos } from './photoActions.ts'
import type { PlantPhotoAlbumModel } from './PlantPhotoAlbumModel.ts'

interface PhotoTileProps {
  album: PlantPhotoAlbumModel
  photo: GalleryPhoto
  index: number
  className: string
}

/** A photo of an album. A tap opens it, or offers to try again when it could not be uploaded. */
export const PhotoTile = observer(function PhotoTile({ album, photo, index, className }: PhotoTileProps) {
  const { file, hasFailed } = photo
  const offerRetry = (failed: Blob) =>
    showActionSheet([
      {
        entries: [
          { icon: Refresh, label: 'repeat_request', run: () => retryPhotos(album) },
          { icon: Delete, label: 'delete', run: () => album.discard(failed), danger: true },
        ],
      },
    ])
  const label = textOf('label_photo', { index: index + 1 })
  return (
    <button
      type="button"
      disabled={album.isUploading}
      aria-label={hasFailed ? labelled(textOf('repeat_request'), label) : label}
      onClick={() => void (file ? offerRetry(file) : open('/photoViewer', { album, index }))}
      className={`relative block overflow-hidden bg-pak_GrayLight03Color/40 ring-over ${className}`}
    >
      {file ? (
        <>
          <PickedPhoto photo={file} />
          <span
            className={`absolute inset-0 grid place-items-center text-white ${hasFailed ? 'bg-black/50' : 'bg-black/20'}`}
          >
            {hasFailed ? <Refresh className="size-28" /> : <ProgressSpinner className="size-24" />}
          </span>
        </>
      ) : (
        <Picture
          address={photo.photo_url_small}
          fallback={photo.photo_url}
          alt=""
          loading={null}
          placeholder={<BrokenImage className="absolute inset-0 m-auto size-24 text-pak_GrayLight05Color" />}
          className="size-full"
        />
      )}
      {album.isOwn && photo.is_private && (
        <span className="absolute right-4 bottom-4 flex">
          <HiddenPhotoBadge className="p-4 text-[12px]" />
        </span>
      )}
    </button>
  )
})
