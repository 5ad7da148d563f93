import { execFileSync } from 'node:child_process'
import { globSync, existsSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { brotliCompressSync, constants } from 'node:zlib'

const sources = [
  '{app,assets,features,lib,model,platform,services,ui}/**',
  'index.html',
  'package*.json',
  'vite.config.ts',
]

/** Builds the app when anything that it is made of has changed since. */
export async function buildApp(): Promise<void> {
  const built = existsSync('dist/index.html') ? statSync('dist/index.html').mtimeMs : 0
  if (!globSync(sources).some(path => statSync(path).mtimeMs > built)) return
  console.log('Building the app …')
  // In a process of its own: the tests call this too, and what they set would give the libraries' slow forms.
  execFileSync(process.execPath, ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn'], {
    env: { ...process.env, NODE_ENV: 'production' },
    stdio: 'inherit',
  })
  for (const path of globSync('dist/**/*.{js,css,html,svg}')) {
    const bytes = readFileSync(path)
    const quality = { [constants.BROTLI_PARAM_QUALITY]: 11 }
    if (bytes.length > 1000) writeFileSync(`${path}.br`, brotliCompressSync(bytes, { params: quality }))
  }
}

if (import.meta.main) await buildApp()
