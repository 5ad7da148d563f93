import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { build, preview } from 'vite'
import { openBrowser, phone } from '../tests/app.ts'
import type { Row } from './run.ts'

/** A grid of 5,000 plants, each with a picture of its own, thrown from top to bottom on a slow phone. */
export async function measureGrid(): Promise<Row[]> {
  const folder = await mkdtemp(join(tmpdir(), 'frondaria-grid-'))
  const shared = { root: 'bench', configFile: 'vite.config.ts', logLevel: 'warn' } as const
  await build({
    ...shared,
    build: { outDir: folder, emptyOutDir: false, rolldownOptions: { input: 'bench/grid.html' } },
  })
  await sharp('lib/Resources/Images/JPEG/my_plant1.jpeg')
    .resize(480, 480, { fit: 'inside' })
    .toFile(join(folder, 'plant.jpeg'))
  const server = await preview({ ...shared, build: { outDir: folder }, preview: { port: 0 } })
  const browser = await openBrowser()
  try {
    const page = await browser.newPage(phone)
    await page.goto(new URL('grid.html', server.resolvedUrls!.local[0]).href)
    await page.locator('[data-tile]').first().waitFor()
    const slow = await page.context().newCDPSession(page)
    await slow.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    const ratio = await page.evaluate(tilesPerVisibleTile)
    const { frames, late } = await page.evaluate(throwToTheEnd)
    return [
      {
        what: '5,000 tiles, scrolled on a processor slowed 4 times: frames later than 33 ms',
        measured: `${((late / frames) * 100).toFixed(1)} % of ${frames}`,
        reach: 'at most 1 %',
      },
      { what: 'Tiles in the page / visible ones', measured: ratio.toFixed(1), reach: 'at most 2' },
    ]
  } finally {
    await browser.close()
    await server.close()
    await rm(folder, { recursive: true })
  }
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

/** 8,000 pixels a second, the fastest throw that a phone knows. */
async function throwToTheEnd() {
  const area = document.querySelector('[data-tile]')!.closest('.overflow-y-auto')!
  const nextFrame = () => new Promise<number>(requestAnimationFrame)
  let [frames, late] = [0, 0]
  let before = await nextFrame()
  while (area.scrollTop + area.clientHeight < area.scrollHeight - 1) {
    const now = await nextFrame()
    frames++
    if (now - before > 34) late++
    area.scrollTop += (now - before) * 8
    before = now
  }
  return { frames, late }
}
