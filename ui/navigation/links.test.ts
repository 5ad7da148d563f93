import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { handleDeepLink, openLink, setLinkPages } from './links.ts'

const plant = vi.fn()
const addPlant = vi.fn()
const leave = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('window', { open: leave })
  setLinkPages({ p: plant, 'add-plant': addPlant })
})
afterEach(() => {
  vi.advanceTimersByTime(5000)
  vi.resetAllMocks()
})

test('an own link opens its page, any other leaves the app', async () => {
  await openLink('127.0.0.1:8080/p/15')
  expect(plant).toHaveBeenCalledExactlyOnceWith(15)
  await openLink('frondaria://action/add-plant')
  expect(addPlant).toHaveBeenCalledOnce()
  expect(leave).not.toHaveBeenCalled()

  await openLink('www.example.com/127.0.0.1:8080/p/15')
  expect(leave).toHaveBeenCalledExactlyOnceWith(
    'https://www.example.com/127.0.0.1:8080/p/15',
    '_blank',
    'noopener',
  )
  expect(plant).toHaveBeenCalledOnce()
})

test('a link that no page is known for does nothing', async () => {
  await openLink('frondaria://u/7')
  await openLink('javascript:alert(1)')
  expect(leave).not.toHaveBeenCalled()
})

test('a link that arrives twice within two seconds opens one page', () => {
  handleDeepLink('frondaria://p/1')
  vi.advanceTimersByTime(1900)
  handleDeepLink('frondaria://p/1')
  expect(plant).toHaveBeenCalledOnce()
  handleDeepLink('frondaria://p/2')
  vi.advanceTimersByTime(3000)
  handleDeepLink('frondaria://p/2')
  expect(plant.mock.calls).toEqual([[1], [2], [2]])
})
