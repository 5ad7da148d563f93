import { encodeJpeg } from '../platform/encodeJpeg.ts'
import { loadPhotoBytes } from '../services/uploads.ts'
import { median } from './median.ts'

const photo = await (await fetch('/photo.jpeg')).blob()
const ratio = await median(7, async () => {
  const ready = await time(() => loadPhotoBytes(photo))
  return ready / (await time(() => encodeJpeg(photo, { longest: 1920, quality: 85 })))
})
document.querySelector('output')!.textContent = ratio.toFixed(2)

async function time(work: () => Promise<unknown>) {
  const start = performance.now()
  await work()
  return performance.now() - start
}
