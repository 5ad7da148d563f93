import { useRef, useState } from 'react'
import { impact } from '../../platform/haptics.ts'
import { Sheet } from '../alerts/Sheet.tsx'
import { overlay, type Screen } from '../navigation/navigation.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { formatDate } from '../texts/times.ts'
import { earlier, later } from './period.ts'
import { Wheel } from './Wheel.tsx'

/** Three wheels for one day between the first and the last. */
export const DateWheelSheet = overlay(function DateWheelSheet({
  title,
  hint,
  date,
  first,
  last,
  close,
}: { title: TextKey; hint?: string; date: Date; first: Date; last: Date } & Screen<Date>) {
  const [picked, setPicked] = useState(() => later(first, earlier(last, date)))
  const [monthNames] = useState(() =>
    range(0, 11).map(month => formatDate(new Date(2000, month), { month: 'long' })),
  )
  const [year, month, day] = [picked.getFullYear(), picked.getMonth(), picked.getDate()]
  /** The date as it was when a wheel began to turn: a short month that only passes by takes no day away. */
  const turning = useRef({ wheel: '', year, month, day })

  const isIn = (edge: Date, unit: 'year' | 'month') =>
    edge.getFullYear() === year && (unit === 'year' || edge.getMonth() === month)
  const years = range(first.getFullYear(), last.getFullYear())
  const months = range(isIn(first, 'year') ? first.getMonth() : 0, isIn(last, 'year') ? last.getMonth() : 11)
  const days = range(
    isIn(first, 'month') ? first.getDate() : 1,
    isIn(last, 'month') ? last.getDate() : lastDayOf(year, month),
  )

  const pick = (wheel: 'year' | 'month' | 'day', value: number) => {
    if (turning.current.wheel !== wheel) turning.current = { wheel, year, month, day }
    const wanted = { ...turning.current, [wheel]: value }
    const existing = Math.min(wanted.day, lastDayOf(wanted.year, wanted.month))
    setPicked(later(first, earlier(last, new Date(wanted.year, wanted.month, existing))))
  }
  return (
    <Sheet
      title={textOf(title)}
      onClose={close}
      trailing={
        <button
          type="button"
          onClick={() => {
            impact('medium')
            close(picked)
          }}
          className="rounded-full bg-pak_YellowLight05Color px-14 py-6 font-bold text-pak_BlackDarkStatic01Color press type-16"
        >
          {textOf('alert_successfully_button')}
        </button>
      }
    >
      {hint && (
        <p className="bg-pak_YellowLight05Color/20 px-16 py-8 text-center font-bold type-12">{hint}</p>
      )}
      <div className="flex gap-8 px-15 py-10">
        <Wheel
          label={textOf('day')}
          values={days.map(String)}
          index={days.indexOf(day)}
          onChanged={index => pick('day', days[index]!)}
        />
        <Wheel
          label={textOf('month')}
          values={months.map(number => monthNames[number]!)}
          index={months.indexOf(month)}
          onChanged={index => pick('month', months[index]!)}
        />
        <Wheel
          label={textOf('year')}
          values={years.map(String)}
          index={years.indexOf(year)}
          onChanged={index => pick('year', years[index]!)}
        />
      </div>
    </Sheet>
  )
})

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)

const lastDayOf = (year: number, month: number) => new Date(year, month + 1, 0).getDate()
