import { attachedAdFromAd } from '../model/market.ts'
import type { Page } from '../model/page.ts'
import type { AttachedPlant, CommunityPost, PostImage } from '../model/post.ts'
import { notFound } from '../model/refusals.ts'
import { adRecords } from './ads.ts'
import { Refusal } from './answers.ts'
import { all, one } from './database.ts'
import { page } from './page.ts'
import type { User } from './people.ts'
import { photosOfEach, type Photo } from './photos.ts'
import { avatarUrls, photoUrls } from './pictures.ts'
import { visibleCover } from './plants.ts'

/** For a list of posts: those that the viewer may see. */
export const isVisible =
  '(posts.user_id = :viewer OR EXISTS (SELECT 1 FROM visible_users WHERE id = posts.user_id))'

/** Posts as the app gets them, in the order of the ids. */
function postRecords(ids: number[], viewer: User): CommunityPost[] {
  const listed = { ids: JSON.stringify(ids), viewer: viewer.id }
  const rows = all<PostRow>(
    `SELECT posts.id AS post_id, text_content, source_lang, translations, post_type, is_pinned, views_count, ad_id,
       posts.created_at AS created_at_unix, updated_at AS updated_at_unix,
       (SELECT count(*) FROM post_likes WHERE post_id = posts.id) AS likes_count,
       (SELECT count(*) FROM visible_comments WHERE post_id = posts.id) AS comments_count,
       (SELECT count(*) FROM bookmarks WHERE post_id = posts.id) AS bookmarks_count,
       EXISTS (SELECT 1 FROM post_likes WHERE post_id = posts.id AND user_id = :viewer) AS is_liked_by_me,
       EXISTS (SELECT 1 FROM bookmarks WHERE post_id = posts.id AND user_id = :viewer) AS is_bookmarked_by_me,
       EXISTS (SELECT 1 FROM follows WHERE user_id = author.id AND follower_id = :viewer) AS am_i_following,
       author.id AS author_id, username, avatar, is_shop
     FROM json_each(:ids) AS listed JOIN posts ON posts.id = listed.value JOIN users AS author ON author.id = posts.user_id
     ORDER BY listed.key`,
    listed,
  )
  const photos = photosOfEach('post_id', ids)
  const plants = Map.groupBy(
    all<AttachedPlantRow>(
      `SELECT post_id, plants.id AS plant_id, name, variety, is_active, ${visibleCover} AS picture
       FROM json_each(:ids) AS listed JOIN post_plants ON post_id = listed.value JOIN plants ON plants.id = plant_id
       WHERE plants.user_id = :viewer OR EXISTS (SELECT 1 FROM visible_plants WHERE id = plants.id)
       ORDER BY position`,
      listed,
    ),
    plant => plant.post_id,
  )
  const ads = new Map(
    adRecords(
      rows.flatMap(({ ad_id }) => ad_id ?? []),
      viewer,
    ).map(ad => [ad.ad_id, attachedAdFromAd(ad)]),
  )
  return rows.map(({ translations, ad_id, author_id, username, avatar, is_shop, ...post }) => ({
    ...post,
    translations: JSON.parse(translations),
    translation_status: 'done',
    author: { pri_user_id: author_id, username, is_shop, ...avatarUrls(avatar) },
    images: (photos.get(post.post_id) ?? []).map(postImage),
    attached_plants: (plants.get(post.post_id) ?? []).map(
      ({ plant_id, name, variety, is_active, picture }) => ({
        plant_id,
        name,
        variety,
        is_active,
        photo_url_small: photoUrls(picture).photo_url_small,
      }),
    ),
    attached_market_ad: ad_id === null ? undefined : ads.get(ad_id),
  }))
}

export const postRecord = (id: number, viewer: User): CommunityPost => postRecords([id], viewer)[0]!

/** One page of the posts whose ids a query gives. */
export function postsPage(
  asked: number,
  viewer: User,
  sql: string,
  values: Record<string, number | string>,
  size?: number,
  total?: number,
): Page<CommunityPost> {
  const found = page<{ id: number }, number>(asked, sql, [values], row => row.id, size, total)
  return { ...found, items: postRecords(found.items, viewer) }
}

export const postImage = ({ id, picture, width, height }: Photo, order_index: number): PostImage => ({
  image_id: id,
  ...photoUrls(picture),
  order_index,
  width,
  height,
})

/** What is kept of a post itself. */
interface StoredPost {
  id: number
  user_id: number
  is_pinned: boolean
}

/** One's own post, or one that others show. */
export const findVisiblePost = (user: User, id: number): StoredPost =>
  find(
    'SELECT * FROM posts WHERE id = :id AND (user_id = :user OR EXISTS (SELECT 1 FROM visible_posts WHERE id = posts.id))',
    user,
    id,
  )

/** Somebody else's post is refused as if there were none. */
export const findOwnPost = (user: User, id: number): StoredPost =>
  find('SELECT * FROM posts WHERE id = :id AND user_id = :user', user, id)

function find(sql: string, user: User, id: number) {
  const post = one<StoredPost>(sql, { id, user: user.id })
  if (!post) throw new Refusal(404, notFound)
  return post
}

type PostRow = Omit<CommunityPost, 'translations' | 'author'> & {
  post_id: number
  /** A JSON object. */
  translations: string
  ad_id: number | null
  author_id: number
  username: string
  avatar: string | null
  is_shop: boolean
}

type AttachedPlantRow = AttachedPlant & { post_id: number; picture: string | null }
