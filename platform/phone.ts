interface Bridge {
  getPlatform(): string
}

/** The WebView of the phone app announces itself before any script runs. */
export const platform = (globalThis as { Capacitor?: Bridge }).Capacitor?.getPlatform() ?? 'web'

export const isPhone = platform !== 'web'
