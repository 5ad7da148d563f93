/*
 * Works out how many litres of soil a number of equal pots takes and splits them among the parts
 * of a recipe. The pots and the components are the only state; the volume, the litres of each part
 * and the shared text are derived from them on each render or press. Sliders and shape tiles
 * replace fields of the pots, while the recipe editor hands back a whole new list of components.
 * The arithmetic and the text for sharing come from substrateMix, so the screen and a shared
 * recipe agree.
 */
import { useState, type ReactNode } from 'react'
import Share from '~icons/material-symbols/share-outline'
import { impact } from '../../platform/haptics.ts'
import { share } from '../../platform/share.ts'
import { copyTextToClipboard } from '../../ui/alerts/notice.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { leaveFieldBeside } from '../../ui/fields/leaveField.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { SectionTitle } from '../../ui/page/SectionHeader.tsx'
import { withDecimalSign } from '../../ui/texts/numbers.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { NumberSliderRow } from './NumberSliderRow.tsx'
import { colors, Dot, SubstrateRecipe } from './SubstrateRecipe.tsx'
import {
  buildRecipeShareText,
  componentLitres,
  hasLength,
  litresText,
  mixVolumeLitres,
  potNames,
  potShapes,
  type PotShape,
  type Pots,
  type SubstrateComponent,
} from './substrateMix.ts'

/** How much soil some pots need, and of what. */
export default function SubstrateCalculatorScreen() {
  // The length is kept while a round or square pot is chosen: it is neither shown nor counted
  // then, and comes back with the next oval or rectangular one.
  const [pots, setPots] = useState<Pots>({ shape: 'round', width: 12, length: 20, height: 10, count: 1 })
  // Built once, when the screen opens. The names are looked up in the language of that moment and
  // are ordinary editable text from then on. The ids must differ, as rows are found and keyed by
  // them.
  const [components, setComponents] = useState<SubstrateComponent[]>(() => [
    { id: 0, name: textOf('peat'), percentage: 70, color: colors[0]! },
    { id: 1, name: textOf('perlite'), percentage: 30, color: colors[1]! },
  ])
  // Merges into the pots of the current render, so changes that belong together have to go into
  // one call; a second call from the same render would undo the first.
  const change = (changes: Partial<Pots>) => setPots({ ...pots, ...changes })
  // For the pots at the start this is π × 12 × 12 / 4 × 10 / 1000, about 1.13 litres, shown with
  // one decimal as 1.1. At 70 and 30 percent the breakdown then lists 0.79 and 0.34 litres.
  const volume = mixVolumeLitres(pots)
  const shareRecipe = async () => {
    const text = buildRecipeShareText(pots, components)
    // When sharing reports that it did not happen, the same text goes to the clipboard, so the
    // press still has a result.
    if (!(await share({ text }))) await copyTextToClipboard(text, 'text_copied')
  }
  // The label is separate from the part, because a round pot keeps its diameter in the width. The
  // limits of 1 and 100 are handed to the row along with the unit.
  const row = (label: TextKey, part: 'width' | 'length' | 'height') => (
    <NumberSliderRow
      label={label}
      unit="cm_unit"
      value={pots[part]}
      onChanged={value => change({ [part]: value })}
      min={1}
      max={100}
      color={soil}
    />
  )
  // Each part's litres are its percentage of the full volume, not of the percentages' sum. Parts
  // that add up to 90 percent therefore list only 90 percent of the total above them.
  return (
    <CustomAppBar title={textOf('substrate_calculator_title')}>
      <div onTouchMove={leaveFieldBeside} className="absolute inset-0 overflow-y-auto px-side pt-bar pb-120">
        <SectionTitle title="pot_shape" />
        <div
          role="radiogroup"
          aria-label={textOf('pot_shape')}
          className="grid grid-cols-[repeat(4,minmax(min-content,1fr))] gap-6 card p-8"
        >
          {potShapes.map(shape => (
            <PotShapeTile
              key={shape}
              shape={shape}
              isChosen={shape === pots.shape}
              onPress={() => change({ shape })}
            />
          ))}
        </div>

        <SectionTitle title="pot_dimensions" />
        <Rows>
          {row(pots.shape === 'round' ? 'diameter' : 'width', 'width')}
          {hasLength(pots.shape) && row('length', 'length')}
          {row('height', 'height')}
        </Rows>

        <SectionTitle title="pot_count" />
        <Rows>
          <NumberSliderRow
            label="pot_count_label"
            unit="pcs_unit"
            value={pots.count}
            onChanged={count => change({ count })}
            min={1}
            max={50}
            color={soil}
          />
        </Rows>

        <SectionTitle title="recipe_section_title" />
        <SubstrateRecipe components={components} onChanged={setComponents} />

        <div className="mt-15 flex items-center justify-between gap-12 bg-pak_BlackDarkStatic01Color p-16 text-white round-15">
          <span className="font-medium type-16">{textOf('total_volume_label')}</span>
          <output className="text-right font-oswald font-extrabold wrap-anywhere type-30">
            {withDecimalSign(litresText(volume, 1))}
          </output>
        </div>

        {volume > 0 && (
          <>
            <SectionTitle title="liters_breakdown_title" />
            <ul className="card px-16 py-8">
              {components.map(({ id, name, percentage, color }) => (
                <li key={id} className="flex items-center gap-10 py-8 type-16">
                  <Dot color={color} />
                  <span className="min-w-0 flex-1 font-medium wrap-anywhere">
                    {name || textOf('component_placeholder')}
                  </span>
                  <span className="font-bold tabular-nums">
                    {withDecimalSign(litresText(componentLitres(volume, percentage), 2))}
                  </span>
                </li>
              ))}
            </ul>
          </>
        )}
        <PressableButton onPress={shareRecipe} className="mt-24 w-full">
          <span className="flex items-center justify-center gap-8">
            <Share className="size-20" />
            {textOf('share_recipe_btn')}
          </span>
        </PressableButton>
      </div>
    </CustomAppBar>
  )
}

const soil = '#a1887f'

const Rows = ({ children }: { children: ReactNode }) => (
  <div className="divide-y divide-pak_BlackDark01Color/8 card px-16 py-4">{children}</div>
)

/**
 * The tile gives every outline the same height of 22, so a width of 22 makes a circle or a square
 * and 32 stretches it. Being a Record, it has to get an entry for each new shape before the code
 * compiles.
 */
const outlines: Record<PotShape, string> = {
  round: 'w-22 rounded-[50%]',
  oval: 'w-32 rounded-[50%]',
  square: 'w-22 round-4',
  rectangular: 'w-32 round-4',
}

/**
 * Holds no state of its own: the screen compares its shape with that of the pots, which keeps
 * exactly one tile checked.
 */
function PotShapeTile({ shape, isChosen, onPress }: { shape: PotShape; isChosen: boolean; onPress(): void }) {
  return (
    <button
      type="button"
      role="radio"
      aria-checked={isChosen}
      onClick={() => {
        // Felt on every press, also on the tile that is already chosen, where the change leaves
        // the pots as they were.
        impact('light')
        onPress()
      }}
      className={`flex flex-col items-center gap-6 px-6 py-12 transition-colors duration-200 round-10 ${isChosen ? 'bg-pak_BrownDark01Color font-extrabold' : 'bg-pak_GrayLight01Color font-medium'}`}
    >
      <span className={`h-22 border-2 ${outlines[shape]}`} />
      <span className="text-center type-13">{textOf(potNames[shape])}</span>
    </button>
  )
}
