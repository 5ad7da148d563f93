import { isPhone } from './phone.ts'

/**
 * Opens a link outside the app. Links that people wrote may only be web pages, mails and calls; `trusted` ones come
 * from our own configuration and may use any scheme. A bare host gets "https://".
 */
export async function openExternalUrl(text: string, { trusted = false } = {}): Promise<boolean> {
  const link = text.trim()
  const isHostWithPort = /^[\w-]+(\.[\w-]+)+:\d/.test(link)
  const url = URL.canParse(link) && !isHostWithPort ? link : `https://${link}`
  if (link === '' || !URL.canParse(url)) return false
  const { protocol } = new URL(url)
  const isCode = ['javascript:', 'data:', 'blob:', 'file:'].includes(protocol)
  if (isCode || (!trusted && !['http:', 'https:', 'mailto:', 'tel:'].includes(protocol))) return false
  if (isPhone) {
    const { AppLauncher } = await import('@capacitor/app-launcher')
    return (await AppLauncher.openUrl({ url })).completed
  }
  window.open(url, '_blank', 'noopener')
  return true
}

/** The link that started the app. */
export async function firstLink(): Promise<string | undefined> {
  if (!isPhone) return location.pathname === '/' ? undefined : location.href
  if (sessionStorage.getItem(isOpened)) return undefined
  const { App } = await import('@capacitor/app')
  return (await App.getLaunchUrl())?.url || undefined
}

/** Once it was opened, a page that is loaded anew begins at its beginning. */
export function forgetFirstLink(): void {
  if (isPhone) sessionStorage.setItem(isOpened, 'yes')
  else history.replaceState(history.state, '', '/')
}

/** Lasts as long as the phone goes on to tell the link. */
const isOpened = 'isFirstLinkOpened'

/** Links that arrive while it runs. */
export function onLink(handler: (link: string) => void): () => void {
  if (!isPhone) return () => {}
  const listener = import('@capacitor/app').then(({ App }) =>
    App.addListener('appUrlOpen', ({ url }) => handler(url)),
  )
  return () => void listener.then(handle => handle.remove())
}
