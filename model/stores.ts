import { int, list, parseBool, record, text, type Reader, type RecordOf } from './record.ts'
import { contactsPreferences, profileAppearance } from './userPreferences.ts'

const storeFields = record({
  pri_user_id: int,
  username: text,
  has_avatar: parseBool,
  avatar_url: text,
  avatar_url_small: text,
  is_shop: parseBool,
  date_registration_unix: int,
  cnt_followers: int,
  cnt_plants: int,
  currency: text,
  timezone: text,
  country_code: text,
  country_name: text,
  country_code_override: text,
  about: text,
  profile: profileAppearance,
  contacts: contactsPreferences,
  is_featured: parseBool,
  sort_weight: int,
  badges: list(String),
})
export interface StoreEntry extends RecordOf<typeof storeFields> {}

/** A shop that says nothing here is introduced by what its profile says. */
export const storeEntry: Reader<StoreEntry> = value => {
  const store = storeFields(value)
  return { ...store, about: store.about ?? store.profile?.about }
}

const storesCountryOption = record({ country_code: text, country_name: text, stores_count: int })
export interface StoresCountryOption extends RecordOf<typeof storesCountryOption> {}

const storesCountry = record({
  country_code: text,
  country_name: text,
  stores_count: int,
  stores: list(storeEntry),
})
export interface StoresCountry extends RecordOf<typeof storesCountry> {}

/** How the signed-in user stands to the catalogue. */
const storesViewer = record({ is_public: parseBool, is_shop: parseBool, can_appear_in_catalog: parseBool })
export interface StoresViewer extends RecordOf<typeof storesViewer> {}

const storesMeta = record({
  total_stores: int,
  countries_count: int,
  available_countries: list(storesCountryOption),
  applied_countries_filter: list(String),
  viewer: storesViewer,
})
export interface StoresMeta extends RecordOf<typeof storesMeta> {}

/** The catalogue of shops, by country. */
export const storesDirectory = record({ meta: storesMeta, countries: list(storesCountry) })
export interface StoresDirectory extends RecordOf<typeof storesDirectory> {}

export const isStoresDirectoryEmpty = ({ meta, countries }: StoresDirectory): boolean =>
  !meta?.total_stores || !countries?.some(country => country.stores?.length)
