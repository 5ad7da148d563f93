import { loadFonts } from '../features/export/pdf/fonts.ts'
import { layout, type Draw } from '../features/export/pdf/layout.ts'
import { Texts } from '../features/export/pdf/texts.ts'
import type { PdfOrder } from '../features/export/pdf/worker.ts'
import { PdfWriter } from '../features/export/pdf/writer.ts'

let pages: Draw[][] | undefined

/** Writes the same document from finished pages, and tells how long that takes. */
self.onmessage = async ({ data: { title, elements, foot, size } }: MessageEvent<PdfOrder>) => {
  const begin = async () => {
    const fonts = await loadFonts(JSON.stringify([elements, foot]))
    return { fonts, writer: new PdfWriter(fonts, title) }
  }
  if (!pages) {
    const { fonts, writer } = await begin()
    pages = [...layout(elements, foot, size, new Texts(fonts, writer.measure))]
  }
  const start = performance.now()
  const { writer } = await begin()
  await writer.write(pages, size)
  self.postMessage(performance.now() - start)
}
