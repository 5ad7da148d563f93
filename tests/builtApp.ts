import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { closeDatabase } from '../backend/database.ts'
import { fillDemo } from '../backend/demo/fill.ts'
import { drawPicture } from '../backend/pictures.ts'
import { openData } from '../backend/server.ts'
import { applySettings } from '../backend/settings.ts'
import { buildApp } from '../tools/build.ts'

/** The journeys go through the app as it is shipped, each file of them through its own copy of one community. */
export default async function prepare() {
  const community = mkdtempSync(join(tmpdir(), 'frondaria-community-'))
  await Promise.all([buildApp(), fill(community)])
  process.env.COMMUNITY = community
  return () => rmSync(community, { recursive: true, force: true })
}

async function fill(data: string) {
  applySettings({ data, address: 'http://127.0.0.1:8080' })
  openData(data)
  // Small pictures are drawn sooner.
  const smaller = (box: string, width: string, height: string) =>
    `${box} width="${Number(width) / 4}" height="${Number(height) / 4}"`
  await fillDemo(drawing => drawPicture(drawing.replace(/viewBox="0 0 (\d+) (\d+)"/, smaller)))
  closeDatabase()
}
