import { routes } from '../backend/calls.ts'
import { transaction } from '../backend/database.ts'
import { openSession } from '../backend/sessions.ts'
import { nowUnixSeconds } from '../model/dates.ts'
import { startServer } from '../tests/app.ts'
import { addCrowd } from './crowd.ts'
import { requestsPerSecond } from './load.ts'
import { median } from './median.ts'
import type { Row } from './run.ts'

const calls = [
  ['users/me', 0.5],
  ['plants', 0.33],
  ['posts/feed/global', 0.33],
  ['leaderboard', 0.33],
] as const

let bytes = new Uint8Array()
routes.get('/bare', () => new Response(bytes))

/**
 * Calls of the API, each against a bare route of the same server that answers the same bytes: with 20,000 plants and as
 * many posts, and with a tenth of them, since a page may not take longer for what lies behind it.
 */
export async function measureRequests(): Promise<Row[]> {
  const all = await compareCalls(200)
  const tenth = await compareCalls(20)
  return calls.map(([path, reach], index) => ({
    what: `GET ${path} / a bare route`,
    measured: `${all[index]!.toFixed(2)}, with a tenth of the rows ${tenth[index]!.toFixed(2)}`,
    reach: `at least ${reach}`,
  }))
}

async function compareCalls(people: number): Promise<number[]> {
  const server = await startServer({ demo: false })
  try {
    addCrowd(people)
    const { access_token } = transaction(() => openSession(1, nowUnixSeconds()))
    const headers = { Authorization: `Bearer ${access_token}` }
    const ratios: number[] = []
    for (const [path] of calls) {
      bytes = await (await fetch(`${server.address}/api/${path}`, { headers })).bytes()
      const ratio = await median(5, async () => {
        const answered = await requestsPerSecond(`${server.address}/api/${path}`, headers)
        return answered / (await requestsPerSecond(`${server.address}/api/bare`, headers))
      })
      ratios.push(ratio)
    }
    return ratios
  } finally {
    await server.close()
  }
}
