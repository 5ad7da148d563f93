import { strFromU8, strToU8, unzipSync, zipSync } from 'fflate'
import { when } from 'mobx'
import type { Plant } from '../model/plant.ts'
import { PdfPreviewModel } from '../features/export/documents/PdfPreviewModel.ts'
import { collectionWorkbook } from '../features/export/documents/workbook.ts'
import { pdfElements, plantColumns, type PdfDocument } from '../features/export/pdf/document.ts'
import { loadTranslations } from '../ui/texts/texts.ts'
import { median } from './median.ts'

const names = [
  'Monstera',
  'กล้วยไม้สกุลหวาย',
  '花叶龟背竹',
  '몬스테라 알보',
  'Trầu bà lá xẻ',
  'Фикус Бенджамина 🌱',
]
const words =
  'water again when the soil is dry to the second knuckle she likes the east window and hates the draught from the door поливать реже зимой'.split(
    ' ',
  )
const plants = (count: number): Plant[] =>
  Array.from({ length: count }, (_, index) => ({
    plant_id: index,
    name: `${names[index % names.length]} ${index}`,
    variety: names[(index + 1) % names.length],
    price_purchase: index,
    date_purchase: 1_700_000_000 + index * 86_400,
    note: Array.from(
      { length: 20 + (index % 60) },
      (_, word) => words[(index * 7 + word * 13) % words.length],
    ).join(' '),
    photos: [{ photo_url_small: `/photo${index % 20}.jpeg?${index}` }],
  }))

await loadTranslations('en')
const document: PdfDocument = { kind: 'allPlantsClassic', plants: plants(1000), columns: plantColumns }

/** How long the page could not answer a finger. */
async function longestPause(work: Promise<unknown>) {
  let longest = 0
  let last = performance.now()
  const clock = setInterval(() => {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
  })
  await work
  clearInterval(clock)
  return longest
}

async function measureDocument() {
  const model = new PdfPreviewModel(document)
  const start = performance.now()
  const since = () => performance.now() - start
  const build = async () => {
    model.start()
    await when(() => model.pages.length > 0)
    const firstPages = since()
    await model.getFile()
    return { firstPages, whole: since() }
  }
  const building = build()
  const pause = await longestPause(building)
  return { ...(await building), pause }
}

/** Alone, for its memory. */
if (location.search === '?once') {
  await measureDocument()
  tell('done')
} else await compare()

function tell(text: string) {
  globalThis.document.querySelector('output')!.textContent = text
}

async function compare() {
  const writer = new Worker(new URL('./exportWorker.ts', import.meta.url), { type: 'module' })
  const writeFinishedPages = () =>
    new Promise<number>(resolve => {
      writer.onmessage = ({ data }) => resolve(data)
      writer.postMessage(pdfElements(document, { width: 595.28, height: 841.89 }))
    })

  const pauses: number[] = []
  const shares: number[] = []
  const documentRatio = await median(3, async () => {
    const { firstPages, whole, pause } = await measureDocument()
    pauses.push(pause)
    shares.push(firstPages / whole)
    return whole / (await writeFinishedPages())
  })
  writer.terminate()

  const many = plants(2000)
  const workbookRatio = await median(31, async () => {
    const start = performance.now()
    const file = collectionWorkbook(many, plantColumns, 'EUR')
    const made = performance.now() - start
    const sheet = unzipSync(new Uint8Array(await file.arrayBuffer()))['xl/worksheets/sheet1.xml']!
    const text = strFromU8(sheet)
    if (!text.includes('1999')) throw new Error('no plants')
    const again = performance.now()
    zipSync({ text: strToU8(text) })
    return made / (performance.now() - again)
  })

  tell(
    JSON.stringify({
      documentRatio,
      workbookRatio,
      // The first run also compiles the code.
      firstPages: Math.max(...shares.slice(1)),
      pause: Math.max(...pauses.slice(1)),
    }),
  )
}
