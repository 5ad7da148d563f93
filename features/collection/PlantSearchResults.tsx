import { observer } from 'mobx-react-lite'
import type { KeptPlant } from '../../model/plant.ts'
import { EmptyStateView, RetryPlaceholder } from '../../ui/page/placeholders.tsx'
import { SectionHeader } from '../../ui/page/SectionHeader.tsx'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import type { OwnPlantList } from './OwnPlantList.ts'
import { PressableTile } from './PagedPlantGrid.tsx'
import { viewMode } from './PlantTile.tsx'

/** What a search has found: own plants, and under them those of others. */
export const PlantSearchResults = observer(function PlantSearchResults({ plants }: { plants: OwnPlantList }) {
  const { hitsOfOthers, search } = plants
  const { hits, text } = search
  if (hits.state === 'loading') return <ProgressSpinner className="m-auto size-24" />
  if (hits.state === 'failed') return <RetryPlaceholder onRetry={() => hits.refresh()} />
  if (hits.state === 'empty' && hitsOfOthers.length === 0)
    return <EmptyStateView message="plug_not_found_plant_card_text_version_2" />
  return (
    <>
      {hits.state === 'empty' ? (
        <p className="px-30 py-50 text-center type-17">
          {textOf('plug_not_found_plant_card_text_version_3', text)}
        </p>
      ) : (
        <PlantTiles plants={hits.items} />
      )}
      {hitsOfOthers.length > 0 && (
        <section className="pt-10">
          <SectionHeader
            title={textOf('with_brackets', {
              text: textOf('found_in_other_collection'),
              more: hitsOfOthers.length,
            })}
          />
          <PlantTiles plants={hitsOfOthers} />
        </section>
      )}
    </>
  )
})

const columns = {
  grid: 'grid-cols-2 tablet:grid-cols-3 lying:grid-cols-4',
  list: 'tablet:grid-cols-2',
  simple_list: '',
}

const PlantTiles = observer(function PlantTiles({ plants }: { plants: readonly KeptPlant[] }) {
  return (
    <div className={`grid gap-2 ${columns[viewMode()]}`}>
      {plants.map(plant => (
        <PressableTile key={plant.plant_id} plant={plant} />
      ))}
    </div>
  )
})
