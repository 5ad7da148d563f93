import { randomUUID } from 'node:crypto'
import { mkdir, readFile, rename, stat, writeFile } from 'node:fs/promises'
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
    return tile
  } catch (error) {
    if (kept) return readFile(file)
    throw error
  }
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
