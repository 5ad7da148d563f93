/*
 * Lists the events of the shared `notifications` store and marks them as seen while the screen is
 * mounted. Opening it refreshes the list. Each row has two targets: the picture goes to
 * `openActor`, the rest of the row to `openEvent`.
 */
import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import Bell from '~icons/material-symbols/notifications-outline-rounded'
import type { NotificationEvent } from '../../model/notification.ts'
import { askToShowOutside } from '../../platform/push.ts'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { UserAvatar } from '../../ui/pictures/UserAvatar.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { formatTimeAgoShort } from '../../ui/texts/times.ts'
import { useOpened } from '../../ui/useOpened.ts'
import { eventKinds, EventText } from './EventText.tsx'
import { notifications } from './notifications.ts'
import { openActor, openEvent } from './openEvent.ts'

/** All that others did. What it shows counts as seen. */
export default function NotificationsScreen() {
  // Only handed on to the list view. This component is no observer, so a changing value read here
  // wouldn't draw it anew.
  const { list } = notifications
  useOpened(() => {
    // Not awaited, so the question below doesn't wait for the network.
    void list.refresh()
    askToShowOutside()
  })
  // `autorun` runs at once and again when `unread` changes, so an event that arrives while the
  // screen is open is marked too. The effect returns the disposer; without it, events would go on
  // being marked as seen after the screen is gone.
  useEffect(() => autorun(() => notifications.unread && notifications.markSeen()), [])
  return (
    <CustomAppBar title={textOf('menu_notification')}>
      <PagedListView
        list={list}
        empty={
          <EmptyStateView picture={<Bell className="size-60 opacity-30" />} message="no_notifications" />
        }
        className="bg-pak_GrayLight01Color pt-bar pb-[calc(var(--inset-bottom)+var(--spacing)*50)]"
      >
        {event => <EventRow event={event} />}
      </PagedListView>
    </CustomAppBar>
  )
}

/**
 * Two buttons side by side, since HTML allows no button within another. The first holds just a
 * picture and so needs the label. `follow` and `unknown` rows go without the sign at the end.
 */
const EventRow = observer(function EventRow({ event }: { event: NotificationEvent }) {
  const { actor, event_type, created_at_unix = 0 } = event
  const { icon: Sign, color } = eventKinds[event_type]
  return (
    <div className="row-line flex">
      <button
        type="button"
        aria-label={actor?.username || textOf('no_name')}
        onClick={() => openActor(event)}
        className="self-start py-12 pl-15 press"
      >
        <UserAvatar user={actor} size={48} />
      </button>
      <button
        type="button"
        onClick={() => openEvent(event)}
        className="flex min-h-72 min-w-0 flex-1 items-center gap-12 py-12 pr-15 pl-12 text-left -outline-offset-2"
      >
        <span className="min-w-0 flex-1">
          <EventText event={event} />
          <span className="mt-4 block opacity-65 type-12">{formatTimeAgoShort(created_at_unix)}</span>
        </span>
        {event_type !== 'follow' && event_type !== 'unknown' && (
          <span
            style={{ color, backgroundColor: `color-mix(in srgb, ${color} 12%, transparent)` }}
            className="grid size-40 shrink-0 place-items-center round-10"
          >
            <Sign className="size-18" />
          </span>
        )}
      </button>
    </div>
  )
})
