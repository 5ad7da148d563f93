/*
 * Compares, pixel by pixel, what the editor shows in the browser with what it should look like:
 * with the photo from renderEdit(), with a text once it is no longer typed, and with a line once
 * it has ended. The tests share one photo and one crop; show() puts an edit on the page and
 * returns its model, and seenPixels() reads the screen back. Changes to the model run inside
 * flushSync(), so that React has put them on the page before the next screenshot. The last test
 * clicks through the whole screen instead.
 */
import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import { loadPicture, renderEdit } from './drawEdit.ts'
import { EditorCanvas } from './EditorCanvas.tsx'
import {
  brushTypes,
  unedited,
  type FontFamilyType,
  type PhotoEditorSnapshot,
  type PhotoLayer,
  type TextLayer,
} from './photoEdit.ts'
import { PhotoEditorModel, plainText } from './PhotoEditorModel.ts'
import PhotoEditorScreen from './PhotoEditorScreen.tsx'
import { fontOptions } from './textLayout.ts'

/** Its colours change everywhere, so that nothing can lie in a wrong place unseen. */
async function drawPicture(width: number, height: number): Promise<Blob> {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')!
  for (let x = 0; x < width; x += 10)
    for (let y = 0; y < height; y += 10) {
      // The hue runs with x and y. As both are multiples of 10, the lightness is 50% where both
      // are odd tens and 30% elsewhere: at x = 50 and y = 30 the hue is 110 and 1500 % 40 = 20
      // makes it 50%.
      context.fillStyle = `hsl(${x + 2 * y} 60% ${30 + ((x * y) % 40)}%)`
      context.fillRect(x, y, 10, 10)
    }
  return canvas.convertToBlob()
}

const picture = await drawPicture(300, 200)
await loadPicture(picture)
/**
 * The crop below takes 490 − 100 = 390 by 350 − 50 = 300 of its pixels, the size that
 * largestDifference() demands.
 */
const photo = await createImageBitmap(await drawPicture(800, 700))
/** As many pixels as the screen has for them. */
const cropRect = { left: 100 / 800, top: 50 / 700, right: 490 / 800, bottom: 350 / 700 }

/**
 * The position is a share of the whole photo, not of the crop: 295 − 100 = 195 and 200 − 50 = 150
 * are half of 390 and 300, so the text stands in the middle of what is shown.
 */
const text: TextLayer = {
  id: 1,
  type: 'text',
  text: 'three years!',
  position: { x: 295 / 800, y: 200 / 700 },
  scale: 1,
  rotation: 0,
  ...plainText,
  color: '#EEC642',
  fontFamily: 'caveat',
}

async function show(edit: PhotoEditorSnapshot) {
  const model = new PhotoEditorModel(photo, edit)
  await render(
    <div className="absolute inset-0 grid">
      <EditorCanvas photo={photo} model={model} />
    </div>,
  )
  return model
}

/** What the screen shows of the photo. */
async function seenPixels() {
  const element = page.elementLocator(document.querySelector('[data-canvas]')!)
  const base64 = await page.screenshot({ element, base64: true, save: false })
  // atob() gives one character for each byte, so their codes are the bytes of the image file.
  const bitmap = await createImageBitmap(
    new Blob([Uint8Array.from(atob(base64), sign => sign.charCodeAt(0))]),
  )
  const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!
  context.drawImage(bitmap, 0, 0)
  return context.getImageData(0, 0, bitmap.width, bitmap.height)
}

/** How far the two are apart at most, of 255, but for the corners, which are round on the screen. */
function largestDifference(a: ImageData, b: ImageData): number {
  const { width, height } = a
  // With another width the same index would mean another pixel, so the size is checked before any
  // colour.
  for (const one of [a, b]) expect([one.width, one.height]).toEqual([390, 300])
  let largest = 0
  for (let at = 0; at < a.data.length; at++) {
    // A pixel has four values: index 1564 is pixel 391, which lies at x = 1, y = 1.
    const [x, y] = [(at >> 2) % width, Math.floor((at >> 2) / width)]
    // Both distances must be small, so only the four corner squares are left out; the edges
    // between them are compared.
    if (Math.min(x, width - 1 - x) < 14 && Math.min(y, height - 1 - y) < 14) continue
    largest = Math.max(largest, Math.abs(a.data[at]! - b.data[at]!))
  }
  return largest
}

/** The browser rounds once more when it lays one canvas on another. */
const rounding = 5

const wave = (y: number) => Array.from({ length: 20 }, (_, x) => ({ x: 0.2 + x / 50, y: y + (x % 4) / 50 }))

