import { expect, test } from 'vitest'
import { openApp } from './app.ts'

test('the photo flies from its tile to the page of the plant and back', async () => {
  const { page, close } = await openApp()
  try {
    await page.getByRole('button', { name: 'My plants' }).click()
    const tile = page.getByRole('button', { name: /^Boston Fern/ })
    await tile.waitFor()
    const tools = await page.context().newCDPSession(page)
    await tools.send('Animation.enable')
    // So slow that a busy machine sees it too.
    const slowDown = () => tools.send('Animation.setPlaybackRate', { playbackRate: 0.01 })
    const flying = () =>
      page.evaluate(() => {
        const parts = document.getAnimations().map(({ effect }) => (effect as KeyframeEffect).pseudoElement)
        return parts.filter(part => part?.startsWith('::view-transition-group') && !part.includes('root'))
          .length
      })

    await slowDown()
    await tile.click()
    await expect.poll(flying).toBe(1)
    await tools.send('Animation.setPlaybackRate', { playbackRate: 1 })
    await expect.poll(flying).toBe(0)
    // From a little further down it comes into view first, from far down the page leaves without it.
    await page.getByText('Similar plants').waitFor()
    await page.mouse.move(195, 400)
    await page.mouse.wheel(0, 300)
    await slowDown()
    await page.getByRole('button', { name: 'Back' }).click()
    await expect.poll(flying).toBe(1)
  } finally {
    await close()
  }
})
