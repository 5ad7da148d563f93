import Add from '~icons/material-symbols/add-rounded'
import Close from '~icons/material-symbols/close-rounded'
import Handle from '~icons/material-symbols/drag-indicator'
import { photoKey } from '../../../services/uploads.ts'
import { useReorder } from '../../../ui/lists/useReorder.ts'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import { PickedPhoto } from './PickedPhoto.tsx'

interface PhotoReorderGridProps {
  photos: readonly Blob[]
  /** The first is the cover. */
  hasCover: boolean
  max: number
  onAdd(): void
  onRemove(index: number): void
  onReorder(from: number, to: number): void
}

/** The photos of a form before they are sent. */
export function PhotoReorderGrid({
  photos,
  hasCover,
  max,
  onAdd,
  onRemove,
  onReorder,
}: PhotoReorderGridProps) {
  const reorder = useReorder(onReorder)
  return (
    <section>
      <SectionHeader title="check_photos" />
      <div className="flex justify-between gap-12 px-side pb-10 font-medium opacity-65 type-13">
        <span>{photos.length > 1 && textOf('hold_and_drag_hint')}</span>
        <span>
          {photos.length} / {max}
        </span>
      </div>
      <div className="px-side">
        <ul className="grid grid-cols-3 gap-2 overflow-hidden bg-pak_GrayLight02Color round-15">
          {photos.map((photo, place) => (
            <li
              key={photoKey(photo)}
              aria-label={`${textOf('photo_one')} ${place + 1}`}
              {...reorder(place)}
              // Only the copy under the finger has no place.
              className="relative aspect-square overflow-hidden ring-over select-none not-data-place:round-12"
            >
              <PickedPhoto photo={photo} />
              {hasCover && place === 0 ? (
                <span className="absolute bottom-6 left-6 bg-pak_YellowLight05Color px-6 py-2 font-bold text-pak_BlackDarkStatic01Color uppercase round-4 type-10">
                  {textOf('cover')}
                </span>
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
          {photos.length < max && (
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
        {plural(photos.length, 'photos', { withCount: true })}
      </p>
    </section>
  )
}
