/*
 * Draws three cards for the places one to three, with the first in the middle and raised. The
 * list's own order stays 1, 2, 3, as the places are moved by classes alone. Each place has a plain
 * card that shows its number, and a second one with name and counts, which is added once the
 * winner of that place is handed in and opens his profile when pressed. The one state kept here is
 * whether a winner was known at the first render, which decides whether haptics go with the
 * turning.
 */
import { useEffect, useState } from 'react'
import type { LeaderboardEntry } from '../../../model/people.ts'
import { impact } from '../../../platform/haptics.ts'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { plural } from '../../../ui/texts/texts.ts'
import './leaderboard.css'
import { medals, openEntry, TodayFollowers } from './LeaderboardRow.tsx'

/** The first stands above the others, the second left of him. */
const places = ['mb-40', 'order-first', '']

/** What is felt while they turn, in milliseconds from the start. */
const ticks = [
  [200, 'light'],
  [400, 'medium'],
  [600, 'medium'],
  [800, 'heavy'],
] as const

/** The first three, turned over like cards once they are known. */
export function LeaderboardPodium({ winners }: { winners: readonly (LeaderboardEntry | undefined)[] }) {
  const isKnown = winners.some(Boolean)
  // State keeps the value of the first render. With winners there from the beginning no ticks are
  // felt; if they come later, this stays false while isKnown becomes true, and the effect starts
  // the ticks.
  const [wasKnown] = useState(isKnown)
  useEffect(() => {
    if (wasKnown || !isKnown) return
    // setTimeout hands the strength on to impact, so the first timer calls impact('light') after
    // 200 ms.
    const timers = ticks.map(([time, strength]) => setTimeout(impact, time, strength))
    // Leaving the page within the 800 ms cancels the ticks still to come.
    return () => timers.forEach(clearTimeout)
  }, [wasKnown, isKnown])
  return (
    <ol className="flex min-h-270 items-end px-side pb-10 perspective-[1000px]">
      {places.map((place, index) => {
        // Undefined for a place nobody holds: its card gets no data-turned attribute and no
        // button. For a winner the attribute is there with an empty value, and --turn is 2 for the
        // first, 1 for the second and 0 for the third.
        const winner = winners[index]
        const rank = index + 1
        return (
          <li key={rank} className={`min-w-0 flex-1 ${place}`}>
            {/* The third turns first. */}
            <div data-turned={winner && ''} style={{ '--turn': 3 - rank }} className="podium-card">
              <div aria-hidden={winner !== undefined}>
                <PodiumCard rank={rank} />
              </div>
              {winner && (
                <button type="button" onClick={() => openEntry(winner)} className="min-w-0 round-15">
                  <PodiumCard rank={rank} winner={winner} />
                </button>
              )}
            </div>
          </li>
        )
      })}
    </ol>
  )
}

function PodiumCard({ rank, winner }: { rank: number; winner?: LeaderboardEntry }) {
  const isFirst = rank === 1
  const size = isFirst ? 98 : 71
  // The ranks come from the three places above, and medals has a colour for 1, 2 and 3.
  const color = medals[rank]!
  return (
    <span className="flex flex-col items-center px-4 text-center">
      <span
        style={{
          borderColor: winner ? color : `rgb(from ${color} r g b / 0.3)`,
          borderRadius: winner?.is_shop ? '30%' : '50%',
        }}
        className={`relative mb-14 ${isFirst ? 'border-5' : 'border-3'}`}
      >
        <UserAvatar user={winner} size={size} />
        <span
          style={{
            background: winner ? color : `color-mix(in srgb, ${color} 30%, var(--color-pak_WhiteColor))`,
          }}
          className={`absolute inset-x-0 -bottom-12 mx-auto grid place-items-center rounded-full font-oswald font-bold ${winner ? 'text-pak_BlackDarkStatic01Color' : 'opacity-65'} ${isFirst ? 'size-28 type-18' : 'size-24 type-16'}`}
        >
          {rank}
        </span>
      </span>
      {/* As high without a name, so that nothing moves when it comes. */}
      <span className="flex min-h-80 w-full flex-col items-center">
        {winner && (
          <>
            <span
              className={`line-clamp-2 w-full shrink-0 leading-tight font-bold wrap-anywhere ${isFirst ? 'type-18' : 'type-16'}`}
            >
              {winner.username}
            </span>
            <span className="mt-2 opacity-65 type-14">
              {plural(winner.followers_period ?? 0, 'new_followers', { withCount: true })}
            </span>
            <TodayFollowers count={winner.followers_today} />
          </>
        )}
      </span>
    </span>
  )
}
