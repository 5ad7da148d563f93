import { plant } from './plant.ts'
import {
  firstOf,
  int,
  list,
  orElse,
  parseBool,
  parseIntOrNull,
  record,
  text,
  type RecordOf,
} from './record.ts'
import { userPreferences } from './userPreferences.ts'

export const userPlantPreview = record({ plant_id: int, photo_url: text, photo_url_small: text })
export interface UserPlantPreview extends RecordOf<typeof userPlantPreview> {}

/** A user as the backend describes him: oneself, another one, an entry of a list. An empty one is nobody. */
export const userProfile = record({
  pri_user_id: int,
  username: text,
  device_id: text,
  is_public: firstOf(parseBool, 'is_public', 'isPublicAccount'),
  email: text,
  auth_method: text,
  is_ban: parseBool,
  is_shop: firstOf(orElse(parseBool, false), 'is_shop', 'isShop', 'is_store', 'shop'),
  experience: int,
  level: int,
  liked_plants: int,
  cnt_plants: int,
  cnt_active_plants: int,
  cnt_archived_plants: int,
  cnt_all_plants: int,
  cnt_variegated: int,
  collection_value: int,
  photo_coverage: int,
  cnt_wishlisted_plants: int,
  cnt_wishlisted_users: int,
  cnt_market_ads: int,
  cnt_posts: int,
  can_create_post: parseBool,
  posts_created_today: int,
  max_posts_per_day: int,
  cnt_followers: int,
  cnt_following: int,
  cnt_wishes: int,
  am_i_following: parseBool,
  they_follow_me: parseBool,
  is_mutual: parseBool,
  date_registration_unix: int,
  date_last_add_plant: int,
  last_activity_unix: int,
  avatar_url: text,
  avatar_url_small: text,
  plants: list(plant),
  sample_plants: list(userPlantPreview),
  preferences: userPreferences,
  current_page: parseIntOrNull,
  total_pages: parseIntOrNull,
  ai_analyses_used: int,
  ai_analyses_limit: int,
  ai_analyses_period: text,
  ai_analyses_period_days: int,
})
export interface UserProfile extends RecordOf<typeof userProfile> {}

export const avatarUrls = record({ avatar_url: text, avatar_url_small: text })
export interface AvatarUrls extends RecordOf<typeof avatarUrls> {}

export const defaultAvatar = record({ id: text, avatar_url: text, avatar_url_small: text })
export interface DefaultAvatar extends RecordOf<typeof defaultAvatar> {}
