/*
 * Lets the user choose the order of the collectors in a sheet. A tap on an option changes local
 * state, and the apply button closes the sheet with the chosen field as its result. The sheet
 * saves nothing itself; that is left to whoever opened it.
 */
import { useState } from 'react'
import { feedSortFields, type FeedSortField } from '../../../model/userPreferences.ts'
import { impact } from '../../../platform/haptics.ts'
import { Sheet } from '../../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { OptionRows } from '../../../ui/fields/options.tsx'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'

/**
 * The Record type demands a text for each sort field, so a new field without one fails the type
 * check.
 */
const names: Record<FeedSortField, TextKey> = {
  date_updated: 'sort_by_update_date',
  followers_count: 'by_followers',
}

/** The order of the collectors. Nothing changes before "apply". */
export const CollectorsSortSheet = overlay(function CollectorsSortSheet({
  order,
  close,
}: { order: FeedSortField } & Screen<FeedSortField>) {
  // Starts with the current order, so applying without a tap returns that same field.
  const [chosen, setChosen] = useState(order)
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
          title="sorted_collection_title"
          options={feedSortFields}
          chosen={[chosen]}
          label={field => textOf(names[field])}
          onPress={setChosen}
        />
      </div>
    </Sheet>
  )
})
