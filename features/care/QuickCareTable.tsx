/*
 * Draws the collection as a table of plants against kinds of care, as the selection part of the
 * quick care sheet. PlantChoicesList supplies the plants to show, the head switches all of them at
 * once, and each row toggles its own plant in the model. The schedules in the cells are those the
 * plants have now, not the ones being set up in the sheet's footer.
 */
import { observer } from 'mobx-react-lite'
import CheckBox from '~icons/material-symbols/check-box-rounded'
import EmptyBox from '~icons/material-symbols/check-box-outline-blank'
import Check from '~icons/material-symbols/check-rounded'
import Florist from '~icons/material-symbols/local-florist-rounded'
import type { Plant } from '../../model/plant.ts'
import { mainPhoto } from '../../model/plantRules.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { PlantChoicesList } from '../collection/PlantChoices.tsx'
import { careKinds } from './careKinds.ts'
import { scheduleText } from './careTexts.ts'
import { quickCareKinds, type QuickCareSetupModel } from './QuickCareSetupModel.ts'

interface QuickCareTableProps {
  model: QuickCareSetupModel
  /**
   * Reached only from the button of the empty view; where it leads is up to the caller.
   */
  onAddPlant(): void
}

/** The plants with their schedules. A tap chooses them, or leaves them out. */
export const QuickCareTable = ({ model, onAddPlant }: QuickCareTableProps) => (
  <PlantChoicesList
    choices={model.choices}
    header={<TableHead model={model} />}
    empty={
      <EmptyStateView message="quick_care_setup_no_plants">
        <PressableButton onPress={onAddPlant}>{textOf('quick_add_plant')}</PressableButton>
      </EmptyStateView>
    }
  >
    {plant => (
      <PlantRow
        plant={plant}
        isSelected={model.isSelected(plant.plant_id)}
        onPress={() => model.toggle(plant.plant_id)}
      />
    )}
  </PlantChoicesList>
)

/**
 * Shared by the head and the rows, which are separate grids and line up only because their columns
 * are the same. The 4 must match the length of quickCareKinds. The zero minimums let long words
 * shrink a column instead of widening it.
 */
const columns = 'grid grid-cols-[minmax(0,1.7fr)_repeat(4,minmax(0,1fr))] items-center gap-4 px-4'

/**
 * An observer of its own, so the count and the box follow each tap.
 */
const TableHead = observer(function TableHead({ model }: { model: QuickCareSetupModel }) {
  const { shownIds, selectedIds, isAllSelected } = model
  // With nothing shown, isAllSelected is true, as 0 equals 0, and the head would offer to deselect
  // 0/0.
  if (shownIds.length === 0) return null
  // A partial selection counts as not all: at 2/5 the box is empty and a tap leads to 5/5, the
  // next one to 0/5. Plants hidden by the search keep their state through both.
  const Box = isAllSelected ? CheckBox : EmptyBox
  return (
    <>
      <button
        type="button"
        onClick={() => (selectionClick(), model.toggleAll())}
        className="flex w-full items-center gap-8 py-10 text-left font-bold press type-15"
      >
        <Box className="size-22 shrink-0" />
        <span className="flex-1">
          {textOf(isAllSelected ? 'quick_care_setup_deselect_all' : 'quick_care_setup_select_all')}
        </span>
        <span className="opacity-65">
          {selectedIds.length}/{shownIds.length}
        </span>
      </button>
      <div className={`${columns} py-6 font-bold type-10`}>
        <span>{textOf('quick_care_setup_plants')}</span>
        {quickCareKinds.map(kind => (
          <span key={kind} className="text-center hyphens-auto">
            {textOf(careKinds[kind].title)}
          </span>
        ))}
      </div>
    </>
  )
})

/**
 * Reads nothing from the model itself: a changed selection reaches it only as a new isSelected.
 */
function PlantRow({ plant, isSelected, onPress }: { plant: Plant; isSelected: boolean; onPress(): void }) {
  // A plant may have no photo, hence the optional reads below; the placeholder is for that case.
  const photo = mainPhoto(plant)
  // A variety of spaces only becomes an empty string, which is falsy, so its line isn't drawn.
  const variety = plant.variety?.trim()
  // The whole row is one button, and aria-pressed tells its state to those who can't see the tint
  // and the tick. As the cells have no tie to the head, each repeats its kind for screen readers.
  // A plant without a schedule for a kind passes an empty object to scheduleText, and empty text
  // becomes a dash.
  return (
    <button
      type="button"
      aria-pressed={isSelected}
      onClick={() => (selectionClick(), onPress())}
      className={`${columns} mb-2 w-full py-6 text-left leading-tight -outline-offset-2 round-8 ${isSelected ? 'bg-pak_YellowLight05Color/15' : ''}`}
    >
      <span className="flex min-w-0 items-center gap-4">
        <span className="relative shrink-0">
          <Picture
            address={photo?.photo_url_small}
            fallback={photo?.photo_url}
            alt=""
            loading={null}
            placeholder={
              <span className="grid size-full place-items-center">
                <Florist className="size-18 opacity-35" />
              </span>
            }
            className="size-30 bg-pak_BlackDark01Color/6 round-8"
          />
          {isSelected && (
            <span className="absolute inset-0 grid place-items-center bg-black/35 text-white round-8">
              <Check className="size-20" />
            </span>
          )}
        </span>
        <span className="min-w-0">
          <span className="line-clamp-2 font-bold wrap-anywhere type-11">{plant.name?.trim() || '—'}</span>
          {variety && <span className="line-clamp-2 opacity-70 type-10 wrap-anywhere">{variety}</span>}
        </span>
      </span>
      {quickCareKinds.map(kind => (
        <span key={kind} className="text-center type-11">
          <span className="sr-only">{textOf(careKinds[kind].title)}: </span>
          {scheduleText(plant[kind] ?? {}) || '—'}
        </span>
      ))}
    </button>
  )
}
