import { flag, int, isObject, record, text, type Reader, type RecordOf } from './record.ts'

export const appLimits = record({
  max_cnt_plants_base: int,
  max_cnt_photos_for_plant_base: int,
  max_cnt_wishes: int,
  feed_profiles_to_show: int,
  feed_users_per_page: int,
  plants_own_per_page: int,
  plants_public_per_page: int,
  plants_search_limit: int,
  wishes_per_page: int,
  max_cnt_photos_for_market_base: int,
  max_cnt_photos_for_post_base: int,
  max_cnt_posts_per_day_base: int,
  max_cnt_plants_for_post: int,
  max_post_text_length: int,
  max_cnt_photos_for_wish_base: int,
  max_cnt_albums_base: int,
})
export interface AppLimits extends RecordOf<typeof appLimits> {}

const aboutUsContacts = record({ mail: text, personal_tg_url: text, public_tg_url: text, url_contacts: text })
export interface AboutUsContacts extends RecordOf<typeof aboutUsContacts> {}

const ratingSettings = record({ ui_ios: flag, ui_android: flag })
export interface RatingSettings extends RecordOf<typeof ratingSettings> {}

const updateLinks = record({ store_url: text, apk_url: text })
export interface AndroidUpdateLinks extends RecordOf<typeof updateLinks> {}
const androidUpdateLinks: Reader<AndroidUpdateLinks | undefined> = value =>
  isObject(value) ? updateLinks(value) : undefined

/** What the backend tells every app. */
export const appSettings = record({
  about_us: aboutUsContacts,
  theme: text,
  domain: text,
  limits: appLimits,
  notification: flag,
  plug_version: flag,
  update_banner: flag,
  rating_settings: ratingSettings,
  is_region_ru: flag,
  apk_download_url: text,
  app_store_url: text,
  android: androidUpdateLinks,
})
export interface AppSettings extends RecordOf<typeof appSettings> {}

/** A message to everybody who opens the app. */
export const appMessage = record({ header: text, description: text, url: text, button_text: text })
export interface AppMessage extends RecordOf<typeof appMessage> {}
