/*
 * Draws an ad as a tile in layers: one button fills it with photo, title and price, and the view
 * count, deal badge and bookmark lie over it as siblings. Pressing the tile hands the ad and the
 * name of its photo transition to the caller, which decides what opens. The bookmark works by
 * itself and doesn't open the ad.
 */
import { useId, ViewTransition } from 'react'
import Tag from '~icons/material-symbols/sell-outline-rounded'
import Eye from '~icons/material-symbols/visibility-outline-rounded'
import { adCoverPhotoUrl, type MarketAd } from '../../model/market.ts'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { formatCompactCount, formatPrice } from '../../ui/texts/numbers.ts'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { DealBadge } from './DealBadge.tsx'
import { MarkButton } from './MarkButton.tsx'

interface MarketAdCardProps {
  ad: MarketAd
  /** Its photo flies to where the ad is shown under the same name. */
  onPress(ad: MarketAd, photoName: string): unknown
}

/** An ad as a tile. */
export const MarketAdCard = ({ ad, onPress }: MarketAdCardProps) => {
  // Of this tile alone: the same ad may stand in a second one.
  const photoName = useId()
  // Title and view count have fallbacks for ads that lack them; price and currency go to
  // formatPrice as they are.
  const { title = '', price, currency, deal_type, views_count = 0 } = ad
  // The bookmark can't be inside the big button, since buttons must not be nested. Count and badge
  // let the pointer through, so a press on them still opens the ad. The tile shrinks under a press
  // unless it is the bookmark that is pressed. With default "none", the transition animates only
  // when it is shared with another element of the same name.
  return (
    <ViewTransition name={photoName} default="none" share="photo">
      <article className="relative aspect-3/4 bg-pak_GrayLight02Color text-white transition-[scale] duration-100 active:not-has-[[aria-pressed]:active]:scale-96">
        <button
          type="button"
          onClick={() => onPress(ad, photoName)}
          className="absolute inset-0 size-full overflow-hidden text-left ring-over"
        >
          <Picture
            address={adCoverPhotoUrl(ad)}
            alt=""
            loading={null}
            placeholder={<NoAdPhoto />}
            className="size-full"
          />
          <span className="absolute inset-0 bg-linear-to-t from-black/80 via-black/20 via-40% to-transparent to-70%" />
          <span className="absolute inset-x-12 bottom-12 block">
            <span className="line-clamp-2 leading-[1.15] font-bold wrap-anywhere type-14">{title}</span>
            <span className="mt-6 block truncate pr-50 font-extrabold type-15">
              {formatPrice(price, currency)}
            </span>
          </span>
        </button>
        <span
          role="img"
          aria-label={labelled(textOf('views_count'), formatCompactCount(views_count))}
          className="pointer-events-none absolute right-12 bottom-12 flex items-center gap-4 font-medium text-white/80 type-12"
        >
          <Eye className="size-12" />
          {formatCompactCount(views_count)}
        </span>
        <DealBadge
          deal={deal_type}
          className="pointer-events-none absolute top-12 left-12 max-w-[calc(100%-var(--spacing)*80)] scheme-light bg-white/95"
        />
        <MarkButton
          ad={ad}
          hasCount
          look="bg-black/45 px-8 py-6"
          className="absolute top-0 right-0 items-start justify-end p-8"
        />
      </article>
    </ViewTransition>
  )
}

/** In place of an ad's picture. */
export const NoAdPhoto = () => (
  <span className="grid size-full place-items-center bg-pak_GreenLight04Color text-white/45">
    <Tag className="size-1/3 max-h-60 max-w-60" />
  </span>
)
