import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { openBenchPage } from './page.ts'
import type { Row } from './run.ts'

/** A large collection with photos and notes, as a document and as a spreadsheet. */
export async function measureExport(): Promise<Row[]> {
  await using site = await openBenchPage('export.html', async folder => {
    for (let index = 0; index < 20; index++)
      await sharp('lib/Resources/Images/JPEG/my_plant1.jpeg')
        .resize({ width: 480, height: 600, fit: 'cover' })
        .modulate({ hue: index * 18 })
        .jpeg()
        .toFile(join(folder, `photo${index}.jpeg`))
  })
  const output = () => site.page.locator('output:not(:empty)').textContent({ timeout: 300_000 })
  const text = await output()
  await site.page.goto('about:blank')
  const memory = await growthOf(site.page, async () => {
    await site.page.goto(`${site.address}?once`)
    await output()
  })
  const { documentRatio, workbookRatio, firstPages, pause } = JSON.parse(text!) as Record<string, number>
  return [
    {
      what: '1 000 plants as a document / the same writer fed with finished pages',
      measured: documentRatio!.toFixed(2),
      reach: 'at most 1.5',
    },
    {
      what: 'its first pages / the whole document',
      measured: firstPages!.toFixed(2),
      reach: 'at most 0.33',
    },
    {
      what: 'the page stands still meanwhile',
      measured: `${Math.round(pause!)} ms`,
      reach: 'at most 100 ms',
    },
    { what: 'memory that it takes', measured: `${memory} MB`, reach: 'at most 300 MB' },
    {
      what: 'a workbook of 2 000 rows / the bare compression of its text',
      measured: workbookRatio!.toFixed(2),
      reach: 'at most 1.5',
    },
  ]
}

/** How many megabytes the page takes more at most while something runs, with all its threads. Only Linux tells. */
async function growthOf(page: Page, action: () => Promise<unknown>): Promise<number> {
  const session = await page.context().browser()!.newBrowserCDPSession()
  const { processInfo } = await session.send('SystemInfo.getProcessInfo')
  const renderers = processInfo.filter(({ type }) => type === 'renderer')
  const taken = () => renderers.reduce((sum, { id }) => sum + megabytesOf(id), 0)
  const before = taken()
  let most = before
  const clock = setInterval(() => (most = Math.max(most, taken())), 50)
  await action()
  clearInterval(clock)
  return Math.round(most - before)
}

function megabytesOf(process: number): number {
  const status = readFileSync(`/proc/${process}/status`, 'utf8')
  return Number(/RssAnon:\s+(\d+)/.exec(status)![1]) / 1024
}
