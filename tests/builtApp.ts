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
  applySettings({ data })
  openData(data)
  // Small pictures are drawn sooner.
  await fillDemo(drawing => drawPicture(drawing.replace('<svg', '<svg width="240" height="300"')))
  closeDatabase()
}
