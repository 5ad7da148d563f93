import { configure } from 'mobx'
import { applyCachedSettings, prefetchAppSettings } from '../services/appConfig.ts'
import { loadUserAgent } from '../services/client.ts'
import { clearIfFreshInstall } from '../services/freshInstall.ts'
import { restoreSignedInUser } from '../services/session.ts'
import { setLinkPages } from '../ui/navigation/links.ts'
import { routeStack } from '../ui/navigation/navigation.ts'
import { loadTranslations } from '../ui/texts/texts.ts'
import { linkPages, routes } from './routes.ts'

/** Everything before the first picture: local reads only, in an order of their own; the texts load beside them. */
export async function start(): Promise<void> {
  // Stores change where it is told, also after a wait.
  configure({ enforceActions: 'never' })
  addEventListener('error', ({ message }) => console.log(`UI ошибка проигнорирована: ${message}`))
  addEventListener('unhandledrejection', ({ reason }) => console.log(`UI ошибка проигнорирована: ${reason}`))
  routeStack.setRoutes(routes)
  setLinkPages(linkPages)

  const texts = loadTranslations()
  await clearIfFreshInstall()
  applyCachedSettings()
  restoreSignedInUser()
  await loadUserAgent()
  prefetchAppSettings()
  watchConnection()
  await texts
}

function watchConnection() {
  for (const state of ['online', 'offline']) {
    addEventListener(state, () => console.log(`🌐 Internet Status Changed: ${state.toUpperCase()}`))
  }
}
