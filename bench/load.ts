import { Agent, request } from 'node:http'
import { availableParallelism } from 'node:os'
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads'

interface Load {
  url: string
  headers: Record<string, string>
  milliseconds: number
}

/** How many requests a second an address answers, asked by several threads over many connections. */
export async function requestsPerSecond(url: string, headers: Record<string, string> = {}): Promise<number> {
  const milliseconds = 500
  const threads = Math.max(2, Math.floor(availableParallelism() / 2))
  const counts = await Promise.all(
    Array.from({ length: threads }, () => {
      const worker = new Worker(new URL(import.meta.url), {
        workerData: { url, headers, milliseconds } satisfies Load,
      })
      return new Promise<number>((resolve, reject) => worker.on('message', resolve).on('error', reject))
    }),
  )
  return (counts.reduce((sum, count) => sum + count, 0) * 1000) / milliseconds
}

if (!isMainThread) {
  const { url, headers, milliseconds } = workerData as Load
  const agent = new Agent({ keepAlive: true })
  const end = performance.now() + milliseconds
  let count = 0
  const ask = () =>
    new Promise<void>((resolve, reject) => {
      const sent = request(url, { agent, headers }, response => {
        if (response.statusCode !== 200) reject(new Error(`${url} answers ${response.statusCode}`))
        response.resume().on('end', resolve)
      })
      sent.on('error', reject).end()
    })
  const askOn = async () => {
    for (; performance.now() < end; count++) await ask()
  }
  await Promise.all(Array.from({ length: 16 }, askOn))
  agent.destroy()
  parentPort!.postMessage(count)
}
