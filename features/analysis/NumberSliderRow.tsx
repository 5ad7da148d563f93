import { within } from '../../model/numbers.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { TextInput } from '../../ui/fields/AppTextField.tsx'
import { formatDecimal, parseDecimalInput } from '../../ui/fields/decimals.ts'
import { leaveField } from '../../ui/fields/leaveField.ts'
import { withDecimalSign } from '../../ui/texts/numbers.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

interface NumberSliderRowProps {
  label: TextKey
  unit: TextKey
  value: number
  onChanged(value: number): void
  /** The ends of the slider. What is typed may lie beyond them. */
  min: number
  max: number
  /** Below 1 the field takes decimals too. */
  step?: number
  /** Of the slider. */
  color: string
}

/** A number with its unit, to be typed or dragged. */
export function NumberSliderRow({
  label,
  unit,
  value,
  onChanged,
  min,
  max,
  step = 1,
  color,
}: NumberSliderRowProps) {
  const shown = withDecimalSign(formatDecimal(value))
  return (
    <div className="py-8">
      <div className="flex items-center gap-12">
        <span className="flex-1 font-medium type-16">{textOf(label)}</span>
        <label className="flex h-44 w-100 items-center gap-4 bg-pak_GrayLight01Color px-10 round-10">
          <TextInput
            kind={step < 1 ? 'measure' : 'wholeNumber'}
            label={label}
            maxLength={5}
            value={shown}
            onChanged={text => {
              const typed = parseDecimalInput(text)
              if (typed !== undefined) onChanged(typed)
            }}
            className="h-full flex-1 text-right font-extrabold tabular-nums type-16"
          />
          <span className="font-bold opacity-65 type-13">{textOf(unit)}</span>
        </label>
      </div>
      <ValueSlider
        label={textOf(label)}
        valueText={`${shown} ${textOf(unit)}`}
        {...{ value, onChanged, min, max, step, color }}
      />
    </div>
  )
}

interface ValueSliderProps extends Omit<NumberSliderRowProps, 'label' | 'unit'> {
  label: string
  valueText: string
}

/** A slider. It stands at its end for what lies beyond. */
export function ValueSlider({ label, valueText, value, onChanged, min, max, step, color }: ValueSliderProps) {
  const shown = within(value, min, max)
  return (
    <input
      type="range"
      {...{ min, max, step }}
      aria-label={label}
      aria-valuetext={valueText}
      value={shown}
      // On some phones a slider leaves the focus where it is, and a field that is typed in keeps its text.
      onPointerDown={leaveField}
      onChange={({ target }) => {
        selectionClick()
        onChanged(target.valueAsNumber)
      }}
      style={{ '--filled': (shown - min) / (max - min), color }}
      className="block range"
    />
  )
}
