import { join } from 'node:path'
import type { CDPSession, Page } from 'playwright-core'
import sharp from 'sharp'
import { openBenchPage } from './page.ts'
import type { Row } from './run.ts'
import { lateFrames, percent } from './scroll.ts'

/** 500 posts with their photos, thrown down on a slow phone: as bare rows, and as the community sees them. */
export async function measureFeed(): Promise<Row[]> {
  await using site = await openBenchPage('feed.html', async folder => {
    const photo = sharp('lib/Resources/Images/JPEG/my_plant1.jpeg')
    await photo.clone().resize(1080, 1440).toFile(join(folder, 'photo.jpeg'))
    await photo.clone().resize(480, 640).toFile(join(folder, 'small.jpeg'))
  })
  const { page, address } = site
  const browser = await page.context().newCDPSession(page)
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const [bare, cards] = await lateFrames(page, [address, `${address}?cards`], 'article', 5)
  const growth = await memoryGrowth(page, browser)
  return [
    {
      what: '500 posts, scrolled on a processor slowed 4 times: frames later than 33 ms',
      measured: percent(cards),
      reach: `at most 1.3 times as many as bare rows: ${percent(Math.max(bare, 0.01) * 1.3)}`,
    },
    {
      what: 'Memory and elements after all 500 posts / after the first 50',
      measured: growth.map(ratio => ratio.toFixed(2)).join(' and '),
      reach: 'at most 1.2',
    },
  ]
}

/** From one post to the next, down to the given share of the feed. */
const scrollTo = (page: Page, share: number) =>
  page.evaluate(async share => {
    const area = document.querySelector('article')!.closest('.overflow-y-auto')!
    while (area.scrollTop < area.scrollHeight * share - area.clientHeight - 1) {
      area.scrollTop += area.clientHeight
      await new Promise(requestAnimationFrame)
    }
  }, share)

async function memoryGrowth(page: Page, browser: CDPSession) {
  const measure = async (share: number) => {
    await scrollTo(page, share)
    await page.waitForTimeout(1000)
    await browser.send('HeapProfiler.collectGarbage')
    const { usedSize } = await browser.send('Runtime.getHeapUsage')
    return [usedSize, await page.evaluate(() => document.querySelectorAll('*').length)]
  }
  const [heap, elements] = await measure(0.1)
  const [heapAfter, elementsAfter] = await measure(1)
  return [heapAfter! / heap!, elementsAfter! / elements!]
}
