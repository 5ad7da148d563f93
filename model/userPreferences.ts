import { marketDealTypes, marketSortFields, productTypes } from './market.ts'
import {
  decimal,
  firstOf,
  flag,
  int,
  listOfKnown,
  oneOf,
  orElse,
  parseBool,
  record,
  text,
  type RecordOf,
} from './record.ts'

export const viewModes = ['grid', 'list', 'simple_list'] as const
export type ViewMode = (typeof viewModes)[number]

export const plantSortFields = [
  'name',
  'variety',
  'price_purchase',
  'date_added',
  'date_purchase',
  'date_boarding',
  'is_variegated',
  'custom_identifier',
  'watering_need',
] as const
export type PlantSortField = (typeof plantSortFields)[number]

export const sortOrders = ['asc', 'desc'] as const
export type SortOrder = (typeof sortOrders)[number]

export const plantStatusFilters = ['all', 'active', 'inactive'] as const
export type PlantStatusFilter = (typeof plantStatusFilters)[number]

export const addPlantFlows = ['details_first', 'photo_first'] as const
export type AddPlantFlow = (typeof addPlantFlows)[number]

export const wishFilters = ['all', 'active', 'completed'] as const
/** Which wishes are shown. */
export type WishlistSortField = (typeof wishFilters)[number]

export const wishesSortFields = ['name', 'date_added'] as const
export type WishesSortField = (typeof wishesSortFields)[number]

export const feedSortFields = ['date_updated', 'followers_count'] as const
export type FeedSortField = (typeof feedSortFields)[number]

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
  sort_by: oneOf(plantSortFields),
  sort_order: oneOf(sortOrders),
  view_mode: oneOf(viewModes),
  filter_status: oneOf(plantStatusFilters),
  add_plant_flow: oneOf(addPlantFlows),
  new_photo_as_main: flag,
})
export interface PlantsViewSettings extends RecordOf<typeof plantsViewSettings> {}

const listQueryOptions = record({
  filter_status: oneOf(wishFilters),
  sort_by: oneOf(wishesSortFields),
  sort_order: oneOf(sortOrders),
})
export interface ListQueryOptions extends RecordOf<typeof listQueryOptions> {}

const feedViewPreferences = record({ sort_by: oneOf(feedSortFields) })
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
  deal_type: oneOf(marketDealTypes),
  product_types: listOfKnown(oneOf(productTypes)),
  price_min: decimal,
  price_max: decimal,
  currency: text,
  radius_km: int,
  location_lat: decimal,
  location_lon: decimal,
  sort_by: oneOf(marketSortFields),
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
