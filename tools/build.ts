import { execFileSync } from 'node:child_process'
import { globSync, existsSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { brotliCompressSync, constants } from 'node:zlib'
import { contentPolicy } from '../backend/site/contentPolicy.ts'
import { tooOldPage } from '../backend/site/tooOld.ts'

const sources = [
  '{app,assets,backend/site,features,lib,model,platform,services,ui}/**',
  'index.html',
  'package*.json',
  'tools/build.ts',
  'vite.config.ts',
]

/** Builds the app when anything that it is made of has changed since. */
export async function buildApp(): Promise<void> {
  if (!isOutdated('dist')) return
  console.log('Building the app …')
  build('dist')
  for (const path of globSync('dist/**/*.{js,css,html,svg}')) {
    const bytes = readFileSync(path)
    const quality = { [constants.BROTLI_PARAM_QUALITY]: 11 }
    if (bytes.length > 1000) writeFileSync(`${path}.br`, brotliCompressSync(bytes, { params: quality }))
  }
}

interface PhoneBuild {
  folder: string
  /** The address of the backend, without a path. */
  backend: string
  /** The systems whose push service is set up. */
  pushes: ('android' | 'ios')[]
}

/** The app as a phone carries it: no server stands behind its page, and none packs or protects it. */
export function buildForPhone({ folder, backend, pushes }: PhoneBuild): void {
  build(folder, {
    VITE_GLOBAL_API: `${backend}/api/`,
    VITE_WEB_HOST: new URL(backend).host,
    VITE_PUSH: pushes.join(),
  })
  const page = `${folder}/index.html`
  // A page can't say who may frame it.
  const policy = contentPolicy(backend).replace(/; frame-ancestors.*/, '')
  const tag = `<meta http-equiv="Content-Security-Policy" content="${policy}" />`
  const [start, end] = readFileSync(page, 'utf8').split(/(?<=<meta charset.*>)/)
  writeFileSync(page, `${start}\n    ${tag}${end}`)
  writeFileSync(`${folder}/tooOld.html`, tooOldPage())
}

export function isOutdated(folder: string): boolean {
  const page = `${folder}/index.html`
  const built = existsSync(page) ? statSync(page).mtimeMs : 0
  return globSync(sources).some(path => statSync(path).mtimeMs > built)
}

/** In a process of its own: the tests build too, and what they set would give the libraries' slow forms. */
function build(folder: string, settings: Record<string, string> = {}) {
  const vite = ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn', '--outDir', folder]
  execFileSync(process.execPath, vite, {
    env: { ...process.env, ...settings, NODE_ENV: 'production' },
    stdio: 'inherit',
  })
}

if (import.meta.main) await buildApp()
