import { expect, test, vi } from 'vitest'
import { printPdf } from './print.ts'

const printer = vi.hoisted(() => ({ printPdf: vi.fn() }))
vi.mock('./phone.ts', () => ({ isPhone: true }))
vi.mock('./base64.ts', () => ({ base64: async () => 'YQ==' }))
vi.mock('@capgo/capacitor-printer', () => ({ Printer: printer }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: {},
  Filesystem: {
    writeFile: async ({ path }: { path: string }) => ({ uri: encodeURI(`file:///cache/${path}`) }),
  },
}))

test('a phone finds the document to print, whatever its name', async () => {
  await printPdf(new File(['a'], 'Все растения 1.pdf'))
  const [{ name, path }] = printer.printPdf.mock.lastCall!
  expect(name).toBe('Все растения 1.pdf')
  expect(decodeURI(path)).toBe(path)
})
