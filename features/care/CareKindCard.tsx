/*
 * Shows one kind of care as a card, with title and picture taken from careKinds and dates and
 * repeat taken from the schedule. The list of details depends on a last care: next date and
 * frequency sit inside that condition, so a schedule without one shows the head alone. The
 * checkbox appears when the caller passes onDone; otherwise the card just informs.
 */
import { observer } from 'mobx-react-lite'
import { toUnixSeconds, unixToDateText } from '../../model/dates.ts'
import type { CareSchedule, ServicesType } from '../../model/plant.ts'
import { careState } from '../../model/schedules.ts'
import { getDeviceTimezone } from '../../services/client.ts'
import { today } from '../../services/today.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { formatTimeSinceCare } from '../../ui/texts/times.ts'
import { CareDoneCheckbox } from './CareDoneCheckbox.tsx'
import { careKinds } from './careKinds.ts'
import { scheduleText } from './careTexts.ts'

interface CareKindCardProps {
  /**
   * Picks the title and picture and nothing else. The caller must pass the schedule that belongs
   * to it.
   */
  kind: ServicesType
  schedule: CareSchedule
  /** Records the care of an own plant. */
  onDone?: (() => Promise<unknown>) | undefined
}

/** When a plant got one kind of care, and when it is due again. */
export const CareKindCard = observer(function CareKindCard({ kind, schedule, onDone }: CareKindCardProps) {
  const { recent, next_action_unix: next } = schedule
  const { title, picture } = careKinds[kind]
  const repeats = scheduleText(schedule)
  // today holds milliseconds while careState is given seconds, hence the way through Date. As
  // today is read while rendering, the tick is worked out anew when the day changes.
  const isDone = careState(schedule, toUnixSeconds(new Date(today.get())), getDeviceTimezone()) === 'done'
  return (
    <section aria-label={textOf(title)} className="card">
      <div className="flex min-h-68 items-center">
        <img src={picture} alt="" className="m-12 mr-0 size-50 shrink-0 object-cover round-10" />
        <div className="min-w-0 flex-1 px-12">
          <h3 className="font-bold type-16">{textOf(title)}</h3>
          {recent !== undefined && <p className="opacity-65 type-13">{formatTimeSinceCare(recent)}</p>}
        </div>
        {onDone && <CareDoneCheckbox label={textOf(title)} isChecked={isDone} onDone={onDone} />}
      </div>
      {recent !== undefined && (
        <dl className="flex flex-col gap-8 border-t border-pak_BlackDark01Color/5 px-15 py-12">
          <Row title="title_last_service" value={unixToDateText(recent)} />
          {next !== undefined && <Row title="title_next_time_service" value={unixToDateText(next)} />}
          {repeats && <Row title="title_frequency_service" value={repeats} />}
        </dl>
      )}
    </section>
  )
})

const Row = ({ title, value }: { title: TextKey; value: string }) => (
  <div className="flex justify-between gap-16 type-14">
    <dt className="opacity-65">{textOf(title)}</dt>
    <dd className="text-right font-bold">{value}</dd>
  </div>
)
