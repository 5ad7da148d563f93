/*
 * Draws the head of a profile in colours from profileColors, in one of two layouts. A shop outside
 * a preview has a picture of fixed size beside its counters; all else has a centred picture, which
 * for a non-shop grows to fill the header when pressed or when the list around it is pulled.
 * Whether it is grown is state of ProfileHeader, and from there it steers the classes, the touch
 * listeners of watchPulls and the address that Avatar loads. Both layouts take their numbers from
 * countersOf, so what a visitor may see is decided in one place.
 */
import { observer } from 'mobx-react-lite'
import {
  Fragment,
  startTransition,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  ViewTransition,
  type ReactNode,
} from 'react'
import Lock from '~icons/material-symbols/lock'
import Person from '~icons/material-symbols/person-rounded'
import type { UserProfile } from '../../model/user.ts'
import { impact } from '../../platform/haptics.ts'
import { currentUser } from '../../services/currentUser.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { shortCount } from '../../ui/texts/numbers.ts'
import { plural } from '../../ui/texts/texts.ts'
import { useLongPress } from '../../ui/useLongPress.ts'
import { followersOf } from '../people/follows.ts'
import { profileColors } from './profileColors.ts'

interface ProfileHeaderProps {
  profile: UserProfile
  /** Only picture and name, as where they are being changed. */
  isPreview?: boolean
  /** What can be done with it, under the counts. */
  children?: ReactNode
}

/** Who somebody is, on the colour of his choice: picture, name and counts. It reaches under the bar of its page. */
export const ProfileHeader = observer(function ProfileHeader({
  profile,
  isPreview = false,
  children,
}: ProfileHeaderProps) {
  const [isExpanded, setExpanded] = useState(false)
  // Attached only in the centred layout. In the shop layout it is null, so no pulls are watched
  // there; isShop is among the effect's dependencies because a change of it swaps the section.
  const header = useRef<HTMLElement>(null)
  const { username: name = '', is_shop: isShop } = profile
  const colors = profileColors(profile)
  // Shared by both layouts. The colour is painted by a layer that starts 105 above the section,
  // and isolate keeps its negative z-index inside, so it lies behind the content but not behind
  // the page.
  const ground =
    'relative isolate flex [--avatar:max(80px,var(--screen-height)/8)] tablet:[--avatar:calc(var(--screen-height)/8.5)] before:absolute before:inset-x-0 before:-top-105 before:bottom-0 before:-z-1 before:bg-[linear-gradient(to_top,var(--ground),transparent_calc(var(--spacing)*24)),radial-gradient(circle_calc(var(--screen-width)*0.75)_at_bottom,var(--ground),var(--shade))]'

  const toggle = () => {
    // Reads the state before the change: shrinking feels light, growing medium.
    impact(isExpanded ? 'light' : 'medium')
    // A ViewTransition animates only updates made in a transition; with a plain setExpanded the
    // picture would jump.
    startTransition(() => setExpanded(!isExpanded))
  }
  // Lets the listeners call the newest toggle without it being a dependency, which would set them
  // up again after each drawing.
  const followPull = useEffectEvent(toggle)
  // At once: a plain effect waits until the picture has grown, and he may push it back before.
  useLayoutEffect(
    () => (header.current && !isPreview ? watchPulls(header.current, isExpanded, followPull) : undefined),
    [isExpanded, isPreview, isShop],
  )

  // Has to come after all hooks. A shop in a preview passes by and gets the centred layout, but
  // with no onPress, so its picture doesn't grow.
  if (isShop && !isPreview) {
    return (
      <section style={colors} className={`${ground} flex-col gap-20 px-16 pt-bar pb-20`}>
        <div className="flex items-center justify-center gap-18">
          <Avatar profile={profile} className="relative my-12 size-[calc(var(--avatar)*0.72)]" />
          <ShopCounters profile={profile} />
        </div>
        {children}
      </section>
    )
  }

  // When grown, the picture lies under the block with the name. That block lets touches through,
  // so a press there still reaches the picture; counters that can be pressed and the children
  // switch them on again for themselves.
  return (
    <section
      ref={header}
      style={colors}
      className={`${ground} flex-col items-center ${isExpanded ? 'h-[calc(var(--screen-width)+150px)] justify-end' : 'pt-[calc(var(--avatar)/1.5)]'}`}
    >
      <ViewTransition default="none" update="auto">
        <Avatar
          profile={profile}
          isExpanded={isExpanded}
          onPress={isShop ? undefined : toggle}
          className={isExpanded ? 'absolute inset-0' : 'relative size-(--avatar)'}
        />
      </ViewTransition>
      {/* Else the back arrow could not be seen on every picture. */}
      {isExpanded && <div className="top-fade [--ground:var(--page)]" />}
      <ViewTransition default="none" update="auto">
        <div
          className={`pointer-events-none relative w-full px-16 pb-16 text-center ${isExpanded ? 'bg-linear-to-t from-(--ground) from-50% to-transparent pt-50 [--button:var(--color-pane)]' : 'pt-12'}`}
        >
          <h2
            ref={line => fitIntoLine(line)}
            className={`min-h-[1lh] truncate leading-tight font-extrabold ${isExpanded ? '[--largest:30px] tablet:[--largest:45px]' : '[--largest:25px] tablet:[--largest:38px]'}`}
          >
            {name}
          </h2>
          {!isPreview && <Counts profile={profile} />}
          {children && <div className="pointer-events-auto mt-16">{children}</div>}
        </div>
      </ViewTransition>
    </section>
  )
})

