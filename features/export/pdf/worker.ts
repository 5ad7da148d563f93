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

/** The pages as they become ready, then the file. */
export type PdfAnswer = { pages: Draw[][]; isComplete: boolean } | { file: Blob }

/** So many are seen at once at most: the others come together. */
const firstPages = 4

self.onmessage = async ({ data }: MessageEvent<PdfOrder>) => {
  const answer = (message: PdfAnswer) => self.postMessage(message)
  const { title, elements, foot, size } = data
  try {
    const fonts = await loadFonts(JSON.stringify([elements, foot]))
    const writer = new PdfWriter(fonts, title)
    const pages: Draw[][] = []
    for (const page of layout(elements, foot, size, new Texts(fonts, writer.measure))) {
      pages.push(page)
      if (pages.length === firstPages) answer({ pages, isComplete: false })
    }
    answer({ pages, isComplete: true })
    answer({ file: await writer.write(pages, size) })
  } catch (error) {
    // A worker tells only of what isn't within a promise.
    setTimeout(() => {
      throw error
    })
  }
}
