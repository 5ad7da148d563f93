import type { NotificationEvent, NotificationEventType } from '../model/notification.ts'
import type { Page } from '../model/page.ts'
import { afterwards, all, insert, one, run } from './database.ts'
import { isWithinLimit } from './limit.ts'
import { page } from './page.ts'
import { findUser, people } from './people.ts'
import { isVisible } from './posts.ts'
import { push, reachableUsers } from './pushes.ts'

type EventType = Exclude<NotificationEventType, 'unknown'>

/** What somebody did that another one wants to know. */
export interface Happening {
  to: number
  from: number
  event: EventType
  plant?: number
  post?: number
  comment?: number
}

/** Tells the receiver once, whatever happens again. Nobody hears of what he did himself. */
export function notify(happening: Happening, now: number): void {
  const row = rowOf(happening)
  if (row.user_id === row.actor_id || one(`SELECT 1 FROM notifications WHERE ${isSame}`, row)) return
  const id = insert('notifications', { ...row, created_at: now })
  // Nobody hears of what didn't hold.
  afterwards(() => pushEvent(id, row))
}

/** Takes back what was told of something that has been undone. */
export function withdraw(happening: Happening): void {
  run(`DELETE FROM notifications WHERE ${isSame}`, rowOf(happening))
}

export function notificationsPage(userId: number, asked: number): Page<NotificationEvent> {
  const found = page<{ id: number }, number>(
    asked,
    'SELECT id FROM visible_notifications WHERE user_id = ? ORDER BY created_at DESC, id DESC',
    [userId],
    row => row.id,
  )
  return { ...found, items: eventRecords(found.items, userId) }
}

const rowOf = ({ to, from, event, plant, post, comment }: Happening) => ({
  user_id: to,
  actor_id: from,
  event_type: event,
  plant_id: plant,
  post_id: post,
  comment_id: comment,
})

const isSame = `user_id = :user_id AND actor_id = :actor_id AND event_type = :event_type
  AND plant_id IS :plant_id AND post_id IS :post_id AND comment_id IS :comment_id`

type EventRow = NotificationEvent & { event_type: EventType; actor_id: number }

/** Events as their receiver gets them, in the order of the ids. What is hidden by now tells no name and no comment. */
function eventRecords(ids: number[], userId: number) {
  const rows = all<EventRow>(
    `SELECT event.id, event_type, event.created_at AS created_at_unix, actor_id, event.plant_id, event.post_id,
       comments.text_content AS comment_text,
       plants.name AS plant_name, plants.user_id AS plant_owner_id, plants.user_id = :viewer AS is_my_plant
     FROM json_each(:ids) AS listed JOIN visible_notifications AS event ON event.id = listed.value
     LEFT JOIN plants ON plants.id = event.plant_id
       AND (plants.user_id = :viewer OR EXISTS (SELECT 1 FROM visible_plants WHERE id = plants.id))
     LEFT JOIN posts ON posts.id = event.post_id AND ${isVisible}
     LEFT JOIN comments ON comments.id = comment_id AND coalesce(plants.id, posts.id) IS NOT NULL
     ORDER BY listed.key`,
    { ids: JSON.stringify(ids), viewer: userId },
  )
  const actors = people(
    rows.map(row => row.actor_id),
    userId,
  )
  return rows.map(({ actor_id, ...event }) => ({
    ...event,
    actor: actors.find(({ pri_user_id }) => pri_user_id === actor_id)!,
  }))
}

/** By which switch of the settings each kind of push goes, which also gives its title, and what it says. */
const pushes = {
  like: { topic: 'likes', text: 'notif_liked' },
  post_like: { topic: 'likes', text: 'notif_post_liked' },
  comment: { topic: 'comments', text: 'notif_commented' },
  reply: { topic: 'comments', text: 'replied_to_your_comment' },
  post_comment: { topic: 'comments', text: 'notif_post_commented' },
  post_reply: { topic: 'comments', text: 'notif_post_replied' },
  wish: { topic: 'wishes', text: 'notif_wished' },
  follow: { topic: 'followers', text: 'notif_followed' },
} as const

function pushEvent(id: number, row: ReturnType<typeof rowOf>) {
  const to = row.user_id
  const [event] = reachableUsers().includes(to) ? eventRecords([id], to) : []
  // Who likes a thing, takes it back and likes it again makes no phone ring each time.
  if (!event || !isWithinLimit(`push ${JSON.stringify(row)}`, 5, 3600)) return
  const { event_type, actor, plant_name, comment_text } = event
  const { topic, text } = pushes[event_type]
  if (!findUser(to)!.preferences.notifications[`${topic}_enabled`]) return
  push(to, textOf => {
    const key = event_type === 'reply' && plant_name ? 'replied_about_plant' : text
    const happened = textOf(key, { name: actor.username ?? '', plant: plant_name ?? '' })
      // Of a plant without a name only its blanks are left.
      .replace(/ {2,}/g, ' ')
      .trim()
    return {
      id: String(id),
      title: textOf(`notifications_${topic}`),
      body: comment_text ? textOf('push_with_comment', { event: happened, comment: comment_text }) : happened,
      data: { action_type: event_type, ...target(event) },
    }
  })
}

/** Where a tap on the push leads. */
function target({ plant_id, post_id }: NotificationEvent): Record<string, string> {
  if (post_id) return { target_screen: 'post_detail', post_id: String(post_id) }
  if (plant_id) return { target_screen: 'plant_detail', plant_id: String(plant_id) }
  return { target_screen: 'notifications' }
}
