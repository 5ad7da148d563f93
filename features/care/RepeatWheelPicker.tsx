/*
 * Edits one care schedule with three wheels and a date button. It keeps no copy of its own: each
 * choice is merged into the schedule it was given and handed to onChanged, and the new value comes
 * back through the props.
 */
import Calendar from '~icons/material-symbols/calendar-month-rounded'
import { nowUnixSeconds, unixToDateText } from '../../model/dates.ts'
import { within } from '../../model/numbers.ts'
import type { CareSchedule } from '../../model/plant.ts'
import { units } from '../../model/schedules.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { DatePeriodPicker } from '../../ui/pickers/DatePeriodPicker.tsx'
import { Wheel } from '../../ui/pickers/Wheel.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { repeatUnits } from './careTexts.ts'

/**
 * The order is the wheel's: index 0 is 'each', index 1 'repeat_count'.
 */
const types = ['each', 'repeat_count'] as const
/**
 * Holds "1" to "30", so a count sits at the index one below it.
 */
const counts = Array.from({ length: 30 }, (_, index) => String(index + 1))

/** How often care comes back, and when it was last done. What it reports is always complete. */
export function RepeatWheelPicker({
  schedule,
  onChanged,
}: {
  schedule: CareSchedule
  onChanged(schedule: CareSchedule): void
}) {
  // Defaults fill in only what is undefined.
  const { type = 'each', frequency = 1, howOften = units.day, recent = nowUnixSeconds() } = schedule
  // The changes come last so that they win. Only these four fields are carried over; others in the
  // given schedule are not passed on.
  const change = (changes: CareSchedule) => onChanged({ type, frequency, howOften, recent, ...changes })

  const chooseDate = async () => {
    const chosen = await open(DatePeriodPicker, { initialDate: new Date(recent * 1000), disableFuture: true })
    // Dismissing the picker leaves the schedule untouched.
    if (!chosen) return
    // Noon is on that day in all time zones around.
    const noon = new Date(chosen.start).setHours(12) / 1000
    // When today is picked in the morning, noon is still to come, so the current time is taken
    // instead.
    change({ recent: Math.min(noon, nowUnixSeconds()) })
  }
  // Values off the wheels are shown at the nearest place but not altered: a frequency of 45 stands
  // at "30", yet turning another wheel still reports 45. An unknown unit shows as the first. The
  // ref is a constant of the module, so React calls it on mounting and not on each redraw.
  return (
    <div ref={bringIntoView} className="px-15 pb-15">
      <div className="flex gap-8">
        <Wheel
          label={textOf('title_frequency_service')}
          values={types.map(name => textOf(name))}
          index={type === 'repeat_count' ? 1 : 0}
          onChanged={index => change({ type: types[index]! })}
        />
        <Wheel
          label={textOf('repeat_count')}
          values={counts}
          index={within(frequency, 1, counts.length) - 1}
          onChanged={index => change({ frequency: index + 1 })}
        />
        <Wheel
          label={textOf('placeholder_periodicity')}
          values={repeatUnits.map(unit => textOf(unit.name))}
          index={Math.max(
            repeatUnits.findIndex(unit => unit.code === howOften),
            0,
          )}
          onChanged={index => change({ howOften: repeatUnits[index]!.code })}
        />
      </div>
      <button
        type="button"
        onClick={() => void chooseDate()}
        className="mt-10 flex min-h-44 w-full items-center gap-8 text-left press type-15"
      >
        <span className="flex-1 opacity-65">{textOf('last_date')}</span>
        <Calendar className="size-20 shrink-0" />
        <span className="font-bold">{unixToDateText(recent)}</span>
      </button>
    </div>
  )
}

/** It opens where there may be little room left. */
const bringIntoView = (picker: HTMLElement | null) => picker?.scrollIntoView({ block: 'nearest' })
