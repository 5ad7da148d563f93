import { postTypes } from '../../model/post.ts'
import type { BookmarkState, LikeState } from '../../model/reactions.ts'
import {
  attachedPlantRefused,
  notFound,
  postLimitCode,
  postLimitReached,
  profilePrivate,
} from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { limits } from '../appSettings.ts'
import { reads, routes, uploads, writes } from '../calls.ts'
import { insert, one, run, update, value } from '../database.ts'
import { check, complete, count, int, listOf, oneOf, words } from '../input.ts'
import { notify, withdraw } from '../notifications.ts'
import { countPostsOfToday, findOpenUser, type User } from '../people.ts'
import { addPhoto, expectPhoto, photosOf } from '../photos.ts'
import { storePicture, type Picture } from '../pictures.ts'
import { findVisiblePlant } from '../plants.ts'
import { findOwnPost, findVisiblePost, postImage, postRecord, postsPage } from '../posts.ts'

routes.post(
  '/posts',
  writes(({ user, body, now }) => postRecord(createPost(user, body, now), user)),
)

routes.get(
  '/posts/:id',
  reads(({ user, params }) => {
    const { id, user_id } = findVisiblePost(user, params.id)
    if (user_id !== user.id) run('UPDATE posts SET views_count = views_count + 1 WHERE id = ?', id)
    return postRecord(id, user)
  }),
)

routes.patch(
  '/posts/:id',
  writes(({ user, params, body, now }) => {
    const { id } = findOwnPost(user, params.id)
    const { text_content } = complete(body, { text_content: postText() })
    // Translations of the old text would tell something else.
    update('posts', id, { text_content, source_lang: null, translations: '{}', updated_at: now })
    return postRecord(id, user)
  }),
)

routes.delete(
  '/posts/:id',
  writes(({ user, params }) => void run('DELETE FROM posts WHERE id = ?', findOwnPost(user, params.id).id)),
)

routes.post(
  '/posts/:id/pin',
  writes(({ user, params }) => {
    pinPost(user, params.id)
    return postRecord(params.id, user)
  }),
)

routes.post(
  '/posts/:id/images',
  uploads(
    ({ user, params }) => expectPhoto('post_id', findOwnPost(user, params.id).id),
    ({ user, params, picture, now }) => ({ photo: addPostImage(user, params.id, picture, now) }),
  ),
)

/** An edited photo takes the place of the one before, and keeps its number. */
routes.put(
  '/posts/:id/images/:image',
  uploads(
    ({ user, params }) => void findOwnImage(user, params),
    ({ user, params, picture }) => {
      const { id, order } = findOwnImage(user, params)
      const { width, height } = picture
      update('photos', id, { picture: storePicture(picture), width, height })
      return { photo: postImage(photosOf('post_id', params.id)[order]!, order) }
    },
  ),
)

routes.post(
  '/posts/:id/like',
  writes(({ user, params, now }) => likePost(user, params.id, now)),
)

routes.delete(
  '/posts/:id/like',
  writes(({ user, params }) => unlikePost(user, params.id)),
)

routes.post(
  '/posts/:id/bookmark',
  writes(({ user, params, now }) => bookmarkPost(user, params.id, now)),
)

routes.delete(
  '/posts/:id/bookmark',
  writes(({ user, params }) => {
    const { id } = findVisiblePost(user, params.id)
    run('DELETE FROM bookmarks WHERE post_id = ? AND user_id = ?', id, user.id)
    return bookmarkState(user, id)
  }),
)

routes.get(
  '/users/:id/posts',
  reads(({ user, params, page }) => {
    const author = findOpenUser(user, params.id)
    return postsPage(
      page,
      user,
      'SELECT id FROM posts WHERE user_id = :author ORDER BY is_pinned DESC, created_at DESC, id DESC',
      { author: author.id },
    )
  }),
)

/** With a short form beside each post, for a row of small cards. */
routes.get(
  '/plants/:id/posts',
  reads(({ user, params, page, query }) => {
    const found = postsPage(
      page,
      user,
      `SELECT id FROM post_plants JOIN posts ON id = post_id WHERE plant_id = :plant
       ORDER BY created_at DESC, id DESC`,
      { plant: findVisiblePlant(user, params.id).id },
      int(1, 50)(query.limit) ?? undefined,
    )
    const items = found.items.map(post => ({
      ...post,
      text_preview: Array.from(post.text_content ?? '')
        .slice(0, 200)
        .join(''),
      photo_url_small: post.images[0]?.photo_url_small,
      images_count: post.images.length,
    }))
    return { ...found, items }
  }),
)

