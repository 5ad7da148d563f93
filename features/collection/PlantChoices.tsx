import { makeAutoObservable } from 'mobx'
import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactNode } from 'react'
import type { KeptPlant } from '../../model/plant.ts'
import { finds } from '../../model/search.ts'
import type { PlantStatusFilter } from '../../model/userPreferences.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { ListSearch } from '../../services/ListSearch.ts'
import { PagedList } from '../../services/PagedList.ts'
import { plants } from '../../services/plants.ts'
import { SearchField } from '../../ui/fields/SearchField.tsx'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { locales, plural } from '../../ui/texts/texts.ts'
import { loadAllPlants } from './api.ts'

/** All own plants to choose from, with a search in them. */
export class PlantChoices {
  readonly all: PagedList<KeptPlant>
  readonly search = new ListSearch(async text => this.find(text), plants, { pause: 0 })

  constructor(load: () => Promise<ApiResult<KeptPlant[]>>) {
    this.all = new PagedList(load, plants)
    makeAutoObservable(this, { all: false, search: false })
  }

  get shown(): PagedList<KeptPlant> {
    return this.search.text ? this.search.hits : this.all
  }

  private find(text: string): ApiResult<KeptPlant[]> {
    const data = this.all.items.filter(({ name, variety, custom_identifier }) =>
      finds(text, [name, variety, custom_identifier]),
    )
    return { status: 'success', code: 200, data }
  }
}

/** Stands over the plants. It tells how many there are, or are chosen, until the open search covers it. */
export const PlantChoicesHead = observer(function PlantChoicesHead({
  choices: { all, search },
  children,
}: {
  choices: PlantChoices
  children?: ReactNode
}) {
  if (all.state !== 'filled') return null
  return (
    <div className="px-side pb-8">
      <div className="relative flex h-44 items-center">
        <p role="status" className="opacity-65 type-14">
          {search.typed === undefined && (children || plural(all.ids.length, 'plants', { withCount: true }))}
        </p>
        <SearchField
          text={search.typed}
          onChanged={text => search.type(text)}
          hint="plant_search_placeholder"
        />
      </div>
    </div>
  )
})

/** The plants, or what the search has found among them. */
export const PlantChoicesList = observer(function PlantChoicesList({
  choices: { shown, search },
  empty = <EmptyStateView message="no_plants_in_the_collection_title" />,
  ...view
}: { choices: PlantChoices } & Omit<ComponentProps<typeof PagedListView<KeptPlant>>, 'list' | 'empty'> & {
    empty?: ReactNode
  }) {
  return (
    <PagedListView
      {...view}
      key={search.text}
      list={shown}
      empty={search.text ? <EmptyStateView message="plug_not_found_plant_card_text_version_2" /> : empty}
      className="px-side"
    />
  )
})

/** All plants by name, the archived ones last. */
export async function loadSorted(filter: PlantStatusFilter): Promise<ApiResult<KeptPlant[]>> {
  const result = await loadAllPlants(filter)
  if (result.status !== 'success') return result
  const { compare } = new Intl.Collator(locales())
  const isArchived = (plant: KeptPlant) => Number(plant.is_active === false)
  const data = result.data.toSorted(
    (one, other) => isArchived(one) - isArchived(other) || compare(one.name ?? '', other.name ?? ''),
  )
  return { ...result, data }
}
