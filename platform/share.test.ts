import { beforeEach, expect, test, vi } from 'vitest'
import { download } from './outgoing.ts'
import { share } from './share.ts'

vi.mock('./outgoing.ts', () => ({ download: vi.fn() }))
beforeEach(() => void vi.mocked(download).mockClear())

const refuse = (name: string) => () => Promise.reject(new DOMException('', name))

test.each([
  ['was used', async () => {}, { ofText: true, downloads: 0 }],
  ['was closed', refuse('AbortError'), { ofText: true, downloads: 0 }],
  ['was refused', refuse('NotAllowedError'), { ofText: false, downloads: 1 }],
  ['is unknown to the browser', undefined, { ofText: false, downloads: 1 }],
])('what happens when the share sheet %s', async (_, sheet, { ofText, downloads }) => {
  vi.stubGlobal('navigator', { share: sheet })
  expect(await share({ text: 'Hoya' })).toBe(ofText)
  expect(await share({ text: 'Hoya', files: [new File([], 'hoya.png')] })).toBe(true)
  expect(download).toHaveBeenCalledTimes(downloads)
})
