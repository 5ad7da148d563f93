import { useState } from 'react'
import type { ListQueryOptions, WishesSortField, WishlistSortField } from '../../model/userPreferences.ts'
import { impact } from '../../platform/haptics.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { OptionRows } from '../../ui/fields/options.tsx'
import { overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { sortLabel } from '../collection/CollectionDisplaySheet.tsx'

const filters = {
  all: 'show_all_wishes',
  active: 'hide_done_wishes',
  completed: 'show_done_wishes',
} as const satisfies Record<WishlistSortField, TextKey>

const sortFields: WishesSortField[] = ['name', 'date_added']

/** Which wishes are shown, and in which order. Nothing changes before "apply". */
export const WishlistSortSheet = overlay(function WishlistSortSheet({
  view,
  close,
}: { view: ListQueryOptions } & Screen<ListQueryOptions>) {
  const [chosen, setChosen] = useState({
    filter_status: view.filter_status ?? 'all',
    sort_by: view.sort_by ?? 'date_added',
    sort_order: view.sort_order ?? 'desc',
  })
  const { filter_status, sort_by, sort_order } = chosen
  return (
    <Sheet
      title={textOf('additionally')}
      onClose={close}
      footer={
        <PressableButton onPress={() => (impact('medium'), close(chosen))}>
          {textOf('accent_button_apply')}
        </PressableButton>
      }
    >
      <div className="px-side pb-12">
        <OptionRows
          title="format"
          options={Object.keys(filters) as WishlistSortField[]}
          chosen={[filter_status]}
          label={filter => textOf(filters[filter])}
          onPress={filter => setChosen({ ...chosen, filter_status: filter })}
        />
        <OptionRows
          title="sorted_collection_title"
          options={sortFields}
          chosen={[sort_by]}
          label={field => sortLabel(field, field === sort_by ? sort_order : undefined)}
          onPress={field =>
            setChosen({
              ...chosen,
              sort_by: field,
              sort_order: field === sort_by && sort_order === 'asc' ? 'desc' : 'asc',
            })
          }
        />
      </div>
    </Sheet>
  )
})
