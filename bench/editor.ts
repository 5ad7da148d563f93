import type { CDPSession, Page } from 'playwright-core'
import { phone } from '../tests/app.ts'
import { openBenchPage } from './page.ts'
import { addLargePhoto } from './photo.ts'
import type { Row } from './run.ts'

type Finger = [x: number, y: number]
type Gesture = (step: number) => Finger[]

/** A photo of 12 megapixels under the fingers, on a slow phone, and how long it takes to be finished. */
export async function measureEditor(): Promise<Row[]> {
  const screen = { ...phone, deviceScaleFactor: 3 }
  await using site = await openBenchPage('editor.html', addLargePhoto, screen)
  const { page } = site
  const text = page.getByRole('button', { name: 'three years!' })
  await text.waitFor()
  const ratio = (await page.evaluate('measureExport()')) as number
  const device = await page.context().newCDPSession(page)
  await device.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  const { x, y, width, height } = (await text.boundingBox())!
  const [left, top] = [x + width / 2, y + height / 2]
  const circle = (step: number, radius: number): Finger => [
    left + radius * Math.sin(step / 15),
    top + radius * (Math.cos(step / 15) - 1),
  ]
  const rows: Row[] = []
  const measure = async (what: string, gesture: Gesture) => {
    const late = await lateFrames(page, device, gesture)
    // Other work on the machine makes frames late too.
    const bare = await lateFrames(page, device, () => [[left, 10]])
    rows.push({
      what: `${what}, on a processor slowed 4 times: frames later than 33 ms`,
      measured: `${percent(late)}, while nothing moves ${percent(bare)}`,
      reach: 'at most 2 %',
    })
  }
  await measure('A text on a photo moved', step => [circle(step, 80)])
  await measure('pinched and turned', step => [[left, top], circle(step, 100 + step / 4)])
  await page.getByRole('button', { name: 'Draw' }).click()
  await page.getByRole('button', { name: 'Neon' }).click()
  await measure('A line drawn', step => [circle(step, 80 + step / 4)])
  await page.getByRole('button', { name: 'Filters' }).click()
  const slider = (await page.getByRole('slider').boundingBox())!
  await measure('The strength of a filter changed', step => [
    [slider.x + slider.width * (0.5 + Math.sin(step / 15) / 2.2), slider.y + slider.height / 2],
  ])
  return [
    ...rows,
    {
      what: 'An edited photo of 12 megapixels finished / one decoded and encoded in that size',
      measured: ratio.toFixed(2),
      reach: 'at most 1.5',
    },
  ]
}

const percent = (share: number) => `${(share * 100).toFixed(1)} %`

async function lateFrames(page: Page, device: CDPSession, gesture: Gesture) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', fingers: Finger[]) =>
    device.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: fingers.map(([x, y], id) => ({ x, y, id })),
    })
  await touch('touchStart', gesture(0))
  await page.evaluate('startFrames()')
  for (let step = 1; step < 300; step++) {
    await touch('touchMove', gesture(step))
    await new Promise(resolve => setTimeout(resolve, 8))
  }
  const late = (await page.evaluate('endFrames()')) as number
  await touch('touchEnd', [])
  return late
}
