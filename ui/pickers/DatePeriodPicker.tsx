import { useLayoutEffect, useMemo, useRef, useState, type KeyboardEvent } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import Close from '~icons/material-symbols/close-rounded'
import EditCalendar from '~icons/material-symbols/edit-calendar-rounded'
import { isSameDay, toUnixSeconds, unixToDateText } from '../../model/dates.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { Dialog } from '../alerts/Dialog.tsx'
import { showNotice } from '../alerts/notice.tsx'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { open, overlay, type Screen } from '../navigation/navigation.ts'
import { labelled, type TextKey, textOf } from '../texts/texts.ts'
import { formatCareDate, monthTitle } from '../texts/times.ts'
import {
  addDays,
  initialPeriod,
  isDayDisabled,
  isToday,
  monthsAround,
  setByWheel,
  startOfMonth,
  tapDay,
  tapMonth,
  weeksOfMonth,
  wheelBounds,
  type Choice,
  type Period,
  type PeriodLimits,
} from './period.ts'
import { DateWheelSheet } from './DateWheelSheet.tsx'

const weekdays = [
  'monday_short',
  'tuesday_short',
  'wednesday_short',
  'thursday_short',
  'friday_short',
  'saturday_short',
  'sunday_short',
] as const satisfies TextKey[]

