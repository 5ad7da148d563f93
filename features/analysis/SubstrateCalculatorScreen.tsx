import { useState, type ReactNode } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Remove from '~icons/material-symbols/do-not-disturb-on-outline-rounded'
import Share from '~icons/material-symbols/share-outline'
import { impact } from '../../platform/haptics.ts'
import { share } from '../../platform/share.ts'
import { copyTextToClipboard } from '../../ui/alerts/notice.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { colorFromHex, contrastTextColor } from '../../ui/colors.ts'
import { TextInput } from '../../ui/fields/AppTextField.tsx'
import { leaveFieldBeside } from '../../ui/fields/leaveField.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { SectionTitle } from '../../ui/page/SectionHeader.tsx'
import { withDecimalSign } from '../../ui/texts/numbers.ts'
import { labelled, textOf, type TextKey } from '../../ui/texts/texts.ts'
import { NumberSliderRow, ValueSlider } from './NumberSliderRow.tsx'
import {
  buildRecipeShareText,
  componentLitres,
  hasLength,
  litresText,
  mixVolumeLitres,
  percentSum,
  potNames,
  potShapes,
  type PotShape,
  type Pots,
  type SubstrateComponent,
} from './substrateMix.ts'

const colors = ['#795548', '#9E9E9E', '#A1887F', '#8D6E63', '#BCAAA4', '#5D4037']
const mostComponents = 10

/** How much soil some pots need, and of what. */
export default function SubstrateCalculatorScreen() {
  const [pots, setPots] = useState<Pots>({ shape: 'round', width: 12, length: 20, height: 10, count: 1 })
  const [components, setComponents] = useState<SubstrateComponent[]>(() => [
    { id: 0, name: textOf('peat'), percentage: 70, color: colors[0]! },
    { id: 1, name: textOf('perlite'), percentage: 30, color: colors[1]! },
  ])
  const change = (changes: Partial<Pots>) => setPots({ ...pots, ...changes })
  const volume = mixVolumeLitres(pots)
  const shareRecipe = async () => {
    const text = buildRecipeShareText(pots, components)
    if (!(await share({ text }))) await copyTextToClipboard(text, 'text_copied')
  }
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
        <Recipe components={components} onChanged={setComponents} />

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

const Dot = ({ color }: { color: string }) => (
  <span className="size-12 shrink-0 rounded-full" style={{ background: color }} />
)

const outlines: Record<PotShape, string> = {
  round: 'w-22 rounded-[50%]',
  oval: 'w-32 rounded-[50%]',
  square: 'w-22 round-4',
  rectangular: 'w-32 round-4',
}

function PotShapeTile({ shape, isChosen, onPress }: { shape: PotShape; isChosen: boolean; onPress(): void }) {
  return (
    <button
      type="button"
      role="radio"
      aria-checked={isChosen}
      onClick={() => {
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

interface RecipeProps {
  components: readonly SubstrateComponent[]
  onChanged(components: SubstrateComponent[]): void
}

/** What the soil is mixed of. It may be shared before its parts make up the whole. */
function Recipe({ components, onChanged }: RecipeProps) {
  const sum = percentSum(components)
  const isComplete = sum >= 99.9 && sum <= 100.1
  const change = (id: number, changes: Partial<SubstrateComponent>) =>
    onChanged(components.map(one => (one.id === id ? { ...one, ...changes } : one)))
  const add = () => {
    impact('light')
    const id = Math.max(...components.map(one => one.id)) + 1
    const color = colors[components.length % colors.length]!
    onChanged([...components, { id, name: textOf('component_placeholder'), percentage: 0, color }])
  }
  return (
    <div className="card p-16">
      <MixBar components={components} rest={Math.max(0, 100 - sum)} />
      <div className="mt-8 divide-y divide-pak_BlackDark01Color/8">
        {components.map(one => (
          <ComponentRow
            key={one.id}
            component={one}
            onChanged={changes => change(one.id, changes)}
            onRemove={
              components.length > 1
                ? () => onChanged(components.filter(({ id }) => id !== one.id))
                : undefined
            }
          />
        ))}
      </div>
      {components.length < mostComponents && (
        <button
          type="button"
          onClick={add}
          className="mt-8 flex min-h-48 w-full items-center justify-center gap-8 border-[1.5px] border-pak_GrayLight03Color font-bold round-12 type-16 press"
        >
          <Add className="size-22" />
          {textOf('add_component')}
        </button>
      )}
      <div className="mt-16 flex justify-between border-t border-pak_BlackDark01Color/8 pt-16 type-16">
        <span className="font-bold">{textOf('total_label_2')}</span>
        <output className={`font-extrabold tabular-nums ${isComplete ? '' : 'text-danger'}`}>{sum}%</output>
      </div>
    </div>
  )
}

const MixBar = ({ components, rest }: Pick<RecipeProps, 'components'> & { rest: number }) => (
  <div aria-hidden className="flex h-28 overflow-hidden bg-pak_GrayLight03Color/50 round-10">
    {components.map(({ id, percentage, color }) => (
      <span
        key={id}
        className="grid place-items-center overflow-hidden font-extrabold transition-[flex-grow] duration-200 type-12"
        style={{
          flex: `${percentage} 0 0`,
          background: color,
          color: `var(--color-${contrastTextColor(colorFromHex(color)!)})`,
        }}
      >
        {percentage > 12 && `${percentage}%`}
      </span>
    ))}
    <span className="transition-[flex-grow] duration-200" style={{ flex: `${rest} 0 0` }} />
  </div>
)

interface ComponentRowProps {
  component: SubstrateComponent
  onChanged(changes: Partial<SubstrateComponent>): void
  onRemove: (() => void) | undefined
}

function ComponentRow({ component, onChanged, onRemove }: ComponentRowProps) {
  const { name, percentage, color } = component
  const label = name || textOf('component_placeholder')
  return (
    <div className="py-8">
      <div className="flex items-center gap-8">
        <Dot color={color} />
        <TextInput
          hint="component_placeholder"
          maxLength={50}
          value={name}
          onChanged={text => onChanged({ name: text })}
          className="h-44 flex-1 text-ellipsis font-bold type-16"
        />
        <label className="flex h-44 items-center font-extrabold tabular-nums type-16">
          <TextInput
            kind="wholeNumber"
            label={labelled('%', label)}
            maxLength={3}
            value={String(percentage)}
            onChanged={text => text && onChanged({ percentage: Math.min(Number(text), 100) })}
            className="h-full w-40 text-right"
          />
          %
        </label>
        {onRemove && (
          <button
            type="button"
            aria-label={labelled(textOf('delete'), label)}
            onClick={onRemove}
            className="-mr-12 grid size-44 shrink-0 place-items-center text-danger press"
          >
            <Remove className="size-20" />
          </button>
        )}
      </div>
      <ValueSlider
        label={label}
        valueText={`${percentage}%`}
        value={percentage}
        onChanged={value => onChanged({ percentage: value })}
        min={0}
        max={100}
        step={1}
        color={color}
      />
    </div>
  )
}
