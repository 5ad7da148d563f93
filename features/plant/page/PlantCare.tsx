/*
 * Splits the kinds of care into those with a schedule, shown as cards, and those without, offered
 * to the owner as buttons in a grid. Both lead to the same screen for editing; a button also
 * passes the kind to be added. A second component shows how many times care was given, and leaves
 * archived plants in. Both read the model while they render as observers, so a change in the plant
 * draws them again without any state of their own.
 */
import { observer } from 'mobx-react-lite'
import Info from '~icons/material-symbols/info-outline-rounded'
import { servicesTypes, type ServicesType } from '../../../model/plant.ts'
import { hasSchedule } from '../../../model/plantRules.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { labelled, plural, textOf } from '../../../ui/texts/texts.ts'
import { CareKindCard } from '../../care/CareKindCard.tsx'
import { careKinds } from '../../care/careKinds.ts'
import { recordCare } from '../../care/careTasks.ts'
import type { PlantModel } from './PlantModel.ts'

/** The care that a plant gets regularly, and what its owner can add to it. */
export const PlantCare = observer(function PlantCare({ model }: { model: PlantModel }) {
  const { plantId, plant, isOwnPlant, isArchived } = model
  // Past this line the plant is known to exist, which the lookups by kind below rely on.
  if (!plant || isArchived) return null
  // The cards assert with `!` that the schedule is there, and this filter is what that assertion
  // rests on.
  const scheduled = servicesTypes.filter(kind => hasSchedule(plant[kind]))
  // The complement of the list above: a kind is in one of the two and not in both, and both keep
  // the order of servicesTypes.
  const missing = servicesTypes.filter(kind => !scheduled.includes(kind))
  // The section header calls it without a kind, a button in the grid with its own. The id is
  // written over the copy from the model, so the screen gets one whatever the record holds.
  const edit = (added?: ServicesType) =>
    void open('/plantService', { plant: { ...plant, plant_id: plantId }, added })
  return (
    <>
      {scheduled.length > 0 && (
        <section>
          <SectionHeader title="services_title" {...(isOwnPlant && { onAction: () => edit() })} />
          <div className="flex flex-col gap-10 px-side">
            {scheduled.map(kind => (
              <CareKindCard
                key={kind}
                kind={kind}
                schedule={plant[kind]!}
                onDone={isOwnPlant ? () => recordCare(kind, [plantId]) : undefined}
              />
            ))}
          </div>
        </section>
      )}
      {isOwnPlant && missing.length > 0 && (
        <section>
          <SectionHeader title="add_service" />
          <div className="px-side">
            <div className="grid grid-cols-2 card">
              {missing.map(kind => (
                <button
                  key={kind}
                  type="button"
                  onClick={() => edit(kind)}
                  className="flex min-w-0 items-center gap-10 p-10 text-left press type-15"
                >
                  <img
                    src={careKinds[kind].picture}
                    alt=""
                    className="size-45 shrink-0 object-cover round-10"
                  />
                  <span className="truncate">{textOf(careKinds[kind].title)}</span>
                </button>
              ))}
            </div>
          </div>
        </section>
      )}
    </>
  )
})

/** How often the plant got each kind of care. */
export const PlantCareCounts = observer(function PlantCareCounts({ model }: { model: PlantModel }) {
  const { plant } = model
  // The key is built from the kind. A missing plant and a missing count both become 0, so a plant
  // that isn't loaded yet is hidden by the next check.
  const counts = servicesTypes.map(kind => ({ kind, count: plant?.[`count_${kind}`] ?? 0 }))
  // One count above zero is enough to show the whole row: with 3, 0 and 0 the zeros are shown too.
  if (counts.every(({ count }) => count === 0)) return null
  return (
    <section>
      <SectionHeader title="statistics_service" />
      <div className="px-side">
        <div className="flex justify-around card p-15">
          {counts.map(({ kind, count }) => (
            <button
              key={kind}
              type="button"
              aria-label={labelled(textOf(careKinds[kind].title), count)}
              onClick={() => showNotice(plural(count, kind, { withCount: true }), 'done', { icon: Info })}
              className="flex flex-col items-center gap-6 font-bold press type-14"
            >
              <img src={careKinds[kind].picture} alt="" className="size-50 rounded-full object-cover" />
              {count}
            </button>
          ))}
        </div>
      </div>
    </section>
  )
})
