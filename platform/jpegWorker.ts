import { encodeJpeg, type JpegSize } from './encodeJpeg.ts'

interface Order {
  id: number
  picture: Blob
  size: JpegSize
}

// One after another: a photo takes some 50 MB while it is drawn.
let last: Promise<unknown> = Promise.resolve()

self.onmessage = ({ data: { id, picture, size } }: MessageEvent<Order>) => {
  last = last.then(async () => {
    const jpeg = await encodeJpeg(picture, size).catch(() => undefined)
    self.postMessage({ id, jpeg })
  })
}
