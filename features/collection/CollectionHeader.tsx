import { observer } from 'mobx-react-lite'
import { useState, type ReactNode } from 'react'
import { ListHeader } from '../../ui/lists/ListHeader.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import type { OwnPlantList } from './OwnPlantList.ts'
import { viewMode } from './PlantTile.tsx'

interface CollectionHeaderProps {
  plants: OwnPlantList
  left: ReactNode
  buttons: ReactNode
}

/** Floats over the plants. */
export const CollectionHeader = observer(function CollectionHeader({
  plants,
  ...row
}: CollectionHeaderProps) {
  return (
    <ListHeader {...row} search={plants.search} hint={useExample(plants)} hidesRows={viewMode() !== 'grid'} />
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
