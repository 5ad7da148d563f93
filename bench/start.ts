import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import type { BrowserContext, CDPSession, Page } from 'playwright-core'
import { build } from 'vite'
import { openBrowser, phone, signIn, startServer } from '../tests/app.ts'
import { buildApp } from '../tools/build.ts'
import { median } from './median.ts'
import type { Row } from './run.ts'

/** From opening the address to the shell, against an empty page with the same libraries, and the code that it takes. */
export async function measureStart(): Promise<Row[]> {
  await buildApp()
  const empty = await buildEmptyPage()
  const server = await startServer()
  const browser = await openBrowser()
  try {
    const context = await browser.newContext(phone)
    const page = await context.newPage()
    const untilSignIn = await scriptBytes(page, async () => {
      await page.goto(server.address)
      await page.getByRole('checkbox').waitFor()
    })
    await signIn(page)
    const untilShell = await scriptBytes(page, async () => {
      await page.goto(server.address)
      await page.getByRole('navigation').waitFor()
    })
    const shell = await timeToOpen(context, server.address, 'nav')
    await server.close()

    const emptyServer = await startServer({ app: empty, demo: false })
    const nothing = await timeToOpen(context, emptyServer.address, 'main')
    await emptyServer.close()
    return [
      {
        what: 'start to the shell / an empty page',
        measured: (shell / nothing).toFixed(2),
        reach: 'at most 2',
      },
      {
        what: 'script until the sign-in page',
        measured: `${kilobytes(untilSignIn)} kB`,
        reach: 'at most 130 kB',
      },
      { what: 'script until the shell', measured: `${kilobytes(untilShell)} kB`, reach: 'at most 180 kB' },
    ]
  } finally {
    await browser.close()
    rmSync(empty, { recursive: true })
  }
}

const kilobytes = (bytes: number) => Math.round(bytes / 1000)

/** With the processor slowed four times and nothing in the cache. */
async function timeToOpen(context: BrowserContext, address: string, element: string) {
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await tools.send('Network.setCacheDisabled', { cacheDisabled: true })
  const time = await median(9, async () => {
    await page.goto(address, { waitUntil: 'commit' })
    await page.locator(element).first().waitFor()
    return page.evaluate(() => performance.now())
  })
  await page.close()
  return time
}

/** What came over the line as JavaScript, compressed as it was. */
async function scriptBytes(page: Page, load: () => Promise<void>) {
  const tools: CDPSession = await page.context().newCDPSession(page)
  const scripts = new Set<string>()
  let bytes = 0
  tools.on('Network.responseReceived', ({ requestId, type }) => type === 'Script' && scripts.add(requestId))
  tools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) bytes += encodedDataLength
  })
  await tools.send('Network.enable')
  await tools.send('Network.setCacheDisabled', { cacheDisabled: true })
  await load()
  await tools.detach()
  return bytes
}

async function buildEmptyPage() {
  const folder = mkdtempSync(join(tmpdir(), 'frondaria-empty-'))
  writeFileSync(
    join(folder, 'index.html'),
    '<div id="app"></div><script type="module" src="./main.js"></script>',
  )
  writeFileSync(
    join(folder, 'main.js'),
    `import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { createElement } from 'react'
import { createRoot } from 'react-dom/client'
const state = observable({ text: 'Empty' })
createRoot(document.getElementById('app')).render(createElement(observer(() => createElement('main', null, state.text))))`,
  )
  const packages = ['mobx', 'mobx-react-lite', 'react', 'react-dom']
  await build({
    root: folder,
    configFile: false,
    logLevel: 'warn',
    resolve: {
      alias: packages.map(name => ({
        find: new RegExp(`^${name}(?=/|$)`),
        replacement: resolve('node_modules', name),
      })),
    },
    build: { outDir: join(folder, 'dist') },
  })
  return join(folder, 'dist')
}
