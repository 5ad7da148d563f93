import {
  decimal,
  firstOf,
  flag,
  int,
  list,
  orElse,
  parseBool,
  record,
  text,
  type Reader,
  type RecordOf,
} from './record.ts'

// The words that the groups below may hold. The groups keep texts, so that a word of a newer backend fails nothing.
export type ViewMode = 'grid' | 'list' | 'simple_list'
export type PlantSortField =
  | 'name'
  | 'variety'
  | 'price_purchase'
  | 'date_added'
  | 'date_purchase'
  | 'date_boarding'
  | 'is_variegated'
  | 'custom_identifier'
  | 'watering_need'
export type SortOrder = 'asc' | 'desc'
export type PlantStatusFilter = 'all' | 'active' | 'inactive'
export type AddPlantFlow = 'details_first' | 'photo_first'
/** Which wishes are shown. */
export type WishlistSortField = 'all' | 'active' | 'completed'
export type WishesSortField = 'name' | 'date_added'
export type FeedSortField = 'date_updated' | 'followers_count'

export const profileAppearance = record({ bg_color: text, bg_pattern: text, about: text })
export interface ProfileAppearance extends RecordOf<typeof profileAppearance> {}

const appPreferences = record({
  is_sound_enabled: flag,
  currency: text,
  show_community_block: flag,
  show_services_block: flag,
  timezone: text,
})
export interface AppPreferences extends RecordOf<typeof appPreferences> {}

const plantsViewSettings = record({
  sort_by: text as Reader<PlantSortField>,
  sort_order: text as Reader<SortOrder>,
  view_mode: text as Reader<ViewMode>,
  filter_status: text as Reader<PlantStatusFilter>,
  add_plant_flow: text as Reader<AddPlantFlow>,
  new_photo_as_main: flag,
})
export interface PlantsViewSettings extends RecordOf<typeof plantsViewSettings> {}

const listQueryOptions = record({
  filter_status: text as Reader<WishlistSortField>,
  sort_by: text as Reader<WishesSortField>,
  sort_order: text as Reader<SortOrder>,
})
export interface ListQueryOptions extends RecordOf<typeof listQueryOptions> {}

const feedViewPreferences = record({ sort_by: text as Reader<FeedSortField> })
export interface FeedViewPreferences extends RecordOf<typeof feedViewPreferences> {}

export const contactsPreferences = record({ contact_link: text, contact_text: text })
export interface ContactsPreferences extends RecordOf<typeof contactsPreferences> {}

const profileVisibilitySettings = record({
  show_plant_notes: flag,
  show_plant_price: flag,
  show_plant_services: flag,
  show_archived_plants: orElse(parseBool, true),
})
export interface ProfileVisibilitySettings extends RecordOf<typeof profileVisibilitySettings> {}

const notificationSettings = record({
  reminders_enabled: flag,
  news_enabled: flag,
  reminder_time: text,
  likes_enabled: flag,
  comments_enabled: flag,
  wishes_enabled: flag,
  followers_enabled: flag,
})
export interface NotificationSettings extends RecordOf<typeof notificationSettings> {}

const marketFilter = record({
  deal_type: text,
  product_types: list(text),
  price_min: decimal,
  price_max: decimal,
  currency: text,
  radius_km: int,
  location_lat: decimal,
  location_lon: decimal,
  sort_by: text,
})
export interface MarketFilter extends RecordOf<typeof marketFilter> {}

const consentDates = record({ terms_accepted_at: int, profile_made_public_at: int })
export interface ConsentDates extends RecordOf<typeof consentDates> {}

const regionSettings = record({ is_region_ru: flag })
export interface RegionSettings extends RecordOf<typeof regionSettings> {}

export const userPreferences = record({
  profile: profileAppearance,
  app: appPreferences,
  plants_view: plantsViewSettings,
  wishlist_view: listQueryOptions,
  // Profiles that earlier versions kept on the device have the second key.
  feed_view: firstOf(feedViewPreferences, 'feed_view', 'feedView'),
  contacts: contactsPreferences,
  privacy: profileVisibilitySettings,
  notifications: notificationSettings,
  market_view: marketFilter,
  consent: consentDates,
  region: regionSettings,
})
export interface UserPreferences extends RecordOf<typeof userPreferences> {}
