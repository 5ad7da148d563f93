/*
 * Gathers what the PDF preview needs and opens it. The collection, the wishlist and the QR codes
 * each load their list first and pass it on inside a `PdfDocument`; the care card only hands its
 * period to `openCareTasksPdf`. Layout, columns and period are local state of their cards, so no
 * card affects another. The collection card alone loads photos beforehand and shows how far that
 * has come.
 */
import { useState } from 'react'
import ArrowDown from '~icons/material-symbols/arrow-drop-down-rounded'
import Calendar from '~icons/material-symbols/calendar-month-outline-rounded'
import type { Plant } from '../../../model/plant.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import { impact } from '../../../platform/haptics.ts'
import { imageBytes } from '../../../services/images.ts'
import { ProgressOverlay, showBusy } from '../../../ui/alerts/busy.tsx'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { DatePeriodPicker } from '../../../ui/pickers/DatePeriodPicker.tsx'
import { addDays, type Period } from '../../../ui/pickers/period.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { formatDateRange } from '../../../ui/texts/times.ts'
import { openCareTasksPdf } from '../../care/openCareTasksPdf.ts'
import { loadAllPlants } from '../../collection/api.ts'
import { fetchAllWishes } from '../../wishlist/api.ts'
import { plantColumns, type PdfDocument, type PlantColumn } from '../pdf/document.ts'
import { LayoutMiniature } from './LayoutMiniature.tsx'
import { ColumnChoice, LayoutChoice, SourceCard } from './SourceCard.tsx'

/** What can be put on paper. The choices are forgotten with the page. */
export default function PdfExportScreen() {
  return (
    <CustomAppBar title={textOf('create_pdf')}>
      <div className="absolute inset-0 overflow-y-auto px-side pt-bar">
        <div className="flex flex-col gap-15 pt-10 pb-40">
          <CollectionSource />
          <WishlistSource />
          <CareSource />
          <SourceCard
            title="qr_code_title"
            description="pdf_qr_desc"
            miniature={<LayoutMiniature kind="codeAllPlants" />}
            button="generate"
            onPress={exportQrPdf}
          />
        </div>
      </div>
    </CustomAppBar>
  )
}

/**
 * The loaded data travels as a page parameter. The collection export waits for the returned
 * promise before it takes its overlay away; the others don't wait.
 */
const preview = (document: PdfDocument) => open('/pdfPreview', { document })

/**
 * `as const` keeps the kinds literal. The state type in `CollectionSource` is derived from them,
 * so only these three can be chosen there.
 */
const plantLayouts = [
  { kind: 'allPlantsClassic', title: 'pdf_layout_classic_title' },
  { kind: 'allPlantsList', title: 'pdf_layout_list_title' },
  { kind: 'allPlantsGrid', title: 'pdf_layout_grid_title' },
] as const

function CollectionSource() {
  const [kind, setKind] = useState<(typeof plantLayouts)[number]['kind']>('allPlantsClassic')
  const [columns, setColumns] = useState<readonly PlantColumn[]>(plantColumns)
  // Undefined means that no export is running. Zero already shows the overlay, which is why the
  // render compares with undefined instead of testing for truth.
  const [progress, setProgress] = useState<number>()

  // The overlay stands from the first moment, at 0 while the list itself loads, so `showBusy`
  // isn't needed here.
  const exportCollectionPdf = async () => {
    setProgress(0)
    const result = await loadAllPlants('all')
    // Without the photo column the pictures aren't fetched, and the overlay stays at 0 until the
    // preview.
    if (result.status === 'success' && columns.includes('check_photos'))
      await loadPhotos(result.data, setProgress)
    // The preview comes in over it.
    if (result.status === 'success') await preview({ kind, plants: result.data, columns })
    else tellFailure(result)
    // Reached after a success and after a reported failure alike, so the overlay goes in both
    // cases.
    setProgress(undefined)
  }
  return (
    <>
      <SourceCard
        title="all_plants"
        description="pdf_all_plants_desc"
        button="generate"
        onPress={exportCollectionPdf}
      >
        <LayoutChoice layouts={plantLayouts} chosen={kind} columns={columns} onChosen={setKind} />
        <ColumnChoice chosen={columns} onChosen={setColumns} />
      </SourceCard>
      {progress !== undefined && <ProgressOverlay progress={progress} caption={textOf('download_plants')} />}
    </>
  )
}

