/*
 * Moves a fake clock from 23:59 past midnight and expects the date to follow without a reload.
 */
import { expect, test, vi } from 'vitest'

test('a new day begins while the app is open', async () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 9, 23, 59) })
  // Imported only now, since the module reads the clock and starts its interval while loading.
  const { today } = await import('./today.ts')
  expect(new Date(today.get()).getDate()).toBe(9)
  vi.advanceTimersByTime(90_000)
  expect(new Date(today.get()).getDate()).toBe(10)
  vi.useRealTimers()
})
