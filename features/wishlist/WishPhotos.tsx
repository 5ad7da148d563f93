/*
 * Shows the photos of a wish in a scrolling row and lets the user add one to an own idea. A new
 * photo goes from the sheet through the upload action to the wishlist model, and each outcome
 * other than success is answered here. What stands in the row depends on three things: the photos,
 * the places left and whether an upload is running. Pressing a photo opens the viewer with the
 * whole row and, for another user's plant, the owner's name.
 */
import { observer } from 'mobx-react-lite'
import { ViewTransition } from 'react'
import AddPhoto from '~icons/material-symbols/add-a-photo-outline-rounded'
import Flower from '~icons/material-symbols/local-florist-rounded'
import Library from '~icons/material-symbols/photo-library-outline-rounded'
import { wishPhotos, type Wish } from '../../model/wish.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { appConfig } from '../../services/appConfig.ts'
import { currentUser } from '../../services/currentUser.ts'
import { showAddPhotoSheet } from '../../ui/alerts/choosePhotos.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { Animation } from '../../ui/pictures/Animation.tsx'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useAction } from '../../ui/useAction.ts'
import { photoHeroTag } from '../../ui/pictures/galleryPhoto.ts'
import type { WishlistModel } from './WishlistModel.ts'

/** The photos of a wish. Only the user's own ideas take new ones. */
export const WishPhotos = observer(function WishPhotos({
  wishlist,
  wish,
}: {
  wishlist: WishlistModel
  wish: Wish
}) {
  // The flag is true while the upload runs and decides below which tile ends the row.
  const [upload, isUploading] = useAction((photo: Blob) => uploadPhoto(wishlist, wish, photo))
  const add = async () => {
    selectionClick()
    // Asks for one photo. If none was chosen, the array is empty, photo is undefined and no upload
    // starts.
    const [photo] = await showAddPhotoSheet(1)
    if (photo) await upload(photo)
  }
  const isOwn = wish.source_plant_id === undefined
  const limit = appConfig.maxPhotosPerWish
  // Never negative: with a limit of 5 and 6 images already there, 5 - 6 gives 0. A wish from a
  // collection has no places at all, which hides both ways of adding.
  const placesLeft = isOwn ? Math.max(0, limit - wish.images.length) : 0
  const photos = wishPhotos(wish)
  // While the first photo is uploading there are none to show yet, but the row must be drawn for
  // its progress tile.
  if (photos.length === 0 && !isUploading) {
    // A collection's plant without photos shows nothing.
    return placesLeft > 0 ? <Invitation placesLeft={placesLeft} onPress={add} /> : null
  }
  // A single photo takes the full width as long as no tile stands beside it, be it for adding or
  // for the running upload.
  const isAlone = photos.length === 1 && placesLeft === 0 && !isUploading
  // The hero tag is both the React key and the name of the view transition, so it has to differ
  // between the photos of a row. During an upload the progress tile takes the place of the add
  // tile, so there is no second button to press meanwhile.
  return (
    <section>
      {isOwn && (
        <div className="flex items-center justify-between px-side pb-8 type-15">
          <h2 className="font-bold">{textOf('photo_title')}</h2>
          <span className="tabular-nums opacity-65">
            {wish.images.length}/{limit}
          </span>
        </div>
      )}
      <div className="flex h-200 gap-6 overflow-x-auto px-side">
        {photos.map((photo, index) => (
          <ViewTransition
            key={photoHeroTag(photo)}
            name={photoHeroTag(photo)}
            default="none"
            share="photo from-viewer"
          >
            <button
              type="button"
              aria-label={textOf('label_photo', { index: index + 1 })}
              onClick={() => void open('/photoViewer', { photos, index, stamp: stampOf(wish) })}
              className={`relative h-full shrink-0 overflow-hidden ring-over round-8 ${isAlone ? 'w-full' : 'w-160'}`}
            >
              <Picture
                address={photo.photo_url}
                fallback={photo.photo_url_small}
                alt=""
                loading={null}
                placeholder={<Flower className="absolute inset-0 m-auto size-28 opacity-30" />}
                className={`size-full bg-pak_BlackDark01Color/6 ${isOwn || wish.is_available ? '' : 'grayscale'}`}
              />
            </button>
          </ViewTransition>
        ))}
        {isUploading ? (
          <div
            role="status"
            className="flex w-120 shrink-0 flex-col items-center justify-center gap-8 bg-pak_BlackDark01Color/5 text-center round-8 type-13"
          >
            <Animation name="Loader" className="size-56" />
            {textOf('wish_photo_uploading')}
          </div>
        ) : (
          placesLeft > 0 && <AddPhotoTile onPress={add} />
        )}
      </div>
    </section>
  )
})

/** Stands behind the photos, as high as they are. */
export const AddPhotoTile = ({ onPress }: { onPress(): unknown }) => (
  <button
    type="button"
    onClick={() => onPress()}
    className="flex h-full w-120 shrink-0 flex-col items-center justify-center gap-8 border border-pak_BlackDark01Color/12 px-8 -outline-offset-2 press round-8"
  >
    <AddPhoto className="size-24 opacity-50" />
    <span className="line-clamp-4 text-center whitespace-pre-line type-13">
      {textOf('wish_add_photo').replaceAll(' ', '\n')}
    </span>
  </button>
)

/**
 * Takes the place of the whole row while an own idea has no photos. The caller has checked that
 * placesLeft is at least 1.
 */
const Invitation = ({ placesLeft, onPress }: { placesLeft: number; onPress(): unknown }) => (
  <div className="px-side">
    <button
      type="button"
      onClick={() => onPress()}
      className="flex w-full items-center gap-14 border border-pak_BlackDark01Color/12 p-16 text-left press round-8"
    >
      <AddPhoto className="size-22 shrink-0 opacity-55" />
      <span className="type-15">
        <b className="block">{textOf('wish_add_photo')}</b>
        <span className="opacity-65 type-13">{textOf('wish_photos_remaining', placesLeft)}</span>
      </span>
    </button>
  </div>
)

/** Whose plant is wished for. */
function stampOf({ source_plant_id, username, meta }: Wish) {
  const owner = meta?.source
  // An empty username falls back to the one in meta, which may be missing too.
  const name = username || owner?.username
  // No stamp for an own idea, for an owner without a known name, or for a plant that belongs to
  // the user himself.
  if (source_plant_id === undefined || !name || owner?.pri_user_id === currentUser.id) return undefined
  // The id can be undefined while the name is known, namely when username is set but meta has no
  // source.
  return { name, id: owner?.pri_user_id }
}

/**
 * Sends the photo and turns the outcome into what the user sees. It changes no wish itself; that
 * happens in the model, so other views of the wish follow.
 */
async function uploadPhoto(wishlist: WishlistModel, wish: Wish, photo: Blob) {
  const result = await wishlist.uploadWishPhoto(wish, photo)
  switch (result.status) {
    case 'success':
      // Nothing to do here: the model has already appended the new image to the stored wish.
      return
    case 'notFound':
      // It was deleted on another device, and so leaves the list here too.
      await wishlist.deleteWishFromList(wish)
      return
    case 'maxPhotosReached':
      // The backend can refuse although a place seemed free here, for instance after another
      // device added photos.
      return showNotice(textOf('wish_max_photos_reached', appConfig.maxPhotosPerWish), 'done', {
        icon: Library,
      })
    default:
      // The remaining failures, with special texts for a file that is no valid picture or is too
      // large.
      tellFailure(result, { invalidFile: 'wish_photo_invalid', fileTooLarge: 'wish_photo_too_large' })
  }
}
