/** True in the phone app, whose WebView announces itself before any script runs. */
export const isPhone = Boolean(
  (globalThis as { Capacitor?: { isNativePlatform?(): boolean } }).Capacitor?.isNativePlatform?.(),
)
