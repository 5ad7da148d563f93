/*
 * Sends links through openLink with mocks as the page table and as window.open, so that each link
 * is seen to reach a page, leave the app or do neither.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openLink, setLinkPages } from './links.ts'

const plant = vi.fn()
const addPlant = vi.fn()
const leave = vi.fn()

beforeEach(() => {
  vi.stubGlobal('window', { open: leave })
  setLinkPages({ p: plant, 'add-plant': addPlant })
})
afterEach(() => void vi.resetAllMocks())

test('an own link opens its page, any other leaves the app', async () => {
  await openLink('127.0.0.1:8080/p/15')
  // Whoever comes back and taps again wants it again.
  await openLink('127.0.0.1:8080/p/15')
  // The id arrives as a number, and the second tap counts like the first.
  expect(plant.mock.calls).toEqual([[15], [15]])
  await openLink('frondaria://action/add-plant')
  expect(addPlant).toHaveBeenCalledOnce()
  expect(leave).not.toHaveBeenCalled()

  // The own address stands only in the path, so this link counts as foreign.
  await openLink('www.example.com/127.0.0.1:8080/p/15')
  expect(leave).toHaveBeenCalledExactlyOnceWith(
    'https://www.example.com/127.0.0.1:8080/p/15',
    '_blank',
    'noopener',
  )
  expect(plant).toHaveBeenCalledTimes(2)
})

test('a link that no page is known for does nothing', async () => {
  await openLink('frondaria://u/7')
  await openLink('javascript:alert(1)')
  expect(leave).not.toHaveBeenCalled()
})
