import { isObject } from '../model/record.ts'
import { openExternalUrl, onLink } from './links.ts'
import { onReturn } from './app.ts'
import { isPhone } from './phone.ts'
import { randomText } from './random.ts'

export type Provider = 'google' | 'apple'

export interface Identity {
  idToken: string
  /** Stands in the token too, so that no other token can take its place. */
  nonce: string
  /** Told only at the first sign-in. */
  name: string
}

const channelName = 'sign-in'

/**
 * Asks the provider who the user is, in a window of its own. Nothing when he left it. Only an answer with the random
 * "state" of this question counts: a foreign link could otherwise sign him in to a foreign account.
 */
export function askIdentity(provider: Provider, { base }: { base: string }): Promise<Identity | undefined> {
  const state = `${isPhone ? 'app' : 'web'}.${randomText()}`
  const nonce = randomText()
  const address = `${base}identity/${provider}/start?${new URLSearchParams({ state, nonce })}`
  // Before anything is awaited, or the browser takes the window for an unwanted one.
  const popup = isPhone ? undefined : window.open(address, channelName, 'width=420,height=720')
  if (!isPhone && !popup) return Promise.reject(new Error('window blocked'))

  return new Promise((resolve, reject) => {
    const { promise: over, resolve: end } = Promise.withResolvers<void>()
    const take = (answer: URLSearchParams) => {
      if (answer.get('state') !== state) return
      end()
      const error = answer.get('error')
      if (error === 'user_cancelled_authorize') resolve(undefined)
      else if (error) reject(new Error(error))
      else resolve({ idToken: answer.get('id_token') ?? '', nonce, name: fullName(answer.get('user')) })
    }
    const leave = () => {
      end()
      resolve(undefined)
    }
    const fail = (error: unknown) => {
      end()
      reject(error)
    }
    if (isPhone) openExternalUrl(address).then(isOpen => isOpen || fail(new Error('no browser')), fail)
    void over.then(isPhone ? listenOnPhone(take, leave) : listenInBrowser(take, leave, popup!))
  })
}

/** In the provider's window, once it has come back: hands the answer to the page that waits for it. */
export function passOnAnswer(): void {
  new BroadcastChannel(channelName).postMessage(location.hash.slice(1))
  window.close()
  // Only a window that was opened by the app closes; any other, as one that the browser restored, goes on to the app.
  setTimeout(() => location.replace('/'), 500)
}

type Listen = (take: (answer: URLSearchParams) => void, leave: () => void) => () => void

/** He has left when he is back in the app for a second without an answer. */
function listenInBrowser(take: (answer: URLSearchParams) => void, leave: () => void, popup: Window) {
  const channel = new BroadcastChannel(channelName)
  channel.onmessage = ({ data }) => take(new URLSearchParams(String(data)))
  let patience: ReturnType<typeof setTimeout> | undefined
  const back = () => {
    patience ??= setTimeout(() => {
      popup.close()
      leave()
    }, 1000)
  }
  // A provider may cut the tie to its window, which then passes for closed while he is still there.
  const watch = setInterval(() => popup.closed && document.hasFocus() && back(), 300)
  addEventListener('focus', back)
  return () => {
    clearTimeout(patience)
    clearInterval(watch)
    removeEventListener('focus', back)
    channel.close()
  }
}

const listenOnPhone: Listen = (take, leave) => {
  const stopLinks = onLink(link => {
    if (link.startsWith('frondaria://sign-in')) take(new URL(link).searchParams)
  })
  const stopReturns = onReturn(() => setTimeout(leave, 1000))
  return () => {
    stopLinks()
    stopReturns()
  }
}

function fullName(user: string | null) {
  try {
    const value: unknown = JSON.parse(user ?? '')
    if (!isObject(value) || !isObject(value.name)) return ''
    return [value.name.firstName, value.name.lastName]
      .map(part => String(part ?? '').trim())
      .filter(Boolean)
      .join(' ')
  } catch {
    return ''
  }
}
