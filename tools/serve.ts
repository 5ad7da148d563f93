import { readSettings, StartError } from '../backend/settings.ts'
import { startBackend } from '../backend/server.ts'
import { buildApp } from './build.ts'

/** Runs app and backend at one address. With --live the app comes from its sources and follows each change. */
try {
  const settings = readSettings(process.env)
  if (process.argv.includes('--live')) await serveSources()
  else {
    await buildApp()
    const backend = await startBackend(settings)
    stopWith(() => backend.close())
    console.log(`Frondaria runs at ${backend.address}`)
  }

  async function serveSources() {
    const { createServer } = await import('vite')
    const publicUrl = settings.publicUrl ?? `http://${settings.host}:${settings.port}`
    const backend = await startBackend({ ...settings, port: 0, publicUrl })
    const proxy = Object.fromEntries(
      ['/api', '/pictures', '/fonts', '/terms', '/privacy'].map(path => [path, { target: backend.address }]),
    )
    const server = await createServer({
      server: { host: settings.host, port: settings.port, strictPort: true, proxy },
    })
    await server.listen()
    stopWith(() => Promise.all([server.close(), backend.close()]))
    console.log(`Frondaria runs live at ${publicUrl}, its kit at ${publicUrl}/kit`)
  }
} catch (error) {
  if (!(error instanceof StartError)) throw error
  console.error(error.message)
  process.exit(1)
}

function stopWith(close: () => Promise<unknown>) {
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, () => void close().then(() => process.exit(0)))
  }
}
