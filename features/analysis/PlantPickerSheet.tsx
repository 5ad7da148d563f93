import { selectionClick } from '../../platform/haptics.ts'
import { PagedList } from '../../services/PagedList.ts'
import { plants } from '../../services/plants.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { open, overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { loadSorted, SelectablePlantRow } from '../collection/AttachPlantsPicker.tsx'

/** Which of the user's plants is it about? Gives its number. */
export default overlay(function PlantPickerSheet({ close }: Screen<number>) {
  const list = useModel(() => new PagedList(() => loadSorted('active'), plants))
  return (
    <Sheet title={textOf('ai_analysis_pick_plant')} height={0.9} onClose={close}>
      <PagedListView
        list={list}
        empty={
          <EmptyStateView message="no_plants_in_the_collection_title">
            <PressableButton onPress={() => (close(), void open('/plantForm'))}>
              {textOf('quick_add_plant')}
            </PressableButton>
          </EmptyStateView>
        }
        className="px-side"
      >
        {plant => (
          <div className="border-b border-pak_BlackDark01Color/8 py-2">
            <SelectablePlantRow
              plant={plant}
              onPress={() => {
                selectionClick()
                close(plant.plant_id)
              }}
            />
          </div>
        )}
      </PagedListView>
    </Sheet>
  )
})
