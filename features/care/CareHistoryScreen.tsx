/*
 * Lists the recorded care of one plant, loaded page by page, with the date beside the text of each
 * day. The paged list lives as long as the screen, and it is reloaded whenever the plant in the
 * shared store changes.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { CareHistoryEntry } from '../../model/care.ts'
import { plants } from '../../services/plants.ts'
import { PagedList } from '../../services/PagedList.ts'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { getHistoryPlants } from './api.ts'
import { careHistoryEntryText } from './careTexts.ts'

/** What was done to a plant, day by day. */
export default observer(function CareHistoryScreen({ plantId }: { plantId: number }) {
  // Created once and bound to the plantId of the first render, so another plant needs a newly
  // mounted screen.
  const [days] = useState(
    () =>
      new PagedList<CareHistoryEntry>(
        page => getHistoryPlants(plantId, page),
        day => day.date,
      ),
  )
  // Read only as a signal: when the store holds a different object for this plant, the observer
  // renders again and the effect below reloads. The effect also runs once on mounting.
  const plant = plants.get(plantId)
  // Care that was just recorded may arrive late, or be taken back from here.
  useEffect(() => void days.reload(), [days, plant])
  return (
    <CustomAppBar title={textOf('history')}>
      <PagedListView
        list={days}
        gap={10}
        header={<div className="h-10" />}
        empty={<EmptyStateView message="no_data" />}
        className="px-side pt-bar pb-40"
      >
        {day => (
          <article className="flex gap-12">
            <h2 className="w-100 shrink-0 pt-10 type-12">{day.date}</h2>
            <p className="min-w-0 flex-1 bg-pak_WhiteColor p-10 wrap-anywhere whitespace-pre-line round-10 select-text type-15">
              {careHistoryEntryText(day)}
            </p>
          </article>
        )}
      </PagedListView>
    </CustomAppBar>
  )
})