/** Publishes a post and gives its id. */
export function createPost(user: User, body: Record<string, unknown>, now: number): number {
  if (!user.is_public || user.ban) throw new Refusal(403, profilePrivate)
  if (countPostsOfToday(user, now) >= limits.max_cnt_posts_per_day_base) {
    throw new Refusal(403, { code: postLimitCode, detail: postLimitReached })
  }
  const { attached_plant_ids } = complete(body, {
    attached_plant_ids: listOf(count(1), limits.max_cnt_plants_for_post),
  })
  const plants = [...new Set(attached_plant_ids)]
  const ownPlants = value<number>(
    'SELECT count(*) FROM plants WHERE user_id = ? AND id IN (SELECT value FROM json_each(?))',
    user.id,
    JSON.stringify(plants),
  )
  if (ownPlants < plants.length) throw new Refusal(400, attachedPlantRefused)
  const { attached_market_ad_id: ad_id, ...post } = complete(body, {
    text_content: postText(),
    post_type: oneOf(...postTypes),
    attached_market_ad_id: int(),
  })
  if (ad_id !== null) {
    check(ad_id, plants.length === 0, 'plants or an ad, not both')
    check(ad_id, isOwnAd(user, ad_id), 'one of your own ads')
  }
  const id = insert('posts', { ...post, user_id: user.id, ad_id, created_at: now, updated_at: now })
  for (const [position, plant_id] of plants.entries()) {
    insert('post_plants', { post_id: id, plant_id, position })
  }
  return id
}

/** Keeps a post at the top of its author's wall, or no longer. Only one can be there. */
export function pinPost(user: User, postId: number): void {
  const { id, is_pinned } = findOwnPost(user, postId)
  run('UPDATE posts SET is_pinned = 0 WHERE user_id = ? AND is_pinned', user.id)
  update('posts', id, { is_pinned: !is_pinned })
}

export function addPostImage(user: User, postId: number, picture: Picture, now: number) {
  const { id } = findOwnPost(user, postId)
  const photo = addPhoto('post_id', id, picture, now)
  return postImage(photo, photosOf('post_id', id).length - 1)
}

function findOwnImage(user: User, { id: post, image }: { id: number; image: number }) {
  const photos = photosOf('post_id', findOwnPost(user, post).id)
  const order = photos.findIndex(({ id }) => id === image)
  if (order === -1) throw new Refusal(404, notFound)
  return { id: image, order }
}

export function likePost(user: User, postId: number, now: number): LikeState {
  const { id, user_id } = findVisiblePost(user, postId)
  run('INSERT OR IGNORE INTO post_likes (post_id, user_id, created_at) VALUES (?, ?, ?)', id, user.id, now)
  notify({ to: user_id, from: user.id, event: 'post_like', post: id }, now)
  return likeState(user, id)
}

export function bookmarkPost(user: User, postId: number, now: number): BookmarkState {
  const { id } = findVisiblePost(user, postId)
  run('INSERT OR IGNORE INTO bookmarks (post_id, user_id, created_at) VALUES (?, ?, ?)', id, user.id, now)
  return bookmarkState(user, id)
}

function unlikePost(user: User, postId: number): LikeState {
  const { id, user_id } = findVisiblePost(user, postId)
  run('DELETE FROM post_likes WHERE post_id = ? AND user_id = ?', id, user.id)
  withdraw({ to: user_id, from: user.id, event: 'post_like', post: id })
  return likeState(user, id)
}

const likeState = (user: User, post: number) =>
  one<LikeState>(
    'SELECT count(*) AS likes_count, coalesce(max(user_id = :user), 0) AS is_liked FROM post_likes WHERE post_id = :post',
    { user: user.id, post },
  )!

const bookmarkState = (user: User, post: number) =>
  one<BookmarkState>(
    `SELECT count(*) AS bookmarks_count, coalesce(max(user_id = :user), 0) AS is_bookmarked
     FROM bookmarks WHERE post_id = :post`,
    { user: user.id, post },
  )!

const isOwnAd = (user: User, id: number) =>
  one('SELECT 1 FROM ads WHERE id = ? AND user_id = ?', id, user.id) !== undefined

const postText = () => words(1, limits.max_post_text_length)
