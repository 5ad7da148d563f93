import { useState } from 'react'
import type { PlantStatusFilter, PlantsViewSettings } from '../../model/userPreferences.ts'
import { impact } from '../../platform/haptics.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { OptionCard, OptionRows } from '../../ui/fields/options.tsx'
import { SortRows } from '../../ui/fields/SortRows.tsx'
import { ViewModeSelector } from '../../ui/fields/ViewModeSelector.tsx'
import { overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { HintCard } from '../../ui/page/HintCard.tsx'
import { textOf } from '../../ui/texts/texts.ts'

const filters: PlantStatusFilter[] = ['all', 'active', 'inactive']

const usual = {
  view_mode: 'grid',
  filter_status: 'all',
  sort_by: 'date_added',
  sort_order: 'asc',
} satisfies PlantsViewSettings

const layouts = ['plant_view_flat_list', 'plant_view_folders'] as const

interface DisplayChoice {
  /** All of them for the sheet, and what was chosen there: another device may have changed the others. */
  settings: PlantsViewSettings
  /** Plants of the same name in one. Nothing where there is no choice. */
  showsFolders?: boolean | undefined
}

/** How a collection is laid out, what of it is shown, and in which order. Nothing changes before "apply". */
export default overlay(function CollectionDisplaySheet({
  settings,
  showsFolders,
  close,
}: DisplayChoice & Screen<DisplayChoice>) {
  const [changes, setChanges] = useState<PlantsViewSettings>({})
  const chosen = { ...usual, ...settings, ...changes }
  const [inFolders, setInFolders] = useState(showsFolders)
  const choose = (change: PlantsViewSettings) => setChanges({ ...changes, ...change })
  return (
    <Sheet
      title={textOf('collection_parameters_settings')}
      onClose={close}
      footer={
        <PressableButton
          onPress={() => (impact('medium'), close({ settings: changes, showsFolders: inFolders }))}
        >
          {textOf('accent_button_apply')}
        </PressableButton>
      }
    >
      <div className="px-side pb-12">
        <HintCard type="plantCollectDecoration" />
        <OptionCard title="decoration">
          <ViewModeSelector current={chosen.view_mode} onChanged={view_mode => choose({ view_mode })} />
        </OptionCard>
        {showsFolders !== undefined && (
          <OptionRows
            title="plant_folders_display"
            options={layouts}
            chosen={[layouts[Number(inFolders)]!]}
            label={layout => textOf(layout)}
            onPress={layout => setInFolders(layout === 'plant_view_folders')}
          />
        )}
        <OptionRows
          title="filter_header"
          options={filters}
          chosen={[chosen.filter_status]}
          label={filter => textOf(`filter_${filter}`)}
          onPress={filter_status => choose({ filter_status })}
        />
        <SortRows chosen={chosen} onChanged={choose} />
      </div>
    </Sheet>
  )
})
