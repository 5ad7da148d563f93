import { appInfo } from '../platform/app.ts'
import { deviceInfo } from '../platform/device.ts'
import { isPhone } from '../platform/phone.ts'
import { preferences } from './preferences.ts'

let userAgent = 'Frondaria/Unknown (Unknown)'

/** What the phone app calls itself. A browser sends its own name. */
export const userAgentHeader = (): Record<string, string> => (isPhone ? { 'User-Agent': userAgent } : {})

export async function loadUserAgent(): Promise<string> {
  try {
    const { version, build } = await appInfo()
    void preferences.set('cachedAppBuildNumber', buildNumber(build))
    const cached = preferences.get('cachedUserAgent')
    userAgent = cached?.startsWith(`Frondaria/${version} `) ? cached : await describe(version)
    void preferences.set('cachedUserAgent', userAgent)
  } catch {
    userAgent = 'Frondaria/Unknown (Unknown)'
  }
  return userAgent
}

export async function getAppBuildNumber(): Promise<number> {
  const cached = preferences.get('cachedAppBuildNumber')
  if (cached !== undefined) return cached
  return appInfo().then(
    ({ build }) => buildNumber(build),
    () => unknownBuild,
  )
}

/** The backend's own messages exist in two languages. */
export const apiLanguageCode = () => (navigator.language.toLowerCase().startsWith('ru') ? 'ru' : 'en')

/** The first formatter of a start takes long to make, so it is only asked where nothing else knows. */
export const getDeviceTimezone = (): string | undefined =>
  globalThis.Temporal?.Now.timeZoneId() ?? (Intl.DateTimeFormat().resolvedOptions().timeZone || undefined)

async function describe(version: string) {
  const release = await deviceInfo().then(
    info => info.release,
    () => undefined,
  )
  return `Frondaria/${version} (${release ? `Android ${release}` : 'Unknown'})`
}

const unknownBuild = 1000
const buildNumber = (text: string) => (/^\d+$/.test(text) ? Number(text) : unknownBuild)
