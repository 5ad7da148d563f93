import { expect, test, vi } from 'vitest'
import { imageBytes } from './images.ts'

test('a picture that nobody sends is given up', async () => {
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort())
  vi.stubGlobal('fetch', (_: string, { signal }: RequestInit = {}) =>
    signal?.aborted ? Promise.reject(signal.reason) : new Promise(() => {}),
  )
  expect(await imageBytes('https://one.test/pictures/fern.jpg')).toBeUndefined()
})
