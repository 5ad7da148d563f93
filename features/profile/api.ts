/*
 * Reads a profile with one page of plants, and the posts of a wall. Failures of either pass
 * through hearWhetherGone, and a 403 becomes 'closedProfile'. A profile that was read also feeds
 * the shared counters and follows, whose callbacks must be taken before the request starts.
 */
import type { Page } from '../../model/page.ts'
import type { KeptPlant } from '../../model/plant.ts'
import { postsPage } from '../../model/post.ts'
import { userProfile, type UserProfile } from '../../model/user.ts'
import { currentUser } from '../../services/currentUser.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { askFollows, hearWhetherGone } from '../people/follows.ts'

/** What somebody shows of himself, with one page of his plants. */
export async function getUserProfileInfo(
  userId: number,
  page = 1,
): Promise<ApiResult<{ user: UserProfile; plants: Page<KeptPlant> }>> {
  const keepCounters = plantCounters.ask()
  const keepFollows = askFollows()
  // Kept to be compared by identity after the wait: if the profile was replaced meanwhile, the
  // answer does not overwrite it.
  const known = currentUser.profile
  const result = await call('getUserProfileInfo', {
    path: `users/${userId}`,
    query: { page },
    read: userProfile,
    statuses: { 403: 'closedProfile' },
  })
  if (result.status !== 'success') return hearWhetherGone(userId, result)
  const { plants = [], current_page, total_pages, ...user } = result.data
  // Entries without an id are dropped, so a page may hold fewer items than were sent, while
  // total_pages stays as it came.
  const items = plants.filter((plant): plant is KeptPlant => plant.plant_id !== undefined)
  keepCounters(items)
  keepFollows([user])
  // What was changed meanwhile is newer, and settings may still be on their way.
  if (userId === currentUser.id && known === currentUser.profile)
    currentUser.update({ ...user, preferences: undefined })
  return { ...result, data: { user, plants: { items, current_page, total_pages } } }
}

/** What somebody has written, what he pinned first. */
export const getUserWall = async (userId: number, page: number) =>
  hearWhetherGone(
    userId,
    await call('getUserWall', {
      path: `users/${userId}/posts`,
      query: { page },
      read: postsPage,
      statuses: { 403: 'closedProfile' },
    }),
  )