/** The calendar for one day or for a period. Its end is missing when only the start was chosen. */
export const DatePeriodPicker = overlay(function DatePeriodPicker({
  initialDate = new Date(),
  initialEndDate,
  close,
  ...limits
}: { initialDate?: Date; initialEndDate?: Date } & PeriodLimits & Screen<Period>) {
  const { isPeriod = false, disablePast = false, maxPeriodDays } = limits
  const [period, setPeriod] = useState(() => initialPeriod(initialDate, initialEndDate, limits))
  const [months] = useState(() => monthsAround(initialDate, limits))
  const [chipMonth, setChipMonth] = useState<Date>()
  const scroller = useRef<HTMLDivElement>(null)
  const list = useRef<VirtualizerHandle>(null)

  const monthOf = (date: Date) => months.findIndex(month => isSameDay(month, startOfMonth(date)))
  /** An arrow key may lead into the month beside it, which has to be there already. */
  const [focusedMonth, setFocusedMonth] = useState(() => monthOf(period.start))
  const reachableMonths = [monthOf(period.start), focusedMonth - 1, focusedMonth, focusedMonth + 1]
  const [shownMonth, setShownMonth] = useState(() => ({ index: monthOf(period.start) }))
  useLayoutEffect(() => {
    if (shownMonth.index === -1 && !disablePast) return
    const above = scroller.current!.clientHeight * (isPeriod ? 0.1 : 0.05)
    list.current!.scrollToIndex(Math.max(shownMonth.index, 0), { offset: -above })
  }, [shownMonth, isPeriod, disablePast])

  const tooLong = maxPeriodDays ? textOf('max_period_alert_title', maxPeriodDays) : ''
  const choose = ({ isTooLong, ...chosen }: Choice) => {
    setChipMonth(undefined)
    setPeriod(chosen)
    if (isTooLong) showNotice(tooLong, 'error')
    return chosen
  }
  const chooseMonth = (month: Date) => {
    const whole = tapMonth(month, limits)
    if (!whole) return
    setChipMonth(month)
    setPeriod(whole)
  }
  const openDateWheel = async (edited: keyof Period, title: TextKey) => {
    impact('light')
    const bounds = wheelBounds(period, edited, limits)
    const until = textOf('until_date_hint', { date: dateText(bounds.last) })
    // Without the other date there is no end that would mean anything.
    const isBounded = edited === 'end' || period.end !== undefined
    const picked = await open(DateWheelSheet, {
      ...bounds,
      title,
      date: period[edited] ?? new Date(),
      hint: tooLong && isBounded ? textOf('with_brackets', { text: tooLong, more: until }) : tooLong,
    })
    if (!picked) return
    const { start } = choose(setByWheel(period, edited, picked, limits))
    setShownMonth({ index: monthOf(start) })
    selectionClick()
  }
  const dateChip = (edited: keyof Period, title: TextKey) => (
    <DateChip date={period[edited]} title={title} onPress={() => openDateWheel(edited, title)} />
  )
  const title = textOf(isPeriod ? 'choose_period' : 'choose_date')
  return (
    <Dialog
      label={title}
      ground="bg-black/40 px-[15px] backdrop-blur-[12px] duration-200"
      className="h-9/10 w-full overflow-hidden bg-pak_WhiteColor pb-[10px] transition-[scale] duration-200 ease-out-cubic round-15 group-data-leaving/layer:scale-95 starting:scale-95"
    >
      <header className="relative grid h-[60px] shrink-0 place-items-center px-48">
        <h2 className="text-center font-semibold type-18">{title}</h2>
        <button
          type="button"
          aria-label={textOf('alert_button_close')}
          onClick={() => close()}
          className="absolute left-[10px] opacity-50 press"
        >
          <Close className="size-[30px]" />
        </button>
      </header>
      {isPeriod && (
        // Below stand both dates once more, and a phone on its side needs the room for days.
        <div className="flex gap-24 px-[15px] pb-10 lying:hidden">
          <PeriodField label="startTimeMillis" date={period.start} />
          <PeriodField label="expiryTimeMillis" date={period.end} />
        </div>
      )}
      <div className="mx-[10px] grid grid-cols-7 py-5 text-center font-semibold type-12">
        {weekdays.map(key => (
          <span key={key}>{textOf(key)}</span>
        ))}
      </div>
      <div
        ref={scroller}
        onKeyDown={moveFocus}
        onFocus={({ target: { dataset } }) =>
          setFocusedMonth(monthOf(new Date(Number(dataset.day ?? dataset.month))))
        }
        className="min-h-0 flex-1 tappable overflow-y-auto overscroll-contain mask-y-from-[calc(100%-16px)] px-[10px]"
      >
        <Virtualizer ref={list} data={months} keepMounted={reachableMonths.filter(index => index in months)}>
          {month => (
            <Month
              key={month.getTime()}
              month={month}
              period={period}
              limits={limits}
              isChosen={chipMonth !== undefined && isSameDay(chipMonth, month)}
              onDay={day => choose(tapDay(period, day, limits))}
              onMonth={() => chooseMonth(month)}
            />
          )}
        </Virtualizer>
      </div>
      <div className="mx-[15px] my-10 flex items-center gap-10 border border-pak_BlackDark01Color/10 bg-pak_GrayLight01Color px-12 py-8 round-12">
        <EditCalendar className="size-20 opacity-30" />
        {isPeriod ? (
          <>
            {dateChip('start', 'startTimeMillis')}
            <span className="font-bold type-15">-</span>
            {dateChip('end', 'expiryTimeMillis')}
          </>
        ) : (
          dateChip('start', 'choose_date')
        )}
      </div>
      <PressableButton onPress={() => close(period)}>{textOf('alert_successfully_button')}</PressableButton>
    </Dialog>
  )
})

/** The start or the end in words, under its name. */
function PeriodField({ label, date }: { label: TextKey; date: Date | undefined }) {
  return (
    <div
      className={`relative h-50 min-w-0 flex-1 ${date ? 'border-b-2 border-pak_YellowLight05Color' : 'border-b border-pak_BlackDark01Color/50'}`}
    >
      <span
        className={`absolute top-0 left-0 origin-top-left font-medium opacity-65 transition-[translate,scale] duration-300 ease-in-out type-17 ${date ? 'scale-75' : 'translate-y-14'}`}
      >
        {textOf(label)}
      </span>
      {date && (
        <span className="absolute inset-x-0 top-18 truncate font-medium type-17">{formatCareDate(date)}</span>
      )}
    </div>
  )
}

interface MonthProps {
  month: Date
  period: Period
  limits: PeriodLimits
  isChosen: boolean
  onDay(day: Date): void
  onMonth(): void
}

