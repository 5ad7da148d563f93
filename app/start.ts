import { configure, when } from 'mobx'
import { onReturn } from '../platform/app.ts'
import { showPageIcon } from '../platform/appIcon.ts'
import { onOtherTab } from '../platform/keyValues.ts'
import { applyCachedSettings } from '../services/appConfig.ts'
import { appRoot } from '../services/appRoot.ts'
import { getDeviceTimezone, loadUserAgent } from '../services/client.ts'
import { currentUser } from '../services/currentUser.ts'
import { clearIfFreshInstall } from '../services/freshInstall.ts'
import { preferences } from '../services/preferences.ts'
import { restoreSignedInUser, session } from '../services/session.ts'
import { setLinkPages } from '../ui/navigation/links.ts'
import { routeStack } from '../ui/navigation/navigation.ts'
import { loadTranslations, textOf } from '../ui/texts/texts.ts'
import { loadPage, offerUpdate } from './App.tsx'
import { receiveLinks } from './outside.ts'
import { linkPages, routes } from './routes.ts'

/**
 * Everything before the first picture: local reads, in an order of their own, and the check of the configuration, until
 * it has led somewhere or has something to tell.
 */
export async function start(): Promise<void> {
  // Stores change where it is told, also after a wait.
  configure({ enforceActions: 'never' })
  addEventListener('error', ({ message }) => console.log(`UI ошибка проигнорирована: ${message}`))
  addEventListener('unhandledrejection', ({ reason }) => console.log(`UI ошибка проигнорирована: ${reason}`))
  routeStack.setRoutes(routes, offerUpdate)
  setLinkPages(linkPages)

  const texts = loadTranslations()
  // They are there when the first picture is drawn, which else would be drawn again.
  void texts.then(() => {
    for (const font of ['Manrope Variable', 'Oswald Variable'])
      void document.fonts.load(`1em "${font}"`, textOf('label_home'))
  })
  await preferences.open()
  // It is there by the time that the check at the start has ended.
  loadPage(preferences.has('cachedUserProfile') ? 'shell' : 'onboarding').catch(() => {})
  // It looks whether anything is stored yet, so it comes before whoever stores something.
  const user = clearIfFreshInstall().then(restoreSignedInUser)
  applyCachedSettings()
  await loadUserAgent()
  void appRoot.checkForAppUpdate(user)
  followOtherTabs()
  followTimezone()
  watchConnection()
  void receiveLinks()
  void showPageIcon()
  await Promise.all([texts, user])
  await when(
    () => session.place !== 'start' || appRoot.configAttempt > 1 || appRoot.configError || appRoot.isPlugged,
  )
}

/** Whoever leaves or comes in another tab of the browser does so here too: this one begins anew. */
function followOtherTabs() {
  onOtherTab((key, text) => {
    if (key !== 'cachedUserProfile') return
    const { pri_user_id } = JSON.parse(text ?? '{}') as { pri_user_id?: number }
    if (pri_user_id !== currentUser.id) location.reload()
  })
}

/** Whoever comes back to the app in another time zone has the days of that place from then on. */
function followTimezone() {
  onReturn(() => {
    const { id, preferences } = currentUser
    if (id !== undefined && preferences.app?.timezone !== getDeviceTimezone()) void currentUser.refresh()
  })
}

function watchConnection() {
  for (const state of ['online', 'offline']) {
    addEventListener(state, () => console.log(`🌐 Internet Status Changed: ${state.toUpperCase()}`))
  }
}
