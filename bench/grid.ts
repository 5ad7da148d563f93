import { join } from 'node:path'
import sharp from 'sharp'
import { openBenchPage } from './page.ts'
import type { Row } from './run.ts'
import { lateFrames, percent } from './scroll.ts'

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
  const [bare, collection] = await lateFrames(page, [address, `${address}?collection`], '[data-tile]', 5)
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
