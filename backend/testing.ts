import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll } from 'vitest'
import { nowUnixSeconds } from '../model/dates.ts'
import { transaction } from './database.ts'
import { startBackend } from './server.ts'
import { openSession, type TokenPair } from './sessions.ts'
import type { Settings } from './settings.ts'
import { accountOf } from './signIn/accounts.ts'

export interface Answer {
  status: number
  // oxlint-disable-next-line no-explicit-any -- tests compare it with what they expect
  body: any
  headers: Headers
}

/** Sends a call such as "PATCH users/me". A body that is a Blob goes out as the photo of a form. */
export type Caller = (call: string, body?: object, headers?: Record<string, string>) => Promise<Answer>

/** An empty backend for one file of tests. */
export async function startForTests(given: Partial<Settings> = {}) {
  const data = mkdtempSync(join(tmpdir(), 'frondaria-'))
  const backend = await startBackend({ data, port: 0, demo: false, analysisSeconds: 0, ...given })
  afterAll(async () => {
    await backend.close()
    rmSync(data, { recursive: true })
  })

  const callerWith = (token?: string): Caller =>
    async function call(call, body, headers = {}) {
      const [method, path] = call.split(' ')
      const authorization: Record<string, string> = token ? { Authorization: `Bearer ${token}` } : {}
      const answer = await fetch(`${backend.address}/api/${path}`, {
        method: method!,
        headers: { ...authorization, ...headers },
        ...(body && { body: body instanceof Blob ? formWith(body) : JSON.stringify(body) }),
      })
      return { status: answer.status, body: await answer.json(), headers: answer.headers }
    }

  /** Makes an account, or finds it by its name, and gives what it can call. */
  function signIn(name: string): Caller & TokenPair & { id: number } {
    const now = nowUnixSeconds()
    return transaction(() => {
      const id = accountOf('google', { subject: name, name }, null, now)
      const tokens = openSession(id, now)
      return Object.assign(callerWith(tokens.access_token), { id, ...tokens })
    })
  }

  return { address: backend.address, data, signIn, callerWith, guest: callerWith() }
}

/** A photo to upload. */
export async function photoOf(width: number, height: number): Promise<Blob> {
  const picture = sharp({ create: { width, height, channels: 3, background: 'green' } })
  return new Blob([new Uint8Array(await picture.jpeg().toBuffer())])
}

function formWith(photo: Blob) {
  const form = new FormData()
  // Whatever else a form brings is left alone.
  form.set('title', 'Fern')
  form.set('photo', photo, 'photo.jpg')
  return form
}
