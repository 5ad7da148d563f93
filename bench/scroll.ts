import type { Page } from 'playwright-core'

export const percent = (share: number) => `${(share * 100).toFixed(1)} %`

/** The share of frames that come late while two lists are thrown down: by turns, since other work comes and goes. */
export async function lateFrames(page: Page, addresses: [string, string], item: string, turns: number) {
  const shares: [number, number] = [0, 0]
  for (let turn = 0; turn < turns; turn++) {
    for (const [place, address] of addresses.entries()) {
      await page.goto(address)
      await page.locator(item).first().waitFor()
      shares[place]! += (await page.evaluate(throwDown, item)) / turns
    }
  }
  return shares
}

/** 8,000 pixels a second, the fastest throw that a phone knows, for 4 seconds. */
async function throwDown(item: string) {
  const area = document.querySelector(item)!.closest('.overflow-y-auto')!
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
