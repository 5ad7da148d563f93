/*
 * Draws the tools as a grid of two columns, wholly from the features array, so a new tool needs
 * just an entry there. The array is built once when the module loads and therefore holds text
 * keys, which are looked up at each render. With an odd number of entries the last one spans the
 * row: of the seven here, the seventh does. The thin lines between the buttons are the grey ground
 * of the grid showing through its gaps.
 */
import Spark from '~icons/material-symbols/auto-awesome-rounded'
import Calculator from '~icons/material-symbols/calculate-rounded'
import Calendar from '~icons/material-symbols/calendar-month-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import Sheet from '~icons/material-symbols/table-chart-outline-rounded'
import Pdf from '~icons/material-symbols/picture-as-pdf-outline-rounded'
import Layers from '~icons/material-symbols/layers-rounded'
import type { Icon } from '../../../ui/icon.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { openPlantAnalysis } from '../../analysis/openPlantAnalysis.ts'

interface Feature {
  /**
   * Serves as the React key as well, so two tools cannot share a title.
   */
  title: TextKey
  icon: Icon
  /**
   * Left out, it means no badge.
   */
  isBeta?: boolean
  /**
   * Called without the click event, and its result is dropped: a promise is not awaited, so the
   * function has to deal with its own failures.
   */
  onPress(): unknown
}

/** In the order in which they stand. */
const features: Feature[] = [
  { title: 'notebook_wishlist_title', icon: Heart, onPress: () => open('/wishlist') },
  { title: 'tab_bar_events_title', icon: Calendar, onPress: () => open('/services') },
  {
    title: 'fertilizer_calculator_title',
    icon: Calculator,
    onPress: () => open('/fertilizerCalculator'),
  },
  { title: 'substrate_calculator_title', icon: Layers, onPress: () => open('/substrateCalculator') },
  { title: 'pdf_button', icon: Pdf, onPress: () => open('/notebookPDF') },
  { title: 'excel_title', icon: Sheet, onPress: () => open('/notebookExcel') },
  { title: 'ai_analysis_title', icon: Spark, isBeta: true, onPress: openPlantAnalysis },
]

/** The tools of the app. */
export const FeaturesGrid = () => (
  <section className="px-side">
    <div className="grid grid-cols-2 gap-px overflow-hidden card bg-pak_GrayLight01Color">
      {features.map(({ title, icon: Sign, isBeta, onPress }) => (
        <button
          key={title}
          type="button"
          onClick={() => onPress()}
          className="flex min-h-64 items-center gap-10 bg-pak_WhiteColor px-12 py-10 text-left font-bold -outline-offset-2 type-16 last:odd:col-span-full active:bg-pak_GrayLight03Color/40"
        >
          <Sign className="size-24 shrink-0" />
          <span className="line-clamp-4">{textOf(title)}</span>
          {isBeta && (
            <span className="rounded-full bg-pak_GrayLight01Color px-8 py-2 uppercase type-12">
              {textOf('community_beta')}
            </span>
          )}
        </button>
      ))}
    </div>
  </section>
)
