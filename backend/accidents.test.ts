import { spawn } from 'node:child_process'
import { randomUUID } from 'node:crypto'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { afterAll, expect, test } from 'vitest'
import { nowUnixSeconds } from '../model/dates.ts'
import { all, closeDatabase, transaction, update } from './database.ts'
import { diceFrom } from './demo/paper.ts'
import { openData } from './server.ts'
import { openSession } from './sessions.ts'
import { applySettings } from './settings.ts'
import { accountOf } from './signIn/accounts.ts'
import { photoOf } from './testing.ts'

const seed = 1
const { between, chance } = diceFrom(seed)
const data = mkdtempSync(join(tmpdir(), 'frondaria-'))
let backend: Promise<Backend>
afterAll(async () => {
  await (await backend).kill()
  rmSync(data, { recursive: true })
})

/** Everything that belongs to a plant, of which each gets one. */
const belongings = {
  ads: 'source_plant_id',
  albums: 'cast(name AS INTEGER)',
  care_log: 'plant_id',
  comments: 'plant_id',
  photos: 'plant_id',
  post_plants: 'plant_id',
  wishes: 'source_plant_id',
}

const ad = { title: 'Fern', deal_type: 'sell', product_type: 'plant' }
const post = { text_content: 'A fern', post_type: 'showcase' }
const plants: number[] = []

// In two halves, each of which a busy machine gets through in time.
test.each([1, 2])(
  `what was asked for is done once, though answers get lost and the backend is killed (seed ${seed}, half %i)`,
  async () => {
    const people = withData(() => Array.from({ length: 8 }, (_, index) => signIn(`Grower ${index}`)))
    const photo = new FormData()
    photo.set('photo', await photoOf(9, 9))
    backend = start()

    async function live(token: string) {
      const ask = (call: string, body?: object) => insist(token, call, body)
      for (let turn = 0; turn < 6; turn++) {
        const { plant_id } = await ask('POST plants', { name: 'Fern' })
        await Promise.all([
          ask(`POST plants/${plant_id}/action`, { action_type: 'watering' }),
          ask(`POST plants/${plant_id}/comments`, { text_content: 'A new leaf' }),
          ask(`POST plants/${plant_id}/photos`, photo),
          ask('POST plants/albums', { name: String(plant_id) }),
          ask('POST wishes', { source_plant_id: plant_id }),
          ask('POST market', { ...ad, source_plant_id: plant_id }),
          ask('POST posts', { ...post, attached_plant_ids: [plant_id] }),
          ask('POST plants', { name: 'Given away' }).then(given => ask(`DELETE plants/${given.plant_id}`)),
        ])
        if (plants.push(plant_id) % 13 === 0) backend = backend.then(({ kill }) => kill()).then(start)
      }
    }

    await Promise.all(people.map(live))
    await (await backend).kill()
    plants.sort((a, b) => a - b)
    withData(() => {
      expect(idsIn('plants', 'id')).toEqual(plants)
      for (const [table, column] of Object.entries(belongings))
        expect(idsIn(table, column), table).toEqual(plants)
    })
  },
  60_000,
)

/** Sends a request until its answer has come through, and now and then once more. */
async function insist(token: string, call: string, body?: object) {
  const [method, path] = call.split(' ')
  const headers = { Authorization: `Bearer ${token}`, 'Idempotency-Key': randomUUID() }
  const answers = new Set<string>()

  async function send() {
    const { address } = await backend
    const answer = await fetch(`${address}/api/${path}`, {
      method: method!,
      headers,
      body: body instanceof FormData ? body : JSON.stringify(body),
      signal: chance(0.3) ? AbortSignal.timeout(between(0, 10)) : null,
    })
    answers.add(`${answer.status} ${await answer.text()}`)
  }

  for (let tries = 0; tries < 100 && (answers.size === 0 || chance(0.5)); tries++) {
    await Promise.allSettled(chance(0.3) ? [send(), send()] : [send()])
  }
  expect([...answers]).toEqual([expect.stringMatching(/^20[01] /)])
  return JSON.parse([...answers][0]!.slice(4))
}

interface Backend {
  address: string
  kill(): Promise<void>
}

async function start(): Promise<Backend> {
  const child = spawn(process.execPath, ['backend/start.ts'], {
    env: { ...process.env, PORT: '0', DATA: data, DEMO: 'off' },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const exit = once(child, 'exit')
  const [line] = await once(createInterface(child.stdout), 'line')
  return {
    address: line.split(' ').at(-1),
    async kill() {
      child.kill('SIGKILL')
      await exit
    },
  }
}

/** Works on the database while no backend runs. */
function withData<T>(work: () => T): T {
  applySettings({ data })
  openData(data)
  const result = work()
  closeDatabase()
  return result
}

function signIn(subject: string) {
  const now = nowUnixSeconds()
  return transaction(() => {
    const id = accountOf('google', { subject }, null, now)
    update('users', id, { is_public: true })
    return openSession(id, now).access_token
  })
}

const idsIn = (table: string, column: string) =>
  all<{ id: number }>(`SELECT ${column} AS id FROM ${table} ORDER BY id`).map(({ id }) => id)
