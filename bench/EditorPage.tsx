import { createRoot } from 'react-dom/client'
import { exportEditedPhoto } from '../features/photo/drawEdit.ts'
import type { PhotoEditorSnapshot } from '../features/photo/photoEdit.ts'
import { plainText } from '../features/photo/PhotoEditorModel.ts'
import PhotoEditorScreen from '../features/photo/PhotoEditorScreen.tsx'
import { encodeJpeg } from '../platform/encodeJpeg.ts'
import { loadTranslations } from '../ui/texts/texts.ts'
import '../ui/theme.css'
import { median } from './median.ts'

const photo = await (await fetch('/photo.jpeg')).blob()
const place = { position: { x: 0.5, y: 0.5 }, scale: 1, rotation: 0 }
const wave = Array.from({ length: 200 }, (_, x) => ({ x: x / 200, y: 0.3 + Math.sin(x / 9) / 20 }))
const snapshot: PhotoEditorSnapshot = {
  filter: 'sunset',
  filterIntensity: 0.7,
  cropRect: { left: 0, top: 0.1, right: 1, bottom: 0.9 },
  cropAspect: 'free',
  strokes: [{ points: wave, color: '#EEC642', width: 0.02, brush: 'neon' }],
  layers: [
    { ...place, id: 1, type: 'sticker', text: '🌿' },
    { ...place, ...plainText, id: 2, type: 'text', text: 'three years!' },
  ],
}

/** How many times longer the finished photo takes than to decode and encode one of its size. */
async function measureExport(): Promise<number> {
  const decoded = await createImageBitmap(photo)
  return median(7, async () => {
    const edited = await time(() => exportEditedPhoto(decoded, snapshot))
    return edited / (await time(() => encodeJpeg(photo, { longest: 1920, quality: 95 })))
  })
}

async function time(work: () => Promise<unknown>) {
  const start = performance.now()
  await work()
  return performance.now() - start
}

let frames: number[] = []
let isCounting = false

Object.assign(window, {
  measureExport,
  startFrames() {
    frames = []
    isCounting = true
    const count = (now: number) => {
      frames.push(now)
      if (isCounting) requestAnimationFrame(count)
    }
    requestAnimationFrame(count)
  },
  /** The share of those that came late. */
  endFrames() {
    isCounting = false
    return frames.filter((now, index) => index > 0 && now - frames[index - 1]! > 34).length / frames.length
  },
})

await loadTranslations('en')
createRoot(document.getElementById('app')!).render(
  <PhotoEditorScreen
    photo={photo}
    decoded={await createImageBitmap(photo)}
    snapshot={snapshot}
    name="auto"
    close={() => {}}
  />,
)
