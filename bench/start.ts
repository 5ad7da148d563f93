import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { chromium, type BrowserContext } from 'playwright-core'
import { build, preview } from 'vite'
import { openBrowser, phone, signIn, startServer } from '../tests/app.ts'
import { buildApp } from '../tools/build.ts'
import { findChromium } from '../tools/chromium.mjs'
import type { Row } from './run.ts'

/** From opening the address to the first picture, against an empty page with the same libraries, and the code for it. */
export async function measureStart(): Promise<Row[]> {
  await buildApp()
  const folder = mkdtempSync(join(tmpdir(), 'frondaria-start-'))
  await buildEmptyPage(folder)
  const [server, emptyServer] = await Promise.all([
    startServer(),
    preview({ root: folder, configFile: false, preview: { port: 0 } }),
  ])
  try {
    const [untilSignIn, untilShell] = await scriptUntilShown(server.address)
    const [nothing, introduction, shell] = await timesToOpen(folder, server.address, [
      emptyServer.resolvedUrls!.local[0]!,
      // Nobody is signed in under this name of the same server.
      server.address.replace('127.0.0.1', 'localhost'),
      server.address,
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
      { what: 'script until the sign-in page', measured: untilSignIn, reach: 'at most 120 kB' },
      { what: 'script until the shell', measured: untilShell, reach: 'at most 180 kB' },
    ]
  } finally {
    await Promise.all([server.close(), emptyServer.close()])
    // The browser may still be writing.
    rmSync(folder, { recursive: true, maxRetries: 5 })
  }
}

/**
 * The middle times until the first picture. They take turns, so that whatever else the machine does meets all alike.
 * Nobody looks into the browser meanwhile: for a debugger it reads the scripts twice.
 */
async function timesToOpen(folder: string, home: string, addresses: string[]): Promise<number[]> {
  const profile = join(folder, 'profile')
  const portFile = join(profile, 'DevToolsActivePort')
  // It keeps no files.
  const flags = [
    '--headless',
    '--no-sandbox',
    '--window-size=390,844',
    '--disk-cache-size=1',
    '--remote-debugging-port=0',
  ]
  spawn(findChromium()!, [...flags, `--user-data-dir=${profile}`, 'about:blank'], { stdio: 'ignore' })
  while (!existsSync(portFile)) await sleep(50)
  const tools = `http://127.0.0.1:${readFileSync(portFile, 'utf8').split('\n')[0]}`
  const look = async <T>(act: (context: BrowserContext) => Promise<T>) => {
    const browser = await chromium.connectOverCDP(tools)
    const result = await act(browser.contexts()[0]!)
    await browser.close()
    return result
  }

  try {
    await look(async context => {
      const page = await context.newPage()
      await page.goto(home)
      await signIn(page)
      await page.close()
    })
    const times: number[][] = addresses.map(() => [])
    // The first round only warms up.
    for (let round = 0; round <= 15; round++)
      for (const [index, address] of addresses.entries()) {
        // A page of its own has a process of its own, as a start has: the browser's libraries are cold there too.
        await fetch(`${tools}/json/new?${address}`, { method: 'PUT' })
        await sleep(700)
        const time = await look(async context => {
          const page = context.pages().find(page => page.url().startsWith(address))!
          const picture = await page.evaluate(firstPicture)
          await page.close()
          return picture
        })
        if (round > 0) times[index]!.push(time)
      }
    return times.map(some => some.toSorted((a, b) => a - b)[7]!)
  } finally {
    await look(async context => (await context.browser()!.newBrowserCDPSession()).send('Browser.close'))
  }
}

const firstPicture = () =>
  new Promise<number>(resolve =>
    new PerformanceObserver(list => {
      const [picture] = list.getEntriesByName('first-contentful-paint')
      if (picture) resolve(picture.startTime)
    }).observe({ type: 'paint', buffered: true }),
  )

/** Compressed as it came: until the sign-in page, and until the shell. */
async function scriptUntilShown(address: string): Promise<[string, string]> {
  const browser = await openBrowser()
  const page = await browser.newPage(phone)
  await page.goto(address)
  await page.getByRole('checkbox').waitFor()
  const untilSignIn = await page.evaluate(scriptBytes)
  await signIn(page)
  await page.goto(address)
  await page.getByRole('navigation').waitFor()
  const untilShell = await page.evaluate(scriptBytes)
  await browser.close()
  return [kilobytes(untilSignIn), kilobytes(untilShell)]
}

const kilobytes = (bytes: number) => `${Math.round(bytes / 1000)} kB`

/** The JavaScript that the first picture has waited for, compressed as it came. */
function scriptBytes() {
  const [picture] = performance.getEntriesByName('first-contentful-paint')
  const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
  return files
    .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd < picture!.startTime)
    .reduce((sum, file) => sum + file.encodedBodySize, 0)
}

async function buildEmptyPage(folder: string) {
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
}
