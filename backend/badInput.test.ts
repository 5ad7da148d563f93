import { join } from 'node:path'
import { DatabaseSync } from 'node:sqlite'
import { inspect } from 'node:util'
import type { Hono } from 'hono'
import { HonoRequest } from 'hono/request'
import { expect, test, vi } from 'vitest'
import { nowUnixSeconds } from '../model/dates.ts'
import { api } from './api/index.ts'
import { limits } from './appSettings.ts'
import { routes } from './calls.ts'
import { insert, one, transaction } from './database.ts'
import { removeDroppedPictures } from './pictures.ts'
import { openSession } from './sessions.ts'
import { photoOf, startForTests } from './testing.ts'

const { data } = await startForTests()
const app = api()
const now = nowUnixSeconds()
Object.assign(limits, { max_cnt_posts_per_day_base: 10_000, max_cnt_albums_base: 10_000 })

/** One thing of each kind, which the paths of the calls name. */
const things = {
  users: { username: 'Mira', is_public: true },
  plants: { user_id: 1, name: 'Fern' },
  albums: { user_id: 1, name: 'Ferns' },
  wishes: { user_id: 1, name: 'Fern' },
  ads: { user_id: 1, title: 'Fern', deal_type: 'sell', product_type: 'plant', updated_at: now },
  posts: { user_id: 1, text_content: 'A fern', post_type: 'showcase', updated_at: now },
  comments: { user_id: 1, plant_id: 1, text_content: 'Nice' },
  photos: { plant_id: 1, picture: 'none', width: 1, height: 1 },
}

const photo = await photoOf(9, 9)
const deep = JSON.parse('{"a":'.repeat(150_000) + '1' + '}'.repeat(150_000))
const oddIds = ['0', '-1', '1e3', '%', '%00', '%ff', '%ED%A0%80', '999999999999999', 'x'.repeat(5000)]
const oddTexts = [
  '',
  ' ',
  '\0',
  'a\0b',
  'half \ud83c a cactus',
  'Кактус 仙人掌 صبار กระบองเพชร 🌵 e\u0301 \u202e \uffff',
  '🌵'.repeat(600),
  'x'.repeat(50_000),
  '9'.repeat(20),
  '1e999',
  '__proto__',
]
const oddNumbers = [0, -1, 1.5, 1e300, 2 ** 53, 2 ** 63]
const oddLists = [[], [null], [[1]], ['a'], [1, 1]]
const oddValues = [...oddTexts, ...oddNumbers, ...oddLists, null, true, {}, { a: 1 }, deep]
const oddFiles = [photo, photo.slice(0, 300), new Blob(['GIF89a']), new Blob(), 'photo.jpg']
const oddBodies = ['[1]', '{', 'null', 'x'.repeat(1_000_001), ...oddFiles.map(formWith)]

type Place = 'body' | 'query'
interface Odd {
  id?: string
  whole?: BodyInit
  place?: Place
  key?: string
  value?: unknown
}

/** What a call finds there: something for each key that it looks up, so that no call has to be described here. */
let find: (place: Place, key: string) => unknown
const object = {}

function anything(place: Place): Record<string, never> {
  const read = (key: string | symbol) => {
    // Every promise looks for "then".
    if (typeof key === 'symbol' || key === 'then') return undefined
    if (key === 'unknown') return 1
    const value = find(place, key)
    return value === object ? anything(place) : value
  }
  return new Proxy(
    {},
    {
      get: (_, key) => read(key),
      ownKeys: () => ['unknown'],
      getOwnPropertyDescriptor(_, key) {
        const value = read(key)
        return value === undefined ? value : { value, configurable: true, enumerable: true }
      },
    },
  )
}

const parse = JSON.parse
vi.spyOn(JSON, 'parse').mockImplementation(text => (text === '"anything"' ? anything('body') : parse(text)))
vi.spyOn(HonoRequest.prototype, 'query').mockImplementation((key?: string) =>
  key ? anything('query')[key]! : anything('query'),
)

const observer = new DatabaseSync(join(data, 'frondaria.db'), { readOnly: true })
const lastChange = () => observer.prepare('PRAGMA data_version').get()!.data_version

function formWith(photo: Blob | string) {
  const form = new FormData()
  form.set('photo', photo)
  return form
}

/** What has been let in is read afterwards, and nothing is deleted before. */
const order = ['POST', 'PATCH', 'PUT', 'GET', 'DELETE']
const calls = (routes as unknown as Hono).routes
  .map(({ method, path }) => ({ method, path }))
  .toSorted((a, b) => order.indexOf(a.method) - order.indexOf(b.method))

test.for(calls)(
  '$method $path refuses bad input in words, and then changes nothing',
  async ({ method, path }) => {
    for (const [table, row] of Object.entries(things)) {
      if (!one(`SELECT 1 FROM ${table} WHERE id = 1`)) insert(table, { id: 1, created_at: now, ...row })
    }
    const { access_token } = transaction(() => openSession(1, now))
    /** For each key that the call has looked up, what will do, and what to try next. */
    const usual = { body: new Map<string, unknown[]>(), query: new Map<string, unknown[]>() }

    /** Sends what is usual but for one odd thing, and gives the refusal. */
    async function send(odd: Odd = {}) {
      find = (place, key) => {
        const known = usual[place]
        if (!known.has(key))
          known.set(key, place === 'body' ? [object, 'Fern', 1, 5, true, [1]] : [undefined, '1'])
        return place === odd.place && key === odd.key ? odd.value : known.get(key)![0]
      }
      await removeDroppedPictures()
      const before = lastChange()
      const answer = await app.request(
        `http://localhost${path.replaceAll(/:\w+(\{.*?\})?/g, odd.id ?? '1')}`,
        {
          method,
          headers: { Authorization: `Bearer ${access_token}` },
          ...(method !== 'GET' && { body: odd.whole ?? '"anything"' }),
        },
        { incoming: { socket: {} }, outgoing: { setHeader() {} } },
      )
      if (answer.ok) return void (await answer.body?.cancel())
      const refusal = await answer.text()
      const sent = inspect(odd, { maxStringLength: 50 })
      expect([answer.status, refusal], sent).toEqual([
        expect.toSatisfy(status => status >= 400 && status < 500),
        expect.stringMatching(/^{"detail":.+ .+}$/),
      ])
      expect(lastChange(), sent).toBe(before)
      return refusal
    }

    // Refusals tell which key needs something else.
    for (let tries = 0; tries < 300; tries++) {
      const [, key, word] = /(\w+): Expected (?:one of (\w+))?/.exec((await send()) ?? '') ?? []
      if (!key) break
      const known = usual.body.has(key) ? usual.body : usual.query
      known.set(key, word ? [word, [word]] : known.get(key)!.slice(1))
    }
    for (const id of oddIds) await send({ id })
    for (const whole of oddBodies) await send({ whole })
    for (const key of usual.body.keys())
      for (const value of oddValues) await send({ place: 'body', key, value })
    for (const key of usual.query.keys())
      for (const value of oddTexts) await send({ place: 'query', key, value })
  },
)
