import { encodeJpeg, type JpegSize } from './encodeJpeg.ts'

/**
 * As a JPEG: upright, without its metadata, and no larger than asked for. Nothing when it can't be read. Photos are
 * large, so another thread draws them, unless the browser can't.
 */
export const toJpeg = (picture: Blob, size: JpegSize): Promise<Blob | undefined> =>
  encodeAside(picture, size)
    .catch(() => encodeJpeg(picture, size))
    .catch(() => undefined)

interface Answer {
  id: number
  jpeg?: Blob
}

const waiting = new Map<number, PromiseWithResolvers<Blob>>()
let worker: Worker | undefined
let lastId = 0

async function encodeAside(picture: Blob, size: JpegSize) {
  worker ??= startWorker()
  const answer = Promise.withResolvers<Blob>()
  waiting.set(++lastId, answer)
  worker.postMessage({ id: lastId, picture, size })
  return answer.promise
}

function startWorker() {
  const started = new Worker(new URL('./jpegWorker.ts', import.meta.url), { type: 'module' })
  started.onmessage = ({ data: { id, jpeg } }: MessageEvent<Answer>) => {
    const answer = waiting.get(id)!
    waiting.delete(id)
    if (jpeg) answer.resolve(jpeg)
    else answer.reject(new Error('not drawn'))
  }
  started.onerror = () => {
    worker = undefined
    for (const answer of waiting.values()) answer.reject(new Error('no worker'))
    waiting.clear()
  }
  return started
}
