/*
 * Shows the newest event as one button that leads to the whole list, and nothing while there is
 * none. The event and the unread dot come from the shared `notifications` store, the sentence,
 * sign and colour from the table that the list uses too.
 */
import { observer } from 'mobx-react-lite'
import { useDeferredValue } from 'react'
import { open } from '../../ui/navigation/navigation.ts'
import { UserAvatar } from '../../ui/pictures/UserAvatar.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { formatTimeAgoShort } from '../../ui/texts/times.ts'
import { useClock } from '../../ui/useClock.ts'
import { eventKinds, EventText } from './EventText.tsx'
import { notifications } from './notifications.ts'

/** What others did last. It leads to all of it. */
export const LatestNotification = observer(function LatestNotification() {
  // False in the first render and true in the deferred one that React starts after it, so the
  // first paint does without the time.
  const isDated = useDeferredValue(true, false)
  useClock(20)
  const { latest, unread } = notifications
  // Stays below the hooks, which must run in the same order in every render.
  if (!latest) return null
  const { actor, event_type, created_at_unix = 0 } = latest
  const { icon: Sign, color } = eventKinds[event_type]
  return (
    <button type="button" onClick={() => void open('/notifications')} className="w-full text-left press">
      <span className="flex items-center gap-6 uppercase type-12">
        <span className="font-extrabold">{textOf('latest_notification_title')}</span>
        {unread && <span className="size-7 rounded-full bg-pak_RedLight05Color" />}
        <span className="ml-auto font-bold opacity-65">{isDated && formatTimeAgoShort(created_at_unix)}</span>
      </span>
      <span
        style={{
          borderColor: color,
          backgroundColor: `color-mix(in srgb, ${color} 12%, transparent)`,
        }}
        className="mt-10 flex gap-10 border-l-4 p-10 round-6"
      >
        <UserAvatar user={actor} size={28} />
        <span className="min-w-0 flex-1 self-center">
          <EventText event={latest} />
        </span>
        <span style={{ color }} className="mt-6">
          <Sign className="size-16" />
        </span>
      </span>
    </button>
  )
})
