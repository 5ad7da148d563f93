import type { PlantSortField, SortOrder } from '../../model/userPreferences.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { OptionRows } from './options.tsx'

export interface Sorting<F = PlantSortField> {
  sort_by: F
  sort_order: SortOrder
}

interface SortRowsProps<F> {
  /** Without them, all by which plants can be sorted. */
  fields?: readonly F[]
  chosen: Sorting<F>
  onChanged(sorting: Sorting<F>): void
}

/** By what a list is sorted. A second tap on the same field turns the order around. */
export const SortRows = <F extends PlantSortField>({
  fields = Object.keys(names) as F[],
  chosen,
  onChanged,
}: SortRowsProps<F>) => (
  <OptionRows
    title="sorted_collection_title"
    options={fields}
    chosen={[chosen.sort_by]}
    label={field => sortLabel(field, field === chosen.sort_by ? chosen.sort_order : undefined)}
    onPress={field => {
      const turns = field === chosen.sort_by && chosen.sort_order === 'asc'
      onChanged({ sort_by: field, sort_order: turns ? 'desc' : 'asc' })
    }}
  />
)

const names = {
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

/** The chosen field also says its direction. */
function sortLabel(field: PlantSortField, order: SortOrder | undefined): string {
  const name = textOf(names[field])
  if (field === 'watering_need') return `(βeta) ${name}`
  if (!order) return name
  const isUp = order === 'asc'
  const inBrackets = (more: string) => textOf('with_brackets', { text: name, more })
  switch (field) {
    case 'name':
    case 'variety':
      return `${name} ${textOf(isUp ? 'alphabet_sort_a_z' : 'alphabet_sort_z_a')}`
    case 'price_purchase':
      return inBrackets(textOf(isUp ? 'sort_suffix_cheapest' : 'sort_suffix_expensive'))
    case 'is_variegated':
    case 'custom_identifier':
      return `${name} ${isUp ? '↓' : '↑'}`
    default: {
      const ends = [textOf('sort_suffix_oldest'), textOf('sort_suffix_newest')]
      return inBrackets((isUp ? ends : ends.reverse()).join(' – '))
    }
  }
}
