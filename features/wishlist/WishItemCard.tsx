/*
 * Draws a wish as a row: thumbnail, name, origin, note and, if wanted, a check mark. The card
 * holds no state; what it shows follows from the wish and the optional props, so the same card
 * serves the list and the preview of an unsaved wish. Whether source_plant_id is undefined decides
 * between an own idea and a plant from a collection, and with it the icon, the label and the
 * graying of the picture.
 */
import type { ReactNode } from 'react'
import Idea from '~icons/material-symbols/auto-awesome-rounded'
import Checked from '~icons/material-symbols/check-circle-rounded'
import Flower from '~icons/material-symbols/local-florist-rounded'
import Unchecked from '~icons/material-symbols/radio-button-unchecked'
import Unavailable from '~icons/material-symbols/visibility-off-rounded'
import { unixToDateText } from '../../model/dates.ts'
import { wishPhotos, type Wish } from '../../model/wish.ts'
import { PickedPhoto } from '../../ui/pictures/PickedPhoto.tsx'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'

/**
 * The two callbacks are independent of each other: one makes the content a button, the other adds
 * a checkbox beside it.
 */
interface WishItemCardProps {
  wish: Wish
  /** Without it the card only shows the wish. */
  onPress?(): unknown
  /** Without it there is no check mark. */
  onToggle?(): unknown
  /** Those of a wish that is still being written. */
  picked?: readonly Blob[]
}

/** A wish as a row. */
export function WishItemCard({ wish, onPress, onToggle, picked = [] }: WishItemCardProps) {
  const { name, is_checked } = wish
  // A note of blanks becomes an empty string and gets no paragraph. Line breaks inside the note
  // survive, as the paragraph keeps them.
  const note = wish.note?.trim()
  // The checkbox is a sibling of the pressable part, not a child: HTML allows no button inside a
  // button, and a tick must not open the wish as well.
  return (
    <article className="flex items-stretch bg-pak_GrayLight01Color">
      <Pressable onPress={onPress}>
        <Thumbnail wish={wish} picked={picked} />
        <div className="min-w-0 flex-1">
          <h3
            className={`line-clamp-4 leading-tight font-bold wrap-anywhere type-16 ${is_checked ? 'line-through opacity-65' : ''}`}
          >
            {name}
          </h3>
          <WishOrigin wish={wish} />
          {note && (
            <p className="mt-4 line-clamp-4 leading-snug wrap-anywhere whitespace-pre-line opacity-70 type-13">
              {note}
            </p>
          )}
        </div>
      </Pressable>
      {onToggle && (
        <button
          type="button"
          role="checkbox"
          aria-checked={is_checked}
          aria-label={labelled(textOf('wish_completed'), name)}
          onClick={() => onToggle()}
          className="grid w-56 shrink-0 place-items-center -outline-offset-2 press"
        >
          <CheckMark isChecked={is_checked} />
        </button>
      )}
    </article>
  )
}

/**
 * Both icons lie in the same grid cell and just their opacity changes, so the mark fades over 200
 * ms without moving anything.
 */
export const CheckMark = ({ isChecked }: { isChecked: boolean }) => (
  <span className="grid *:col-start-1 *:row-start-1 *:size-24 *:transition-opacity *:duration-200">
    <Unchecked className={isChecked ? 'opacity-0' : 'opacity-30'} />
    <Checked className={`text-pak_YellowLight05Color ${isChecked ? '' : 'opacity-0'}`} />
  </span>
)

/** Whether it is the user's own idea or from whose collection, and since when he has it. */
export function WishOrigin({ wish }: { wish: Wish }) {
  const { source_plant_id, is_available, username, date_added_unix } = wish
  const isOwn = source_plant_id === undefined
  // An own idea is never gone, whatever is_available says.
  const isGone = !isOwn && !is_available
  const Icon = isOwn ? Idea : isGone ? Unavailable : Flower
  // The order matters: a gone plant is called unavailable even if its owner is known. The || lets
  // an empty username fall back to the general text, just like a missing one.
  const label = isOwn
    ? textOf('wish_custom_chip')
    : isGone
      ? textOf('wish_unavailable_chip')
      : username || textOf('from_collection_source')
  // A date of 0 counts as unknown and isn't shown.
  return (
    <p className="mt-4 flex items-center gap-5 type-12">
      <Icon className={`size-14 shrink-0 ${isGone ? 'text-danger' : 'text-pak_YellowLight05Color'}`} />
      <span className={`line-clamp-2 font-bold wrap-anywhere ${isGone ? 'text-danger' : ''}`}>{label}</span>
      {date_added_unix > 0 && <time className="shrink-0 opacity-65">{unixToDateText(date_added_unix)}</time>}
    </p>
  )
}

/**
 * Without a handler the content sits in a plain div, so it neither takes the focus nor is
 * announced as a button. The div pads its right side itself.
 */
function Pressable({ onPress, children }: { onPress: (() => unknown) | undefined; children: ReactNode }) {
  const look = 'flex min-w-0 flex-1 items-start gap-12 py-12 pl-15 text-left'
  if (!onPress) return <div className={`${look} pr-15`}>{children}</div>
  // The wrapping arrow keeps the click event from reaching onPress as an argument.
  return (
    <button type="button" onClick={() => onPress()} className={`${look} -outline-offset-2`}>
      {children}
    </button>
  )
}

/**
 * Shows one picture for the wish, hidden from screen readers. Picked photos go before stored ones,
 * both for the picture and for the count.
 */
function Thumbnail({ wish, picked }: { wish: Wish; picked: readonly Blob[] }) {
  const photos = wishPhotos(wish)
  const isOwn = wish.source_plant_id === undefined
  const Sign = isOwn ? Idea : Flower
  // Photos beyond the first are told by the badge: 3 picked ones give "+2", a single one gives
  // none.
  const count = picked.length || photos.length
  // The small picture is asked for first, with the full one as its fallback. It turns gray just
  // for a collection's plant that is no longer available.
  return (
    <span aria-hidden className="relative size-48 shrink-0 overflow-hidden round-8">
      {picked[0] ? (
        <PickedPhoto photo={picked[0]} />
      ) : (
        <Picture
          address={photos[0]?.photo_url_small}
          fallback={photos[0]?.photo_url}
          alt=""
          loading={null}
          placeholder={
            <span className="grid size-full place-items-center">
              <Sign className="size-22 opacity-35" />
            </span>
          }
          className={`size-full bg-pak_BlackDark01Color/6 ${isOwn || wish.is_available ? '' : 'grayscale'}`}
        />
      )}
      {count > 1 && (
        <span className="absolute right-2 bottom-2 rounded-[4px] bg-black/55 px-4 font-bold text-white type-11">
          +{count - 1}
        </span>
      )}
    </span>
  )
}
