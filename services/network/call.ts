import { accountClosed, userBanned, userNotFound } from '../../model/refusals.ts'
import { isObject, type Reader } from '../../model/record.ts'
import { NetworkError } from '../../platform/http.ts'
import { randomText } from '../../platform/random.ts'
import { raceRequest, sendWithFailover, type ApiRequest, type HttpMethod } from './hosts.ts'
import { endClosedAccount, handleUnauthorized, tokens } from './tokens.ts'

export type ResultStatus =
  | 'success'
  | 'error'
  | 'noConnection'
  /** The user may no longer publish or follow, or whom he wants to follow may not. */
  | 'banned'
  | 'notFound'
  | 'closedProfile'
  | 'profileMustBePublic'
  | 'notValidHttps'
  | 'maxLimit'
  | 'maxPhotosReached'
  | 'postLimitReached'
  | 'plantUnavailable'
  | 'adUnavailable'
  | 'wishAlreadyExists'
  | 'invalidFile'
  | 'fileTooLarge'
  | 'tooManyRequests'

export interface ApiFailure {
  status: Exclude<ResultStatus, 'success'>
  code?: number
  /** What the backend says of its refusal. */
  detail?: unknown
  /** Why there is no answer, or none that can be read: for support. */
  error?: string
}
export type ApiResult<T = void> = { status: 'success'; data: T; code: number } | ApiFailure

type StatusRule =
  | Partial<Record<number, ApiFailure['status']>>
  | ((code: number, detail: unknown) => ApiFailure['status'] | undefined)

interface CallOptions<T> {
  method?: HttpMethod
  path: string
  query?: Record<string, string | number | boolean | undefined>
  /** What holds a file goes out as a form. Without a body nothing is sent. */
  body?: Record<string, unknown> | undefined
  /** Makes the answer a record. Without it any 2xx will do. */
  read?: Reader<T>
  /** What a 2xx without a body stands for. Without it an empty answer to a call that reads one is an error. */
  empty?: T
  /** What a refusal means here, by its code or by code and detail. */
  statuses?: StatusRule
  /** After which failures the call is sent again: three times in all. "always" adds time-outs and errors. */
  repeat?: 'serverErrors' | 'always' | 'never'
  /**
   * Marks all repeats of one action of the user. What is posted has a key by its content; a form that goes on after changes
   * or a restart, and a file, need one of their own.
   */
  key?: string
  timeout?: number
  /** Goes out without the user's token. */
  guest?: boolean
  /** Asks both addresses at once. */
  race?: boolean
  signal?: AbortSignal
}

const requestsInAll = 3
const waitAfterServerError = 6000
const waitAfterFailure = 3000

/** The one way to the backend. It never throws: it answers either the record or why there is none. */
export async function call<T = void>(name: string, options: CallOptions<T>): Promise<ApiResult<T>> {
  const { method, path, body, key } = options
  // What had arrived may just have been deleted: the same content then means a new thing.
  if (method === 'DELETE') unsettled.clear()
  if (method !== 'POST' || key || !body || holdsFile(body)) return send(name, options)
  const content = JSON.stringify([path, body])
  const lastingKey = unsettled.get(content) ?? randomText()
  unsettled.set(content, lastingKey)
  const result = await send(name, { ...options, key: lastingKey })
  const isSettled = result.status === 'success' || (result.code !== undefined && result.code < 500)
  if (isSettled) unsettled.delete(content)
  return result
}

/**
 * The keys of what was posted without a clear answer. The backend may have carried it out, so whoever sends the same again,
 * by a second tap or after an error, means the same thing, not a second one.
 */
const unsettled = new Map<string, string>()

