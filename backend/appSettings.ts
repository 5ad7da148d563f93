import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import {
  appMessage,
  appSettings,
  type AppLimits,
  type AppMessage,
  type AppSettings,
} from '../model/appSettings.ts'
import { flag, isObject, record, type RecordOf } from '../model/record.ts'
import { settings, StartError } from './settings.ts'

const defaultLimits: Required<AppLimits> = {
  max_cnt_plants_base: 2000,
  max_cnt_albums_base: 100,
  max_cnt_wishes: 500,
  max_cnt_posts_per_day_base: 30,
  max_cnt_plants_for_post: 10,
  max_cnt_photos_for_plant_base: 30,
  max_cnt_photos_for_wish_base: 5,
  max_cnt_photos_for_market_base: 10,
  max_cnt_photos_for_post_base: 10,
  max_post_text_length: 3000,
  feed_profiles_to_show: 10,
  feed_users_per_page: 20,
  wishes_per_page: 20,
  plants_own_per_page: 30,
  plants_public_per_page: 30,
  plants_search_limit: 50,
}

const messages = record({ en: appMessage, ru: appMessage })
const ownSettings = record({ notification: messages, plug_version: messages, guest_feedback: flag })

/** What the operator tells the apps in settings.json, over the defaults. */
export let limits = defaultLimits
export let sharedSettings: AppSettings = {}
export let ownRules: RecordOf<typeof ownSettings> = {}

/** Reads the file once: a mistake in it shows at the start and not in every app. */
export function openAppSettings(folder: string): void {
  const file = join(folder, 'settings.json')
  try {
    const { notification, plug_version, guest_feedback, ...shared } = readFile(file)
    ownRules = ownSettings({ notification, plug_version, guest_feedback })
    const read = appSettings(shared)
    limits = { ...defaultLimits, ...read.limits } as Required<AppLimits>
    sharedSettings = {
      about_us: settings.demo ? { mail: 'support@example.org' } : undefined,
      domain: settings.publicUrl && new URL(settings.publicUrl).host,
      rating_settings: { ui_ios: false, ui_android: false },
      is_region_ru: false,
      ...read,
      limits,
      notification: ownRules.notification !== undefined,
      plug_version: ownRules.plug_version !== undefined,
    }
  } catch (error) {
    throw new StartError(`${file} can't be used: ${(error as Error).message}`)
  }
}

/** A message in the language that was asked for, else in English. */
export const messageIn = (
  kind: 'notification' | 'plug_version',
  language: string | undefined,
): AppMessage | undefined => (language === 'ru' ? ownRules[kind]?.ru : undefined) ?? ownRules[kind]?.en

function readFile(file: string): Record<string, unknown> {
  try {
    const content: unknown = JSON.parse(readFileSync(file, 'utf8'))
    if (isObject(content)) return content
    throw new TypeError('it holds no object')
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return {}
    throw error
  }
}
