import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../../tests/render.tsx'
import type { PdfOrder } from '../pdf/worker.ts'
import PdfPreviewScreen from './PdfPreviewScreen.tsx'

/** Answers when it is told to. */
class SlowWorker {
  /**
   * In order of creation, so the index tells the build: 0 is the one started on opening, and each
   * turn or retry adds one.
   */
  static all: SlowWorker[] = []
  onmessage?: (event: { data: unknown }) => void
  onerror?: (event: { message: string }) => void
  isEnded = false
  order: PdfOrder | undefined
  constructor() {
    SlowWorker.all.push(this)
  }
  postMessage(order: PdfOrder) {
    this.order = order
  }
  terminate() {
    this.isEnded = true
  }
  /**
   * Pages first, then the file, which makes the model end the worker. Place 0 replaces whatever
   * pages were there.
   */
  answer() {
    const text = { text: 'Fern', x: 0, y: 20, width: 30, size: 12, color: '#000', font: 0, medium: false }
    this.onmessage?.({ data: { pages: [[text]], place: 0 } })
    this.onmessage?.({ data: { file: new Blob(['%PDF'], { type: 'application/pdf' }) } })
  }
}

const button = (name: string) => page.getByRole('button', { name })

beforeEach(async () => {
  SlowWorker.all = []
  // Has to come before the render, because the screen creates its worker as soon as it is mounted.
  vi.stubGlobal('Worker', SlowWorker)
  await render(<PdfPreviewScreen document={{ kind: 'codeAllPlants', plants: [] }} />)
})

test('of two quick turns the last one counts', async () => {
  SlowWorker.all[0]!.answer()
  await button('Rotate page').click()
  await button('Rotate page').click()
  // The first build is skipped; it was answered before the turns.
  const [, turned, upright] = SlowWorker.all
  expect([turned!.isEnded, upright!.isEnded]).toEqual([true, false])
  expect(turned!.order!.size.width).toBeGreaterThan(turned!.order!.size.height)
  expect(upright!.order!.size.width).toBeLessThan(upright!.order!.size.height)
  // What was there stays until then.
  await expect.element(page.getByText('Fern')).toBeVisible()
})

test('a document that can’t be made can be asked for again', async () => {
  SlowWorker.all[0]!.onerror?.({ message: 'no font' })
  await expect.element(page.getByRole('alert')).toBeVisible()
  await page.getByRole('alert').getByRole('button').first().click()
  SlowWorker.all[1]!.answer()
  await expect.element(page.getByText('Fern')).toBeVisible()
})

test('a file that is asked for before it is written is sent once it is', async () => {
  const share = vi.fn<(data: ShareData) => Promise<void>>(async () => {})
  Object.defineProperty(navigator, 'share', { value: share, configurable: true })
  await button('Share').click()
  // The model still waits for its file, so nothing can have been shared yet.
  expect(share).not.toHaveBeenCalled()
  SlowWorker.all[0]!.answer()
  await expect
    .poll(() => share.mock.calls[0]?.[0]?.files?.[0]?.name)
    .toMatch(/^QR codes \d\d\.\d\d\.\d{4}\.pdf$/)
})