async function send<T>(name: string, options: CallOptions<T>): Promise<ApiResult<T>> {
  const { repeat = 'serverErrors', race, read, signal } = options
  const method = options.method ?? 'GET'
  const headers: Record<string, string> = {}
  // Tells one action of the user from the next, so that a repeat is carried out once.
  if (method !== 'GET') headers['Idempotency-Key'] = options.key ?? randomText()
  const tag = `[${name}]`
  const { logouts } = tokens
  // Then nothing has gone out whose answer could be lost, and whoever waits is told at once.
  const wasOffline = navigator.onLine === false
  let mayRefresh = !options.guest
  let attempt = 1
  // What was asked for by one user must neither reach the next nor be sent in his name.
  const isOver = () => signal?.aborted || (!options.guest && tokens.logouts !== logouts)
  while (!isOver()) {
    try {
      const sent = options.guest ? undefined : tokens.access
      const request = prepare(
        method,
        options,
        sent ? { ...headers, Authorization: `Bearer ${sent}` } : headers,
      )
      const { status: code, body } = await (race ? raceRequest(request) : sendWithFailover(request))
      if (isOver()) break
      if (code >= 200 && code < 300) {
        if (!read) return { status: 'success', data: undefined as T, code }
        if (body !== '') return { status: 'success', data: read(JSON.parse(body)), code }
        return 'empty' in options
          ? { status: 'success', data: options.empty as T, code }
          : { status: 'error', code }
      }
      if (code === 401 && mayRefresh) {
        mayRefresh = false
        if (await handleUnauthorized(name, sent, body)) {
          attempt = 1
          continue
        }
      }
      if (code === 403 && body.includes(accountClosed)) endClosedAccount()
      if (code >= 500 && repeat !== 'never') {
        if (attempt < requestsInAll) {
          console.log(`🟠 ${tag} Ошибка сервера ${code}. Ждем 6 сек (Попытка ${attempt})...`)
          await wait(waitAfterServerError, signal)
          attempt++
          continue
        }
        console.log(`🔴 ${tag} Сервер недоступен (${code}). Лимит попыток (${requestsInAll}) исчерпан.`)
      }
      return refusal(tag, code, detailOf(body), options.statuses)
    } catch (error) {
      if (signal?.aborted) break
      const isLate = error instanceof NetworkError && error.isTimeout
      const status = error instanceof NetworkError ? 'noConnection' : 'error'
      if (repeat !== 'always' || wasOffline) {
        console.log(`🔴 ${tag} error: ${error}`)
        return { status, error: String(error) }
      }
      if (attempt === requestsInAll) {
        console.log(`🛑 ${tag} Max retries reached`)
        return { status, error: String(error) }
      }
      console.log(isLate ? `⏳ ${tag} Timeout. Retrying...` : `❌ ${tag} Error: ${error}`)
      await wait(waitAfterFailure, signal)
      attempt++
    }
  }
  return { status: 'error' }
}

/** What the backend no longer has is deleted too: by another device, or by a call whose answer was lost. */
export async function callToDelete(name: string, path: string): Promise<ApiResult> {
  const result = await call(name, { method: 'DELETE', path })
  return result.status === 'notFound' ? { status: 'success', data: undefined, code: 404 } : result
}

function prepare<T>(
  method: HttpMethod,
  options: CallOptions<T>,
  headers: Record<string, string>,
): ApiRequest {
  const { path, query = {}, body, timeout = 10_000, signal } = options
  const given = Object.entries(query).filter(([, value]) => value !== undefined && value !== '')
  const search = new URLSearchParams(given.map(([key, value]) => [key, String(value)])).toString()
  const request = { method, path, query: search && `?${search}`, headers, timeout, signal }
  if (!body) return request
  if (!holdsFile(body)) {
    return {
      ...request,
      headers: { ...headers, 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    }
  }
  const form = new FormData()
  for (const [key, value] of Object.entries(body))
    form.append(key, value instanceof Blob ? value : String(value))
  return { ...request, body: form }
}

const holdsFile = (body: object) => Object.values(body).some(value => value instanceof Blob)

function refusal(tag: string, code: number, detail: unknown, rule: StatusRule = {}): ApiFailure {
  if (code === 404 && detail === userNotFound) {
    console.log(`🔴 ${tag} 404 User not found. Это не текущий аккаунт, сессию оставляем.`)
  } else if (code === 404) {
    console.log(`🔴 ${tag} Ошибка 404 (ресурс не найден).`)
  } else if (code < 500 && code !== 401) {
    console.log(`⚠️ ${tag} Unexpected status code: ${code}`)
  }
  if (detail === userBanned) return { status: 'banned', code, detail }
  const ruled = typeof rule === 'function' ? rule(code, detail) : rule[code]
  return { status: ruled ?? common[code] ?? 'error', code, detail }
}

const common: Partial<Record<number, ApiFailure['status']>> = {
  404: 'notFound',
  413: 'fileTooLarge',
  429: 'tooManyRequests',
}

function detailOf(body: string): unknown {
  try {
    const value: unknown = JSON.parse(body)
    return isObject(value) && 'detail' in value ? value.detail : value
  } catch {
    return body || undefined
  }
}

/** Ends early when nobody waits for the answer any more. */
function wait(milliseconds: number, signal?: AbortSignal) {
  return new Promise<void>(resolve => {
    const end = () => {
      clearTimeout(timer)
      signal?.removeEventListener('abort', end)
      resolve()
    }
    const timer = setTimeout(end, milliseconds)
    signal?.addEventListener('abort', end)
  })
}
