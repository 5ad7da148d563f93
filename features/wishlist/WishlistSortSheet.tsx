import { useState } from 'react'
import type { ListQueryOptions, WishesSortField, WishlistSortField } from '../../model/userPreferences.ts'
import { impact } from '../../platform/haptics.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { OptionRows } from '../../ui/fields/options.tsx'
import { SortRows } from '../../ui/fields/SortRows.tsx'
import { overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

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
          chosen={[chosen.filter_status]}
          label={filter => textOf(filters[filter])}
          onPress={filter => setChosen({ ...chosen, filter_status: filter })}
        />
        <SortRows
          fields={sortFields}
          chosen={chosen}
          onChanged={sorting => setChosen({ ...chosen, ...sorting })}
        />
      </div>
    </Sheet>
  )
})
