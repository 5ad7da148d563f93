/*
 * Turns the two dates of a plant, in Unix seconds, into durations up to now and lists those that
 * are set. Zero stands for a date that isn't set, and so does a missing one.
 */
import { observer } from 'mobx-react-lite'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { formatDuration } from '../../../ui/texts/times.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import type { PlantModel } from './PlantModel.ts'

/** How long the plant has been potted and owned. */
export const PlantCountersCard = observer(function PlantCountersCard({ model }: { model: PlantModel }) {
  const { date_boarding: potted = 0, date_purchase: bought = 0 } = model.plant ?? {}
  // Compared with zero and not by sign, because a date before 1970 is negative: -100000000 still
  // gets its counter.
  if (potted === 0 && bought === 0) return null
  return (
    <section>
      <SectionHeader title="counters" />
      <div className="px-side">
        <dl className="flex flex-col gap-12 card p-15">
          {potted !== 0 && (
            <Counter title="title_date_boarding_short" value={formatDuration(potted, { isAgo: true })} />
          )}
          {bought !== 0 && <Counter title="counter_date_purchase" value={formatDuration(bought)} />}
        </dl>
      </div>
    </section>
  )
})

const Counter = ({ title, value }: { title: TextKey; value: string }) => (
  <div>
    <dt className="type-15">{textOf(title)}</dt>
    <dd className="font-extrabold text-leaf type-20">{value}</dd>
  </div>
)
