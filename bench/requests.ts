import { routes } from '../backend/calls.ts'
import { transaction, value } from '../backend/database.ts'
import { openSession } from '../backend/sessions.ts'
import { nowUnixSeconds } from '../model/dates.ts'
import { startServer } from '../tests/app.ts'
import { requestsPerSecond } from './load.ts'
import { median } from './median.ts'
import type { Row } from './run.ts'

const calls = [['users/me', 0.5]] as const

let bytes = new Uint8Array()
routes.get('/bare', () => new Response(bytes))

/** Calls of the API, each against a bare route of the same server that answers the same bytes. */
export async function measureRequests(): Promise<Row[]> {
  const server = await startServer()
  try {
    const user = value<number>('SELECT min(id) FROM users')
    const { access_token } = transaction(() => openSession(user, nowUnixSeconds()))
    const headers = { Authorization: `Bearer ${access_token}` }
    const rows: Row[] = []
    for (const [path, reach] of calls) {
      bytes = await (await fetch(`${server.address}/api/${path}`, { headers })).bytes()
      const ratio = await median(9, async () => {
        const answered = await requestsPerSecond(`${server.address}/api/${path}`, headers)
        return answered / (await requestsPerSecond(`${server.address}/api/bare`, headers))
      })
      rows.push({
        what: `GET ${path} / a bare route`,
        measured: ratio.toFixed(2),
        reach: `at least ${reach}`,
      })
    }
    return rows
  } finally {
    await server.close()
  }
}
