/*
 * Shows a ranked entry as a pressable row with trophy, place, picture, name and the followers won,
 * and opens the profile behind it. The medal colours, the count of today and the opening are
 * shared with the podium, so both look and act alike. An entry without a rank looks up place 0,
 * which has no medal, and gets the same grey trophy as place 4.
 */
import Trophy from '~icons/material-symbols/trophy-rounded'
import type { LeaderboardEntry } from '../../../model/people.ts'
import { impact } from '../../../platform/haptics.ts'
import { newestOf } from '../../../services/currentUser.ts'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import { openProfile } from '../UserRow.tsx'
import './leaderboard.css'

/** Gold, silver and bronze, by place. */
export const medals: Record<number, string> = { 1: '#ffd700', 2: '#c0c0c0', 3: '#cd7f32' }

/** Somebody with his place and what he has won. */
export const LeaderboardRow = ({ entry }: { entry: LeaderboardEntry }) => (
  <button
    type="button"
    onClick={() => {
      impact('light')
      openEntry(entry)
    }}
    className="flex min-h-64 w-full items-center gap-12 px-side py-8 text-left -outline-offset-2"
  >
    <span className="flex w-44 shrink-0 flex-col items-center font-oswald leading-tight font-bold type-18">
      <Trophy style={{ color: medals[entry.rank ?? 0] ?? '#bdbdbd' }} className="size-18" />
      {entry.rank}
    </span>
    <UserAvatar user={entry} size={44} />
    <span className="line-clamp-2 min-w-0 flex-1 leading-tight font-bold wrap-anywhere type-16">
      {entry.username}
    </span>
    <span className="flex shrink-0 flex-col items-end type-14">
      {plural(entry.followers_period ?? 0, 'new_followers', { withCount: true })}
      <TodayFollowers count={entry.followers_today} />
    </span>
  </button>
)

/**
 * A missing count is taken as 0, and for 0 this gives false, which React draws as nothing.
 */
export const TodayFollowers = ({ count = 0 }: { count: number | undefined }) =>
  count > 0 && (
    <span className="beating font-bold text-[light-dark(#b34700,#ff9142)] type-14">
      {textOf('today_followers', { count })}
    </span>
  )

/**
 * Hands on what describes the person and leaves out rank and counts. A missing is_shop becomes
 * false.
 */
export function openEntry({
  pri_user_id,
  username,
  avatar_url,
  avatar_url_small,
  is_shop,
}: LeaderboardEntry) {
  openProfile(newestOf({ pri_user_id, username, avatar_url, avatar_url_small, is_shop: is_shop ?? false }))
}
