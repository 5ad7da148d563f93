/*
 * Asks the backend for pages of people, for search hits and for the leaderboard. Collectors,
 * followers and followed people share getUsers, which differs from call to call by name and path.
 * The loaders of users and the plant search first take a function that keeps follows or counters,
 * then send the request, and hand over the received items on success.
 */
import type { Page } from '../../model/page.ts'
import { leaderboardPage, usersPage } from '../../model/people.ts'
import { plantsSearch, usersSearch } from '../../model/search.ts'
import type { UserProfile } from '../../model/user.ts'
import { currentUser } from '../../services/currentUser.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { askFollows, hearWhetherGone } from './follows.ts'

/** All who show plants, or those of them whom the user follows, in the order that he has chosen. */
export type CollectorsScope = 'all' | 'following'

/**
 * The scope is itself the last part of the path, so a new value needs an endpoint of the same
 * name.
 */
export const getCollectors = (scope: CollectorsScope, page: number) =>
  getUsers('getCollectors', `feed/${scope}`, page)

/** Those of a private user are refused. */
export const getFollowers = async (userId: number, page: number) =>
  hearWhetherGone(
    userId,
    await getUsers('getFollowers', `users/${userId === currentUser.id ? 'me' : userId}/followers`, page),
  )

/** Whom the signed-in user follows: nobody sees that of others. */
export const getFollowing = (page: number) => getUsers('getFollowing', 'users/me/following', page)

async function getUsers(name: string, path: string, page: number): Promise<ApiResult<Page<UserProfile>>> {
  // Has to come before the await: the function is then tied to the moment of asking and not to
  // that of the answer.
  const keepFollows = askFollows()
  const result = await call(name, {
    path,
    query: { page },
    read: usersPage,
    statuses: { 403: 'closedProfile' },
  })
  // A failed result has no items to keep and goes back as it is. A 403 arrives as 'closedProfile',
  // which the list of users shows as locked content.
  if (result.status === 'success') keepFollows(result.data.items)
  return result
}

export async function getFeedUsersSearch(text: string, signal: AbortSignal) {
  const keepFollows = askFollows()
  const result = await call('getFeedUsersSearch', {
    path: 'feed/users/search',
    query: { q: text },
    read: usersSearch,
    signal,
  })
  if (result.status !== 'success') return result
  const { users } = result.data
  keepFollows(users)
  // Callers get the bare array as data instead of the object around it; the other fields of the
  // result stay.
  return { ...result, data: users }
}

export async function getFeedPlantsSearch(text: string, signal: AbortSignal) {
  // The same order as with the follows: taken before the request, filled after success.
  const keepCounters = plantCounters.ask()
  const result = await call('getFeedPlantsSearch', {
    path: 'feed/plants/search',
    query: { q: text },
    read: plantsSearch,
    signal,
  })
  if (result.status !== 'success') return result
  const { plants } = result.data
  keepCounters(plants)
  return { ...result, data: plants }
}

export const getLeaderboard = (page: number) =>
  call('getLeaderboard', { path: 'leaderboard', query: { page }, read: leaderboardPage, repeat: 'always' })
