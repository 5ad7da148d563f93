import BookmarkOutline from '~icons/material-symbols/bookmark-outline-rounded'
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import type { MarketAd } from '../../model/market.ts'
import { formatCompactCount } from '../../ui/texts/numbers.ts'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { toggleAdFavorite } from './adActions.ts'

interface MarkButtonProps {
  ad: MarketAd
  /** Tells how many have saved it. */
  hasCount?: boolean
  /** Of the sign, which may be smaller than what the finger hits. */
  look: string
  className?: string
}

/** Saves the ad, or takes it out of the saved ones. */
export function MarkButton({ ad, hasCount = false, look, className = '' }: MarkButtonProps) {
  const { ad_id, is_favorited_by_me: isSaved = false, favorites_count: count = 0 } = ad
  const hasNumber = hasCount && count > 0
  const Sign = isSaved ? Bookmark : BookmarkOutline
  return (
    <button
      type="button"
      aria-label={hasNumber ? labelled(textOf('save'), formatCompactCount(count)) : textOf('save')}
      aria-pressed={isSaved}
      onClick={() => void toggleAdFavorite(ad_id)}
      className={`flex min-h-44 min-w-44 -outline-offset-2 press ${className}`}
    >
      <span className={`flex items-center gap-4 rounded-full font-bold type-12 ${look}`}>
        <Sign className={`size-[1.5em] text-[14px] ${isSaved ? 'text-pak_YellowLight06Color' : ''}`} />
        {hasNumber && formatCompactCount(count)}
      </span>
    </button>
  )
}
