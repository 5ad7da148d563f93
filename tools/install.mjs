// Installs what the project needs and what is missing, with nothing but Node and npm. Runs on any Node from 20 on.
import { execFileSync, spawnSync } from 'node:child_process'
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

if (process.argv.includes('--poppler') && !hasPoppler()) {
  // It reads the documents that the app writes.
  console.log('Installing poppler …')
  installPackages('poppler-utils')
  if (!hasPoppler()) {
    console.error('The tests need pdftotext and pdftoppm. Install poppler and put it on the PATH.')
    process.exit(1)
  }
}

function hasPoppler() {
  return spawnSync('pdftotext', ['-v']).status === 0 && spawnSync('pdftoppm', ['-v']).status === 0
}

function installChromium() {
  console.log('Installing Chromium …')
  if (['chromium-headless-shell', 'chromium'].some(name => installPackages(name, 'fonts-noto-color-emoji')))
    return
  try {
    run('node_modules/.bin/playwright-core', 'install', 'chromium')
  } catch {
    // Whoever needs it tells.
  }
}

/** Debian's own, where this may install them. Tells whether it did. */
function installPackages(...names) {
  if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return false
  // Another installation may be running.
  const patience = ['-qq', '-o', 'DPkg::Lock::Timeout=300']
  try {
    run('apt-get', 'update', ...patience)
    run('apt-get', 'install', '-y', ...patience, '--no-install-recommends', ...names)
    return true
  } catch {
    return false
  }
}
