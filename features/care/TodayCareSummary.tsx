/*
 * Shows today's date with one tile for each kind of care still due, and opens the services page on
 * a tap. It reads the app-wide todayTasks list, which it reloads on mounting, and leaves out tasks
 * that are ticked. Without due tasks, the list's state decides between a skeleton, a retry and the
 * message that all is done.
 */
import { observer } from 'mobx-react-lite'
import { useDeferredValue, useEffect } from 'react'
import type { ServicesType } from '../../model/plant.ts'
import { preferences } from '../../services/preferences.ts'
import { today } from '../../services/today.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { RetryPlaceholder } from '../../ui/page/placeholders.tsx'
import { plural, textOf } from '../../ui/texts/texts.ts'
import { formatDate } from '../../ui/texts/times.ts'
import { careKinds } from './careKinds.ts'
import { isTicked, todayTasks } from './careTasks.ts'

/**
 * Sets the order of the tiles. A kind missing here would get no tile even with tasks due.
 */
const order: ServicesType[] = ['watering', 'fertilizer', 'spraying', 'transfer']

/** The date, and how many plants need which care today. */
export const TodayCareSummary = observer(function TodayCareSummary() {
  // The void keeps the promise from being returned, since React would take it for a cleanup
  // function.
  useEffect(() => void todayTasks.reload(), [])
  const { state, items } = todayTasks
  // Ticked tasks count too. Two waterings and one spraying make 2.
  const kinds = new Set(items.map(task => task.action)).size
  useEffect(() => {
    if (state === 'filled') void preferences.set('todayCareKinds', kinds)
    // What is done in the course of the day tells nothing of tomorrow.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [state])
  // A ticked task leaves the count at once, though it stays in items for a while. So nothing may
  // be due while the state is still 'filled', which is why that state also shows the done message
  // below.
  const due = items.filter(task => !isTicked(task))
  // Checked before the state, so tasks already known stay visible while the list reloads or after
  // that fails.
  if (due.length > 0) {
    // Two waterings and one transfer due give 2, 0, 0, 1, and the zeros draw nothing.
    const counts = order.map(kind => [kind, due.filter(task => task.action === kind).length] as const)
    return (
      <button type="button" onClick={() => void open('/services')} className="block w-full text-left press">
        <Today />
        <span className="mt-10 flex flex-col gap-6">
          {counts.map(([kind, count]) => count > 0 && <CareTile key={kind} kind={kind} count={count} />)}
        </span>
      </button>
    )
  }
  return (
    <div>
      <Today />
      {state === 'loading' && (
        // As high as it was the last time, so that what lies below stays where it is.
        <div className="mt-10 flex flex-col gap-6">
          {Array.from({ length: preferences.get('todayCareKinds') ?? 1 }, (_, index) => (
            <div key={index} className="h-34 round-6 skeleton" />
          ))}
        </div>
      )}
      {state === 'failed' && (
        <RetryPlaceholder compact message="alert_error" onRetry={() => todayTasks.reload()} />
      )}
      {(state === 'empty' || state === 'filled') && (
        <p className="mt-15 mb-5 text-center font-medium opacity-65 type-14">
          {textOf('all_tasks_done_message')}
        </p>
      )}
    </div>
  )
})

const Today = observer(function Today() {
  // The first date of a start takes long to write out: it follows the first picture.
  const day = useDeferredValue(today.get(), 0)
  const write = (form: Intl.DateTimeFormatOptions) => formatDate(new Date(day), form)
  // A day of 0 means the date isn't ready. The no-break space then holds the line's height, and
  // the comparison with 0 keeps React from printing the number itself.
  return (
    <span className="flex justify-between gap-12 uppercase type-12">
      <span className="font-extrabold">
        {day ? textOf('today_with_weekday', { day: write({ weekday: 'short' }) }) : '\u00a0'}
      </span>
      <span className="font-bold opacity-65">{day !== 0 && write({ month: 'long', day: 'numeric' })}</span>
    </span>
  )
})

function CareTile({ kind, count }: { kind: ServicesType; count: number }) {
  // The icon is renamed because JSX takes only capitalized names for components.
  const { title, icon: Mark, color } = careKinds[kind]
  // The appended 1f is the alpha pair of an eight-digit hex colour, about 12% opaque.
  return (
    <span
      style={{ borderColor: color, backgroundColor: `${color}1f` }}
      className="flex items-center gap-8 border-l-4 px-10 py-8 font-bold round-6 type-14"
    >
      <span style={{ color }}>
        <Mark className="size-16" />
      </span>
      <span className="flex-1">{textOf(title)}</span>
      <span>{plural(count, 'plants', { withCount: true })}</span>
    </span>
  )
}
