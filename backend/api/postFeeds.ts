import { postTypes } from '../../model/post.ts'
import { reads, routes } from '../calls.ts'
import { value } from '../database.ts'
import { oneOf } from '../input.ts'
import { entriesPerPage } from '../page.ts'
import type { User } from '../people.ts'
import { isVisible, postsPage } from '../posts.ts'

const newestFirst = 'posts.created_at DESC, posts.id DESC'
const month = 30 * 86_400

addFeed('/posts/feed/global', 'posts', newestFirst, Infinity, countVisible)
addFeed(
  '/posts/feed/popular',
  'posts',
  `(SELECT count(*) FROM post_likes WHERE post_id = posts.id)
     + 2 * (SELECT count(*) FROM comments WHERE post_id = posts.id)
     + (SELECT count(*) FROM bookmarks WHERE post_id = posts.id) DESC, posts.id DESC`,
  month,
)
addFeed(
  '/posts/feed/following',
  'posts JOIN follows ON follows.user_id = posts.user_id AND follower_id = :viewer',
  newestFirst,
)
addFeed(
  '/posts/bookmarks',
  'bookmarks JOIN posts ON posts.id = post_id AND bookmarks.user_id = :viewer',
  'bookmarks.created_at DESC, posts.id DESC',
)

/** A list of the posts that the user may see, all of them or those of one type, and a faster way to count them. */
function addFeed(
  path: string,
  posts: string,
  order: string,
  seconds = Infinity,
  count?: (viewer: User, type: string | undefined) => number,
) {
  routes.get(
    path,
    reads(({ user, page, query, now }) => {
      const type = query.post_type ? oneOf(...postTypes)(query.post_type) : undefined
      return postsPage(
        page,
        user,
        `SELECT posts.id AS id FROM ${posts}
         WHERE posts.created_at > :since AND ${isVisible} ${type ? 'AND post_type = :type' : ''}
         ORDER BY ${order}`,
        { viewer: user.id, since: Math.max(0, now - seconds), ...(type && { type }) },
        entriesPerPage,
        count?.(user, type),
      )
    }),
  )
}

/** SQLite counts a whole table at once, and only few posts are hidden. */
function countVisible(viewer: User, type: string | undefined) {
  const all = value<number>(
    `SELECT count(*) FROM posts ${type ? 'WHERE post_type = :type' : ''}`,
    type ? { type } : {},
  )
  const hidden = value<number>(
    `SELECT count(*) FROM posts
     WHERE user_id IN (SELECT id FROM users WHERE id <> :viewer AND NOT (is_public AND ban IS NULL))
       AND (:type IS NULL OR post_type = :type)`,
    { viewer: viewer.id, type },
  )
  return all - hidden
}
