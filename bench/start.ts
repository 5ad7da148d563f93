import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import type { BrowserContext } from 'playwright-core'
import { build, preview } from 'vite'
import { openBrowser, phone, signIn, startServer } from '../tests/app.ts'
import { buildApp } from '../tools/build.ts'
import type { Row } from './run.ts'

/** From opening the address to the first picture, against an empty page with the same libraries, and the code for it. */
export async function measureStart(): Promise<Row[]> {
  await buildApp()
  const folder = await buildEmptyPage()
  const [server, emptyServer] = await Promise.all([
    startServer(),
    preview({ root: folder, configFile: false, preview: { port: 0 } }),
  ])
  const browser = await openBrowser()
  try {
    const [guest, user] = [await browser.newContext(phone), await browser.newContext(phone)]
    const page = await user.newPage()
    await page.goto(server.address)
    await page.getByRole('checkbox').waitFor()
    const untilSignIn = await page.evaluate(scriptBytes)
    await signIn(page)
    await page.goto(server.address)
    await page.getByRole('navigation').waitFor()
    const untilShell = await page.evaluate(scriptBytes)
    await page.close()
    const [nothing, introduction, shell] = await timesToOpen([
      [guest, emptyServer.resolvedUrls!.local[0]!],
      [guest, server.address],
      [user, server.address],
    ])
    return [
      {
        what: 'start to the shell / an empty page',
        measured: (shell! / nothing!).toFixed(2),
        reach: 'at most 1.7',
      },
      {
        what: 'first visit / an empty page',
        measured: (introduction! / nothing!).toFixed(2),
        reach: 'at most 2',
      },
      {
        what: 'script until the sign-in page',
        measured: `${kilobytes(untilSignIn)} kB`,
        reach: 'at most 120 kB',
      },
      { what: 'script until the shell', measured: `${kilobytes(untilShell)} kB`, reach: 'at most 180 kB' },
    ]
  } finally {
    await Promise.all([browser.close(), server.close(), emptyServer.close()])
    rmSync(folder, { recursive: true })
  }
}

const kilobytes = (bytes: number) => Math.round(bytes / 1000)

/** The middle times until the first picture. They take turns, so that whatever else the machine does meets all alike. */
async function timesToOpen(pages: [BrowserContext, string][]): Promise<number[]> {
  const times: number[][] = pages.map(() => [])
  // The first round only warms up.
  for (let round = 0; round <= 9; round++)
    for (const [index, [context, address]] of pages.entries()) {
      const time = await timeToOpen(context, address)
      if (round > 0) times[index]!.push(time)
    }
  return times.map(some => some.toSorted((a, b) => a - b)[4]!)
}

/** With the processor slowed four times and nothing in the cache. */
async function timeToOpen(context: BrowserContext, address: string) {
  // A page of its own has a process of its own, as a start has: the browser's libraries are cold there too.
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await tools.send('Network.setCacheDisabled', { cacheDisabled: true })
  await page.goto(address, { waitUntil: 'commit' })
  const time = await page.evaluate(firstPicture)
  await page.close()
  return time
}

const firstPicture = () =>
  new Promise<number>(resolve =>
    new PerformanceObserver(list => {
      const [picture] = list.getEntriesByName('first-contentful-paint')
      if (picture) resolve(picture.startTime)
    }).observe({ type: 'paint', buffered: true }),
  )

/** The JavaScript that the first picture has waited for, compressed as it came. */
function scriptBytes() {
  const [picture] = performance.getEntriesByName('first-contentful-paint')
  const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
  return files
    .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd < picture!.startTime)
    .reduce((sum, file) => sum + file.encodedBodySize, 0)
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
  return folder
}
