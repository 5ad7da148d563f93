import Check from '~icons/material-symbols/check-rounded'
import Delete from '~icons/material-symbols/delete-rounded'
import Today from '~icons/material-symbols/today-rounded'
import { toUnixSeconds, unixToDateText } from '../../model/dates.ts'
import { impact } from '../../platform/haptics.ts'
import { open } from '../navigation/navigation.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { DatePeriodPicker } from './DatePeriodPicker.tsx'
import { isToday, startOfDay } from './period.ts'

interface DateFieldProps {
  label: TextKey
  /** In Unix seconds, as is what it reports: the midnight with which the day begins here. */
  value: number | undefined
  onChanged(value: number | undefined): void
}

/** A day, chosen from the calendar, or today by one tap. */
export function DateField({ label, value, onChanged }: DateFieldProps) {
  const date = value === undefined ? undefined : new Date(value * 1000)
  const isTodayChosen = date !== undefined && isToday(date)

  const choose = async () => {
    const chosen = await open(DatePeriodPicker, { initialDate: date })
    if (chosen) onChanged(toUnixSeconds(chosen.start))
  }
  const toggleToday = () => {
    impact('light')
    onChanged(isTodayChosen ? undefined : toUnixSeconds(startOfDay(new Date())))
  }
  return (
    <div className="flex gap-8 px-side pt-10">
      <div className="flex min-h-55 min-w-0 flex-1 items-center border border-pak_BlackDark01Color bg-pak_WhiteColor round-15">
        <button type="button" onClick={choose} className="min-w-0 flex-1 px-[12px] py-8 text-left">
          <span className="block opacity-65 type-12">{textOf(label)}</span>
          <span className={`block type-14 ${date ? '' : 'opacity-65'}`}>
            {value === undefined ? textOf('choose_date') : unixToDateText(value)}
          </span>
        </button>
        {date && (
          <button
            type="button"
            aria-label={textOf('delete')}
            onClick={() => onChanged(undefined)}
            className="p-[12px] text-pak_BlackDark01Color/50 press"
          >
            <Delete className="size-[20px]" />
          </button>
        )}
      </div>
      <button
        type="button"
        aria-pressed={isTodayChosen}
        onClick={toggleToday}
        className={`flex items-center gap-4 border px-10 py-12 font-semibold transition-colors duration-180 round-15 type-12 ${
          isTodayChosen
            ? 'border-pak_BlackDark01Color bg-accent text-on-accent'
            : 'border-pak_BlackDark01Color/20 bg-pak_WhiteColor'
        }`}
      >
        {isTodayChosen ? <Check className="size-18" /> : <Today className="size-18" />}
        {textOf('today_first_character_big')}
      </button>
    </div>
  )
}
