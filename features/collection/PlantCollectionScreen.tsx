import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import Archive from '~icons/material-symbols/archive-outline-rounded'
import Grid from '~icons/material-symbols/grid-view-outline-rounded'
import Tune from '~icons/material-symbols/tune-rounded'
import { selectionClick } from '../../platform/haptics.ts'
import { currentUser } from '../../services/currentUser.ts'
import { plants as ownPlants } from '../../services/plants.ts'
import { shell } from '../../services/shell.ts'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { RoundIconButton } from '../../ui/buttons/GlassBackButton.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { plural, textOf } from '../../ui/texts/texts.ts'
import { useAction } from '../../ui/useAction.ts'
import { CollectionHeader } from './CollectionHeader.tsx'
import { showCollectionStatistics } from './CollectionStatistics.tsx'
import type { OwnPlantList } from './OwnPlantList.ts'
import { PagedPlantGrid, underHeader } from './PagedPlantGrid.tsx'
import { PlantCollectionModel } from './PlantCollectionModel.ts'
import { PlantSearchResults } from './PlantSearchResults.tsx'

/** The tab of the user's own plants. */
export const PlantCollectionScreen = observer(function PlantCollectionScreen() {
  const [model] = useState(() => new PlantCollectionModel())
  const { plants } = model
  const chooseDisplay = async () => {
    const settings = await open('/collectionDisplay', { settings: model.settings })
    if (settings && !(await model.applyDisplaySettings(settings))) showNotice('alert_error')
  }
  return (
    <>
      {plants.searched ? <Results plants={plants} /> : <AllPlants model={model} />}
      <CollectionHeader
        plants={plants}
        left={<PlantCount />}
        buttons={
          <RoundIconButton
            icon={Tune}
            label={textOf('collection_parameters_settings')}
            onPress={chooseDisplay}
          />
        }
      />
    </>
  )
})

const AllPlants = observer(function AllPlants({ model }: { model: PlantCollectionModel }) {
  return (
    <PagedPlantGrid
      list={model.plants.all}
      hidesBar
      empty={
        currentUser.profile.cnt_all_plants ? (
          <EmptyStateView message="empty_filter_plants">
            <ArchiveButton model={model} />
          </EmptyStateView>
        ) : (
          <EmptyStateView message="no_plants_in_the_collection_title" />
        )
      }
    />
  )
})

function Results({ plants }: { plants: OwnPlantList }) {
  const area = useRef<HTMLDivElement>(null)
  useEffect(() => shell.attachList(area.current!), [])
  return (
    <div ref={area} className={`flex h-full flex-col overflow-y-auto pb-100 ${underHeader}`}>
      <PlantSearchResults plants={plants} />
    </div>
  )
}

const PlantCount = observer(function PlantCount() {
  const { count } = ownPlants
  if (count === undefined) return null
  return (
    <button
      type="button"
      onClick={showCollectionStatistics}
      className="h-44 max-w-full truncate rounded-full px-18 font-oswald font-bold uppercase glass press type-20"
    >
      {plural(count, 'plants', { withCount: true })}
    </button>
  )
})

/** Leads from an empty choice of plants to the others. */
const ArchiveButton = observer(function ArchiveButton({ model }: { model: PlantCollectionModel }) {
  const [toggle, isBusy] = useAction(async () => {
    selectionClick()
    if (!(await model.toggleArchiveFilter())) showNotice('alert_error')
  })
  const Icon = model.showsArchive ? Grid : Archive
  return (
    <button
      type="button"
      aria-busy={isBusy}
      onClick={() => void toggle()}
      className="mx-auto flex items-center gap-8 rounded-full bg-accent px-20 py-14 font-bold text-on-accent press type-14"
    >
      <Icon className="size-20" />
      {textOf(model.showsArchive ? 'go_to_plant_collection' : 'go_to_plant_archive')}
    </button>
  )
})
