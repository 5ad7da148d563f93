import { page } from './page.ts'
import {
  firstOf,
  int,
  isObject,
  list,
  objectOrNothing,
  orElse,
  parseBool,
  record,
  text,
  type Reader,
  type RecordOf,
} from './record.ts'

export const postTypes = ['showcase', 'sos', 'care_tip'] as const
export type PostType = (typeof postTypes)[number]
export type PostTranslationStatus = 'done' | 'original_en' | 'pending'

/** Any number, cut to a whole one. */
const count: Reader<number> = value => {
  if (typeof value !== 'number') throw new TypeError('expected a number')
  return Math.trunc(value)
}

export const postAuthor = record({
  pri_user_id: int,
  username: text,
  avatar_url: text,
  avatar_url_small: text,
  is_shop: firstOf(parseBool, 'is_shop', 'isShop'),
})
export interface PostAuthor extends RecordOf<typeof postAuthor> {}

export const postImage = record({
  image_id: int,
  photo_url: text,
  photo_url_small: text,
  order_index: int,
  width: int,
  height: int,
})
export interface PostImage extends RecordOf<typeof postImage> {}

export const attachedPlant = record({
  plant_id: count,
  name: text,
  variety: text,
  photo_url_small: text,
  is_active: parseBool,
})
export interface AttachedPlant extends RecordOf<typeof attachedPlant> {}

export const attachedAd = record({
  ad_id: int,
  title: text,
  price: String as Reader<string>,
  currency: text,
  photo_url: text,
})
export interface AttachedAd extends RecordOf<typeof attachedAd> {}

export const postType = orElse<PostType>(value => {
  const word = text(value)
  if (word === 'question') return 'care_tip'
  return postTypes.find(type => type === word)
}, 'showcase')

const postFields = record({
  post_id: count,
  text_content: text,
  source_lang: (value => text(value).toLowerCase()) as Reader<string>,
  translation_status: orElse<PostTranslationStatus>(
    value =>
      text(value) === 'done' || value === 'original_en' ? (value as PostTranslationStatus) : undefined,
    'pending',
  ),
  post_type: postType,
  views_count: count,
  likes_count: count,
  comments_count: count,
  bookmarks_count: count,
  is_pinned: parseBool,
  created_at_unix: count,
  updated_at_unix: count,
  author: objectOrNothing(postAuthor),
  images: orElse(list(postImage), []),
  attached_market_ad: objectOrNothing(attachedAd),
  is_liked_by_me: parseBool,
  is_bookmarked_by_me: parseBool,
  am_i_following: parseBool,
})

export interface CommunityPost extends RecordOf<typeof postFields> {
  post_id: number
  /** Texts by language code, in small letters. */
  translations: Record<string, string>
  attached_plants: AttachedPlant[]
}

export const communityPost: Reader<CommunityPost> = value => {
  const read = postFields(value)
  const { post_id } = read
  // Lists and pages find it by its number.
  if (post_id === undefined) throw new TypeError('expected a post with its number')
  const source = value as Record<string, unknown>
  return {
    ...read,
    post_id,
    translations: postTranslations(source),
    attached_plants: attachedPlantsOf(source),
  }
}

/** One that can't be read is left out, and the others still show. */
export const postsPage = page(orElse<CommunityPost | undefined>(communityPost, undefined))

function postTranslations(source: Record<string, unknown>) {
  const translations: Record<string, string> = {}
  if (isObject(source.translations)) {
    for (const [language, translation] of Object.entries(source.translations)) {
      if (translation !== null && translation !== '')
        translations[language.toLowerCase()] = String(translation)
    }
  }
  const english = source.text_content_en == null ? '' : text(source.text_content_en)
  if (english !== '') translations.en ??= english
  return translations
}

function attachedPlantsOf(source: Record<string, unknown>) {
  if (source.attached_plants != null) return list(attachedPlant)(source.attached_plants)
  return isObject(source.attached_plant) ? [attachedPlant(source.attached_plant)] : []
}
