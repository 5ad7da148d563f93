import { useState } from 'react'
import type {
  PlantSortField,
  PlantStatusFilter,
  PlantsViewSettings,
  SortOrder,
} from '../../model/userPreferences.ts'
import { impact } from '../../platform/haptics.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { OptionCard, OptionRows } from '../../ui/fields/options.tsx'
import { ViewModeSelector } from '../../ui/fields/ViewModeSelector.tsx'
import { overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { HintCard } from '../../ui/page/HintCard.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

const filters: PlantStatusFilter[] = ['all', 'active', 'inactive']

const layouts = ['plant_view_flat_list', 'plant_view_folders'] as const

const sortFields = {
  name: 'sort_field_name',
  variety: 'sort_field_variety',
  price_purchase: 'price_sort',
  date_added: 'sort_field_date_added',
  date_purchase: 'sort_field_date_purchase',
  date_boarding: 'sort_field_date_boarding',
  is_variegated: 'sort_field_variegated',
  custom_identifier: 'custom_id_title',
  watering_need: 'watering_need_sort',
} as const satisfies Record<PlantSortField, TextKey>

interface DisplayChoice {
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
  const [chosen, setChosen] = useState({
    view_mode: settings.view_mode ?? 'grid',
    filter_status: settings.filter_status ?? 'all',
    sort_by: settings.sort_by ?? 'date_added',
    sort_order: settings.sort_order ?? 'asc',
  })
  const [inFolders, setInFolders] = useState(showsFolders)
  const choose = (changes: Partial<typeof chosen>) => setChosen({ ...chosen, ...changes })
  const { sort_by, sort_order } = chosen
  return (
    <Sheet
      title={textOf('collection_parameters_settings')}
      onClose={close}
      footer={
        <PressableButton
          onPress={() => (impact('medium'), close({ settings: chosen, showsFolders: inFolders }))}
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
        <OptionRows
          title="sorted_collection_title"
          options={Object.keys(sortFields) as PlantSortField[]}
          chosen={[sort_by]}
          label={field => sortLabel(field, field === sort_by ? sort_order : undefined)}
          onPress={field =>
            choose({
              sort_by: field,
              sort_order: field === sort_by && sort_order === 'asc' ? 'desc' : 'asc',
            })
          }
        />
      </div>
    </Sheet>
  )
})

/** The chosen field also says its direction. */
export function sortLabel(field: PlantSortField, order: SortOrder | undefined): string {
  const name = textOf(sortFields[field])
  if (field === 'watering_need') return `(βeta) ${name}`
  if (!order) return name
  const isUp = order === 'asc'
  switch (field) {
    case 'name':
    case 'variety':
      return `${name} ${textOf(isUp ? 'alphabet_sort_a_z' : 'alphabet_sort_z_a')}`
    case 'price_purchase':
      return `${name} (${textOf(isUp ? 'sort_cheapest_first' : 'sort_expensive_first')})`
    case 'is_variegated':
    case 'custom_identifier':
      return `${name} ${isUp ? '↓' : '↑'}`
    default: {
      const ends = [textOf('sort_suffix_oldest'), textOf('sort_suffix_newest')]
      return `${name} (${(isUp ? ends : ends.reverse()).join(' - ')})`
    }
  }
}
