import { observer } from 'mobx-react-lite'
import { Activity, useEffect, useRef } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Archive from '~icons/material-symbols/archive-outline-rounded'
import Grid from '~icons/material-symbols/grid-view-outline-rounded'
import Tune from '~icons/material-symbols/tune-rounded'
import { currentUser } from '../../services/currentUser.ts'
import { plants as ownPlants } from '../../services/plants.ts'
import { shell } from '../../services/shell.ts'
import { tellFailure } from '../../ui/alerts/notice.tsx'
import { RoundIconButton } from '../../ui/buttons/RoundIconButton.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { plural, textOf } from '../../ui/texts/texts.ts'
import { useAction } from '../../ui/useAction.ts'
import { AlbumsEntryCard } from './albums/AlbumsEntryCard.tsx'
import { AddFirstPlantPrompt } from './AddFirstPlantPrompt.tsx'
import { CollectionHeader } from './CollectionHeader.tsx'
import { showCollectionStatistics } from './CollectionStatistics.tsx'
import { FoldersView } from './FoldersView.tsx'
import type { OwnPlantList } from './OwnPlantList.ts'
import { PagedPlantGrid, underHeader } from './PagedPlantGrid.tsx'
import { PlantCollectionModel } from './PlantCollectionModel.ts'
import { PlantSearchResults } from './PlantSearchResults.tsx'

/** The tab of the user's own plants. */
export function openTab() {
  const model = new PlantCollectionModel()
  return { model, page: <PlantCollectionScreen model={model} /> }
}

const PlantCollectionScreen = observer(function PlantCollectionScreen({
  model,
}: {
  model: PlantCollectionModel
}) {
  useEffect(() => model.start(), [model])
  const { plants } = model
  const chooseDisplay = async () => {
    const { settings, showsFolders } = model
    const chosen = await open('/collectionDisplay', { settings, showsFolders })
    const result = chosen && (await model.applyDisplaySettings(chosen.settings, chosen.showsFolders))
    if (result && result.status !== 'success') tellFailure(result)
  }
  return (
    <>
      <CollectionHeader
        plants={plants}
        left={<PlantCount />}
        buttons={
          <>
            <RoundIconButton
              icon={Add}
              label={textOf('profile_menu_add_plant')}
              onPress={() => open('/plantForm')}
            />
            <RoundIconButton
              icon={Tune}
              label={textOf('collection_parameters_settings')}
              onPress={chooseDisplay}
            />
          </>
        }
      />
      {/* Whoever ends a search is back where he was. */}
      <Activity mode={plants.search.text ? 'hidden' : 'visible'}>
        <AllPlants model={model} />
      </Activity>
      {plants.search.text && <Results plants={plants} />}
    </>
  )
})

/** One by one or in folders, under the way to the albums. */
const AllPlants = observer(function AllPlants({ model }: { model: PlantCollectionModel }) {
  const { plants, folders, showsFolders } = model
  const shown = showsFolders ? folders : plants.all
  const header = shown.state === 'filled' && <AlbumsEntryCard />
  const empty = currentUser.profile.cnt_all_plants ? (
    <EmptyStateView message={showsFolders ? 'empty_plant_folders' : 'empty_filter_plants'}>
      <ArchiveButton model={model} />
    </EmptyStateView>
  ) : (
    <AddFirstPlantPrompt />
  )
  return showsFolders ? (
    <FoldersView folders={folders} header={header} empty={empty} onRetry={model.retryAfterLoadError} />
  ) : (
    <PagedPlantGrid list={plants.all} header={header} empty={empty} onRetry={model.retryAfterLoadError} />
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
    tellFailure(await model.toggleArchiveFilter())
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
