import { once } from 'node:events'
import { mkdirSync } from 'node:fs'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { getRequestListener } from '@hono/node-server'
import { openAppSettings } from './appSettings.ts'
import { closeDatabase, openDatabase } from './database.ts'
import { fillDemo, isUntouched } from './demo/fill.ts'
import { openKeys } from './keys.ts'
import { openPictures, removeDroppedPictures } from './pictures.ts'
import { startReminders } from './reminders.ts'
import { settings, StartError, applySettings, type Settings } from './settings.ts'
import { site } from './site/site.ts'

export interface Backend {
  address: string
  close(): Promise<void>
}

/** Starts the one backend that a process can hold. */
export async function startBackend(given: Partial<Settings>): Promise<Backend> {
  applySettings(given)
  openData(settings.data)
  try {
    const answer = getRequestListener(site().fetch)
    const ready = Promise.withResolvers<void>()
    const server = createServer((...asked) => void ready.promise.then(() => answer(...asked)))
    // A request that meets a connection just as it closes is lost. Five seconds, as is usual, are a pause between two taps.
    server.keepAliveTimeout = 60_000
    await listen(server)
    if (settings.demo && isUntouched()) {
      console.log('Drawing the demo community …')
      // Its people link to their plants, so it needs the address.
      await fillDemo().catch(error => {
        server.close().closeAllConnections()
        throw error
      })
    }
    ready.resolve()
    const stopReminders = startReminders()
    let closed: Promise<void> | undefined
    return {
      address: settings.address,
      // Terminals and service managers may send several signals.
      close() {
        stopReminders()
        return (closed ??= close(server))
      },
    }
  } catch (error) {
    closeDatabase()
    throw error
  }
}

export function openData(folder: string): void {
  try {
    mkdirSync(folder, { recursive: true })
    openAppSettings(folder)
    openKeys(folder)
    openPictures()
    openDatabase(folder)
  } catch (error) {
    if (error instanceof StartError) throw error
    throw new StartError(
      `The data folder ${folder} can't be used: ${(error as Error).message}. DATA names another.`,
    )
  }
}

async function listen(server: Server) {
  const { host, port } = settings
  try {
    await once(server.listen(port, host), 'listening')
  } catch (error) {
    const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
    throw new StartError(
      isTaken
        ? `Port ${port} is taken. PORT names another.`
        : `Can't listen on ${host}: ${(error as Error).message}`,
    )
  }
  const isEverywhere = host === '0.0.0.0' || host === '::'
  const name = isEverywhere ? '127.0.0.1' : host.includes(':') ? `[${host}]` : host
  applySettings({ ...settings, address: `http://${name}:${(server.address() as AddressInfo).port}` })
}

/** Lets running requests end, but doesn't wait for streams. */
async function close(server: Server) {
  const closed = once(server, 'close')
  server.close()
  const patience = setTimeout(() => server.closeAllConnections(), 1000)
  await closed
  clearTimeout(patience)
  await removeDroppedPictures()
  closeDatabase()
}
