import { useLayoutEffect, useRef } from 'react'
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import Comment from '~icons/material-symbols/chat-bubble-rounded'
import HeartOutline from '~icons/material-symbols/favorite-outline-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import People from '~icons/material-symbols/group-rounded'
import { impact } from '../../platform/haptics.ts'
import { isCalm } from '../../platform/motion.ts'
import type { Icon } from '../icon.ts'
import { compactPlural, formatCompactCount } from '../texts/numbers.ts'
import { textOf } from '../texts/texts.ts'

interface PlantSocialBarProps {
  likesCount: number
  isLiked: boolean
  /** Missing for a plant that takes no likes. */
  onLikeChanged?: ((isLiked: boolean) => void) | undefined
  commentsCount: number
  /** Missing where the comments can't be opened. */
  onComments?: (() => void) | undefined
  wishesCount: number
  onWishes(): void
  growersCount: number
  onGrowers(): void
}

/** The counts under a plant. Wishes and growers are there when there are any. */
export const PlantSocialBar = ({
  likesCount,
  isLiked,
  onLikeChanged,
  commentsCount,
  onComments,
  wishesCount,
  onWishes,
  growersCount,
  onGrowers,
}: PlantSocialBarProps) => (
  <div className="flex divide-x divide-pak_BlackDark01Color/5 p-4 card">
    <Count
      icon={HeartOutline}
      pressedIcon={Heart}
      label={compactPlural(likesCount, 'likes')}
      count={likesCount}
      color={isLiked && 'text-pak_RedLight05Color'}
      isPressed={isLiked}
      strength="medium"
      onPress={onLikeChanged && (() => onLikeChanged(!isLiked))}
    />
    <Count
      icon={Comment}
      label={compactPlural(commentsCount, 'comments')}
      count={commentsCount}
      onPress={onComments}
    />
    {wishesCount > 0 && (
      <Count
        icon={Bookmark}
        label={compactPlural(wishesCount, 'wishes')}
        count={wishesCount}
        color="text-pak_YellowLight06Color"
        onPress={onWishes}
      />
    )}
    {growersCount > 0 && (
      <Count
        icon={People}
        label={textOf('plant_stat_growers_snack', formatCompactCount(growersCount))}
        count={growersCount}
        color="text-pak_BlackDark01Color/45"
        onPress={onGrowers}
      />
    )}
  </div>
)

interface CountProps {
  icon: Icon
  /** Takes its place while the button is pressed. */
  pressedIcon?: Icon
  label: string
  count: number
  /** Stands out in it. */
  color?: string | false
  isPressed?: boolean
  strength?: 'light' | 'medium'
  onPress: (() => void) | undefined
}

function Count({
  icon: Icon,
  pressedIcon: Pressed = Icon,
  label,
  count,
  color,
  isPressed,
  strength = 'light',
  onPress,
}: CountProps) {
  return (
    <div className="flex flex-1 justify-center px-4">
      <button
        type="button"
        aria-label={label}
        aria-pressed={isPressed}
        disabled={!onPress}
        onClick={() => {
          impact(strength)
          onPress?.()
        }}
        className={`flex flex-1 items-center justify-center gap-8 py-8 round-15 ${onPress ? 'press' : ''} ${color ? `bg-current/8 ${color}` : 'text-pak_BlackDark01Color/50'}`}
      >
        <span className="grid *:col-start-1 *:row-start-1 *:size-22 *:transition-opacity *:duration-300">
          <Icon className={isPressed ? 'opacity-0' : ''} />
          <Pressed className={isPressed ? '' : 'opacity-0'} />
        </span>
        <AnimatedCountText
          value={count}
          className={`font-extrabold text-pak_BlackDark01Color type-15 ${color ? '' : 'opacity-65'}`}
        />
      </button>
    </div>
  )
}

/** A number in its short form that rolls to its new value. */
function AnimatedCountText({ value, className = '' }: { value: number; className?: string }) {
  const text = useRef<HTMLSpanElement>(null)
  const shown = useRef(value)

  useLayoutEffect(() => {
    const from = shown.current
    const start = performance.now()
    const duration = isCalm() ? 0 : rollingTime(Math.abs(value - from))
    let frame = 0
    const draw = () => {
      const share = duration === 0 ? 1 : Math.min((performance.now() - start) / duration, 1)
      shown.current = Math.round(from + (value - from) * (1 - (1 - share) ** 3))
      text.current!.textContent = formatCompactCount(shown.current)
      if (share < 1) frame = requestAnimationFrame(draw)
    }
    draw()
    return () => cancelAnimationFrame(frame)
  }, [value])

  return <span ref={text} className={`tabular-nums ${className}`} />
}

const rollingTime = (distance: number) =>
  distance === 0
    ? 0
    : distance <= 1
      ? 280
      : distance <= 5
        ? 400
        : distance <= 20
          ? 550
          : distance <= 100
            ? 750
            : 950
