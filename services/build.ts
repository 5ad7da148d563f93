const settings: Record<string, string | undefined> = import.meta.env ?? {}
const origin = globalThis.location?.origin ?? 'http://127.0.0.1:8080'

/** Settings of the build. */
export const build = {
  /** The two addresses of the backend, which answer alike. One address for both means that there is no second one. */
  globalApiBaseUrl: settings.VITE_GLOBAL_API ?? `${origin}/api/`,
  regionalApiBaseUrl: settings.VITE_REGIONAL_API ?? settings.VITE_GLOBAL_API ?? `${origin}/api/`,
  /** For links to the app's pages until the configuration names another. */
  webHost: settings.VITE_WEB_HOST ?? globalThis.location?.host ?? '127.0.0.1:8080',
  /** For support until the configuration names another. */
  supportChannelUrl: settings.VITE_SUPPORT_URL,
  analyticsKey: settings.VITE_ANALYTICS_KEY,
}
