import { page } from './page.ts'
import {
  flag,
  int,
  isObject,
  list,
  needing,
  oneOf,
  orElse,
  parseIntOrNull,
  record,
  text,
  type Reader,
  type RecordOf,
} from './record.ts'
import type { AttachedAd } from './post.ts'

export const marketDealTypes = ['all', 'sell', 'buy'] as const
/** What its author wants with an ad. "all" is only a filter. */
export type MarketDealType = (typeof marketDealTypes)[number]

export const marketSortFields = ['newest', 'price_asc', 'price_desc', 'views_desc'] as const
export type MarketSortField = (typeof marketSortFields)[number]

export const productTypes = [
  'plant',
  'cutting_rooted',
  'cutting_fresh',
  'seeds',
  'bulb',
  'dying',
  'other',
] as const
export type ProductTypes = (typeof productTypes)[number]

// prettier-ignore
export const currencyTypes = [
  'USD', 'EUR', 'RUB', 'BYN', 'KZT', 'UAH', 'GEL', 'AMD', 'UZS', 'KGS', 'TRY', 'RSD',
  'AED', 'THB', 'IDR', 'ILS', 'GBP', 'CNY', 'CHF', 'PLN', 'AUD', 'CAD', 'KRW', 'JPY',
] as const
export type CurrencyTypes = (typeof currencyTypes)[number]

/** A radius in kilometres that leaves nobody out. */
export const wholeWorld = 2000

export const adImage = record({ image_id: int, photo_url: text, photo_url_small: text })
export interface AdImage extends RecordOf<typeof adImage> {}

/** Anything but a number counts as no coordinate. */
const coordinate: Reader<number | undefined> = value => (typeof value === 'number' ? value : undefined)

const attributes: Reader<Record<string, unknown>> = value => {
  if (!isObject(value)) throw new TypeError('expected an object')
  return value
}

const factFields = {
  source_plant_id: int,
  title: text,
  description: text,
  deal_type: oneOf(marketDealTypes),
  product_type: oneOf(productTypes),
  price: text,
  currency: text,
  location_lat: coordinate,
  location_lon: coordinate,
}

/** What its seller tells of an ad. */
export const adFacts = record(factFields)
export interface AdFacts extends RecordOf<typeof adFacts> {}

const adFields = record({
  ...factFields,
  ad_id: int,
  pri_user_id: int,
  views_count: int,
  created_at_unix: int,
  updated_at_unix: int,
  bumped_at_unix: int,
  extra: attributes,
  seller_username: text,
  favorites_count: int,
  is_favorited_by_me: flag,
  images: list(adImage),
})
/** Lists and pages find it by its number. */
export const marketAd = needing(adFields, 'ad_id')
export interface MarketAd extends RecordOf<typeof marketAd> {}

export const adsPage = page(marketAd)

const sellerContacts = record({ contact_link: text, contact_text: text })
export interface SellerContacts extends RecordOf<typeof sellerContacts> {}

export const marketSeller = record({
  username: text,
  registration_date_unix: int,
  plants_count: int,
  last_activity_unix: int,
  timezone: text,
  contacts: sellerContacts,
  is_shop: flag,
  avatar_url_small: text,
  avatar_url: text,
})
export interface MarketSeller extends RecordOf<typeof marketSeller> {}

const adAndSeller = record({ ad: marketAd, seller: marketSeller })
export const adWithSeller = needing(adAndSeller, 'ad')
export interface AdWithSeller extends RecordOf<typeof adWithSeller> {}

/** What marking an ad, or taking the mark back, has led to. */
export const adFavoriteState = record({
  favorites_count: parseIntOrNull,
  is_favorited: orElse(flag, false),
})
export interface AdFavoriteState extends RecordOf<typeof adFavoriteState> {}

export const adCoverPhotoUrl = (ad: MarketAd) => ad.images?.[0]?.photo_url_small ?? ad.images?.[0]?.photo_url

/** The short form in which an ad hangs on a post. */
export const attachedAdFromAd = (ad: MarketAd): AttachedAd => ({
  ad_id: ad.ad_id,
  title: ad.title,
  price: ad.price,
  currency: ad.currency,
  photo_url: adCoverPhotoUrl(ad),
})
