/*
 * Lets the user pick one plant in a sheet and hands its number to whoever opened it. The head and
 * the list work on one shared PlantChoices object. Closing without a choice gives no number, so
 * the opener must be ready for undefined.
 */
import { selectionClick } from '../../platform/haptics.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { open, overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { SelectablePlantRow } from '../collection/AttachPlantsPicker.tsx'
import { loadSorted, PlantChoices, PlantChoicesHead, PlantChoicesList } from '../collection/PlantChoices.tsx'

/** Which of the user's plants is it about? Gives its number. */
export default overlay(function PlantPickerSheet({ close }: Screen<number>) {
  // Made through useModel and not directly in the render, where a redraw would build a new object
  // and lose its state.
  const choices = useModel(() => new PlantChoices(() => loadSorted('active')))
  return (
    <Sheet
      title={textOf('ai_analysis_pick_plant')}
      height={0.9}
      onClose={close}
      head={<PlantChoicesHead choices={choices} />}
    >
      <PlantChoicesList
        choices={choices}
        empty={
          <EmptyStateView message="no_plants_in_the_collection_title">
            <PressableButton onPress={() => (close(), void open('/plantForm'))}>
              {textOf('quick_add_plant')}
            </PressableButton>
          </EmptyStateView>
        }
      >
        {plant => (
          <div className="border-b border-pak_BlackDark01Color/8 py-2">
            <SelectablePlantRow
              plant={plant}
              onPress={() => {
                selectionClick()
                // The number is the sheet's result. The button for an empty collection closes
                // without one before it opens the plant form.
                close(plant.plant_id)
              }}
            />
          </div>
        )}
      </PlantChoicesList>
    </Sheet>
  )
})
