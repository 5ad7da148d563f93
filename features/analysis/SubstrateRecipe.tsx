/*
 * Edits the list of components a soil mix consists of, with a bar of their proportions on top and
 * the sum of their percentages below. The list belongs to the caller: every edit builds a new
 * array and passes it to onChanged, and the new props then redraw bar, rows and sum. The
 * percentages are independent of each other, so raising one does not lower the rest. A sum other
 * than 100 is only coloured as a warning.
 */
import Add from '~icons/material-symbols/add-rounded'
import Remove from '~icons/material-symbols/do-not-disturb-on-outline-rounded'
import { impact } from '../../platform/haptics.ts'
import { colorFromHex, contrastTextColor } from '../../ui/colors.ts'
import { TextInput } from '../../ui/fields/AppTextField.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { ValueSlider } from './NumberSliderRow.tsx'
import { percentSum, type SubstrateComponent } from './substrateMix.ts'

/**
 * The order matters: the calculator takes the first two for its starting parts, and added ones
 * continue from there.
 */
export const colors = ['#795548', '#9E9E9E', '#A1887F', '#8D6E63', '#BCAAA4', '#5D4037']
/**
 * At this count the add button disappears. It exceeds the number of colours, so colours repeat in
 * a long recipe.
 */
const mostComponents = 10

interface RecipeProps {
  components: readonly SubstrateComponent[]
  /**
   * Receives the complete new list, not just what changed.
   */
  onChanged(components: SubstrateComponent[]): void
}

/** What the soil is mixed of. It may be shared before its parts make up the whole. */
export function SubstrateRecipe({ components, onChanged }: RecipeProps) {
  const sum = percentSum(components)
  // Whole percentages pass only at exactly 100; the margin leaves room for rounding errors in sums
  // of fractions.
  const isComplete = sum >= 99.9 && sum <= 100.1
  // Replaces only the component with this id, and keeps the order and the other objects as they
  // are.
  const change = (id: number, changes: Partial<SubstrateComponent>) =>
    onChanged(components.map(one => (one.id === id ? { ...one, ...changes } : one)))
  const add = () => {
    impact('light')
    // One above the highest id in use, so ids 0 and 1 are followed by 2. The list must not be
    // empty, as Math.max of nothing is -Infinity; the rows see to that by offering no removal for
    // the last component.
    const id = Math.max(...components.map(one => one.id)) + 1
    // The third component gets the third colour, and the seventh starts over with the first.
    const color = colors[components.length % colors.length]!
    // Starting at 0 percent leaves the sum as it was until the user sets a share.
    onChanged([...components, { id, name: textOf('component_placeholder'), percentage: 0, color }])
  }
  // The rest handed to the bar stops at 0, since a negative flex-grow is invalid, so a mix above
  // 100 percent simply has no empty end.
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

/**
 * Widths come from flex-grow on a zero basis: 70 and 20 percent with a rest of 10 fill exactly
 * those shares. Above 100 the parts are squeezed in proportion, so 100 and 30 take about 77 and 23
 * percent of the bar. Parts of 12 percent or less go without their number, for want of room. It is
 * hidden from screen readers, as the rows give the same values.
 */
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
  /**
   * Undefined for the only component left, which hides the button.
   */
  onRemove: (() => void) | undefined
}

/**
 * The number field and the slider edit the same percentage. An emptied field is ignored, so the
 * old value stays, whereas "0" is a non-empty text and counts; 700 is cut to 100.
 */
function ComponentRow({ component, onChanged, onRemove }: ComponentRowProps) {
  const { name, percentage, color } = component
  // Without a name, the placeholder keeps the slider, the percentage field and the delete button
  // labelled.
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

/**
 * Also used by the calculator's breakdown, where the colour ties a line to its part of the bar.
 */
export const Dot = ({ color }: { color: string }) => (
  <span className="size-12 shrink-0 rounded-full" style={{ background: color }} />
)
