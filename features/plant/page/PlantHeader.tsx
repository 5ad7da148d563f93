/*
 * Draws the top of a plant's page: the main photo, or the name and variety where it can't be
 * shown, with labels and the owner laid over it. A button covering the whole picture opens the
 * photo viewer or, without a main photo, the album. Both the button and the owner's card are
 * placed absolutely, so their order in the markup decides which one takes a press: the card comes
 * last and stays reachable above the button.
 */
import { observer } from 'mobx-react-lite'
import { ViewTransition } from 'react'
import Archive from '~icons/material-symbols/archive-rounded'
import { mainPhoto } from '../../../model/plantRules.ts'
import type { UserProfile } from '../../../model/user.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { VariegatedTag } from '../../../ui/pictures/VariegatedTag.tsx'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import type { PlantModel } from './PlantModel.ts'

interface PlantHeaderProps {
  model: PlantModel
  /** Of the tile that the photo comes from. */
  photoName: string | undefined
}

/** The main photo, or the name where there is none. */
export const PlantHeader = observer(function PlantHeader({ model, photoName }: PlantHeaderProps) {
  // The model loads an owner just for another's plant, so on the user's own page there is no card
  // over the photo.
  const { plant, photos, isArchived, owner } = model
  if (!plant) return null
  const photo = mainPhoto(plant)
  // The main photo comes from the plant and the album from its own model, so the one needn't be in
  // the other yet.
  const showPhotos = () => {
    if (!photo) return open('/plantAlbum', { album: photos })
    // indexOf gives -1 for a photo that isn't in the album, which Math.max turns into 0, the first
    // one. A photo found at 3 opens at 3.
    return open('/photoViewer', { album: photos, index: Math.max(photos.photos.indexOf(photo), 0) })
  }
  // The name pairs the photo with its tile for the shared transition, and default="none" leaves it
  // still when there is no pair. The small photo serves twice: while the big one loads, and as the
  // fallback for it. In the archive the owner's card gets padding on the right, since the archive
  // label sits in the same corner.
  return (
    <div className="px-side pt-15 pb-5">
      <ViewTransition name={model.isDeleted ? undefined : photoName} default="none" share="photo">
        <div className="relative aspect-square max-h-[calc(var(--screen-height)*0.7)] w-full overflow-hidden transition-[scale] duration-100 round-15 active:scale-96">
          <Picture
            address={photo?.photo_url}
            fallback={photo?.photo_url_small}
            alt=""
            className={`size-full ${isArchived ? 'grayscale' : ''}`}
            loading={<Picture address={photo?.photo_url_small} alt="" className="size-full" />}
            placeholder={
              <span className="grid size-full place-items-center bg-pak_BlackDark01Color/10 px-40 text-center font-medium wrap-anywhere whitespace-pre-line text-pak_BlackDark01Color/70 transition-opacity duration-200 type-15 starting:opacity-0">
                {[plant.name, plant.variety].filter(Boolean).join('\n')}
              </span>
            }
          />
          {isArchived && (
            <p className="absolute top-0 right-0 flex items-center gap-4 rounded-bl-[calc(var(--spacing)*15)] bg-black/70 px-12 py-6 text-[12px] font-bold text-white">
              <Archive className="size-14" />
              {textOf('archive_label')}
            </p>
          )}
          {plant.is_variegated && (
            <p className="absolute right-10 bottom-10 flex">
              <VariegatedTag size={photo ? 'big' : 'small_grid'} />
            </p>
          )}
          <button
            type="button"
            aria-label={textOf('photo_album')}
            onClick={() => void showPhotos()}
            className="absolute inset-0 -outline-offset-2 round-15"
          />
          {owner && <OwnerCard owner={owner} className={isArchived ? 'pr-115' : ''} />}
        </div>
      </ViewTransition>
    </div>
  )
})

/** Whose plant it is, and the way to his others. */
function OwnerCard({ owner, className }: { owner: UserProfile; className: string }) {
  // The id can be missing from a profile. The card is drawn all the same, and a press then does
  // nothing.
  const { pri_user_id: userId } = owner
  return (
    <button
      type="button"
      onClick={() => userId !== undefined && open('/communityUserProfile', { userId, user: owner })}
      className={`absolute inset-x-0 top-0 flex items-center gap-10 bg-linear-to-b from-pak_BlackDarkStatic01Color/70 to-transparent px-15 pt-10 pb-20 text-left text-white -outline-offset-2 transition-opacity duration-200 starting:opacity-0 ${className}`}
    >
      <UserAvatar user={owner} size={37} />
      <span className="min-w-0 leading-tight font-bold">
        <span className="block truncate type-15">{owner.username}</span>
        <span className="mt-2 block opacity-80 type-12">
          {plural(owner.cnt_plants ?? 0, 'plants', { withCount: true })}
        </span>
      </span>
    </button>
  )
}
