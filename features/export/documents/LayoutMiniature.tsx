/*
 * Draws tiny mock pages and a mock sheet out of plain spans, without plant data. `LayoutMiniature`
 * sets a shared page head and lets the entry of `contents` for the document's kind fill the rest
 * from the set of chosen columns. Toggling a column thus changes the picture at once. All of it is
 * decoration and hidden from screen readers.
 */
import QrCode from '~icons/material-symbols/qr-code-2'
import type { ReactNode } from 'react'
import type { PdfDocument, PlantColumn } from '../pdf/document.ts'

/**
 * Taken from the document union, so a new kind doesn't compile until `contents` has a drawing for
 * it.
 */
type Kind = PdfDocument['kind']

/**
 * Without `columns` the set is empty: photos show as grey fields, notes and price not at all.
 * Kinds whose drawing takes no argument ignore it.
 */
interface LayoutMiniatureProps {
  kind: Kind
  /** What it shows of each plant. */
  columns?: readonly PlantColumn[]
}

const ink = 'bg-pak_BlackDarkStatic01Color/12'
/**
 * Must keep its `bg-` class, since `Bar` looks for that to leave out the ink.
 */
const yellow = 'bg-pak_YellowLight05Color/50'

/** A small page that shows how a document will look. */
export function LayoutMiniature({ kind, columns = [] }: LayoutMiniatureProps) {
  return (
    <span aria-hidden className="flex size-full flex-col gap-5 bg-white p-6 round-6">
      <span className="flex items-center gap-2">
        <span className="size-4 bg-pak_YellowLight05Color round-1" />
        <Bar width={14} />
        <Bar width={9} className="ml-auto opacity-60" />
      </span>
      <Bar width={24} />
      {contents[kind](new Set(columns))}
    </span>
  )
}

/**
 * A class with `bg-` in it replaces the ink, any other is added to it: `opacity-60` gives faint
 * ink, while `ml-auto` with the yellow gives yellow alone. Two background classes together would
 * leave the colour to the order of the stylesheet. Without a width the bar asks for all the room,
 * which the wishlist table pairs with `flex-1`.
 */
const Bar = ({ width, className = ink }: { width?: number; className?: string }) => (
  <span
    className={`h-3 rounded-full ${className.includes('bg-') ? className : `${ink} ${className}`}`}
    style={{ width: width === undefined ? '100%' : `calc(var(--spacing) * ${width})` }}
  />
)

/**
 * The index can serve as key because these rows are never reordered and hold no state.
 */
const rows = (count: number, row: (index: number) => ReactNode) =>
  Array.from({ length: count }, (_, index) => (
    <span key={index} className="flex items-center gap-3">
      {row(index)}
    </span>
  ))

/**
 * A photo that is switched off keeps its place and size and only changes colour, so the page
 * doesn't jump and the fade has something to work on.
 */
const Photo = ({ isShown, className }: { isShown: boolean; className: string }) => (
  <span
    className={`transition-colors duration-250 ${className} ${isShown ? 'bg-pak_GreenStaticColor/25' : 'border border-black/5 bg-pak_GrayLight01StaticColor'}`}
  />
)

const Box = () => <span className="size-6 border border-black/20 round-1" />

const contents: Record<Kind, (columns: Set<PlantColumn>) => ReactNode> = {
  allPlantsClassic: columns =>
    rows(4, () => (
      <>
        <Photo isShown={columns.has('check_photos')} className="size-10 round-2" />
        <span className="flex flex-col gap-2">
          <Bar width={18} />
          {columns.has('check_notes') && <Bar width={22} className="opacity-60" />}
        </span>
        {columns.has('paywall_price') && <Bar width={5} className={`ml-auto ${yellow}`} />}
      </>
    )),
  allPlantsList: columns =>
    rows(5, () => (
      <>
        <Bar width={11} />
        <Bar width={13} />
        {columns.has('check_notes') && <Bar width={9} className="opacity-60" />}
        {columns.has('paywall_price') && <Bar width={5} className={`ml-auto ${yellow}`} />}
      </>
    )),
  // The line under each name has a fixed height, so the tiles stay equally high when both notes
  // and price are off. It also makes the bars in it thinner than elsewhere.
  allPlantsGrid: columns => (
    <span className="grid grid-cols-2 gap-3">
      {Array.from({ length: 4 }, (_, index) => (
        <span key={index} className="flex flex-col gap-2">
          <Photo isShown={columns.has('check_photos')} className="h-14 round-2" />
          <Bar width={16} />
          <span className="flex h-2 justify-between *:h-2">
            {columns.has('check_notes') && <Bar width={9} className="opacity-60" />}
            {columns.has('paywall_price') && <Bar width={5} className={`ml-auto ${yellow}`} />}
          </span>
        </span>
      ))}
    </span>
  ),
  wishlistTable: () =>
    rows(5, () => (
      <>
        <Bar width={3} />
        <Bar width={18} />
        <Bar className="flex-1 opacity-60" />
      </>
    )),
  wishlistChecklist: () =>
    rows(5, () => (
      <>
        <Box />
        <Bar width={28} />
      </>
    )),
  // The first plant gets two tasks and the other two get one each, four in all. The inner `rows`
  // call ignores its own index; the count depends on the outer one.
  servicesTasksList: () =>
    rows(3, index => (
      <>
        <span className="h-14 w-12 border-t-4 border-pak_RedLight05Color/60 bg-pak_GrayLight01StaticColor round-2" />
        <span className="flex flex-col gap-3">
          {rows(index === 0 ? 2 : 1, () => (
            <>
              <Box />
              <Bar width={24} />
            </>
          ))}
        </span>
      </>
    )),
  // Twelve codes in four columns make three rows. The icon is the same in each; no real code is
  // generated.
  codeAllPlants: () => (
    <span className="grid grid-cols-4 gap-3">
      {Array.from({ length: 12 }, (_, index) => (
        <span
          key={index}
          className="flex flex-col items-center gap-1 border border-black/10 py-2 text-pak_BlackDarkStatic01Color/50 round-2"
        >
          <QrCode className="size-10" />
          <Bar width={8} />
        </span>
      ))}
    </span>
  ),
}

/** The same for a spreadsheet. */
export const SheetMiniature = () => (
  <span aria-hidden className="flex size-full flex-col overflow-hidden bg-white round-6">
    <span className="flex h-13 items-center justify-between bg-[#107c41] px-4 font-bold text-white type-10">
      X
      <span className="h-3 w-20 rounded-full bg-white/40" />
    </span>
    {Array.from({ length: 7 }, (_, row) => (
      <span
        key={row}
        className={`grid flex-1 grid-cols-[10fr_20fr_20fr_20fr] divide-x divide-black/8 border-b border-black/8 ${row === 0 ? 'bg-pak_GrayLight01StaticColor' : ''}`}
      >
        {Array.from({ length: 4 }, (_, column) => (
          <span key={column} className="flex items-center px-3">
            {row > 0 && column > 0 && <Bar width={[12, 9, 7][(row + column) % 3]!} />}
          </span>
        ))}
      </span>
    ))}
  </span>
)
