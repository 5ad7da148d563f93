import { observer } from 'mobx-react-lite'
import Add from '~icons/material-symbols/add-rounded'
import Tune from '~icons/material-symbols/tune-rounded'
import { currentUser, patchPreferences } from '../../services/currentUser.ts'
import { tellFailure } from '../../ui/alerts/notice.tsx'
import { GlassBackButton } from '../../ui/buttons/GlassBackButton.tsx'
import { RoundIconButton } from '../../ui/buttons/RoundIconButton.tsx'
import { open, type Screen } from '../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { CollectionHeader } from './CollectionHeader.tsx'
import { OwnPlantList } from './OwnPlantList.ts'
import { openPlant, PagedPlantGrid } from './PagedPlantGrid.tsx'

/** The plants that share a name. */
export default observer(function PlantFolderScreen({ name, close }: { name: string } & Screen) {
  const plants = useModel(() => new OwnPlantList({ group: name }))
  const { search } = plants
  const chooseDisplay = async () => {
    const chosen = await open('/collectionDisplay', { settings: currentUser.preferences.plants_view ?? {} })
    if (!chosen) return
    const result = await patchPreferences({ plants_view: chosen.settings })
    if (!result) return
    if (result.status !== 'success') return tellFailure(result)
    plants.all.clear()
    await plants.all.refresh()
  }
  /** What was done meanwhile may have taken the last plant out of the folder. */
  const visit = async (visited: Promise<unknown>) => {
    await visited
    // It may have got another name, and belong to another folder.
    await Promise.all([plants.all.reload(), search.text && search.hits.reload()])
    if (plants.all.state === 'empty') close()
  }
  return (
    <div className="absolute inset-0 bg-pak_GrayLight01Color">
      <CollectionHeader
        plants={plants}
        left={<GlassBackButton title={name} />}
        buttons={
          <>
            <RoundIconButton
              icon={Add}
              label={textOf('profile_menu_add_plant')}
              onPress={() => visit(open('/plantForm', { name }))}
            />
            <RoundIconButton
              icon={Tune}
              label={textOf('collection_parameters_settings')}
              onPress={chooseDisplay}
            />
          </>
        }
      />
      <PagedPlantGrid
        key={search.text}
        list={search.text ? search.hits : plants.all}
        onPress={(plant, photoName) => visit(openPlant(plant, photoName))}
        empty={<EmptyStateView message={search.text ? 'empty_filter_plants' : 'empty_plant_folders'} />}
      />
    </div>
  )
})
