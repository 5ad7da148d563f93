import { accessTokenRefusals, accountClosed, invalidRefreshToken } from '../../model/refusals.ts'
import { orElse, record, text, type Reader, type RecordOf } from '../../model/record.ts'
import { readSecret, removeSecret, writeSecret } from '../../platform/secureStore.ts'
import { sendWithFailover } from './hosts.ts'

const bothTokens = record({ access_token: orElse(text, ''), refresh_token: orElse(text, '') })
export interface TokenPair extends RecordOf<typeof bothTokens> {}

/** Half a pair is none. */
export const tokenPair: Reader<TokenPair | undefined> = value => {
  const pair = bothTokens(value)
  return pair.access_token && pair.refresh_token ? pair : undefined
}

type RefreshTokenResult = 'refreshed' | 'noRefreshToken' | 'ended' | 'keepSession'

/** A refresh this young can't be what a request lacks. */
const freshFor = 8000

let pair: Partial<TokenPair> = {}
let refreshedAt = 0
let refreshing: Promise<RefreshTokenResult> | undefined
let lastTask: Promise<unknown> = Promise.resolve()
let endSignIn: () => Promise<void> = async () => {}

/** The pair that stands for the signed-in user. It is read once at the start and then known at once. */
export const tokens = {
  /** From the tap on a provider's button until the sign-in has come to an end: nothing may log out meanwhile. */
  isAuthInProgress: false,
  /** From the start of a logout until the next completed sign-in: late refreshes must not bring the user back. */
  isLoggingOut: false,
  /** Tells the time of one user from that of the next. */
  logouts: 0,

  get access() {
    return pair.access_token
  },
  get isSignedIn() {
    return pair.access_token !== undefined || pair.refresh_token !== undefined
  },
  async load() {
    pair = await readPair()
  },
  store: (next: TokenPair) => inTurn(() => writePair(next)),
  clear: () =>
    inTurn(async () => {
      tokens.logouts++
      pair = {}
      refreshedAt = 0
      await Promise.all([removeSecret('access_token'), removeSecret('refresh_token')])
    }),
}

/** What to do when the backend has proved the sign-in dead. */
export function onSignInEnded(listener: () => Promise<void>): void {
  endSignIn = listener
}

/** The backend has said on any call that the account is closed. Whoever comes second finds the logout under way. */
export function endClosedAccount(): void {
  if (tokens.isLoggingOut) return
  console.log('+++ 🔴 403 current user banned. Logout.')
  void endSignIn()
}

/**
 * Decides what a 401 means for the call that met it: true when it shall be repeated with the token that holds now.
 * However many calls meet one at the same time, they share one refresh.
 */
export async function handleUnauthorized(
  name: string,
  sent: string | undefined,
  body: string,
): Promise<boolean> {
  const log = (line: string) => console.log(`+++ ${line.replace('*', `[${name}]`)}`)
  if (tokens.isLoggingOut) {
    log('🚫 * Отмена обработки 401: уже идет логаут.')
    return false
  }
  if (body.includes(accountClosed)) {
    log('🔴 * 403 banned')
    await endSignIn()
    return false
  }
  if (body.includes(invalidRefreshToken) || !accessTokenRefusals.some(refusal => body.includes(refusal))) {
    log('🟡 * 401 без текста access. Сессию оставляем.')
    return false
  }
  if (pair.access_token !== undefined && pair.access_token !== sent) {
    log('⚪ * Токен уже обновлён. Повторяем запрос без второго refresh.')
    return true
  }
  const result = await refreshTokensOnce()
  if (result === 'refreshed') log('⚪ * Токены обновлены, повторяем запрос один раз.')
  if (result === 'keepSession')
    log(`🟡 * Refresh не удался (RefreshTokenResult.${result}). Сессию оставляем.`)
  if (result === 'noRefreshToken' && pair.access_token === undefined) {
    log('🟡 * 401 без access и refresh. Это онбординг, не разлогин.')
  } else if (result === 'noRefreshToken') {
    log('🔴 * 401 и refresh пустой. Обновить access нечем.')
    await endSignIn()
  }
  return result === 'refreshed'
}

function refreshTokensOnce(): Promise<RefreshTokenResult> {
  if (!refreshing && Date.now() - refreshedAt < freshFor) return Promise.resolve('keepSession')
  refreshing ??= refreshToken()
    .catch(error => {
      console.log(`+++ 🟡 [refreshToken] temporary failure, сессию оставляем: ${error}`)
      return 'keepSession' as const
    })
    .finally(() => (refreshing = undefined))
  return refreshing
}

async function refreshToken(): Promise<RefreshTokenResult> {
  const log = (line: string) => console.log(`+++ ${line.replace('*', '[refreshToken]')}`)
  // Another tab of the browser may have renewed the pair.
  const stored = await readPair()
  if (!tokens.isLoggingOut && stored.access_token && stored.access_token !== pair.access_token) {
    pair = stored
    return 'refreshed'
  }
  const sent = pair.refresh_token
  if (sent === undefined) {
    log('🟡 * refresh пустой. Logout не делаем.')
    return 'noRefreshToken'
  }
  const { status, body } = await sendWithFailover({
    method: 'POST',
    path: 'auth/refresh',
    query: '',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ refresh_token: sent }),
    timeout: 10_000,
  })
  const isRefused = status === 401 && body.includes(invalidRefreshToken)
  if (isRefused || (status === 403 && body.includes(accountClosed))) {
    log(isRefused ? '🔴 * Invalid refresh token. Logout.' : '🔴 * account banned. Logout.')
    await endSignIn()
    return 'ended'
  }
  if (status < 200 || status > 299) {
    log(`🟡 * ${status}. Сессию оставляем, повтор позже.`)
    return 'keepSession'
  }
  const next = body === '' ? undefined : tokenPair(JSON.parse(body))
  const isStored = await inTurn(async () => {
    // A logout or another sign-in has replaced the pair meanwhile: this one is worth nothing any more.
    if (!next || tokens.isLoggingOut || pair.refresh_token !== sent) return false
    await writePair(next)
    refreshedAt = Date.now()
    return true
  })
  if (isStored) log('🟢 * Tokens successfully refreshed')
  else log('🟡 * тело неполное или хранилище уже сменилось. Старый refresh оставлен.')
  return isStored ? 'refreshed' : tokens.isLoggingOut ? 'ended' : 'keepSession'
}

async function readPair(): Promise<Partial<TokenPair>> {
  const [access_token, refresh_token] = await Promise.all([
    readSecret('access_token'),
    readSecret('refresh_token'),
  ])
  return {
    access_token: access_token?.trim() || undefined,
    refresh_token: refresh_token?.trim() || undefined,
  }
}

async function writePair(next: TokenPair) {
  pair = next
  await Promise.all([
    writeSecret('access_token', next.access_token),
    writeSecret('refresh_token', next.refresh_token),
  ])
}

/** Tasks that change the stored pair run one after another. */
function inTurn<T>(task: () => Promise<T>): Promise<T> {
  const run = lastTask.then(task, task)
  lastTask = run.catch(() => {})
  return run
}