/** A long name gets smaller letters, as long as they can be read. */
function fitIntoLine(line: HTMLElement | null) {
  // React calls an inline ref again after each drawing, first with null and then with the element.
  // This is how a new name or size gets measured anew.
  if (!line) return
  // Must be set before measuring. Otherwise the width would be that of letters already made
  // smaller, and a name could never grow back.
  line.style.fontSize = 'var(--largest)'
  const { clientWidth, scrollWidth } = line
  // With 300px of room and a name 399px wide the factor is 300 / 400 = 0.75, so 30px become
  // 22.5px. The added 1 makes up for scrollWidth being rounded to whole pixels. At 899px the
  // result would be 10px; then 12px holds and truncate cuts the rest.
  if (scrollWidth > clientWidth)
    line.style.fontSize = `max(12px, var(--largest) * ${clientWidth / (scrollWidth + 1)})`
}

/** Pulled down beyond its top, the list under the header makes the picture grow; pushed up, it gets its room back. */
function watchPulls(header: HTMLElement, isExpanded: boolean, toggle: () => void) {
  // The list is found by its class, so a scrolling parent that is styled in another way would end
  // the pulling without any error.
  const list = header.closest<HTMLElement>('.overflow-y-auto')
  // Where its colour is chosen it stands still.
  if (!list) return
  // One abort takes both listeners away.
  const listening = new AbortController()
  const options = { signal: listening.signal, passive: true }
  // Comparisons with NaN are false, so a move does nothing until there is a start.
  let start = NaN
  const begin = ({ touches }: TouchEvent) => (start = touches[0]!.clientY)
  const move = ({ touches }: TouchEvent) => {
    const { clientY } = touches[0]!
    // While the header is still partly scrolled out, the start moves along with the finger, so
    // that only the way beyond the top counts. If the finger goes down from 200 and the header's
    // top arrives at about 400, the picture grows past 460 and not past 260.
    if (!isExpanded && header.getBoundingClientRect().top < 0) start = clientY
    // From a start at 300, a small picture grows once the finger is below 360, and a grown one
    // shrinks once it is above 290.
    const isPulled = isExpanded ? clientY < start - 10 : clientY > start + 60
    if (!isPulled) return
    // Without this, further moves of the same touch would toggle again before the effect has set
    // up new listeners for the other state.
    start = NaN
    toggle()
  }
  list.addEventListener('touchstart', begin, options)
  list.addEventListener('touchmove', move, options)
  return () => listening.abort()
}

const Counts = observer(function Counts({ profile }: { profile: UserProfile }) {
  return (
    <p
      className={`mt-6 flex justify-center text-[13px] font-extrabold tablet:text-[20px] ${untilCounted(profile)}`}
    >
      {countersOf(profile).map(([things, count = 0], index) => (
        <Fragment key={things}>
          {index > 0 && <span className="px-5">•</span>}
          <Counter things={things} userId={profile.pri_user_id} className="-my-14 py-14">
            {plural(count, things, { withCount: true })}
          </Counter>
        </Fragment>
      ))}
    </p>
  )
})

/**
 * The word is chosen by the full count and not by the shortened number above it.
 */
