import Add from '~icons/material-symbols/add-rounded'
import Uploaded from '~icons/material-symbols/check-circle-rounded'
import Close from '~icons/material-symbols/close-rounded'
import Handle from '~icons/material-symbols/drag-indicator'
import Camera from '~icons/material-symbols/photo-camera-outline-rounded'
import type { PlantPhoto } from '../../../model/plant.ts'
import { photoKey } from '../../../services/uploads.ts'
import { useReorder } from '../../../ui/lists/useReorder.ts'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import { PickedPhoto } from '../../../ui/pictures/PickedPhoto.tsx'

interface PhotoReorderGridProps {
  /** They stay as they are, before the others. */
  uploaded: readonly PlantPhoto[]
  /** Those that can be moved and taken out, sent or not. */
  photos: readonly (Blob | PlantPhoto)[]
  /** The first is the cover. */
  hasCover: boolean
  max: number
  onAdd(): void
  onRemove(index: number): void
  onReorder(from: number, to: number): void
}

/** The photos of a form until all are sent. */
export function PhotoReorderGrid({
  uploaded,
  photos,
  hasCover,
  max,
  onAdd,
  onRemove,
  onReorder,
}: PhotoReorderGridProps) {
  const reorder = useReorder(onReorder)
  const count = uploaded.length + photos.length
  if (count === 0) return <Invitation onPress={onAdd} />
  return (
    <section>
      <SectionHeader title="check_photos" />
      <div className="flex justify-between gap-12 px-side pb-10 font-medium opacity-65 type-13">
        <span>{photos.length > 1 && textOf('hold_and_drag_hint')}</span>
        <span>
          {count} / {max}
        </span>
      </div>
      <div className="px-side">
        <ul className="grid grid-cols-3 gap-2 overflow-hidden bg-pak_GrayLight02Color round-15">
          {uploaded.map((photo, place) => (
            <li
              key={photo.photo_id}
              aria-label={textOf('label_photo', { index: place + 1 })}
              className="relative aspect-square"
            >
              <SentPhoto photo={photo} />
              {photo.is_main_photo && <CoverBadge />}
              <Uploaded className="absolute right-4 bottom-4 size-20 rounded-full bg-black/50 text-white" />
            </li>
          ))}
          {photos.map((photo, place) => (
            <li
              key={photo instanceof Blob ? photoKey(photo) : photo.photo_id}
              aria-label={textOf('label_photo', { index: uploaded.length + place + 1 })}
              {...reorder(place)}
              // Only the copy under the finger has no place.
              className="relative aspect-square overflow-hidden ring-over select-none not-data-place:round-12"
            >
              {photo instanceof Blob ? <PickedPhoto photo={photo} /> : <SentPhoto photo={photo} />}
              {hasCover && place === 0 ? (
                <CoverBadge />
              ) : (
                <Handle className="absolute right-4 bottom-4 size-16 text-white/50" />
              )}
              <button
                type="button"
                aria-label={textOf('delete_photo_short')}
                onClick={() => onRemove(place)}
                className="absolute top-0 right-0 p-6 text-white press"
              >
                <span className="block rounded-full bg-black/30 p-4">
                  <Close className="size-14" />
                </span>
              </button>
            </li>
          ))}
          {count < max && (
            <li className="aspect-square">
              <button
                type="button"
                aria-label={textOf('camera_second_modul_add_photo')}
                onClick={onAdd}
                className="grid size-full place-items-center bg-pak_WhiteColor/50 -outline-offset-2"
              >
                <Add className="size-32 opacity-50" />
              </button>
            </li>
          )}
        </ul>
      </div>
      <p className="pt-15 text-center font-medium opacity-65 type-14">
        {plural(count, 'photos', { withCount: true })}
      </p>
    </section>
  )
}

const Invitation = ({ onPress }: { onPress(): void }) => (
  <div className="px-side">
    <button
      type="button"
      onClick={onPress}
      className="flex h-[calc(var(--screen-height)/2.5)] w-full flex-col items-center justify-center gap-12 border-2 border-dashed border-pak_GrayLight05Color/40 bg-pak_WhiteColor press round-15"
    >
      <Camera className="size-40" />
      <span className="font-medium type-15">{textOf('camera_second_modul_add_photo')}</span>
    </button>
  </div>
)

const SentPhoto = ({ photo }: { photo: PlantPhoto }) => (
  <Picture address={photo.photo_url_small} fallback={photo.photo_url} alt="" className="size-full" />
)

const CoverBadge = () => (
  <span className="absolute bottom-6 left-6 bg-pak_YellowLight05Color px-6 py-2 font-bold text-pak_BlackDarkStatic01Color uppercase round-4 type-10">
    {textOf('cover')}
  </span>
)
