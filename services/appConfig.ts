import { makeAutoObservable } from 'mobx'
import {
  appSettings,
  type AboutUsContacts,
  type AppLimits,
  type AppSettings,
  type RatingSettings,
} from '../model/appSettings.ts'
import { build } from './build.ts'
import { getAppBuildNumber, getDeviceTimezone } from './client.ts'
import { call } from './network/call.ts'
import { setRegion } from './network/hosts.ts'
import { preferences } from './preferences.ts'

/** Limits, contacts and links in force: the built-in ones until the backend has told its own. */
class AppConfig {
  maxPlants = 0
  maxPhotosPerPlant = 1
  maxAlbums = 0
  maxPhotosPerWish = 5
  maxPhotosPerMarketAd = 1
  maxPhotosPerPost = 10
  maxPostsPerDay = 30
  maxPlantsPerPost = 10
  maxPostTextLength = 3000
  feedProfilesToShow = 1
  ratingSettings: RatingSettings | undefined
  webHost = build.webHost
  androidStoreUrl: string | undefined
  androidApkUrl: string | undefined
  contacts: AboutUsContacts = {}

  constructor() {
    makeAutoObservable(this)
  }

  /** Links to the app's pages begin with it. Only the host that the page itself comes from may do without encryption. */
  get site(): string {
    const { location } = globalThis
    return location?.host === this.webHost ? location.origin : `https://${this.webHost}`
  }

  /** What a configuration doesn't name keeps its value, but for contacts, links and region: those are cleared. */
  apply(settings: AppSettings): void {
    this.webHost = settings.domain ?? this.webHost
    for (const [limit, field] of limitFields) this[field] = settings.limits?.[limit] ?? this[field]
    this.contacts = settings.about_us ?? {}
    this.ratingSettings = settings.rating_settings
    this.androidStoreUrl = settings.android?.store_url?.trim() || undefined
    this.androidApkUrl = settings.android?.apk_url?.trim() || undefined
    setRegion(settings.is_region_ru, 'app')
  }
}

const limitFields = [
  ['max_cnt_plants_base', 'maxPlants'],
  ['max_cnt_photos_for_plant_base', 'maxPhotosPerPlant'],
  ['max_cnt_albums_base', 'maxAlbums'],
  ['max_cnt_photos_for_wish_base', 'maxPhotosPerWish'],
  ['max_cnt_photos_for_market_base', 'maxPhotosPerMarketAd'],
  ['max_cnt_photos_for_post_base', 'maxPhotosPerPost'],
  ['max_cnt_posts_per_day_base', 'maxPostsPerDay'],
  ['max_cnt_plants_for_post', 'maxPlantsPerPost'],
  ['max_post_text_length', 'maxPostTextLength'],
  ['feed_profiles_to_show', 'feedProfilesToShow'],
] as const satisfies [keyof AppLimits, keyof AppConfig][]

export const appConfig = new AppConfig()

/** The configuration of the last start holds until the present one has arrived. */
export function applyCachedSettings(): void {
  setRegion(preferences.get('isRegionRu'), 'app')
  const cached = preferences.get('appSettingsCache')
  if (!cached) return
  try {
    appConfig.apply(appSettings(JSON.parse(cached)))
  } catch {
    // An unreadable one counts as none.
  }
}

/** At the start both addresses are asked at once, and one try has 8 seconds. */
export async function fetchAndApplyAppSettings({ atStart = false } = {}): Promise<AppSettings | undefined> {
  const result = await call('getSettings', {
    path: 'app/settings',
    query: { build_version: await getAppBuildNumber(), timezone: getDeviceTimezone() },
    read: appSettings,
    ...(atStart && { guest: true, repeat: 'never', race: true, signal: AbortSignal.timeout(8000) }),
  })
  if (result.status !== 'success') return undefined
  appConfig.apply(result.data)
  void preferences.set('appSettingsCache', JSON.stringify(result.data))
  return result.data
}
