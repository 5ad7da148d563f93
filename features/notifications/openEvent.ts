/*
 * Turns a notification into a navigation call, picking the screen from the event's type and the
 * ids it carries. An event of unknown type, or one without a usable id, opens nothing and yields
 * undefined.
 */
import type { NotificationEvent } from '../../model/notification.ts'
import { open } from '../../ui/navigation/navigation.ts'

/** What the event is about: a post, a plant, or whoever follows the user now. */
export function openEvent(event: NotificationEvent): unknown {
  const { event_type, plant_id, plant_owner_id, post_id } = event
  if (event_type === 'unknown') return undefined
  if (event_type === 'follow') return openActor(event)
  // The post goes before the plant: an event with post_id 4 and plant_id 3 opens post 4.
  if (post_id !== undefined) return open('/postDetail', { postId: post_id })
  if (plant_id !== undefined) return open('/plant', { plantId: plant_id, ownerId: plant_owner_id })
}

export function openActor({ event_type, actor }: NotificationEvent): unknown {
  const userId = actor?.pri_user_id
  if (event_type !== 'unknown' && userId !== undefined)
    return open('/communityUserProfile', { userId, user: actor })
}
