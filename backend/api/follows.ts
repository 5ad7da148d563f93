import { userBanned, userNotFound } from '../../model/refusals.ts'
import { Created, Refusal } from '../answers.ts'
import { reads, routes, writes } from '../calls.ts'
import { run } from '../database.ts'
import { notify, withdraw } from '../notifications.ts'
import { findOpenUser, findUser, peoplePage, type User } from '../people.ts'

routes.post(
  '/users/:id/follow',
  writes(({ user, params, now }) => (follow(user, params.id, now) ? new Created() : {})),
)

routes.delete(
  '/users/:id/follow',
  writes(({ user, params }) => {
    if (!findUser(params.id)) throw new Refusal(404, userNotFound)
    run('DELETE FROM follows WHERE user_id = ? AND follower_id = ?', params.id, user.id)
    withdraw({ to: params.id, from: user.id, event: 'follow' })
  }),
)

routes.get(
  '/users/me/followers',
  reads(({ user, page }) => followersOf(user, user, page)),
)

routes.get(
  '/users/:id/followers',
  reads(({ user, params, page }) => followersOf(findOpenUser(user, params.id), user, page)),
)

// Nobody sees whom another user follows.
routes.get(
  '/users/me/following',
  reads(({ user, page }) =>
    follows(
      page,
      user,
      'SELECT user_id AS id FROM visible_follows WHERE follower_id = ? ORDER BY created_at DESC, user_id DESC',
      user,
    ),
  ),
)

/** Tells whether this is new. */
export function follow(user: User, id: number, now: number): boolean {
  if (id === user.id) throw new Refusal(400, 'Nobody follows himself')
  const other = findUser(id)
  if (!other) throw new Refusal(404, userNotFound)
  if (user.ban || other.ban) throw new Refusal(403, userBanned)
  const isNew =
    run(
      'INSERT OR IGNORE INTO follows (user_id, follower_id, created_at) VALUES (?, ?, ?)',
      id,
      user.id,
      now,
    ) > 0
  notify({ to: id, from: user.id, event: 'follow' }, now)
  return isNew
}

const followersOf = (followed: User, viewer: User, page: number) =>
  follows(
    page,
    viewer,
    'SELECT follower_id AS id FROM visible_follows WHERE user_id = ? ORDER BY created_at DESC, follower_id DESC',
    followed,
  )

/** These pages name their number in a way of their own. */
function follows(asked: number, viewer: User, sql: string, of: User) {
  const { current_page, ...people } = peoplePage(asked, viewer, sql, [of.id])
  return { ...people, page: current_page }
}
