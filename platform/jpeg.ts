import { encodeJpeg, type JpegSize } from './encodeJpeg.ts'

/** As a JPEG: upright, without its metadata, and no larger than asked for. Nothing when it can't be read. */
export async function toJpeg(picture: Blob, size: JpegSize): Promise<Blob | undefined> {
  try {
    return await (hasCanvasInWorkers ? encodeAside(picture, size) : encodeJpeg(picture, size))
  } catch {
    return undefined
  }
}

const hasCanvasInWorkers = 'OffscreenCanvas' in globalThis && 'Worker' in globalThis

interface Answer {
  id: number
  jpeg?: Blob
}

const waiting = new Map<number, PromiseWithResolvers<Blob>>()
let worker: Worker | undefined
let lastId = 0

/** Photos are large: pages stay smooth while another thread draws them. */
function encodeAside(picture: Blob, size: JpegSize) {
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
    else answer.reject(new Error('not a picture'))
  }
  return started
}
