import { autorun } from 'mobx'
import {
  Component,
  startTransition,
  useEffect,
  useLayoutEffect,
  useState,
  ViewTransition,
  type ReactNode,
} from 'react'
import { openExternalUrl } from '../platform/links.ts'
import { appRoot } from '../services/appRoot.ts'
import { currentUser } from '../services/currentUser.ts'
import { session, type Place } from '../services/session.ts'
import { showCustomAlert } from '../ui/alerts/alert.tsx'
import { Banners } from '../ui/alerts/banner.tsx'
import { Notices } from '../ui/alerts/notice.tsx'
import { closeAll, open } from '../ui/navigation/navigation.ts'
import { Stack } from '../ui/navigation/Stack.tsx'
import { RetryPlaceholder } from '../ui/page/placeholders.tsx'
import { offerSupport, openAwaited, receivePushes } from './outside.ts'
import { messageText, StartScreen } from './StartScreen.tsx'

type BasePage = { place: Place; view: ReactNode }

/** What the start has led to. While it can't go on, or the page can't be had, that is the start page. */
export async function firstPage(): Promise<BasePage> {
  const { place } = session
  const view = place === 'start' ? undefined : await loadPage(place).catch(() => undefined)
  return view ? { place, view } : { place: 'start', view: <StartScreen /> }
}

/** The page that belongs to where the user stands, and over it whatever he opens. */
export function App({ first }: { first: BasePage }) {
  const [page, setPage] = useState(first)
  useLayoutEffect(() => {
    let shown = first.place
    return autorun(async () => {
      const { place } = session
      if (place === shown) return
      // There is nothing on the start page that could fade.
      const isStarting = shown === 'start'
      shown = place
      const view = await loadPage(place).catch(askToReload)
      // He may have gone on meanwhile.
      if (session.place !== place) return
      closeAll()
      const show = () => setPage({ place, view })
      if (isStarting) show()
      else startTransition(show)
    })
  }, [first])
  const isStarted = page.place !== 'start'
  useEffect(() => (isStarted ? autorun(showAppMessage) : undefined), [isStarted])
  useEffect(() => (isStarted ? offerSupport() : undefined), [isStarted])
  const isShellUp = page.place === 'shell'
  useEffect(() => (isShellUp ? autorun(askForTerms) : undefined), [isShellUp])
  useEffect(() => (isShellUp ? autorun(openAwaited) : undefined), [isShellUp])
  useEffect(() => (isShellUp ? receivePushes() : undefined), [isShellUp])
  return (
    <>
      <Stack wrap={entry => <Boundary>{entry}</Boundary>}>
        <ViewTransition key={page.place} default="none" enter="place" exit="place">
          <div className="absolute inset-0 bg-pak_GrayLight01Color">
            <Boundary>{page.view}</Boundary>
          </div>
        </ViewTransition>
      </Stack>
      <Notices />
      <Banners />
    </>
  )
}

export async function loadPage(place: Place) {
  if (place === 'shell') {
    const { openShell } = await import('./Shell.tsx')
    return openShell()
  }
  const { default: OnboardingScreen } = await import('../features/account/signIn/OnboardingScreen.tsx')
  return <OnboardingScreen />
}

/** Without a connection, or after an update, a part of the app can be out of reach. */
async function askToReload(error: unknown): Promise<undefined> {
  console.log(`❌ ${session.place}: ${error}`)
  await showCustomAlert('alert_some_title_error', { buttons: ['alert_update_button'] })
  location.reload()
}

/** After an update the server no longer has the pages that belong to this app. Tells whether that is so. */
export async function offerUpdate(): Promise<boolean> {
  const ownFile = document.querySelector<HTMLScriptElement>('script[src]')!.src
  const newest = await fetch('/').then(
    answer => (answer.ok ? answer.text() : undefined),
    () => undefined,
  )
  if (newest === undefined || newest.includes(new URL(ownFile).pathname)) return false
  const pressed = await showCustomAlert('alert_some_title_error', {
    buttons: ['alert_update_button'],
    dismissible: true,
  })
  if (pressed === 0) location.reload()
  return true
}

let isMessageShown = false

/** Once in a run, over the shell or the introduction: their arrival closes what lies over the start page. */
async function showAppMessage() {
  const message = appRoot.appMessage
  if (!message || isMessageShown) return
  isMessageShown = true
  const pressed = await showCustomAlert(messageText(message), {
    buttons: [message.button_text || 'alert_button_close'],
    dismissible: true,
  })
  if (pressed === 0 && message.button_text && message.url)
    void openExternalUrl(message.url, { trusted: true })
}

/** Over whatever is open, and whatever was tapped meanwhile: without them the app can't be used on. */
async function askForTerms() {
  if (!currentUser.owesTerms) return
  const page = await import('../features/account/signIn/TermsConsentScreen.tsx').catch(askToReload)
  // He may have left.
  if (page && currentUser.owesTerms) void open(page.default)
}

/** A page that fails leaves the rest of the app alone and can be tried again. */
class Boundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError = () => ({ failed: true })

  override componentDidCatch(error: unknown) {
    console.log(`UI ошибка проигнорирована: ${error}`)
  }

  override render() {
    return this.state.failed ? (
      <RetryPlaceholder onRetry={() => this.setState({ failed: false })} />
    ) : (
      this.props.children
    )
  }
}
