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

const usual = {
  filter_status: 'all',
  sort_by: 'date_added',
  sort_order: 'desc',
} satisfies ListQueryOptions

/**
 * Which wishes are shown, and in which order. Nothing changes before "apply", which gives only what was chosen here:
 * another device may have changed the rest.
 */
export const WishlistSortSheet = overlay(function WishlistSortSheet({
  view,
  close,
}: { view: ListQueryOptions } & Screen<ListQueryOptions>) {
  const [changes, setChanges] = useState<ListQueryOptions>({})
  const chosen = { ...usual, ...view, ...changes }
  return (
    <Sheet
      title={textOf('additionally')}
      onClose={close}
      footer={
        <PressableButton onPress={() => (impact('medium'), close(changes))}>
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
          onPress={filter => setChanges({ ...changes, filter_status: filter })}
        />
        <SortRows
          fields={sortFields}
          chosen={chosen}
          onChanged={sorting => setChanges({ ...changes, ...sorting })}
        />
      </div>
    </Sheet>
  )
})
