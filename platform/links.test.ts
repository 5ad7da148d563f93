import { expect, test, vi } from 'vitest'
import { openExternalUrl } from './links.ts'

test.each([
  ['https://shop.example/a', 'https://shop.example/a'],
  [' shop.example ', 'https://shop.example'],
  ['shop.example:8080/a', 'https://shop.example:8080/a'],
  ['tel:0301234567', 'tel:0301234567'],
  ['mailto:1leaf@mail.example', 'mailto:1leaf@mail.example'],
  ['javascript:alert(1)', undefined],
  ['chat://join', undefined],
  ['', undefined],
])('a link that somebody wrote: "%s" opens %s', async (link, opened) => {
  const open = vi.fn()
  vi.stubGlobal('window', { open })
  expect(await openExternalUrl(link)).toBe(opened !== undefined)
  expect(open.mock.calls[0]?.[0]).toBe(opened)
})

test('a link of the configuration may have any scheme, but is never code', async () => {
  vi.stubGlobal('window', { open: vi.fn() })
  expect(await openExternalUrl('chat://join', { trusted: true })).toBe(true)
  expect(await openExternalUrl('javascript:alert(1)', { trusted: true })).toBe(false)
})
