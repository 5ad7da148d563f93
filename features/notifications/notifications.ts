import { computed, reaction } from 'mobx'
import { nowUnixSeconds } from '../../model/dates.ts'
import { notificationEvent, type NotificationEvent } from '../../model/notification.ts'
import { PagedList } from '../../services/PagedList.ts'
import { preferences } from '../../services/preferences.ts'
import { onSignOut } from '../../services/session.ts'
import { getNotifications } from './api.ts'

/** What others did, newest first: for the page, the bell and the home page alike. */
export const notifications = {
  list: new PagedList<NotificationEvent>(getNotifications, event => event.id),

  /** Until they have come it is the one of the last start, so that nothing moves on the home page. */
  get latest(): NotificationEvent | undefined {
    const { items, state } = notifications.list
    return items[0] ?? (state === 'empty' ? undefined : remembered.get())
  },

  get unread(): boolean {
    const time = notifications.latest?.created_at_unix
    const seen = preferences.get('notificationsLastSeenCreatedAtUnix')
    return time !== undefined && (seen === undefined || seen < time)
  },

  /** The clock of the device may run behind that of the backend. */
  markSeen(): void {
    const seen = Math.max(nowUnixSeconds(), notifications.latest?.created_at_unix ?? 0)
    void preferences.set('notificationsLastSeenCreatedAtUnix', seen)
  },
}

const remembered = computed(() => {
  const text = preferences.get('latestNotification')
  return text ? notificationEvent(JSON.parse(text)) : undefined
})

reaction(
  () => notifications.list.state === 'empty' || notifications.list.items[0],
  newest => {
    if (newest === true) void preferences.remove('latestNotification')
    else if (newest) void preferences.set('latestNotification', JSON.stringify(newest))
  },
)

onSignOut(() => {
  notifications.list.clear()
  return preferences.remove('latestNotification')
})
