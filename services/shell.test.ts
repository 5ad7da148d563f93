/*
 * Drives the one shared shell through tab taps, late pages and lists, with plain objects in place
 * of pages and elements. Nothing resets it between tests, so added pages and the current tab carry
 * over: the second test relies on community having no page yet.
 */
import { expect, test, vi } from 'vitest'
import { shell } from './shell.ts'

test('a tab hops when it is tapped again, and only then', () => {
  const market = { show: vi.fn(), again: vi.fn() }
  shell.addTab('market', market)
  shell.onMainTabSelected('community')
  shell.onMainTabSelected('community')
  // The first tap chose the tab and set the count to 0; the second found it already shown and made
  // it 1.
  expect(shell.hops).toBe(1)
  shell.onMainTabSelected('market', 'refresh')
  expect(shell.hops).toBe(0)
  expect(market.show).toHaveBeenCalledWith('refresh')
  expect(market.again).not.toHaveBeenCalled()
  shell.onMainTabSelected('market')
  expect([shell.hops, market.again.mock.calls.length]).toEqual([1, 1])
})

test('what was wanted of a tab waits for its page', () => {
  const [community, profile] = [{ show: vi.fn() }, { show: vi.fn() }]
  shell.onMainTabSelected('community', 'collections')
  shell.onMainTabSelected('home')
  shell.addTab('community', community)
  shell.addTab('profile', profile)
  expect(community.show).toHaveBeenCalledExactlyOnceWith('collections')
  expect(profile.show).not.toHaveBeenCalled()
})

const listAt = (scrollTop: number) => {
  const list = { scrollTop, addEventListener() {}, removeEventListener() {} }
  return list as Partial<HTMLElement> as HTMLElement
}

test('a tab that was asked for under a page shows its list from the beginning, and later as it was left', () => {
  const list = listAt(900)
  // Attaches the list and lets go of it at once, as a page that opens and closes. The next tap
  // therefore finds no list on screen.
  const visit = () => shell.attachList(list)()
  // Two ways lead to the same result: from home the request itself marks the top as due, while on
  // the collection tab scrollToTop does so because no list is attached. The first visit uses up
  // the mark, so the second leaves 900 alone.
  for (const before of ['home', 'collection'] as const) {
    shell.currentTab = before
    shell.onMainTabSelected('collection', 'refresh')
    visit()
    expect(list.scrollTop).toBe(0)
    list.scrollTop = 900
    visit()
    expect(list.scrollTop).toBe(900)
  }
})

test('a list that stands at its top brings the bar back', () => {
  shell.barHidden = true
  shell.attachList(listAt(300))
  expect(shell.barHidden).toBe(true)
  shell.attachList(listAt(0))
  expect(shell.barHidden).toBe(false)
})
