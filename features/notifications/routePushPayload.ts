/*
 * Finds the screen for a push from its string fields and opens it. The checks run in a fixed
 * order, post, plant, notifications or followers, then care, and the first that matches decides. A
 * payload that matches none is logged and opens nothing.
 */
import { currentUser } from '../../services/currentUser.ts'
import { shell } from '../../services/shell.ts'
import { isOnTop, open } from '../../ui/navigation/navigation.ts'
import type { PushData } from './push.ts'

const aboutPosts = ['post_like', 'post_comment', 'post_reply']
const aboutCare =
  'services events care plant_care tasks reminder plant_service service watering spraying fertilizer transfer'.split(
    ' ',
  )

/** Opens what a push tells of. The same thing has had several names. */
export function routePushPayload(data: PushData): unknown {
  const target = data.target_screen ?? data.screen
  const action = data.action_type ?? data.action ?? data.service_type
  const type = data.type ?? data.push_type ?? data.category
  const { plant_id, post_id, event_type } = data

  // With type post_like and post_id 4 the post opens even if the target is plant_detail. Without a
  // post_id the later checks still get their turn, so post_detail with type care ends at the care
  // calendar.
  const isAboutPost = target === 'post_detail' || [action, type].some(word => aboutPosts.includes(word ?? ''))
  if (isAboutPost && post_id !== undefined) {
    const postId = idOf(post_id)
    // A malformed id ends the routing here with undefined; the later checks are not tried.
    return postId && open('/postDetail', { postId })
  }
  if (target === 'plant_detail' && plant_id !== undefined) {
    const plantId = idOf(plant_id)
    return plantId && open('/plant', { plantId })
  }
  if (target === 'notifications' || type === 'notifications' || type === 'follow') {
    const { id } = currentUser
    const isFollow = (action === 'follow' || type === 'follow') && id !== undefined
    return isFollow ? open('/communityListUsers', { kind: 'followers', userId: id }) : open('/notifications')
  }
  // Takes the fields one by one, because the merged values above hide a care word that stands
  // behind another field. Trimming and lower case let " Watering " match.
  const words = [data.target_screen, data.screen, data.action_type, data.action, data.service_type]
  const allWords = [...words, data.type, data.push_type, data.category, event_type]
  if (allWords.some(word => word && aboutCare.includes(word.trim().toLowerCase()))) {
    shell.onMainTabSelected('home')
    // Whoever is there has perhaps chosen another period.
    return isOnTop('/services') || open('/services')
  }
  console.log(`⚠️ Неизвестный target_screen=${target} action_type=${action} type=${type}`)
}

/**
 * The whole text must be digits: "3 or more" gives undefined, and so does "", which Number alone
 * would turn into 0.
 */
const idOf = (text: string) => (/^\d+$/.test(text) ? Number(text) : undefined)
