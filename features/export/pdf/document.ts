/*
 * Turns a request for a document, its kind and its data, into the order that the layout works
 * from: a title, a list of elements, a foot and the page size. pdfElements puts the same heading
 * before the body of every kind, and body hands the data to the builder for that kind. Nothing is
 * placed on a page here. Texts are looked up on each call, so the translations must be loaded
 * before.
 */
import icon from '../../../assets/IconForPdf.png'
import type { CareTask } from '../../../model/care.ts'
import type { Plant } from '../../../model/plant.ts'
import type { Wish } from '../../../model/wish.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { formatDate } from '../../../ui/texts/times.ts'
import { contentWidth, pageNumber, type Element } from './layout.ts'
import { buildCareTasksPdf, buildWishlistChecklistPdf, buildWishlistTablePdf } from './listDocuments.ts'
import {
  buildCollectionCardsPdf,
  buildCollectionGridPdf,
  buildCollectionTablePdf,
  buildQrSheetPdf,
} from './plantDocuments.ts'
import type { PageSize } from './texts.ts'
import type { PdfOrder } from './worker.ts'

/** What can be told of each plant, by the texts that name it. */
export const plantColumns = [
  'check_photos',
  'check_notes',
  'custom_id_title',
  'paywall_price',
  'title_date_of_purchase',
] as const satisfies TextKey[]
export type PlantColumn = (typeof plantColumns)[number]

export type PdfDocument =
  | {
      kind: 'allPlantsClassic' | 'allPlantsList' | 'allPlantsGrid'
      plants: readonly Plant[]
      columns: readonly PlantColumn[]
    }
  | { kind: 'codeAllPlants'; plants: readonly Plant[] }
  | { kind: 'wishlistTable' | 'wishlistChecklist'; wishes: readonly Wish[] }
  | { kind: 'servicesTasksList'; tasks: readonly CareTask[] }

const collection = { title: 'all_plants', fileName: 'all_plants' } as const
const wishlist = { title: 'pdf_my_wishes_title', fileName: 'my_wishlist' } as const
/**
 * Holds keys, not texts, so the language is that of the moment of use. The Record type makes a new
 * kind without names a type error.
 */
const names: Record<PdfDocument['kind'], { title: TextKey; fileName: TextKey }> = {
  allPlantsClassic: collection,
  allPlantsList: collection,
  allPlantsGrid: collection,
  codeAllPlants: { title: 'qr_code_title', fileName: 'qr_code_title' },
  wishlistTable: wishlist,
  wishlistChecklist: wishlist,
  servicesTasksList: { title: 'services_title', fileName: 'plant_services' },
}

export const fileNameOf = ({ kind }: PdfDocument): string => textOf(names[kind].fileName)

/**
 * The heading is part of the elements and so is printed once; the foot is handed over apart
 * because the layout repeats it on each page.
 */
export function pdfElements(document: PdfDocument, size: PageSize): PdfOrder {
  const title = textOf(names[document.kind].title)
  return { title, elements: [...heading(title), ...body(document, contentWidth(size))], foot: foot(), size }
}

/**
 * Only the QR sheet needs the width between the margins, 505.28 on a page 595.28 wide.
 */
function body(document: PdfDocument, width: number): Element[] {
  switch (document.kind) {
    case 'allPlantsClassic':
      return buildCollectionCardsPdf(document.plants, document.columns)
    case 'allPlantsGrid':
      return buildCollectionGridPdf(document.plants, document.columns)
    case 'allPlantsList':
      return buildCollectionTablePdf(document.plants, document.columns)
    case 'codeAllPlants':
      return buildQrSheetPdf(document.plants, width)
    case 'wishlistTable':
      return buildWishlistTablePdf(document.wishes)
    case 'wishlistChecklist':
      return buildWishlistChecklistPdf(document.wishes)
    case 'servicesTasksList':
      return buildCareTasksPdf(document.tasks)
  }
}

/**
 * The address is made absolute against the page's own. Where there is no location, the icon's
 * address must already be absolute, or URL throws.
 */
const iconOf = (size: number, radius: number): Element => ({
  photo: new URL(icon, globalThis.location?.href).href,
  none: { column: [] },
  height: size,
  radius,
})

/**
 * On a page 595.28 wide, the icon and two spaces of 10 leave 447.28 points, shared as 268.37 for
 * the name and 178.91 for the text at the right.
 */
function heading(title: string): Element[] {
  const today = formatDate(new Date(), { day: '2-digit', month: 'long', year: 'numeric' })
  const madeWith = textOf('report_was_generated_in_the_app')
  return [
    {
      row: [
        [38, iconOf(38, 8)],
        [0.6, appName(14, 10)],
        [0.4, { text: madeWith, size: 9, color: '#9e9e9e', align: 'right' }],
      ],
      space: 10,
      middle: true,
    },
    { gap: 20 },
    { text: textOf('report_from', { date: today }), size: 11, color: '#757575' },
    { gap: 4 },
    { text: title, size: 22, medium: true },
    { gap: 40, rule: '#e0e0e0' },
  ]
}

/**
 * The height of the foot is taken from the room of every page. The page number must be the whole
 * text of its element, since the layout replaces the mark only when nothing else stands with it.
 */
const foot = (): Element => ({
  column: [
    { gap: 12 },
    { gap: 16, rule: '#eee' },
    { gap: 10 },
    {
      row: [
        [22, iconOf(22, 5)],
        [0.8, appName(10, 8)],
        [0.2, { text: pageNumber, size: 8.5, color: '#616161', align: 'right', indent: [0, 8] }],
      ],
      space: 6,
      middle: true,
    },
  ],
})

/**
 * With one line each, the two texts are 1.366 times their sizes high: 32.78 in the heading, less
 * than its icon, but 24.59 in the foot, more than the icon's 22.
 */
const appName = (size: number, smaller: number): Element => ({
  column: [
    { text: textOf('name_app_frondaria'), size, medium: true },
    { text: textOf('community_pdf_title'), size: smaller, color: '#757575' },
  ],
})
