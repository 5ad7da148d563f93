import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'

/** The browser that the tests use: the one of the setting, of the system, or of Playwright. Without a window it is faster. */
export function findChromium() {
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome']
  for (const path of [process.env.CHROMIUM, ...names.map(fromPath), ownOfPlaywright()]) {
    if (path && existsSync(path)) return path
  }
  return undefined
}

function fromPath(name) {
  try {
    return execFileSync('sh', ['-c', `command -v ${name}`], { encoding: 'utf8' }).trim()
  } catch {
    return undefined
  }
}

function ownOfPlaywright() {
  try {
    const find = "import('playwright-core').then(({ chromium }) => console.log(chromium.executablePath()))"
    return execFileSync('node_modules/.bin/node', ['-e', find], { encoding: 'utf8' }).trim()
  } catch {
    return undefined
  }
}
