import { join } from 'node:path'
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { openBenchPage } from './page.ts'
import type { Row } from './run.ts'

/**
 * A grid of 5,000 plants, each with a picture of its own, thrown down on a slow phone: bare tiles, and the
 * collection as the app shows it.
 */
export async function measureGrid(): Promise<Row[]> {
  await using site = await openBenchPage('grid.html', folder =>
    sharp('lib/Resources/Images/JPEG/my_plant1.jpeg')
      .resize(480, 480, { fit: 'inside' })
      .toFile(join(folder, 'plant.jpeg')),
  )
  const { page, address } = site
  const slow = await page.context().newCDPSession(page)
  await slow.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.locator('[data-tile]').first().waitFor()
  const ratio = await page.evaluate(tilesPerVisibleTile)
  // By turns, since other work on the machine comes and goes.
  let [bare, collection] = [0, 0]
  for (let turn = 0; turn < turns; turn++) {
    bare += (await lateFrames(page, address)) / turns
    collection += (await lateFrames(page, `${address}?collection`)) / turns
  }
  return [
    {
      what: '5,000 tiles, scrolled on a processor slowed 4 times: frames later than 33 ms',
      measured: percent(bare),
      reach: 'at most 1 %',
    },
    { what: 'Tiles in the page / visible ones', measured: ratio.toFixed(1), reach: 'at most 2' },
    {
      what: 'The same with the tiles of the collection',
      measured: percent(collection),
      // The bare ones may have 1 %, and on a quick machine they have none.
      reach: `at most 1.3 times as many: ${percent(Math.max(bare, 0.01) * 1.3)}`,
    },
  ]
}

const turns = 5

const percent = (share: number) => `${(share * 100).toFixed(1)} %`

async function lateFrames(page: Page, address: string) {
  await page.goto(address)
  await page.locator('[data-tile]').first().waitFor()
  return page.evaluate(throwDown)
}

/** In the middle of the list, once it has come to rest. */
async function tilesPerVisibleTile() {
  const area = document.querySelector('[data-tile]')!.closest('.overflow-y-auto')!
  area.scrollTop = area.scrollHeight / 2
  await new Promise(resolve => setTimeout(resolve, 1000))
  const tiles = [...document.querySelectorAll('[data-tile]')].map(tile => tile.getBoundingClientRect())
  const visible = tiles.filter(({ top, bottom }) => bottom > 0 && top < innerHeight)
  area.scrollTop = 0
  return tiles.length / visible.length
}

/** 8,000 pixels a second, the fastest throw that a phone knows, for 4 seconds. */
async function throwDown() {
  const area = document.querySelector('[data-tile]')!.closest('.overflow-y-auto')!
  const nextFrame = () => new Promise<number>(requestAnimationFrame)
  let [frames, late] = [0, 0]
  const start = await nextFrame()
  for (let before = start; before < start + 4000; frames++) {
    const now = await nextFrame()
    if (now - before > 34) late++
    area.scrollTop += (now - before) * 8
    before = now
  }
  return late / frames
}
