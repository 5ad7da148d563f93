/*
 * Draws the rows for a plant or an ad that belongs to a post. Both exported components put their
 * picture and words together and hand them to Attachment, which decides whether the row is a
 * button. A price that doesn't read as a number is left out.
 */
import type { ReactNode } from 'react'
import Archive from '~icons/material-symbols/archive-rounded'
import Chevron from '~icons/material-symbols/chevron-right-rounded'
import Flower from '~icons/material-symbols/local-florist-outline-rounded'
import type { AttachedAd, AttachedPlant } from '../../../model/post.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { formatPrice } from '../../../ui/texts/numbers.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { NoAdPhoto } from '../../market/MarketAdCard.tsx'

interface AttachmentProps {
  onPress?: (() => unknown) | undefined
  /** In place of the arrow: a button of its own. */
  trailing?: ReactNode
}

/** A plant that a post is about. */
export function AttachedPlantRow({ plant, onPress, trailing }: { plant: AttachedPlant } & AttachmentProps) {
  // A plant whose is_active is missing counts as active; it takes an explicit false to turn the
  // photo grey and add the label.
  const isArchived = plant.is_active === false
  // Filtering drops a missing or blank variety and the false of an active plant, so the dot stands
  // only between two parts. ' Alba ' on an archived plant gives 'Alba · ' and the label, a blank
  // variety gives the label alone, and with neither the line isn't drawn.
  const details = [plant.variety?.trim(), isArchived && textOf('archive_label')].filter(Boolean).join(' · ')
  return (
    <Attachment onPress={onPress} trailing={trailing}>
      <span className="relative size-36 shrink-0 overflow-hidden round-8">
        <Picture
          address={plant.photo_url_small}
          alt=""
          loading={null}
          placeholder={<Flower className="absolute inset-0 m-auto size-20 opacity-30" />}
          className={`size-full bg-pak_BlackDark01Color/6 ${isArchived ? 'grayscale' : ''}`}
        />
        {isArchived && (
          <Archive className="absolute right-2 bottom-2 size-14 rounded-full bg-black/55 p-2 text-white" />
        )}
      </span>
      <span className="min-w-0 flex-1 leading-tight">
        <span className="block truncate font-bold type-14">{plant.name}</span>
        {details && <span className="mt-2 block truncate font-medium opacity-65 type-12">{details}</span>}
      </span>
    </Attachment>
  )
}

/** What the author sells. */
export const AttachedAdBox = ({ ad, onPress, trailing }: { ad: AttachedAd } & AttachmentProps) => (
  <div className="border border-pak_BlackDark01Color/10 px-8 round-12">
    <Attachment onPress={onPress} trailing={trailing}>
      <Picture
        address={ad.photo_url}
        alt=""
        loading={null}
        placeholder={<NoAdPhoto />}
        className="size-44 shrink-0 bg-pak_BlackDark01Color/6 round-8"
      />
      <span className="min-w-0 flex-1 leading-tight">
        <span className="block truncate font-bold type-14">{ad.title}</span>
        {ad.price && !Number.isNaN(Number(ad.price)) && (
          <span className="mt-3 block font-medium opacity-65 type-13">
            {formatPrice(ad.price, ad.currency)}
          </span>
        )}
      </span>
    </Attachment>
  </div>
)

/**
 * The trailing element stands beside the button, not inside it: HTML allows no button within a
 * button, and a press on it would also count for the row.
 */
function Attachment({ onPress, trailing, children }: AttachmentProps & { children: ReactNode }) {
  // Shared by both forms, so that a row keeps its size whether it can be pressed or not.
  const look = 'flex min-h-44 min-w-0 flex-1 items-center gap-10 py-4 text-left'
  return (
    <div className="flex items-center">
      {onPress ? (
        <button type="button" onClick={() => onPress()} className={`${look} press`}>
          {children}
          {!trailing && <Chevron className="size-20 shrink-0 opacity-30" />}
        </button>
      ) : (
        <div className={look}>{children}</div>
      )}
      {trailing}
    </div>
  )
}