/** Preview and document then find them on the device. */
async function loadPhotos(plants: readonly Plant[], onProgress: (share: number) => void) {
  // Plants without a main photo or a small address for it drop out here, so they don't count
  // towards the progress.
  const photos = plants.map(plant => mainPhoto(plant)?.photo_url_small).filter(Boolean) as string[]
  // One iterator for all six loops: each takes the next photo that no other has taken. Leaving a
  // `for...of` early doesn't close an array iterator, so the rest can go on. A generator would be
  // closed for all of them.
  const waiting = photos.values()
  let loaded = 0
  const loadSome = async () => {
    for (const photo of waiting) {
      // Without a connection each of them would take its full time to fail.
      if (!(await imageBytes(photo))) return
      // The third of twelve photos reports 0.25. With no photos the loop body never runs, so
      // nothing is divided by zero. After failures the share may stop short of 1, and the preview
      // opens all the same.
      onProgress(++loaded / photos.length)
    }
  }
  // Six downloads at a time. A failed photo ends only its own loop, so at most six of them are
  // waited for in vain.
  await Promise.all(Array.from({ length: 6 }, loadSome))
}

const wishlistLayouts = [
  { kind: 'wishlistTable', title: 'pdf_layout_table_title' },
  { kind: 'wishlistChecklist', title: 'pdf_layout_checklist_title' },
] as const

function WishlistSource() {
  const [kind, setKind] = useState<(typeof wishlistLayouts)[number]['kind']>('wishlistTable')
  const exportWishlistPdf = async () => {
    const result = await showBusy(fetchAllWishes())
    if (result.status !== 'success') return tellFailure(result)
    // Not awaited, so the button's action ends here and not with the preview.
    void preview({ kind, wishes: result.data })
  }
  return (
    <SourceCard
      title="pdf_my_wishes_title"
      description="pdf_wishlist_desc"
      button="generate"
      onPress={exportWishlistPdf}
    >
      <LayoutChoice layouts={wishlistLayouts} chosen={kind} onChosen={setKind} />
    </SourceCard>
  )
}

function CareSource() {
  // A period without an end counts as a single day: `end` falls back to `start`. The function runs
  // only on the first render, so the default of today and thirty days on doesn't move while the
  // page is open.
  const [{ start, end = start }, setPeriod] = useState<Period>(() => {
    const now = new Date()
    return { start: now, end: addDays(now, 30) }
  })
  const choose = async () => {
    impact('light')
    const chosen = await open(DatePeriodPicker, {
      isPeriod: true,
      maxPeriodDays: 180,
      initialDate: start,
      initialEndDate: end,
    })
    // Closing the picker without a choice keeps the old period.
    if (chosen) setPeriod(chosen)
  }
  return (
    <SourceCard
      title="services_title"
      description="pdf_tasks_desc"
      miniature={<LayoutMiniature kind="servicesTasksList" />}
      button="generate"
      onPress={() => openCareTasksPdf({ start, end })}
    >
      <button
        type="button"
        onClick={() => void choose()}
        className="flex min-h-48 items-center gap-10 bg-pak_GrayLight01Color px-14 text-left font-medium round-12 press type-15"
      >
        <Calendar className="size-20 shrink-0 text-leaf" />
        <span className="flex-1">{formatDateRange(start, end)}</span>
        <ArrowDown className="size-22 shrink-0" />
      </button>
    </SourceCard>
  )
}

/**
 * Asks for the `active` plants, whereas the collection export asks for `all`. With neither layout
 * nor columns to choose it needs no state and can stand outside a component.
 */
async function exportQrPdf() {
  const result = await showBusy(loadAllPlants('active'))
  if (result.status !== 'success') return tellFailure(result)
  void preview({ kind: 'codeAllPlants', plants: result.data })
}
