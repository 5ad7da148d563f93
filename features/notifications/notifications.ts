import type { NotificationEvent } from '../../model/notification.ts'
import { nowUnixSeconds } from '../../model/dates.ts'
import { PagedList } from '../../services/PagedList.ts'
import { preferences } from '../../services/preferences.ts'
import { onSignOut } from '../../services/session.ts'
import { getNotifications } from './api.ts'

/** What others did, newest first: for the page, the bell and the home page alike. */
export const notifications = {
  list: new PagedList<NotificationEvent>(getNotifications, event => event.id),

  get latest(): NotificationEvent | undefined {
    return notifications.list.items[0]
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

onSignOut(() => notifications.list.clear())
