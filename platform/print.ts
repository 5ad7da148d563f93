import { download, lendFile } from './outgoing.ts'
import { isPhone } from './phone.ts'

/** Asks how to print a PDF document. A browser that can't show one downloads it. */
export async function printPdf(document: File): Promise<void> {
  if (isPhone) {
    const { Printer } = await import('@capgo/capacitor-printer')
    // An iPhone looks for the file under its address, in which blanks and most letters have another form.
    const path = await lendFile(new File([document], 'document.pdf'))
    return Printer.printPdf({ name: document.name, path })
  }
  if (navigator.pdfViewerEnabled) await printInFrame(document)
  else download(document)
}

let last: HTMLIFrameElement | undefined

/**
 * Nothing tells when the dialog was closed, and it needs the frame: so that goes with the next one. A frame that isn't
 * drawn at all would print nothing.
 */
async function printInFrame(file: File) {
  if (last) {
    URL.revokeObjectURL(last.src)
    last.remove()
  }
  const frame = (last = document.createElement('iframe'))
  frame.className = 'invisible fixed size-0'
  frame.src = URL.createObjectURL(file)
  const loaded = new Promise(resolve => (frame.onload = resolve))
  document.body.append(frame)
  await loaded
  frame.contentWindow!.print()
}
