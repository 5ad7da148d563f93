/*
 * Offers the plant collection and the wishlist as spreadsheets, one card for each. A press starts
 * the download and hands it to `send` with a function that turns the data into a workbook. Only
 * once the list has arrived is the workbook module imported, and the finished file goes to the
 * share call.
 */
import { useState } from 'react'
import { share } from '../../../platform/share.ts'
import { currentUser } from '../../../services/currentUser.ts'
import type { ApiResult } from '../../../services/network/call.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { loadAllPlants } from '../../collection/api.ts'
import { fetchAllWishes } from '../../wishlist/api.ts'
import { plantColumns, type PlantColumn } from '../pdf/document.ts'
import { SheetMiniature } from './LayoutMiniature.tsx'
import { ColumnChoice, SourceCard } from './SourceCard.tsx'

/**
 * A cell holds text, a number or a day, so the photo column is neither offered here nor
 * preselected.
 */
const sheetColumns = plantColumns.filter(column => column !== 'check_photos')

/** What can be had as a spreadsheet. */
export default function ExcelExportScreen() {
  const [columns, setColumns] = useState<readonly PlantColumn[]>(sheetColumns)
  return (
    <CustomAppBar title={textOf('excel_title')}>
      <div className="absolute inset-0 overflow-y-auto px-side pt-bar">
        <div className="flex flex-col gap-15 pt-10 pb-40">
          <SourceCard
            title="all_plants"
            description="excel_all_plants_desc"
            miniature={<SheetMiniature />}
            button="excel_button"
            onPress={() =>
              send(loadAllPlants('all'), async plants => {
                const { collectionWorkbook } = await import('./workbook.ts')
                // `columns` belongs to the render in which the button was pressed, so a later tick
                // doesn't reach this workbook.
                return collectionWorkbook(plants, columns, currentUser.preferences.app?.currency)
              })
            }
          >
            <ColumnChoice options={sheetColumns} chosen={columns} onChosen={setColumns} />
          </SourceCard>
          <SourceCard
            title="pdf_my_wishes_title"
            description="excel_wishlist_desc"
            miniature={<SheetMiniature />}
            button="excel_button"
            onPress={() =>
              send(fetchAllWishes(), async wishes => (await import('./workbook.ts')).wishlistWorkbook(wishes))
            }
          />
        </div>
      </div>
    </CustomAppBar>
  )
}

/** A list that didn't come whole makes no workbook. */
async function send<T>(loading: Promise<ApiResult<T>>, write: (data: T) => Promise<File>) {
  // The caller has already started the request; this only waits for it.
  const result = await showBusy(loading)
  if (result.status !== 'success') return tellFailure(result)
  try {
    // Import and writing happen inside the `try`, so their errors end at the notice below, as does
    // a share that reports no success.
    if (await share({ files: [await write(result.data)] })) return
  } catch (error) {
    console.log(`❌ workbook: ${error}`)
  }
  showNotice('alert_error')
}
