/*
 * Holds the controls that the photo editor's tools share: a row of segments, a slider and a row of
 * colour swatches. None of them keeps a value: the parent passes the current one in, gets the new
 * one through a callback and has to pass it back for the control to change. Taps on segments and
 * swatches also give a haptic click.
 */
import { Fragment, type ReactNode } from 'react'
import { selectionClick } from '../../platform/haptics.ts'
import { colorExtensionValue, colorToHexText } from '../../ui/colors.ts'
import type { Icon } from '../../ui/icon.ts'
import { textOf } from '../../ui/texts/texts.ts'

/** Of lines and texts. */
const editorSwatchColors = (
  [
    'pak_WhiteDefaultColor',
    'pak_BlackStatic',
    'pak_YellowLight07Color',
    'pak_OrangeLight05Color',
    'pak_RedLight05Color',
    'pak_PinkLight01Color',
    'pak_PurpleLight03Color',
    'pak_BlueLight05Color',
    'pak_GreenLight03Color',
    'pak_GreenLight04Color',
  ] as const
).map(entry => colorToHexText(colorExtensionValue(entry)))

interface Segment<T> {
  /**
   * Also used as the React key, so it must be unique within the row.
   */
  value: T
  label: string
  icon?: Icon
  /** Its part of the width: 1, unless its text is longer. */
  share?: number
}

/** One of a few values, side by side. */
export function ToolSegmentSelector<T extends string>({
  segments,
  selected,
  onChanged,
  trailing,
}: {
  segments: readonly Segment<T>[]
  selected: T
  /**
   * Also called for a tap on the segment that is already selected.
   */
  onChanged(value: T): void
  trailing?: ReactNode
}) {
  const divider = <span className="h-14 w-[1px] bg-white/18" />
  // The buttons start from a width of zero and grow by their share: with shares of 2, 1, 1 and 1
  // the first takes two fifths of the room left by the dividers. They are higher than the row and
  // reach beyond it above and below, which gives a finger more to hit.
  return (
    <div className="flex h-32 items-center px-8">
      {segments.map(({ value, label, icon: Mark, share = 1 }, index) => (
        <Fragment key={value}>
          {index > 0 && divider}
          <button
            type="button"
            aria-pressed={value === selected}
            onClick={() => (selectionClick(), onChanged(value))}
            style={{ flexGrow: share }}
            className="group flex h-44 min-w-0 basis-0 flex-col items-center justify-center gap-4 px-2 font-medium text-white/65 type-13 aria-pressed:font-bold aria-pressed:text-pak_YellowLight07Color"
          >
            <span className="flex max-w-full items-center gap-4">
              {Mark && <Mark className="size-14 shrink-0" />}
              <span className="line-clamp-2 text-center leading-none">{label}</span>
            </span>
            <span className="h-2 w-0 rounded-full bg-current transition-[width] duration-150 group-aria-pressed:w-18" />
          </button>
        </Fragment>
      ))}
      {trailing && divider}
      {trailing}
    </div>
  )
}

/** From 0 to 1. */
export function EditorValueSlider({
  label,
  value,
  onChanged,
  leading,
  showsPercent = false,
}: {
  label: string
  value: number
  onChanged(value: number): void
  leading?: ReactNode
  showsPercent?: boolean
}) {
  // The input works in whole steps from 0 to 100, its default range, while callers see fractions:
  // 0.456 is shown as 46, and a move to 47 reports 0.47. The filled part of the track follows the
  // value before rounding.
  const percent = Math.round(value * 100)
  // The written percentage is hidden from screen readers, because the range input already tells
  // its value.
  return (
    <div className="flex h-26 items-center gap-12 px-20">
      {leading}
      <input
        type="range"
        aria-label={label}
        value={percent}
        onChange={({ target: { valueAsNumber: next } }) => {
          // Only the two ends can be felt, not each step between them.
          if (next === 0 || next === 100) selectionClick()
          onChanged(next / 100)
        }}
        style={{ '--filled': value, '--track': 'rgb(255 255 255 / 0.2)' }}
        className="range min-w-0 flex-1 touch-none text-pak_YellowLight07Color"
      />
      {showsPercent && (
        <span aria-hidden className="w-30 text-right font-semibold tabular-nums type-12">
          {percent}
        </span>
      )}
    </div>
  )
}

/** The colours side by side. */
export const ColorSwatches = ({
  color,
  onChanged,
}: {
  /**
   * Compared as text with the swatches' hex values, so another spelling of the same colour marks
   * none. Undefined marks none either.
   */
  color: string | undefined
  onChanged(color: string): void
}) => (
  <div className="flex shrink-0 [scrollbar-width:none] overflow-x-auto px-10">
    {editorSwatchColors.map((one, index) => (
      <button
        key={one}
        type="button"
        aria-label={textOf('label_color', { index: index + 1 })}
        aria-pressed={one === color}
        onClick={() => (selectionClick(), onChanged(one))}
        // As high as a finger, though it looks smaller.
        className="group grid h-44 w-37 shrink-0 place-items-center -outline-offset-2"
      >
        <span
          style={{ background: one }}
          className="size-24 rounded-full border-2 border-white transition-all duration-150 group-aria-pressed:size-32 group-aria-pressed:border-3"
        />
      </button>
    ))}
  </div>
)
