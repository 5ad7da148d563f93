// Installs what the project needs and what is missing, with nothing but Node and npm. Runs on any Node from 20 on.
import { execFileSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'

const time = path => (existsSync(path) ? statSync(path).mtimeMs : 0)
const run = (command, ...parameters) => execFileSync(command, parameters, { stdio: 'inherit' })

const installed = time('node_modules/.package-lock.json')
if (
  installed < time('package-lock.json') ||
  installed < time('package.json') ||
  !existsSync('node_modules/.bin/node')
) {
  console.log('Installing packages …')
  run('npm', 'install', '--no-audit', '--no-fund', '--loglevel=error')
}

if (process.argv.includes('--browser')) {
  const { findChromium } = await import('./chromium.mjs')
  if (!findChromium()) installChromium()
  if (!findChromium()) {
    console.error(
      'The tests need Chromium, and it could not be installed. Install it and put it on the PATH, or set CHROMIUM to its path.',
    )
    process.exit(1)
  }
}

function installChromium() {
  console.log('Installing Chromium …')
  const attempts = [
    process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
      ? () => {
          run('apt-get', 'update', '-qq')
          run(
            'apt-get',
            'install',
            '-y',
            '-qq',
            '--no-install-recommends',
            'chromium',
            'fonts-noto-color-emoji',
          )
        }
      : undefined,
    () => run('node_modules/.bin/playwright-core', 'install', 'chromium'),
  ]
  for (const attempt of attempts) {
    try {
      if (attempt) return attempt()
    } catch {
      // The next one may work.
    }
  }
}
