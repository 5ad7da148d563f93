import { isObject, type Reader } from '../model/record.ts'
import { toJpeg } from '../platform/jpeg.ts'
import { randomText } from '../platform/random.ts'
import { rememberImage } from './images.ts'
import { call, type ApiFailure, type ApiResult } from './network/call.ts'

/** The backend takes more, but a phone's connection is slow. */
const largest = 800 * 1024

/** Small enough to be sent. What can't be made smaller stays as it is. */
export async function loadPhotoBytes(photo: Blob): Promise<Blob> {
  if (photo.type === 'image/jpeg' && photo.size <= largest) return photo
  let ready: Blob | undefined
  for (let quality = 85; quality >= 35; quality -= 10) {
    ready = (await toJpeg(photo, { longest: 1920, quality })) ?? ready
    if (!ready || ready.size <= largest) break
  }
  return ready ?? photo
}

const keys = new WeakMap<Blob, string>()

/** Tells a photo from all others, in drafts and in all repeats of its upload. */
export function photoKey(photo: Blob): string {
  const key = keys.get(photo) ?? randomText()
  keys.set(photo, key)
  return key
}

/** A photo that comes back from a draft is still the same. */
export function restorePhotoKey(photo: Blob, key: string): void {
  keys.set(photo, key)
}

interface PhotoAddresses {
  photo_url?: string | undefined
  photo_url_small?: string | undefined
}

/** Sends one photo and reads the record that the backend made of it. It shows at once under its new addresses. */
export async function uploadPhoto<T extends PhotoAddresses>(
  name: string,
  photo: Blob,
  {
    method = 'POST',
    path,
    query,
    read,
  }: { method?: 'POST' | 'PUT'; path: string; query?: Record<string, number>; read: Reader<T> },
): Promise<ApiResult<T>> {
  const ready = await loadPhotoBytes(photo)
  const result = await call(name, {
    method,
    path,
    ...(query && { query }),
    body: { photo: ready },
    read: answer => read(isObject(answer) && isObject(answer.photo) ? answer.photo : answer),
    statuses: { 400: 'invalidFile', 403: 'maxPhotosReached' },
    key: photoKey(photo),
    timeout: 35_000,
  })
  if (result.status === 'success') {
    rememberImage(ready, result.data.photo_url, result.data.photo_url_small)
  }
  return result
}

/**
 * Sends photos one after another. One that fails doesn't hold up the others, unless they stand `inOrder` of their
 * arrival, there is no more room, or two in a row got no answer: without a connection each of them would take its full
 * time to fail. `onTurn` hears whose turn it is, from 0.
 */
export async function uploadPhotos<T>(
  photos: readonly Blob[],
  send: (photo: Blob, index: number) => Promise<ApiResult<T>>,
  { inOrder, onTurn }: { inOrder?: boolean | undefined; onTurn?: (index: number) => void } = {},
): Promise<{ sent: T[]; missing: Blob[]; reasons: Set<ApiFailure['status']> }> {
  const sent: T[] = []
  const missing: Blob[] = []
  const reasons = new Set<ApiFailure['status']>()
  let unanswered = 0
  // The caller may take out of its own list what has arrived.
  for (const [index, photo] of [...photos].entries()) {
    const isHeldUp = inOrder && missing.length > 0
    if (!isHeldUp && !reasons.has('maxPhotosReached') && unanswered < 2) {
      onTurn?.(index)
      const result = await send(photo, index)
      if (result.status === 'success') {
        sent.push(result.data)
        unanswered = 0
        continue
      }
      unanswered = result.code === undefined ? unanswered + 1 : 0
      reasons.add(result.status)
    }
    missing.push(photo)
  }
  return { sent, missing, reasons }
}
