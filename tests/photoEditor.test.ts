import { afterAll, expect, test } from 'vitest'
import { openApp } from './app.ts'
import { findFaults } from './findFaults.ts'

const { page, tap, close } = await openApp()
afterAll(close)

const photo = 'lib/Resources/Images/JPEG/my_plant1.jpeg'
const canvas = page.locator('[data-canvas]')
const text = page.getByRole('button', { name: 'three years!' })
const shape = () =>
  page
    .getByRole('button', { name: 'Photo 1' })
    .evaluate(({ clientWidth, clientHeight }) => clientWidth / clientHeight)

test('a photo of a post is cut, coloured, written and stuck on, and a day later the text can still be moved', async () => {
  await tap('Community')
  await tap('New post')
  await tap('Add photo')
  const chooser = page.waitForEvent('filechooser')
  await tap('Choose from gallery')
  await (await chooser).setFiles(photo)
  await tap('Photo 1')

  await tap('Warm')
  await tap('Crop')
  await tap('Square')
  await tap('Text')
  await tap('Add text')
  await page.keyboard.type('three years!')
  await tap('Apply')
  await tap('Caveat')
  for (const tool of ['Color', 'Style', 'Draw', 'Stickers']) {
    expect(await findFaults(page), tool).toEqual([])
    await tap(tool)
  }
  await tap('🌿')
  await tap('Done')
  await expect.poll(shape).toBeCloseTo(1, 1)

  // The draft keeps it.
  await page.waitForTimeout(1500)
  await page.reload()
  await tap('Community')
  await tap('New post')
  await tap('Continue')
  await tap('Photo 1')
  const before = (await text.boundingBox())!
  await text.press('ArrowDown')
  await text.press('Shift+ArrowRight')
  const after = (await text.boundingBox())!
  expect(after.y + after.height / 2).toBeGreaterThan(before.y + before.height / 2)
  await page.getByRole('button', { name: '🌿' }).first().press('Delete')
  await tap('Done')
  await canvas.waitFor({ state: 'detached' })
})
