import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { mkdtempSync, readdirSync, rmSync, utimesSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, onTestFinished, test } from 'vitest'
import { drawTile } from '../outside/drawTile.ts'
import { settings } from '../settings.ts'
import { startForTests } from '../testing.ts'
import { makeRoom } from '../tiles.ts'

const asked: (string | undefined)[] = []
let isDown = false
const service = createServer((request, response) => {
  asked.push(`${request.url} ${request.headers['user-agent']?.split(' ')[0]}`)
  response.writeHead(isDown ? 503 : 200).end('a tile')
}).listen(0)
afterAll(() => service.close())
const tilesUrl = `http://127.0.0.1:${(service.address() as AddressInfo).port}/{z}/{x}/{y}.png`
const { address } = await startForTests({ tilesUrl })

test('tiles of a service are fetched once a week, and outlive it', async () => {
  const load = () => fetch(`${address}/api/tiles/3/4/2.png`)
  const first = await load()
  expect(await first.text()).toBe('a tile')
  expect(first.headers.get('Content-Type')).toBe('image/png')
  expect(first.headers.get('Cache-Control')).toBe('public, max-age=604800')
  await load()
  expect(asked).toEqual(['/3/4/2.png Frondaria'])

  utimesSync(join(settings.data, 'tiles', encodeURIComponent(tilesUrl), '3-4-2.png'), 0, 0)
  isDown = true
  expect(await (await load()).text()).toBe('a tile')
  expect(asked).toHaveLength(2)
  expect((await fetch(`${address}/api/tiles/3/4/3.png`)).status).toBe(502)
})

test('a full folder loses its oldest tiles', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'frondaria-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  for (const age of [3, 1, 4, 2]) {
    writeFileSync(join(folder, `${age}.png`), '')
    utimesSync(join(folder, `${age}.png`), 0, 100 - age)
  }
  await makeRoom(folder, 4)
  expect(readdirSync(folder)).toHaveLength(4)
  writeFileSync(join(folder, 'new.png'), '')
  await makeRoom(folder, 4)
  expect(readdirSync(folder)).toEqual(['1.png', 'new.png'])
})

test.each(['3/8/0.png', '3/0/8.png', '21/0/0.png', '3/-1/0.png', '3/1/1.jpg', '3/1/x.png'])(
  'there is no tile %s',
  async path => {
    expect((await fetch(`${address}/api/tiles/${path}`)).status).toBe(404)
  },
)

test('drawn streets, coasts and names run on in the next tile', async () => {
  const pixels = async (zoom: number, column: number, row: number) => {
    const { data, info } = await sharp(await drawTile(zoom, column, row))
      .removeAlpha()
      .raw()
      .toBuffer({ resolveWithObject: true })
    expect([info.width, info.height]).toEqual([256, 256])
    return (x: number, y: number) => data[(y * 256 + x) * 3]!
  }
  for (const [zoom, column, row] of [
    [17, 70400, 42980],
    [12, 2200, 1343],
    [9, 263, 187],
    [5, 16, 10],
  ] as const) {
    const tile = await pixels(zoom, column, row)
    const right = await pixels(zoom, column + 1, row)
    const below = await pixels(zoom, column, row + 1)
    let [along, across] = [0, 0]
    for (let at = 0; at < 256; at++) {
      along += Math.abs(tile(255, at) - right(0, at)) + Math.abs(tile(at, 255) - below(at, 0))
      across += Math.abs(tile(254, at) - tile(255, at)) + Math.abs(tile(at, 254) - tile(at, 255))
    }
    // From one tile to the next the picture changes no more than within a tile.
    expect(along, `zoom ${zoom}`).toBeLessThan(3 * across)
  }
})
