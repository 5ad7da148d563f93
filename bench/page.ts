import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { BrowserContextOptions } from 'playwright-core'
import { build, preview } from 'vite'
import { openBrowser, phone } from '../tests/app.ts'

/** A page of this folder, built as the app is and opened on a phone, with the pictures that `addFiles` puts beside it. */
export async function openBenchPage(
  name: string,
  addFiles: (folder: string) => Promise<unknown>,
  screen: BrowserContextOptions = phone,
) {
  const folder = await mkdtemp(join(tmpdir(), 'frondaria-bench-'))
  const shared = { root: 'bench', configFile: 'vite.config.ts', logLevel: 'warn' } as const
  await build({
    ...shared,
    build: { outDir: folder, emptyOutDir: false, rolldownOptions: { input: `bench/${name}` } },
  })
  await addFiles(folder)
  const server = await preview({ ...shared, build: { outDir: folder }, preview: { port: 0 } })
  const browser = await openBrowser()
  const page = await browser.newPage(screen)
  const address = new URL(name, server.resolvedUrls!.local[0]).href
  await page.goto(address)
  return {
    page,
    address,
    async [Symbol.asyncDispose]() {
      await browser.close()
      await server.close()
      await rm(folder, { recursive: true })
    },
  }
}
