import { isPhone } from './phone.ts'

const plugin = () => import('@capacitor/app')

/** Version and build number, as texts of whoever built the app. */
export async function appInfo(): Promise<{ version: string; build: string }> {
  if (isPhone) return (await plugin()).App.getInfo()
  return { version: import.meta.env?.VITE_VERSION ?? '1.0.0', build: import.meta.env?.VITE_BUILD ?? '1' }
}

/**
 * The system's own "back". The browser has no such event but a step in its history, so one entry of ours always lies
 * on top there.
 */
export function onBack(handler: () => void): () => void {
  if (isPhone) {
    const listener = plugin().then(({ App }) => App.addListener('backButton', handler))
    return () => void listener.then(handle => handle.remove())
  }
  const back = () => {
    // The entry below may still bear the link that the app was opened with.
    history.pushState(null, '', '/')
    handler()
  }
  history.pushState(null, '')
  addEventListener('popstate', back)
  return () => removeEventListener('popstate', back)
}

/** The app is in front again. */
export const onReturn = (handler: () => void) => onVisibility('visible', handler)

/** The app goes out of sight, perhaps for good. */
export const onLeave = (handler: () => void) => onVisibility('hidden', handler)

/** There is a connection again. */
export function onOnline(handler: () => void): void {
  // Tests of rules run without a page.
  if ('document' in globalThis) addEventListener('online', handler)
}

function onVisibility(state: DocumentVisibilityState, handler: () => void): () => void {
  // Tests of rules run without a page.
  if (!('document' in globalThis)) return () => {}
  const check = () => document.visibilityState === state && handler()
  document.addEventListener('visibilitychange', check)
  return () => document.removeEventListener('visibilitychange', check)
}
