import { measureEditor } from './editor.ts'
import { measureExport } from './export.ts'
import { measureFeed } from './feed.ts'
import { measureGrid } from './grid.ts'
import { measurePhoto } from './photo.ts'
import { measureRecords } from './records.ts'
import { measureRequests } from './requests.ts'
import { measureStart } from './start.ts'

/** What was measured, and what it should reach. All figures are ratios within one run, since machines differ. */
export interface Row {
  what: string
  measured: string
  reach: string
}

for (const measure of [
  measureRecords,
  measureRequests,
  measureStart,
  measureGrid,
  measureFeed,
  measurePhoto,
  measureEditor,
  measureExport,
])
  console.table(await measure())
