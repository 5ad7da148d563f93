import { observer } from 'mobx-react-lite'
import { useCallback, useId, type ReactNode } from 'react'
import Chosen from '~icons/material-symbols/check-circle-rounded'
import NotChosen from '~icons/material-symbols/radio-button-unchecked'
import type { KeptPlant } from '../../model/plant.ts'
import type { PagedList } from '../../services/PagedList.ts'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { useLongPress } from '../../ui/useLongPress.ts'
import { PlantTile, viewMode } from './PlantTile.tsx'

interface PagedPlantGridProps {
  list: PagedList<KeptPlant>
  empty: ReactNode
  /** Scrolls along above the plants. */
  header?: ReactNode
  onRefresh?(): Promise<unknown>
  /** After a failed first load, where it is more than to load anew. */
  onRetry?(): Promise<unknown>
  /** Without it a tap opens the plant. */
  onPress?: ((plant: KeptPlant, photoName: string) => unknown) | undefined
  onLongPress?(plant: KeptPlant): void
  /** The ids of the chosen plants, while the user chooses some. */
  chosen?: ReadonlySet<number> | undefined
}

/** The page begins under what floats over it. */
export const underHeader = 'pt-[calc(var(--inset-top)+var(--spacing)*65)]'

const columns = { grid: [2, 3], list: [1, 2], simple_list: [1, 1] } as const

/** The user's plants in pages, as tiles or rows. */
export const PagedPlantGrid = observer(function PagedPlantGrid({
  onPress = openPlant,
  onLongPress,
  chosen,
  ...view
}: PagedPlantGridProps) {
  const mode = viewMode()
  const [across, tabletColumns] = columns[mode]
  const tile = useCallback(
    (plant: KeptPlant) => (
      <PressableTile
        plant={plant}
        onPress={onPress}
        onLongPress={onLongPress}
        isChosen={chosen?.has(plant.plant_id)}
      />
    ),
    [onPress, onLongPress, chosen],
  )
  return (
    <PagedListView
      key={mode}
      {...view}
      columns={across}
      tabletColumns={tabletColumns}
      gap={2}
      end="all_plants_is_download"
      className={`${underHeader} pb-100`}
    >
      {tile}
    </PagedListView>
  )
})

/** Shows what is known of it at once. The photo flies there from the tile with that name. */
export const openPlant = (plant: KeptPlant, photoName: string) =>
  open('/plant', { plantId: plant.plant_id, ownerId: plant.pri_user_id, plant, photoName })

interface PressableTileProps {
  plant: KeptPlant
  onPress?(plant: KeptPlant, photoName: string): unknown
  onLongPress?: ((plant: KeptPlant) => void) | undefined
  /** Nothing while the user doesn't choose. */
  isChosen?: boolean | undefined
}

/** A plant that takes taps, and shows whether it is chosen. */
export function PressableTile({ plant, onPress = openPlant, onLongPress, isChosen }: PressableTileProps) {
  const Mark = isChosen ? Chosen : NotChosen
  const isRow = viewMode() !== 'grid'
  // Of this tile alone: the same plant may stand in a second one.
  const photoName = useId()
  return (
    <div
      className={`relative transition-[scale] duration-100 active:scale-96 ${isRow && isChosen !== undefined ? 'bg-pak_WhiteColor pr-40' : ''}`}
    >
      <PlantTile plant={plant} photoName={photoName} />
      <button
        type="button"
        {...useLongPress(onLongPress && (() => onLongPress(plant)))}
        onClick={() => onPress(plant, photoName)}
        aria-label={[plant.name, plant.variety].filter(Boolean).join(', ')}
        aria-pressed={isChosen}
        className={`absolute inset-0 flex justify-end -outline-offset-2 select-none ${isRow ? 'items-center px-15' : 'items-start p-8'}`}
      >
        {isChosen !== undefined && (
          <Mark
            className={`size-24 rounded-full ${isRow ? '' : 'drop-shadow-[0_0_2px_rgb(0_0_0/0.5)]'} ${isChosen ? 'bg-pak_BlackDarkStatic01Color text-pak_YellowLight05Color' : isRow ? 'opacity-25' : 'text-white/90'}`}
          />
        )}
      </button>
    </div>
  )
}
