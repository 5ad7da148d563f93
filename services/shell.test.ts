import { expect, test, vi } from 'vitest'
import { shell } from './shell.ts'

test('a tab hops when it is tapped again, and only then', () => {
  const market = { show: vi.fn(), again: vi.fn() }
  shell.tabs = [{}, {}, {}, {}, market]
  shell.onMainTabSelected(3)
  shell.onMainTabSelected(3)
  expect(shell.hops).toBe(1)
  shell.onMainTabSelected(4, 'refresh')
  expect(shell.hops).toBe(0)
  expect(market.show).toHaveBeenCalledWith('refresh')
  expect(market.again).not.toHaveBeenCalled()
  shell.onMainTabSelected(4)
  expect([shell.hops, market.again.mock.calls.length]).toEqual([1, 1])
})

test('a tab that was asked for under a page shows its list from the beginning, and later as it was left', () => {
  const list = { scrollTop: 900, removeEventListener() {} } as Partial<HTMLElement> as HTMLElement
  const visit = () => shell.attachList(list)()
  for (const before of [0, 1] as const) {
    shell.currentTab = before
    shell.onMainTabSelected(1, 'refresh')
    visit()
    expect(list.scrollTop).toBe(0)
    list.scrollTop = 900
    visit()
    expect(list.scrollTop).toBe(900)
  }
})
