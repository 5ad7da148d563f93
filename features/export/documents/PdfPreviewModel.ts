import { makeAutoObservable, observableRef, when } from 'mobx'
import { unixToDateText, nowUnixSeconds } from '../../../model/dates.ts'
import { fileNameOf, pdfElements, type PdfDocument } from '../pdf/document.ts'
import { scriptFontRules } from '../pdf/fontFiles.ts'
import type { Draw } from '../pdf/layout.ts'
import type { PageSize } from '../pdf/texts.ts'
import type { PdfAnswer } from '../pdf/worker.ts'

const short = 595.28
const long = 841.89

/** The pages and the file of one document. Another thread makes them, each time anew. */
export class PdfPreviewModel {
  /** Those of the last build that brought some stay until the next one does. */
  pages: readonly Draw[][] = []
  size: PageSize = { width: short, height: long }
  isLandscape = false
  /** For the scripts that the device may lack. */
  fontRules = ''
  hasFailed = false

  private readonly document: PdfDocument
  private worker: Worker | undefined = undefined
  private file: File | undefined = undefined

  constructor(document: PdfDocument) {
    this.document = document
    makeAutoObservable<this, 'document' | 'worker' | 'file'>(this, {
      pages: observableRef,
      document: false,
      worker: false,
      file: observableRef,
    })
  }

  /** When the page comes into view. What was finished then stays. */
  start(): void {
    if (!this.file && !this.hasFailed) this.build()
  }

  stop(): void {
    this.worker?.terminate()
  }

  build(): void {
    // An older build would bring its pages later.
    this.stop()
    this.file = undefined
    this.hasFailed = false
    const size = this.isLandscape ? { width: long, height: short } : { width: short, height: long }
    const worker = new Worker(new URL('../pdf/worker.ts', import.meta.url), { type: 'module' })
    this.worker = worker
    worker.onmessage = ({ data }: MessageEvent<PdfAnswer>) => {
      if ('file' in data) this.finish(data.file)
      else this.show(data.pages, data.place, size)
    }
    worker.onerror = event => {
      console.log(`❌ PDF: ${event.message}`)
      this.fail()
    }
    const order = pdfElements(this.document, size)
    this.fontRules = scriptFontRules(JSON.stringify(order.elements))
    worker.postMessage(order)
  }

  turn(): void {
    this.isLandscape = !this.isLandscape
    this.build()
  }

  /** To be sent or printed, once it is written. */
  async getFile(): Promise<File | undefined> {
    await when(() => this.file !== undefined || this.hasFailed)
    return this.file
  }

  private show(pages: Draw[][], place: number, size: PageSize) {
    this.pages = [...this.pages.slice(0, place), ...pages]
    this.size = size
  }

  private finish(content: Blob) {
    this.stop()
    const name = `${fileNameOf(this.document)} ${unixToDateText(nowUnixSeconds())}.pdf`
    this.file = new File([content], name, { type: content.type })
  }

  private fail() {
    this.stop()
    this.hasFailed = true
  }
}
