import { afterEach, expect, test, vi } from 'vitest'
import { shareText } from './share.ts'

afterEach(() => void vi.unstubAllGlobals())

const refuse = (name: string) => () => Promise.reject(new DOMException('', name))

test.each([
  ['was used', async () => {}, true],
  ['was closed', refuse('AbortError'), true],
  ['was refused', refuse('NotAllowedError'), false],
  ['is unknown to the browser', undefined, false],
])('whether there is need for another way when the share sheet %s', async (_, share, isDone) => {
  vi.stubGlobal('navigator', { share })
  expect(await shareText('Hoya')).toBe(isDone)
})
