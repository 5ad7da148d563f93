import { insert, one, run } from './database.ts'
import type { NotificationEventType } from '../model/notification.ts'

/** What somebody did that another one wants to know. */
export interface Happening {
  to: number
  from: number
  event: Exclude<NotificationEventType, 'unknown'>
  plant?: number
  post?: number
  comment?: number
}

const sameHappening = `user_id = :to AND actor_id = :from AND event_type = :event
  AND plant_id IS :plant AND post_id IS :post AND comment_id IS :comment`

/** Tells the receiver once, whatever happens again. Nobody hears of what he did himself. */
export function notify(happening: Happening, now: number): void {
  const { to, from, event, plant, post, comment } = happening
  if (to === from || one(`SELECT 1 FROM notifications WHERE ${sameHappening}`, named(happening))) return
  insert('notifications', {
    user_id: to,
    actor_id: from,
    event_type: event,
    plant_id: plant,
    post_id: post,
    comment_id: comment,
    created_at: now,
  })
}

/** Takes back what was told of something that has been undone. */
export function withdraw(happening: Happening): void {
  run(`DELETE FROM notifications WHERE ${sameHappening}`, named(happening))
}

const named = ({ to, from, event, plant, post, comment }: Happening) => ({
  to,
  from,
  event,
  plant,
  post,
  comment,
})
