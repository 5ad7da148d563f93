/*
 * Provides the building blocks of the export pages: a card with heading, choices and button, a row
 * of layouts and a list of columns. None of them keeps state. The page passes in what is chosen
 * and gets the new choice back through `onChosen`, so picture, tick and exported document all
 * follow the same value.
 */
import type { ReactNode } from 'react'
import CheckCircle from '~icons/material-symbols/check-circle-rounded'
import Circle from '~icons/material-symbols/radio-button-unchecked'
import { selectionClick } from '../../../platform/haptics.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { OptionCheckList } from '../../../ui/fields/options.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { plantColumns, type PdfDocument, type PlantColumn } from '../pdf/document.ts'
import { LayoutMiniature } from './LayoutMiniature.tsx'

interface SourceCardProps {
  title: TextKey
  description: TextKey
  /** How it will look, where there is no choice. */
  miniature?: ReactNode
  button: TextKey
  /**
   * Must return a promise, which goes on to `PressableButton` together with the press.
   */
  onPress(): Promise<unknown>
  /**
   * The choices, placed between the heading and the button. Cards with nothing to choose leave
   * them out.
   */
  children?: ReactNode
}

/** One thing that can be exported, with its choices and its button. */
export const SourceCard = ({ title, description, miniature, button, onPress, children }: SourceCardProps) => (
  <section className="flex flex-col gap-16 card p-16">
    <div className="flex items-center gap-16">
      {miniature && (
        <span className="h-106 w-76 shrink-0 -rotate-2 shadow-[0_4px_12px_rgb(0_0_0/0.12)] round-6">
          {miniature}
        </span>
      )}
      <div>
        <h2 className="font-bold type-17">{textOf(title)}</h2>
        <p className="mt-4 opacity-65 type-14">{textOf(description)}</p>
      </div>
    </div>
    {children}
    <PressableButton onPress={onPress} className="w-full">
      {textOf(button)}
    </PressableButton>
  </section>
)

/**
 * The kinds are inferred from `layouts` alone. `NoInfer` keeps `chosen` and `onChosen` from
 * widening them, so a wishlist kind among the plant layouts is a type error.
 */
interface LayoutChoiceProps<K extends PdfDocument['kind']> {
  layouts: readonly { kind: K; title: TextKey }[]
  chosen: NoInfer<K>
  /**
   * Passed on to the miniatures only, so that they show what is ticked. The wishlist has no
   * columns and leaves it out.
   */
  columns?: readonly PlantColumn[]
  onChosen(kind: NoInfer<K>): void
}

/**
 * One tilt for each place in the row, enough for the three plant layouts. A longer list needs more
 * entries here.
 */
const tilts = ['-rotate-2', 'rotate-2', '-rotate-1']

export const LayoutChoice = <K extends PdfDocument['kind']>({
  layouts,
  chosen,
  columns = [],
  onChosen,
}: LayoutChoiceProps<K>) => (
  <div className="-mx-16 flex gap-10 overflow-x-auto px-16 py-2 [scrollbar-width:none]">
    {layouts.map(({ kind, title }, index) => {
      // Compared by kind, so exactly the layout whose kind the page holds is marked, by border,
      // sign, wording and `aria-pressed` together.
      const isChosen = kind === chosen
      // Capitalised because JSX takes lower-case names for HTML elements.
      const Sign = isChosen ? CheckCircle : Circle
      return (
        <button
          key={kind}
          type="button"
          aria-pressed={isChosen}
          onClick={() => (selectionClick(), onChosen(kind))}
          className={`flex w-105 shrink-0 flex-col items-center gap-8 border px-8 pt-14 pb-10 transition-colors duration-200 round-12 ${isChosen ? 'border-pak_GreenStaticColor bg-pak_GreenStaticColor/8' : 'border-pak_BlackDark01Color/10'}`}
        >
          <span className={`h-86 w-62 shadow-[0_2px_8px_rgb(0_0_0/0.12)] round-6 ${tilts[index]}`}>
            <LayoutMiniature kind={kind} columns={columns} />
          </span>
          <span className="line-clamp-2 text-center leading-tight font-bold type-14">{textOf(title)}</span>
          <span className={`flex items-center gap-4 font-medium type-12 ${isChosen ? '' : 'opacity-65'}`}>
            <Sign className={`size-14 shrink-0 ${isChosen ? 'text-leaf' : ''}`} />
            {textOf(isChosen ? 'selected' : 'select')}
          </span>
        </button>
      )
    })}
  </div>
)

interface ColumnChoiceProps {
  /**
   * All plant columns unless the page narrows them, as the spreadsheet page does to leave out
   * photos.
   */
  options?: readonly PlantColumn[]
  chosen: readonly PlantColumn[]
  /**
   * Gets the whole new list, filtered from `options`. If notes are chosen and the price, which
   * stands before them in `options`, is ticked, the price comes first. Anything chosen that isn't
   * among the options drops out.
   */
  onChosen(columns: PlantColumn[]): void
}

/** What is told of each plant. The columns keep their order. */
export const ColumnChoice = ({ options = plantColumns, chosen, onChosen }: ColumnChoiceProps) => (
  <div className="-mx-16 border-t border-pak_BlackDark01Color/8 pt-8">
    <OptionCheckList
      options={options}
      chosen={chosen}
      onToggled={(column, isChosen) =>
        onChosen(options.filter(one => (one === column ? isChosen : chosen.includes(one))))
      }
    />
  </div>
)