function Month({ month, period, limits, isChosen, onDay, onMonth }: MonthProps) {
  const title = useMemo(() => monthTitle(month), [month])
  return (
    <section aria-label={title} className="pt-10 pb-[30px]">
      <button
        type="button"
        disabled={!limits.isPeriod}
        tabIndex={isSameDay(month, startOfMonth(period.start)) ? 0 : -1}
        data-month={month.getTime()}
        onClick={onMonth}
        className={`mx-auto mb-8 block rounded-full border bg-pak_GrayLight04Color px-[15px] py-4 font-semibold type-18 ${isChosen ? 'border-pak_BlackDark01Color' : 'border-pak_WhiteColor'}`}
      >
        {title}
      </button>
      <div className="grid grid-cols-7">
        {weeksOfMonth(month)
          .flat()
          .map((day, cell) =>
            day ? (
              <Day
                key={cell}
                day={day}
                period={period}
                isDisabled={isDayDisabled(day, limits)}
                onPress={() => onDay(day)}
              />
            ) : (
              <span key={cell} />
            ),
          )}
      </div>
    </section>
  )
}

/** The days of a period lie on a band that is round at its ends and at the edges of week and month. */
function Day({
  day,
  period: { start, end = start },
  isDisabled,
  onPress,
}: {
  day: Date
  period: Period
  isDisabled: boolean
  onPress(): void
}) {
  const isStart = isSameDay(day, start)
  const isEnd = isSameDay(day, end)
  const isOnBand = !isDisabled && start < end && day >= start && day <= end
  const isLeftEnd = isStart || day.getDay() === 1 || day.getDate() === 1
  const isRightEnd = isEnd || day.getDay() === 0 || addDays(day, 1).getDate() === 1
  return (
    <button
      type="button"
      disabled={isDisabled}
      aria-pressed={isStart || isEnd}
      aria-current={isToday(day) ? 'date' : undefined}
      tabIndex={isStart ? 0 : -1}
      data-day={day.getTime()}
      onClick={onPress}
      className="group relative h-46 type-14 disabled:text-pak_GrayLight08Color"
    >
      {isOnBand && (
        <span
          className={`absolute inset-y-2 bg-pak_GrayLight04Color ${
            isLeftEnd ? 'left-[calc(50%-var(--spacing)*23)] rounded-l-full' : 'left-0'
          } ${isRightEnd ? 'right-[calc(50%-var(--spacing)*23)] rounded-r-full' : 'right-0'}`}
        />
      )}
      <span className="relative mx-auto grid size-46 place-items-center rounded-full group-aria-pressed:bg-accent group-aria-pressed:font-bold group-aria-pressed:text-on-accent group-aria-[current]:after:absolute group-aria-[current]:after:bottom-5 group-aria-[current]:after:size-5 group-aria-[current]:after:rounded-full group-aria-[current]:after:bg-current">
        {day.getDate()}
      </span>
    </button>
  )
}

function DateChip({ date, title, onPress }: { date: Date | undefined; title: TextKey; onPress(): void }) {
  const text = date ? dateText(date) : textOf('date_placeholder')
  return (
    <button
      type="button"
      aria-label={labelled(textOf(title), text)}
      onClick={onPress}
      className="min-w-0 flex-1 border border-pak_BlackDark01Color/5 bg-pak_WhiteColor py-8 font-bold press round-8 type-15"
    >
      <span className={date ? '' : 'opacity-65'}>{text}</span>
    </button>
  )
}

const dateText = (date: Date) => unixToDateText(toUnixSeconds(date))

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 }

/** Arrow keys go from day to day, also into the next month, and from the title of a month to the next one. */
function moveFocus(event: KeyboardEvent<HTMLElement>) {
  const { day, month } = (event.target as HTMLElement).dataset
  const step = steps[event.key]
  if (!(day || month) || !step) return
  event.preventDefault()
  const next = day
    ? `[data-day="${addDays(new Date(Number(day)), step).getTime()}"]`
    : `[data-month="${startOfMonth(new Date(Number(month)), Math.sign(step)).getTime()}"]`
  const target = event.currentTarget.querySelector<HTMLElement>(next)
  target?.focus()
  // With the whole month in view the one after it is there too.
  if (month) target?.scrollIntoView()
}