test.each(['filters', 'draw'] as const)(
  'the finished photo is what was seen, pixel by pixel: %s',
  async tab => {
    // Layer 5 comes before layer 4, so the order from back to front differs from that of the ids,
    // by which the canvas sorts its elements.
    const edit: PhotoEditorSnapshot = {
      filter: 'sunset',
      filterIntensity: 0.6,
      cropAspect: 'free',
      cropRect,
      strokes: (['pen', 'marker', 'neon', 'eraser'] as const).map((brush, index) => ({
        brush,
        color: '#D84E4E',
        width: 0.01,
        points: wave(0.1 + index / 15),
      })),
      layers: [
        text,
        {
          ...text,
          id: 2,
          text: 'so\n\nlong ago',
          position: { x: 0.3, y: 0.4 },
          rotation: 0.3,
          italic: true,
          underline: true,
          background: 'solid',
        },
        { id: 3, type: 'sticker', text: '🌿', position: { x: 0.5, y: 0.2 }, scale: 1.3, rotation: 0 },
        // Beside the part that was kept.
        { id: 5, type: 'sticker', text: '🌿', position: { x: 0.9, y: 0.9 }, scale: 1, rotation: 0 },
        { id: 4, type: 'image', picture, position: { x: 0.2, y: 0.2 }, scale: 0.7, rotation: -0.2 },
      ],
    }
    const finished = await renderEdit(photo, edit)
    const model = await show(edit)
    // With 'draw' the strokes are shown by other components than with 'filters', and both must
    // give the finished pixels.
    flushSync(() => model.selectEditorTool(tab))
    const pixels = finished.getContext('2d')!.getImageData(0, 0, finished.width, finished.height)
    expect(largestDifference(await seenPixels(), pixels)).toBeLessThan(rounding)
  },
)

test.each<[string, Partial<TextLayer>]>([
  ['a blank line', { text: 'three\n\nyears ', align: 'right' }],
  ['emoji', { text: 'a 🌿 for you 💚' }],
  ['underlined on a plate', { text: 'three years', underline: true, background: 'solid' }],
  ['a word too long', { text: 'Donaudampfschifffahrtsgesellschaft', uppercase: true }],
  ['from right to left', { text: 'שלוש שנים!', align: 'left' }],
  ...(Object.keys(fontOptions) as FontFamilyType[]).map((fontFamily): [string, Partial<TextLayer>] => [
    `wrapped, in ${fontFamily}`,
    { fontFamily, text: 'It has been with us for three years and still grows' },
  ]),
])('a text that is typed looks as it will be drawn: %s', async (_, changes) => {
  // A unit is a pixel, and what is typed stands on whole ones.
  const scale = 1600 / 3 / 390
  const model = await show({ ...unedited, cropRect, layers: [{ ...text, scale, ...changes }] })
  // The layer is selected first, because editSelectedText() is given no id.
  flushSync(() => {
    model.selectTextLayer(1)
    model.editSelectedText()
  })
  // Waited for once the text is on the page, so that a font it has just asked for is there before
  // the first screenshot.
  await document.fonts.ready
  const tools = document.head.appendChild(document.createElement('style'))
  tools.textContent = '[data-canvas] :is(svg, button, button *) { visibility: hidden }'
  const typed = await seenPixels()
  flushSync(() => model.selectEditorTool('filters'))
  const drawn = await seenPixels()
  tools.remove()
  expect(largestDifference(typed, drawn)).toBeLessThan(rounding)
})

test.each(brushTypes)('a long line looks the same while it is drawn and then: %s', async brush => {
  // A line is there already, so that the eraser has something to take away.
  const model = await show({
    ...unedited,
    cropRect,
    strokes: [{ brush: 'pen', color: '#D84E4E', width: 0.05, points: wave(0.2) }],
  })
  const pointAt = (step: number) => ({ x: 0.5 + Math.sin(step / 5) / 3, y: 0.5 + Math.cos(step / 7) / 3 })
  flushSync(() => {
    model.selectEditorTool('draw')
    model.setBrushType(brush)
    model.startStroke(pointAt(0))
  })
  // Each point is flushed alone, so the line grows in 199 steps as it would under a finger.
  for (let step = 1; step < 200; step++) flushSync(() => model.extendStroke([pointAt(step)]))
  const unfinished = await seenPixels()
  flushSync(() => model.endStroke())
  const { data } = await seenPixels()
  // Edges are smoothed in another way for each part that is drawn.
  const others = data.filter((value, at) => Math.abs(value - unfinished.data[at]!) > 40)
  // 390 by 300 pixels have 468,000 values, so fewer than 468 of them may be more than 40 apart.
  expect(others.length / data.length).toBeLessThan(0.001)
})

test('a layer larger than the photo leaves every tool within reach', async () => {
  const place = { position: { x: 0.5, y: 0.5 }, rotation: 0 }
  const layers: PhotoLayer[] = [
    { ...place, id: 1, type: 'sticker', text: '🌿', scale: 6 },
    { ...text, ...place, id: 2, text: 'three years!\n'.repeat(20) },
  ]
  const close = vi.fn()
  await render(
    <PhotoEditorScreen
      photo={picture}
      decoded={photo}
      snapshot={{ ...unedited, layers }}
      name="auto"
      close={close}
    />,
  )
  // A button covered by one of the two layers could not be clicked.
  for (const name of ['Text', 'Edit', 'Apply', 'Stickers', 'Crop', 'Draw', 'Done'])
    await page.getByRole('button', { name, exact: true }).click()
  await expect.poll(() => close).toHaveBeenCalledOnce()
})
