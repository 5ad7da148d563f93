import { join } from 'node:path'
import sharp from 'sharp'
import { openBenchPage } from './page.ts'
import type { Row } from './run.ts'

/** A photo of 12 megapixels, with the grain of a phone's camera. */
export async function addLargePhoto(folder: string): Promise<void> {
  const size = { width: 3000, height: 4000 }
  const noise = { type: 'gaussian', mean: 128, sigma: 12 } as const
  const grain = await sharp({ create: { ...size, channels: 3, background: 'gray', noise } })
    .png()
    .toBuffer()
  await sharp('lib/Resources/Images/JPEG/my_plant1.jpeg')
    .resize({ ...size, fit: 'cover' })
    .composite([{ input: grain, blend: 'soft-light' }])
    .jpeg({ quality: 92 })
    .toFile(join(folder, 'photo.jpeg'))
}

/** How long it takes to make it small enough to be sent. */
export async function measurePhoto(): Promise<Row[]> {
  await using site = await openBenchPage('photo.html', addLargePhoto)
  const ratio = await site.page.locator('output:not(:empty)').textContent({ timeout: 120_000 })
  return [
    {
      what: 'a photo of 12 megapixels made ready to send / decoded and encoded once',
      measured: ratio!,
      reach: 'at most 1.5',
    },
  ]
}
