import { currencyTypes, marketDealTypes, marketSortFields, productTypes } from '../model/market.ts'
import {
  addPlantFlows,
  feedSortFields,
  plantSortFields,
  plantStatusFilters,
  sortOrders,
  viewModes,
  wishesSortFields,
  wishFilters,
  type UserPreferences,
} from '../model/userPreferences.ts'
import {
  check,
  decimal,
  flag,
  int,
  latitude,
  listOf,
  longitude,
  objectOf,
  oneOf,
  text,
  webLink,
  type Input,
} from './input.ts'

/** All groups are there, with what holds for each key. */
export type Preferences = { [Group in keyof UserPreferences]-?: NonNullable<UserPreferences[Group]> }

/** What a user starts with, and what a cleared key goes back to. */
const initial = {
  profile: { bg_color: null, bg_pattern: null, about: null },
  app: {
    currency: 'USD',
    timezone: undefined,
    is_sound_enabled: true,
    show_community_block: true,
    show_services_block: true,
  },
  plants_view: {
    sort_by: 'date_added',
    sort_order: 'desc',
    view_mode: 'grid',
    filter_status: 'active',
    add_plant_flow: null,
    new_photo_as_main: false,
  },
  wishlist_view: { filter_status: 'all', sort_by: 'date_added', sort_order: 'desc' },
  feed_view: { sort_by: 'date_updated' },
  market_view: {
    deal_type: 'all',
    product_types: [],
    sort_by: 'newest',
    price_min: null,
    price_max: null,
    currency: null,
    radius_km: null,
    location_lat: null,
    location_lon: null,
  },
  contacts: { contact_link: null, contact_text: null },
  privacy: {
    show_plant_notes: false,
    show_plant_price: false,
    show_plant_services: false,
    show_archived_plants: true,
  },
  notifications: {
    reminders_enabled: false,
    news_enabled: false,
    reminder_time: '12:00',
    likes_enabled: true,
    comments_enabled: true,
    wishes_enabled: true,
    followers_enabled: true,
  },
  consent: { terms_accepted_at: null, profile_made_public_at: null },
  region: { is_region_ru: null },
}

/** Completes what is stored: only keys that were ever changed. */
export function readPreferences(stored: string): Preferences {
  const changed = JSON.parse(stored)
  const groups = Object.entries(initial).map(([name, keys]) => [name, { ...keys, ...changed[name] }])
  return Object.fromEntries(groups)
}

/** Reads what the app may change. A key that is null goes back to its initial value. */
export const preferenceChanges = objectOf({
  profile: group({
    bg_color: matching(/^#?[\da-f]{6}$/i, 'a colour of six hex digits'),
    bg_pattern: text(100),
    about: text(2000),
  }),
  app: group({
    currency: oneOf(...currencyTypes),
    timezone,
    is_sound_enabled: flag,
    show_community_block: flag,
    show_services_block: flag,
  }),
  plants_view: group({
    sort_by: oneOf(...plantSortFields),
    sort_order: oneOf(...sortOrders),
    view_mode: oneOf(...viewModes),
    filter_status: oneOf(...plantStatusFilters),
    add_plant_flow: oneOf(...addPlantFlows),
    new_photo_as_main: flag,
  }),
  wishlist_view: group({
    filter_status: oneOf(...wishFilters),
    sort_by: oneOf(...wishesSortFields),
    sort_order: oneOf(...sortOrders),
  }),
  feed_view: group({ sort_by: oneOf(...feedSortFields) }),
  market_view: group({
    deal_type: oneOf(...marketDealTypes),
    product_types: listOf(oneOf(...productTypes), productTypes.length),
    sort_by: oneOf(...marketSortFields),
    price_min: decimal(0),
    price_max: decimal(0),
    currency: oneOf(...currencyTypes),
    radius_km: int(0, 20_100),
    location_lat: latitude,
    location_lon: longitude,
  }),
  contacts: group({ contact_link: webLink, contact_text: text(100) }),
  privacy: group({
    show_plant_notes: flag,
    show_plant_price: flag,
    show_plant_services: flag,
    show_archived_plants: flag,
  }),
  notifications: group({
    reminders_enabled: flag,
    news_enabled: flag,
    reminder_time: matching(/^([01]\d|2[0-3]):00$/, 'a full hour like 12:00'),
    likes_enabled: flag,
    comments_enabled: flag,
    wishes_enabled: flag,
    followers_enabled: flag,
  }),
})

function group(inputs: Record<string, Input<unknown>>): Input<object> {
  const clearable = Object.entries(inputs).map(([key, input]) => [
    key,
    (value: unknown) => (value === null ? null : input(value)),
  ])
  return value => (value === null ? {} : objectOf(Object.fromEntries(clearable))(value))
}

function matching(pattern: RegExp, expected: string): Input<string> {
  return value => check(value as string, typeof value === 'string' && pattern.test(value), expected)
}

function timezone(value: unknown) {
  const zone = text(100)(value)
  return zone && check(zone, isTimezone(zone), 'the name of a time zone')
}

function isTimezone(zone: string) {
  try {
    return Boolean(new Intl.DateTimeFormat('en', { timeZone: zone }))
  } catch {
    return false
  }
}
