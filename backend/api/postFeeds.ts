import { postTypes } from '../../model/post.ts'
import { reads, routes } from '../calls.ts'
import { oneOf } from '../input.ts'
import { isVisible, postsPage } from '../posts.ts'

const newestFirst = 'posts.created_at DESC, posts.id DESC'
const month = 30 * 86_400

addFeed('/posts/feed/global', 'posts', newestFirst)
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

/** A list of the posts that the user may see, all of them or those of one type. */
function addFeed(path: string, posts: string, order: string, seconds = Infinity) {
  routes.get(
    path,
    reads(({ user, page, query, now }) => {
      const type = query.post_type && oneOf(...postTypes)(query.post_type)
      return postsPage(
        page,
        user,
        `SELECT posts.id AS id FROM ${posts}
         WHERE posts.created_at > :since AND ${isVisible} ${type ? 'AND post_type = :type' : ''}
         ORDER BY ${order}`,
        { viewer: user.id, since: Math.max(0, now - seconds), ...(type && { type }) },
      )
    }),
  )
}
