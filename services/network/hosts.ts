import { NetworkError, request, type HttpRequest, type HttpResponse } from '../../platform/http.ts'
import { build } from '../build.ts'
import { userAgentHeader } from '../client.ts'
import { preferences } from '../preferences.ts'

export type HttpMethod = 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE'

export interface ApiRequest {
  method: HttpMethod
  /** Relative to the address of the backend. */
  path: string
  query: string
  headers: Record<string, string>
  body?: string | FormData | undefined
  timeout: number
  signal?: AbortSignal | undefined
}

const quarantine = 60_000
let quarantinedUntil = 0
let userRegion: boolean | undefined
let appRegion: boolean | undefined

/**
 * Asks the first address and, when no answer comes, the second. The first is then left alone for a minute. An answer
 * of any status is an answer.
 */
export async function sendWithFailover(options: ApiRequest): Promise<HttpResponse> {
  const [first, second] = addresses()
  const wasQuarantined = second !== undefined && Date.now() < quarantinedUntil
  const address = wasQuarantined ? second : first
  try {
    return await send(address, options)
  } catch (error) {
    if (!(error instanceof NetworkError)) throw error
    if (wasQuarantined || second === undefined) {
      console.log(
        `🔴 NETWORK: error on ${wasQuarantined ? 'Fallback' : 'Primary'} (${address}): ${error.message}`,
      )
      throw error
    }
    console.log(`🔴 NETWORK: error on Primary (${first}): ${error.message} — failover to ${second}`)
    quarantinePrimary()
    return await send(second, options).catch(late => {
      console.log(`🔴 NETWORK: Fallback also failed (${second}): ${late}`)
      throw late
    })
  }
}

/** Asks both addresses at once and takes the first success; without one, the last refusal, else the last failure. */
export async function raceRequest(options: ApiRequest): Promise<HttpResponse> {
  const [first, second] = addresses()
  const racers = second === undefined ? [first] : [first, second]
  let refusal: HttpResponse | undefined
  try {
    return await Promise.any(
      racers.map(async address => {
        try {
          const answer = await send(address, { ...options, timeout: 4000 }, 3000)
          if (answer.status >= 200 && answer.status < 300) return answer
          refusal = answer
          throw new Error(`status ${answer.status}`)
        } catch (error) {
          if (error instanceof NetworkError) {
            console.log(`🔴 NETWORK race: ${address} failed: ${error.message}`)
            if (address === first && second !== undefined && Date.now() >= quarantinedUntil)
              quarantinePrimary()
          }
          throw error
        }
      }),
    )
  } catch (error) {
    if (refusal) return refusal
    throw (error as AggregateError).errors.at(-1)
  }
}

/**
 * Which of the two addresses comes first. What the signed-in user has set wins over what the configuration says, and
 * holds on after he has left.
 */
export function setRegion(region: boolean | undefined, of: 'user' | 'app'): void {
  const before = isRegional()
  if (of === 'user') userRegion = region
  if (of === 'app' || region !== undefined) {
    appRegion = region
    void (region === undefined ? preferences.remove('isRegionRu') : preferences.set('isRegionRu', region))
  }
  if (isRegional() !== before) clearPrimaryQuarantine()
}

export const isRegional = () => userRegion ?? appRegion ?? false

/** The next request tries the first address again, as when somebody taps "repeat". */
export function clearPrimaryQuarantine(): void {
  if (quarantinedUntil) {
    console.log(`🔄 NETWORK: quarantine cleared → next request uses Primary (${addresses()[0]})`)
  }
  quarantinedUntil = 0
}

function addresses(): [string, string?] {
  const both: [string, string] = [build.globalApiBaseUrl, build.regionalApiBaseUrl]
  if (both[0] === both[1]) return [both[0]]
  return isRegional() ? [both[1], both[0]] : both
}

function quarantinePrimary() {
  quarantinedUntil = Date.now() + quarantine
  const [first, second] = addresses()
  const end = new Date(quarantinedUntil).toISOString()
  console.log(`⚠️ NETWORK: Primary (${first}) quarantined until ${end} → Fallback (${second})`)
}

async function send(address: string, options: ApiRequest, connectTimeout = 4000): Promise<HttpResponse> {
  const { method, path, query, headers, body, timeout, signal } = options
  const shown = address + shownPath(path) + (privatePaths.test(path) ? '' : query)
  console.log(`➡️ ${method} ${shown}`)
  if (typeof body === 'string') console.log(`Body: ${withoutSecrets(body)}`)
  const ask: HttpRequest = {
    method,
    url: address + path + query,
    headers: { ...userAgentHeader(), ...headers },
    body,
    timeout,
    connectTimeout,
    signal,
  }
  const answer = await request(ask)
  console.log(`⬅️ [${answer.status}] ${shown}`)
  return answer
}

// The log may be read by others: it holds no token, no address of a person, nothing that he wrote and no place.
const privatePaths = /^places/
const secretKeys =
  /token$|^(nonce|email|username|contact.*|about|text.*|note|public_note|question|.*_lat|.*_lon)$/

const shownPath = (path: string) => path.replace(/(devices\/token\/|push\/).+/, '$1***')

function withoutSecrets(body: string) {
  return JSON.stringify(JSON.parse(body), (key, value: unknown) =>
    secretKeys.test(key) && value !== null ? '***' : value,
  )
}