const ShopCounters = observer(function ShopCounters({ profile }: { profile: UserProfile }) {
  return countersOf(profile).map(([things, count = 0]) => (
    <Counter
      key={things}
      things={things}
      userId={profile.pri_user_id}
      className={`flex min-h-44 min-w-44 flex-col items-center justify-center leading-[1.1] ${untilCounted(profile)}`}
    >
      <span className="block text-[16px] font-extrabold tablet:text-[24px]">{shortCount(count)}</span>{' '}
      <span className="mt-2 block text-[11px] font-medium tablet:text-[17px]">{plural(count, things)}</span>
    </Counter>
  ))
})

/** An author's record has no counts: they keep their room until his page has them. */
const untilCounted = ({ cnt_plants }: UserProfile) => (cnt_plants === undefined ? 'invisible' : '')

/**
 * These names are also the keys given to plural, and all but plants go to the list page as its
 * kind, so they can't be renamed here alone.
 */
type Things = 'followers' | 'following' | 'plants'

/** Whom somebody follows is nobody else's matter. */
function countersOf(profile: UserProfile): [Things, number | undefined][] {
  const { pri_user_id: id, cnt_following, cnt_plants } = profile
  const isOwn = id === currentUser.id
  // The order is the order on the screen. A visitor gets two entries, the owner three with
  // following in the middle. The number of followers comes through followersOf and not straight
  // from the record.
  return [
    ['followers', followersOf(profile)],
    ...(isOwn ? [['following', cnt_following] satisfies [Things, unknown]] : []),
    ['plants', cnt_plants],
  ]
}

interface CounterProps {
  things: Things
  /**
   * Without an id there is nobody whose list could be opened, and the counter is plain text, as it
   * is for plants.
   */
  userId: number | undefined
  className: string
  children: ReactNode
}

/** Leads to the people whom it counts. */
const Counter = ({ things, userId, className, children }: CounterProps) =>
  things === 'plants' || userId === undefined ? (
    <span className={className}>{children}</span>
  ) : (
    <button
      type="button"
      onClick={() => void open('/communityListUsers', { kind: things, userId })}
      className={`pointer-events-auto press ${className}`}
    >
      {children}
    </button>
  )

interface AvatarProps {
  profile: UserProfile
  isExpanded?: boolean
  onPress?: (() => void) | undefined
  className: string
}

/** Held, the picture opens on the whole screen. */
function Avatar({ profile, isExpanded = false, onPress, className }: AvatarProps) {
  const { avatar_url: full, avatar_url_small: small, username = '', is_shop: isShop } = profile
  // Only an explicit false counts as closed; a record that doesn't say gets no lock.
  const isClosed = profile.is_public === false
  // If there is no full picture, the small one stands in for it, in the viewer as well.
  const photo = { photo_url: full ?? small, photo_url_small: small }
  const press = useLongPress(
    photo.photo_url
      ? () => void open('/photoViewer', { photos: [photo], index: 0, hasNoMenu: true })
      : undefined,
  )
  const Mark = isClosed ? Lock : Person
  const shape = isExpanded
    ? ''
    : isShop
      ? 'rounded-[28%] shadow-[0_8px_18px_rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.35),0_4px_10px_rgb(0_0_0/0.12)]'
      : 'rounded-full'
  const look = `block shrink-0 select-none ${isExpanded ? '' : 'press'} ${className}`
  // Small, it loads the small file and falls back to the full one; grown, it is the other way
  // round. The lock in the corner goes away when grown, as there is no rim left for it to sit on.
  const picture = (
    <>
      <Picture
        address={isExpanded ? photo.photo_url : small || full}
        fallback={isExpanded ? small : full}
        alt=""
        className={`size-full ${shape}`}
        placeholder={
          <span
            className={`grid size-full place-items-center ${isClosed ? 'bg-pak_GrayLight05Color/35 text-pak_GrayLight05Color/85' : 'bg-pak_GrayLight07Color text-white/80'}`}
          >
            <Mark className={isShop ? 'size-40' : isClosed ? 'size-48' : 'size-60'} />
          </span>
        }
      />
      {isClosed && !isExpanded && (
        <span className="absolute right-0 bottom-0 grid size-28 place-items-center rounded-full border-2 border-(--ground) bg-current shadow-sm">
          <Lock className="size-14 text-(--ground)" />
        </span>
      )}
    </>
  )
  // The long press is put on both kinds of element, so a picture that can't grow, like that of a
  // shop, can still be held to open the viewer.
  return onPress ? (
    <button
      type="button"
      aria-label={username}
      aria-expanded={isExpanded}
      onClick={onPress}
      className={look}
      {...press}
    >
      {picture}
    </button>
  ) : (
    <span className={look} {...press}>
      {picture}
    </span>
  )
}
