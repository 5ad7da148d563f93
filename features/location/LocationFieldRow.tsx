/*
 * A form row that shows the address of a point and lets the user replace or clear it. The row
 * keeps no point itself: a tap opens the map picker, the result goes up through onChanged, and the
 * new point comes back as a prop, from which the address is looked up.
 */
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Arrow from '~icons/material-symbols/chevron-right-rounded'
import Place from '~icons/material-symbols/location-on-outline-rounded'
import type { Point } from '../../model/place.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { SectionTitle } from '../../ui/page/SectionHeader.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { useAddress } from './addresses.ts'

interface LocationFieldRowProps {
  title: TextKey
  hint: TextKey
  /**
   * Undefined puts the placeholder in place of the address and takes away the delete button.
   */
  point: Point | undefined
  /** Without a point it was cleared. */
  onChanged(point: Point | undefined): void
}

/** A place in a form, chosen on the map. */
export function LocationFieldRow({ title, hint, point, onChanged }: LocationFieldRowProps) {
  // Undefined as long as no address is there; the row then shows '...', so that a point without an
  // address isn't mistaken for no point.
  const address = useAddress(point)
  const choose = async () => {
    const chosen = await open('/mapPicker', { start: point })
    // Leaving the picker without a choice gives nothing, and the old point stays. Clearing goes
    // through the delete button alone.
    if (chosen) onChanged(chosen)
  }
  return (
    <div className="px-side">
      <SectionTitle title={title} />
      <p className="font-medium opacity-65 type-14">{textOf(hint)}</p>
      <div className="mt-5 flex items-center gap-10">
        <button
          type="button"
          onClick={() => void choose()}
          className="flex min-h-54 min-w-0 flex-1 items-center gap-10 bg-pak_WhiteColor px-16 py-15 text-left round-15"
        >
          <Place className={`size-20 shrink-0 ${point ? '' : 'opacity-50'}`} />
          <span className={`line-clamp-8 flex-1 wrap-anywhere type-17 ${point ? '' : 'opacity-65'}`}>
            {point ? (address ?? '...') : textOf('choose_geo_placeholder')}
          </span>
          <Arrow className="size-20 shrink-0 opacity-30" />
        </button>
        {point && (
          <button
            type="button"
            aria-label={textOf('delete')}
            onClick={() => onChanged(undefined)}
            className="grid size-44 shrink-0 place-items-center bg-pak_WhiteColor text-danger press round-15"
          >
            <Delete className="size-22" />
          </button>
        )}
      </div>
    </div>
  )
}
