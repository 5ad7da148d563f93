import { observer } from 'mobx-react-lite'
import { useState, type ReactNode } from 'react'
import { SearchField } from '../../ui/fields/SearchField.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import type { OwnPlantList } from './OwnPlantList.ts'

interface CollectionHeaderProps {
  plants: OwnPlantList
  left: ReactNode
  buttons: ReactNode
}

/** Floats over the plants. The open search takes the place of everything else in it. */
export const CollectionHeader = observer(function CollectionHeader({
  plants,
  left,
  buttons,
}: CollectionHeaderProps) {
  const isSearching = plants.searchText !== undefined
  return (
    <header className="absolute inset-x-15 top-[calc(var(--inset-top)+10px)] h-44">
      <div
        inert={isSearching}
        className={`flex items-center gap-8 pr-52 transition-opacity duration-250 ${isSearching ? 'opacity-0' : ''}`}
      >
        <div className="min-w-0 flex-1">{left}</div>
        {buttons}
      </div>
      <SearchField
        text={plants.searchText}
        onChanged={text => plants.search(text)}
        hint={useExample(plants)}
      />
    </header>
  )
})

/** One of the first plants, as an example of what can be searched for. In a folder all names are the same. */
function useExample({ all, isFolder }: OwnPlantList): string {
  const [luck] = useState(Math.random)
  const ids = all.ids.slice(0, 30)
  const id = ids[Math.floor(luck * ids.length)]
  const plant = id === undefined ? undefined : all.get(id)
  const name = (isFolder && (plant?.variety || plant?.custom_identifier)) || plant?.name
  return name ? textOf('example_of', name) : textOf('plant_search_placeholder')
}
