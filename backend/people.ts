import { startOfDay } from '../model/calendar.ts'
import type { Page } from '../model/page.ts'
import { profilePrivate, userNotFound } from '../model/refusals.ts'
import type { UserProfile } from '../model/user.ts'
import { Refusal } from './answers.ts'
import { limits } from './appSettings.ts'
import { all, one, value, type Values } from './database.ts'
import { page } from './page.ts'
import { avatarUrls } from './pictures.ts'
import { readPreferences, type Preferences } from './preferences.ts'

export interface User {
  id: number
  username: string
  is_public: boolean
  is_shop: boolean
  /** Who is blocked may look, but neither publish, comment nor follow. */
  ban: 'blocked' | 'closed' | null
  avatar: string | null
  country_code_override: string | null
  created_at: number
  preferences: Preferences
}

export function findUser(id: number): User | undefined {
  const row = one<User & { preferences: string }>(
    'SELECT id, username, is_public, is_shop, ban, avatar, country_code_override, created_at, preferences FROM users WHERE id = ?',
    id,
  )
  return row && { ...row, preferences: readPreferences(row.preferences) }
}

/** A user as others see him: an entry of a list, an author, an actor. */
export const person = (id: number, viewerId: number): UserProfile => people([id], viewerId)[0]!

/** The same for several, in the order of the ids. */
export const people = (ids: number[], viewerId: number): UserProfile[] =>
  all<UserProfile & { avatar: string | null }>(
    `SELECT users.id AS pri_user_id, username, is_public AND ban IS NULL AS is_public, is_shop, avatar,
       created_at AS date_registration_unix,
       (SELECT count(*) FROM plants WHERE user_id = users.id AND (is_active OR shows_archived_plants)) AS cnt_plants,
       (SELECT max(created_at) FROM plants WHERE user_id = users.id) AS date_last_add_plant,
       (SELECT count(*) FROM visible_follows WHERE user_id = users.id) AS cnt_followers,
       (SELECT count(*) FROM wishes WHERE user_id = users.id) AS cnt_wishes,
       EXISTS (SELECT 1 FROM follows WHERE user_id = users.id AND follower_id = :viewer) AS am_i_following,
       EXISTS (SELECT 1 FROM follows WHERE user_id = :viewer AND follower_id = users.id) AS they_follow_me
     FROM json_each(:ids) AS listed JOIN users ON users.id = listed.value
     ORDER BY listed.key`,
    { ids: JSON.stringify(ids), viewer: viewerId },
  ).map(({ avatar, ...row }) => ({
    ...row,
    is_mutual: row.am_i_following && row.they_follow_me,
    ...avatarUrls(avatar),
  }))

/** One page of the people whose ids a query gives. */
export function peoplePage(
  asked: number,
  viewer: User,
  sql: string,
  values: Values,
): Required<Page<UserProfile>> {
  const found = page<{ id: number }, number>(asked, sql, values, row => row.id)
  return { ...found, items: people(found.items, viewer.id) }
}

/** Somebody whose things the viewer may see: he himself, or who shows them to all. */
export function findOpenUser(viewer: User, id: number): User {
  const user = findUser(id)
  if (!user) throw new Refusal(404, userNotFound)
  if (id !== viewer.id && (!user.is_public || user.ban)) throw new Refusal(403, profilePrivate)
  return user
}

/** A user's page: everything that may be counted, and what he tells about himself. */
export function profile(user: User, viewerId: number): UserProfile {
  const counts = one<Partial<UserProfile>>(
    `SELECT
       (SELECT count(*) FROM visible_follows WHERE follower_id = users.id) AS cnt_following,
       (SELECT count(*) FROM ads WHERE user_id = users.id) AS cnt_market_ads,
       (SELECT count(*) FROM posts WHERE user_id = users.id) AS cnt_posts,
       (SELECT max(used_at) FROM sessions WHERE user_id = users.id) AS last_activity_unix
     FROM users WHERE id = ?`,
    user.id,
  )
  const plants = one<Partial<UserProfile>>(
    `SELECT
       count(*) AS cnt_all_plants,
       coalesce(sum(is_active), 0) AS cnt_active_plants,
       coalesce(sum(NOT is_active), 0) AS cnt_archived_plants,
       coalesce(sum(is_active AND is_variegated), 0) AS cnt_variegated,
       cast(round(coalesce(100.0 * sum(is_active AND EXISTS (SELECT 1 FROM photos WHERE plant_id = plants.id)) / sum(is_active), 0)) AS INTEGER)
         AS photo_coverage
     FROM plants WHERE user_id = ?`,
    user.id,
  )
  const wishes = one<Partial<UserProfile>>(
    `SELECT count(DISTINCT plants.id) AS cnt_wishlisted_plants, count(DISTINCT wishes.user_id) AS cnt_wishlisted_users
     FROM plants JOIN wishes ON source_plant_id = plants.id AND wishes.user_id <> plants.user_id
     WHERE plants.user_id = ?`,
    user.id,
  )
  const { profile, contacts } = user.preferences
  return { ...person(user.id, viewerId), ...counts, ...plants, ...wishes, preferences: { profile, contacts } }
}

/** The signed-in user as he sees himself. */
export function me(user: User, now: number): UserProfile {
  const posts = countPostsOfToday(user, now)
  const own = one<Partial<UserProfile>>(
    `SELECT
       (SELECT email FROM identities WHERE user_id = users.id ORDER BY rowid LIMIT 1) AS email,
       (SELECT provider FROM identities WHERE user_id = users.id ORDER BY rowid LIMIT 1) AS auth_method,
       (SELECT coalesce(sum(price_purchase), 0) FROM plants WHERE user_id = users.id AND is_active) AS collection_value,
       (SELECT count(*) FROM analyses WHERE user_id = users.id AND created_at >= :today) AS ai_analyses_used
     FROM users WHERE id = :id`,
    { id: user.id, today: startOfDay(now, user.preferences.app.timezone) },
  )
  return {
    ...profile(user, user.id),
    ...own,
    is_ban: user.ban !== null,
    preferences: user.preferences,
    posts_created_today: posts,
    max_posts_per_day: limits.max_cnt_posts_per_day_base,
    can_create_post: user.is_public && user.ban === null && posts < limits.max_cnt_posts_per_day_base,
    ai_analyses_limit: analysesPerDay,
    ai_analyses_period_days: 1,
  }
}

export const countPostsOfToday = (user: User, now: number) =>
  value<number>(
    'SELECT count(*) FROM posts WHERE user_id = ? AND created_at >= ?',
    user.id,
    startOfDay(now, user.preferences.app.timezone),
  )

/** Of one account; a single plant has fewer. */
export const analysesPerDay = 20
