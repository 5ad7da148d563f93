import type { UserProfile } from '../../model/user.ts'
import { currentUser } from '../../services/currentUser.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import { turn, turnedTo } from '../../services/optimistic.ts'
import type { Records } from '../../services/PagedList.ts'
import { RecordStore } from '../../services/recordStore.ts'
import { onSignOut } from '../../services/session.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'

type Followed = Pick<UserProfile, 'pri_user_id' | 'am_i_following' | 'cnt_followers'>

/** Whom the user follows, as far as it was heard. Records tell what held when they were read. */
const heard = new RecordStore<{ id: number; isFollowed: boolean }>(({ id }) => id)

let changes = 0

/** How often somebody was followed or no longer, for lists that depend on it. */
export const countFollowChanges = () => changes

onSignOut(() => heard.clear())

export const isFollowing = ({ pri_user_id: id, am_i_following = false }: Followed): boolean =>
  (id !== undefined && heard.get(id)?.isFollowed) ?? am_i_following

/** How many follow somebody: what his record says, and the user himself if he has begun or ended it since. */
export function followersOf(user: Followed): number {
  const { cnt_followers: count = 0, am_i_following: wasCounted = isFollowing(user) } = user
  return Math.max(count + Number(isFollowing(user)) - Number(wasCounted), 0)
}

/** Called when users are asked for, it gives what takes the answer: that doesn't know who was followed meanwhile. */
export function askFollows(): (users: readonly (Followed | undefined)[]) => void {
  const keepAnswer = heard.ask()
  return users =>
    keepAnswer(
      users.flatMap(user =>
        user?.pri_user_id === undefined || user.am_i_following === undefined
          ? []
          : { id: user.pri_user_id, isFollowed: user.am_i_following },
      ),
    )
}

/** Takes from the answer to a call about somebody whether he still exists. */
export function hearWhetherGone<Result extends ApiResult<unknown>>(userId: number, result: Result): Result {
  if (result.status === 'notFound') heard.remove(userId)
  return result
}

/** His account was deleted. */
export const isGone = (userId: number | undefined): boolean => userId !== undefined && heard.isRemoved(userId)

const change = (id: number | undefined) => `follow of user ${id}`

/** The records of a list of followed people. Whoever leaves them leaves it, once the backend has agreed. */
export function followedPeople(): Records<UserProfile> {
  const people = new RecordStore<UserProfile>(user => user.pri_user_id)
  return {
    idOf: people.idOf,
    keep: people.keep,
    ask: people.ask,
    get(id) {
      const user = people.get(id)
      if (!user || isGone(user.pri_user_id)) return undefined
      return isFollowing(user) || turnedTo(change(user.pri_user_id)) !== undefined ? user : undefined
    },
  }
}

/** Follows somebody, or no longer, and says how that went. */
export async function toggleFollow(user: Followed): Promise<void> {
  const { pri_user_id: id } = user
  if (id === undefined || id === currentUser.id) return
  const keep = (isFollowed: boolean) => void heard.keep([{ id, isFollowed }])
  let wasFollowed = isFollowing(user)
  const result = await turn(change(id), !wasFollowed, keep, async isFollowed => {
    const result = hearWhetherGone(id, await (isFollowed ? postFollow(id) : deleteFollow(id)))
    if (result.status === 'success') {
      // Once more, since lists that were asked for meanwhile may not know it.
      keep(isFollowed)
      changes++
      const { cnt_following = 0 } = currentUser.profile
      const more = isFollowed ? Number(isNew(result)) : -Number(wasFollowed)
      currentUser.update({ ...currentUser.profile, cnt_following: Math.max(cnt_following + more, 0) })
      wasFollowed = isFollowed
    }
    return result
  })
  if (!result) return
  if (result.status !== 'success') {
    return tellFailure(result, {
      banned: 'follow_banned',
      notFound: 'follow_not_found',
      error: result.code === 400 ? 'follow_self' : 'follow_error',
    })
  }
  showNotice(!wasFollowed ? 'unfollow_success' : isNew(result) ? 'follow_success' : 'follow_already')
}

/** He wasn't followed already. */
const isNew = ({ code }: ApiResult) => code === 201

const postFollow = (userId: number) =>
  call('postFollow', {
    method: 'POST',
    path: `users/${userId}/follow`,
    statuses: { 403: 'banned' },
    repeat: 'always',
  })

const deleteFollow = (userId: number) =>
  call('deleteFollow', { method: 'DELETE', path: `users/${userId}/follow`, repeat: 'always' })
