import { loadFonts } from './fonts.ts'
import { layout, type Draw, type Element } from './layout.ts'
import { Texts, type PageSize } from './texts.ts'
import { PdfWriter } from './writer.ts'

export interface PdfOrder {
  title: string
  elements: Element[]
  foot: Element
  size: PageSize
}

/** Some pages after the other, the first of them by its place, then the file. */
export type PdfAnswer = { pages: Draw[][]; place: number } | { file: Blob }

/** More at a time would hold up the page that receives them. */
const together = 8

self.onmessage = async ({ data }: MessageEvent<PdfOrder>) => {
  const answer = (message: PdfAnswer) => self.postMessage(message)
  const { title, elements, foot, size } = data
  try {
    const fonts = await loadFonts(JSON.stringify([elements, foot]))
    const writer = new PdfWriter(fonts, title)
    const pages: Draw[][] = []
    const send = (place: number) => answer({ pages: pages.slice(place), place })
    for (const page of layout(elements, foot, size, new Texts(fonts, writer.measure))) {
      pages.push(page)
      if (pages.length % together === 0) send(pages.length - together)
    }
    if (pages.length % together > 0) send(pages.length - (pages.length % together))
    answer({ file: await writer.write(pages, size) })
  } catch (error) {
    // A worker tells only of what isn't within a promise.
    setTimeout(() => {
      throw error
    })
  }
}
