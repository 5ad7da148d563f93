import { randomUUID } from 'node:crypto'
import { mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { Refusal } from './answers.ts'
import { settings } from './settings.ts'

/** In seconds. Map services ask that nobody fetches a tile again sooner. */
export const tileLifetime = 7 * 86_400

/** A tile of the map, from the service in the settings or drawn here. It is kept on disk. */
export async function mapTile(zoom: number, column: number, row: number): Promise<Buffer> {
  const folder = join(settings.data, 'tiles', encodeURIComponent(settings.tilesUrl ?? 'drawn'))
  const file = join(folder, `${zoom}-${column}-${row}.png`)
  const kept = await stat(file).catch(() => undefined)
  if (kept && kept.mtimeMs > Date.now() - tileLifetime * 1000) return readFile(file)
  try {
    const tile = settings.tilesUrl
      ? await fetchTile(settings.tilesUrl, { z: zoom, x: column, y: row })
      : await drawHere(zoom, column, row)
    await mkdir(folder, { recursive: true })
    // Under another name first, so that nobody reads half a tile.
    const draft = `${file}.${randomUUID()}`
    await writeFile(draft, tile)
    await rename(draft, file)
    if (written++ % 1000 === 0) void makeRoom(folder).catch(console.error)
    return tile
  } catch (error) {
    if (kept) return readFile(file)
    throw error
  }
}

let written = 0

/** Keeps the newer half of the tiles when there are too many: as a rule, some hundred megabytes. */
export async function makeRoom(folder: string, most = 20_000): Promise<void> {
  const names = (await readdir(folder)).filter(name => name.endsWith('.png'))
  if (names.length <= most) return
  const files = names.map(name => join(folder, name))
  const tiles = await Promise.all(files.map(async file => ({ file, time: (await stat(file)).mtimeMs })))
  tiles.sort((a, b) => b.time - a.time)
  for (const { file } of tiles.slice(most / 2)) await rm(file, { force: true })
}

/** The outlines of all continents are loaded when somebody first looks at a map. */
async function drawHere(zoom: number, column: number, row: number) {
  const { drawTile } = await import('./outside/drawTile.ts')
  return drawTile(zoom, column, row)
}

async function fetchTile(template: string, place: Record<string, number>) {
  const address = template.replace(/\{([zxy])\}/g, (_, name) => String(place[name]))
  const answer = await fetch(address, {
    // Public services turn away whoever doesn't say who he is.
    headers: { 'User-Agent': `Frondaria (${settings.publicUrl ?? settings.address})` },
    signal: AbortSignal.timeout(10_000),
  }).catch(() => undefined)
  if (!answer?.ok) throw new Refusal(502, 'The map service gives no tile')
  return Buffer.from(await answer.arrayBuffer())
}
