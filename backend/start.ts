import { startBackend } from './server.ts'
import { readSettings, StartError } from './settings.ts'

try {
  const { address, close } = await startBackend(readSettings(process.env))
  console.log(`Frondaria is at ${address}`)
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, close)
} catch (error) {
  console.error(error instanceof StartError ? error.message : error)
  process.exitCode = 1
}
