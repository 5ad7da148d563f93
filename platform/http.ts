import { base64 } from './base64.ts'
import { isPhone, platform } from './phone.ts'

export interface HttpRequest {
  method: string
  url: string
  headers?: Record<string, string>
  body?: string | FormData | undefined
  /** For the whole exchange, in milliseconds. */
  timeout: number
  /** Until the connection stands. Only Android can tell this apart. */
  connectTimeout?: number
  signal?: AbortSignal | undefined
}

export interface HttpResponse {
  status: number
  body: string
}

/** No answer came: no connection, or none in time. */
export class NetworkError extends Error {
  readonly isTimeout: boolean

  constructor(message: string, isTimeout = false) {
    super(message)
    this.isTimeout = isTimeout
  }
}

export async function request(options: HttpRequest): Promise<HttpResponse> {
  // The phone's own client starts its limit anew with each piece that arrives, so one clock here counts for all.
  const over = new AbortController()
  let isLate = false
  const clock = setTimeout(() => {
    isLate = true
    over.abort()
  }, options.timeout)
  const signal = options.signal ? AbortSignal.any([over.signal, options.signal]) : over.signal
  try {
    return await Promise.race([
      isPhone ? sendFromPhone(options) : sendFromBrowser(options, signal),
      aborted(signal),
    ])
  } catch (error) {
    if (options.signal?.aborted) throw options.signal.reason
    throw new NetworkError(isLate ? 'timed out' : String(error), isLate)
  } finally {
    clearTimeout(clock)
  }
}

async function sendFromBrowser({ method, url, headers, body }: HttpRequest, signal: AbortSignal) {
  const response = await fetch(url, { method, headers, body, signal, cache: 'no-store', credentials: 'omit' })
  return { status: response.status, body: await response.text() }
}

async function sendFromPhone({ method, url, headers, body, timeout, connectTimeout }: HttpRequest) {
  const { CapacitorHttp } = await import('@capacitor/core')
  const isForm = body instanceof FormData
  const answer = await CapacitorHttp.request({
    method,
    url,
    headers: isForm ? { ...headers, 'Content-Type': 'multipart/form-data' } : headers,
    data: isForm ? await formEntries(body) : body,
    ...(isForm && { dataType: 'formData' as const }),
    responseType: 'text',
    readTimeout: timeout,
    // An iPhone would take it for the whole exchange.
    ...(platform === 'android' && { connectTimeout }),
  })
  // The plugin parses what calls itself JSON.
  const text = typeof answer.data === 'string' ? answer.data : JSON.stringify(answer.data ?? '')
  return { status: answer.status, body: text === '""' ? '' : text }
}

function formEntries(form: FormData) {
  return Promise.all(
    [...form].map(async ([key, value]) =>
      typeof value === 'string'
        ? { key, value, type: 'string' }
        : {
            key,
            value: await base64(value),
            type: 'base64File',
            contentType: value.type,
            fileName: value.name,
          },
    ),
  )
}

function aborted(signal: AbortSignal) {
  return new Promise<never>((_, reject) => {
    signal.addEventListener('abort', () => reject(signal.reason), { once: true })
  })
}
