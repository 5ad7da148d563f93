import { useId, ViewTransition } from 'react'
import Tag from '~icons/material-symbols/sell-outline-rounded'
import { adCoverPhotoUrl, type MarketAd } from '../../../model/market.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { formatPrice } from '../../../ui/texts/numbers.ts'

interface ProfileAdCardProps {
  ad: MarketAd
  /** Its photo flies to where the ad is shown under the same name. */
  onPress(photoName: string): unknown
}

/** An ad among the others of its seller. */
export function ProfileAdCard({ ad, onPress }: ProfileAdCardProps) {
  // Of this tile alone: the market may show the same ad.
  const photoName = useId()
  return (
    <ViewTransition name={photoName} default="none" share="photo">
      <button
        type="button"
        onClick={() => onPress(photoName)}
        className="relative block aspect-3/5 w-full overflow-hidden bg-pane text-left ring-over press"
      >
        <Picture
          address={adCoverPhotoUrl(ad)}
          alt=""
          loading={null}
          placeholder={<Tag className="absolute inset-0 m-auto size-[30px] opacity-50" />}
          className="size-full"
        />
        <span className="absolute inset-x-0 bottom-0 bg-linear-to-t from-black/80 to-transparent px-6 pt-24 pb-6 text-white">
          <span className="block truncate font-bold type-12">{ad.title}</span>
          <span className="block truncate font-extrabold text-pak_YellowLight05Color type-13">
            {formatPrice(ad.price, ad.currency)}
          </span>
        </span>
      </button>
    </ViewTransition>
  )
}
