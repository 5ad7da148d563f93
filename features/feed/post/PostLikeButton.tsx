/*
 * Draws the like button and lets a second heart drop onto it when a like is given. Colour and
 * count come from the props, while the state holds just the fall in progress, which the end of its
 * animation clears.
 */
import { useState } from 'react'
import HeartOutline from '~icons/material-symbols/favorite-outline-rounded'
import { selectionClick } from '../../../platform/haptics.ts'
import { compactPlural, formatCompactCount } from '../../../ui/texts/numbers.ts'
import '../heart.css'

interface PostLikeButtonProps {
  isLiked: boolean
  count: number
  onPress(): unknown
}

/** A heart with its count. Another heart falls onto it when it is given. */
export function PostLikeButton({ isLiked, count, onPress }: PostLikeButtonProps) {
  const [fall, setFall] = useState<{ id: number; x: number; y: number }>()
  const press = () => {
    selectionClick()
    void onPress()
    // isLiked is still the value from before the press, so taking a like back lets nothing fall.
    if (isLiked) return
    const aside = Math.random() < 0.5 ? -1 : 1
    // The new id changes the span's key, so a like given during a fall starts the animation
    // afresh. The offset is 18 to 34 steps to one side and 28 to 46 up: with both draws at 0.5, x
    // is 26 or -26 and y is -37.
    setFall({
      id: (fall?.id ?? 0) + 1,
      x: aside * (18 + 16 * Math.random()),
      y: -28 - 18 * Math.random(),
    })
  }
  return (
    <button
      type="button"
      aria-pressed={isLiked}
      aria-label={compactPlural(count, 'likes')}
      onClick={press}
      className={`flex h-44 min-w-44 items-center gap-5 px-8 font-medium press type-13 ${isLiked ? 'text-danger' : 'text-pak_BlackDark01Color/65'}`}
    >
      <span className="relative size-22">
        {isLiked ? <span className="heart size-full" /> : <HeartOutline className="size-full" />}
        {fall && (
          <span
            key={fall.id}
            onAnimationEnd={event => event.animationName === 'heart-falls' && setFall(undefined)}
            style={{
              '--x': `calc(var(--spacing) * ${fall.x})`,
              '--y': `calc(var(--spacing) * ${fall.y})`,
            }}
            className="heart absolute inset-0 m-[-7.5%] heart-lands"
          />
        )}
      </span>
      {formatCompactCount(count)}
    </button>
  )
}
