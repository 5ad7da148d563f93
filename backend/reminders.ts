import { fromWallTime, wallTime } from '../model/calendar.ts'
import { nowUnixSeconds } from '../model/dates.ts'
import { servicesTypes } from '../model/plant.ts'
import { careTasks } from './care.ts'
import { findUser, type User } from './people.ts'
import { push, reachableUsers } from './pushes.ts'

/** Reminds people of the day's care as time goes by, until the returned function is called. */
export function startReminders(): () => void {
  let last = nowUnixSeconds()
  const clock = setInterval(() => {
    const now = nowUnixSeconds()
    remind(last, now)
    last = now
  }, 60_000)
  return () => clearInterval(clock)
}

/** Reminds those whose hour has come since then. */
export function remind(since: number, now: number): void {
  for (const id of reachableUsers()) {
    const user = findUser(id)!
    const hour = reminderOf(user, now)
    if (user.preferences.notifications.reminders_enabled && hour > since && hour <= now)
      remindOfCare(user, now)
  }
}

/** The moment of today's reminder where the user lives. */
function reminderOf({ preferences: { app, notifications } }: User, now: number) {
  const timezone = app.timezone
  const shown = wallTime(now, timezone)
  return fromWallTime(shown - (shown % 86_400) + parseInt(notifications.reminder_time!) * 3600, timezone)
}

function remindOfCare(user: User, now: number) {
  const tasks = Map.groupBy(careTasks(user, now, now, now), task => task.action)
  if (tasks.size === 0) return
  push(user.id, text => ({
    id: `care ${now}`,
    title: text('services_title'),
    body: servicesTypes
      .filter(kind => tasks.has(kind))
      .map(kind => text('label_and_value', { label: text(`title_${kind}`), value: tasks.get(kind)!.length }))
      .join(' • '),
    data: { target_screen: 'services', type: 'care' },
  }))
}
