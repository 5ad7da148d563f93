/*
 * Draws one tile of the own profile's statistics: a round sign, a big figure and a caption. The
 * kind picks a row of the stats table, which tells how to read the number from the profile, how to
 * write it, what to say beneath it and what a tap does. StatCard and Sign each look that row up
 * for themselves, so only the kind, the count and the size pass between them. While cards are
 * being moved the same content stands in a plain div, and no press can reach onPress.
 */
import type { HTMLAttributes, RefCallback } from 'react'
import Sparkles from '~icons/material-symbols/auto-awesome-rounded'
import Leaf from '~icons/material-symbols/eco-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import People from '~icons/material-symbols/group-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Interested from '~icons/material-symbols/person-heart-rounded'
import Savings from '~icons/material-symbols/savings-rounded'
import type { UserProfile } from '../../../model/user.ts'
import { selectionClick } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { shell } from '../../../services/shell.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import type { Icon } from '../../../ui/icon.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { plural, textOf, type TextKey } from '../../../ui/texts/texts.ts'
import type { StatCardType } from './cardOrder.ts'

interface Stat {
  /** Over the figure of the tall card. */
  label: TextKey
  /**
   * Undefined where the profile has no such figure; StatCard then goes on with 0.
   */
  count(user: UserProfile): number | undefined
  /**
   * Without it the figure is written by formatIntegerThousands.
   */
  write?(count: number): string
  /**
   * Gets the bare number and not the written figure, so that plural can choose the right form.
   */
  title(count: number, isTall: boolean): string
  icon?: Icon
  /** In place of an icon. */
  face?(count: number): string
  /** Class of its colour. */
  color: string
  /**
   * StatCard drops the result, so a row may return a promise, false or nothing.
   */
  onPress(): unknown
}

/**
 * Shared by the rows that count something in the collection: photoProgress, plants, variegated and
 * collectionValue.
 */
const showCollection = () => shell.onMainTabSelected('collection')

/**
 * The Record type wants a row for each name in statCardTypes, so a new card doesn't compile until
 * it is described here.
 */
const stats: Record<StatCardType, Stat> = {
  photoProgress: {
    label: 'total_label',
    count: user => user.photo_coverage,
    write: count => `${count}%`,
    title: () => textOf('plants_with_photos'),
    // Only full coverage earns the happy face: 99 still gives the pleading one, 100 the starry
    // one.
    face: count => (count < 100 ? '🥺' : '🤩'),
    color: 'text-pak_OrangeLight05Color',
    onPress: showCollection,
  },
  wishes: {
    label: 'total_label',
    count: user => user.cnt_wishes,
    title: count => plural(count, 'wishes'),
    icon: Heart,
    color: 'text-pak_RedLight05Color',
    onPress: () => open('/wishlist'),
  },
  plants: {
    label: 'total_label',
    count: user => user.cnt_plants,
    title: count => plural(count, 'plants'),
    icon: Leaf,
    color: 'text-pak_GreenLight03Color',
    onPress: showCollection,
  },
  variegated: {
    label: 'total_label',
    count: user => user.cnt_variegated,
    title: count => plural(count, 'variegated'),
    icon: Sparkles,
    color: 'text-pak_YellowLight05Color',
    onPress: showCollection,
  },
  collectionValue: {
    label: 'value_label',
    count: user => user.collection_value,
    // The tall card already has 'value_label' above its figure, so the caption names the
    // collection instead. The small card shows no label, and its caption has to say it.
    title: (_, isTall) => textOf(isTall ? 'collection_label' : 'value_label'),
    icon: Savings,
    color: 'text-pak_BrownLight02Color',
    onPress: showCollection,
  },
  followers: {
    label: 'total_label',
    count: user => user.cnt_followers,
    title: count => plural(count, 'followers'),
    icon: People,
    color: 'text-pak_BlueLight05Color',
    // Without a known id nothing opens, since the list needs to be told whose followers to show.
    onPress: () =>
      currentUser.id !== undefined &&
      open('/communityListUsers', { kind: 'followers', userId: currentUser.id }),
  },
  wishlistedUsers: {
    label: 'general',
    count: user => user.cnt_wishlisted_users,
    title: () => textOf('collection_interest'),
    icon: Interested,
    color: 'text-pak_BrownLight02Color',
    onPress: () => showNotice('info_wishlisted_users', 'done', { icon: Info }),
  },
}

interface StatCardProps extends HTMLAttributes<HTMLElement> {
  /**
   * It isn't taken out of the props below, so it travels with the handlers to whichever element is
   * drawn, div or button.
   */
  ref?: RefCallback<HTMLElement>
  kind: StatCardType
  user: UserProfile
  isTall: boolean
  /** It can be moved, and leads nowhere. */
  isMoving: boolean
}

/** One number of the own collection, and the way to what it counts. */
export function StatCard({ kind, user, isTall, isMoving, className = '', ...handlers }: StatCardProps) {
  const { label, count: countOf, write = formatIntegerThousands, title, onPress } = stats[kind]
  // A missing count becomes 0 before anything is written, so the figure, the caption and the face
  // all work from the same number.
  const count = countOf(user) ?? 0
  // Its length sets the size of the figures: "100%" has 4 characters, which allows 140 / 4 =
  // 35cqw, unless --largest is smaller.
  const figures = write(count)
  const look = `@container relative flex w-full flex-col items-center justify-center overflow-hidden bg-pak_WhiteColor text-center select-none ${isTall ? 'row-span-2' : ''} ${className}`
  const content = (
    <>
      <Sign kind={kind} count={count} isTall={isTall} />
      {isTall && <span className="mt-15 font-bold uppercase opacity-65 type-12">{textOf(label)}</span>}
      <span
        // A long number gets smaller figures, so that all of it can be read.
        style={{ fontSize: `min(var(--largest), ${140 / figures.length}cqw)` }}
        className={`font-shantell font-bold whitespace-nowrap ${isTall ? 'leading-45 [--largest:calc(var(--spacing)*38-2px)]' : 'mt-4 leading-25 [--largest:calc(var(--spacing)*22-2px)]'}`}
      >
        {figures}
      </span>
      <span
        className={`line-clamp-3 px-4 leading-tight font-medium opacity-65 ${isTall ? 'type-15' : 'type-12'}`}
      >
        {title(count, isTall)}
      </span>
    </>
  )
  // Changing between div and button makes React build a new element, so the ref is called again
  // when moving begins or ends. In the button onClick comes after the handlers and replaces one
  // handed in; the div keeps it.
  return isMoving ? (
    <div {...handlers} className={look}>
      {content}
    </div>
  ) : (
    <button
      type="button"
      {...handlers}
      onClick={() => {
        selectionClick()
        onPress()
      }}
      className={`-outline-offset-2 ${look}`}
    >
      {content}
    </button>
  )
}

/**
 * The round sign holds the icon, or the face where a row has none. The large faded copy in the
 * corner needs both a tall card and an icon, so photoProgress goes without it.
 */
function Sign({ kind, count, isTall }: { kind: StatCardType; count: number; isTall: boolean }) {
  const { icon: Mark, face, color } = stats[kind]
  return (
    <>
      {isTall && Mark && (
        <Mark className={`absolute -right-40 -bottom-30 size-160 -rotate-11 opacity-10 ${color}`} />
      )}
      <span
        className={`grid shrink-0 place-items-center rounded-full bg-current/15 ${isTall ? 'size-45 type-30' : 'size-22 type-14'} ${color}`}
      >
        {Mark ? <Mark className="size-3/5" /> : face?.(count)}
      </span>
    </>
  )
}
