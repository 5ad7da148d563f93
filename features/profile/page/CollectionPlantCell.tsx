/*
 * Draws one plant as a pressable picture in a fixed 3 to 5 shape, with marks for archived and
 * variegated plants laid over it. Only an is_active of exactly false dims the picture and brings
 * the badge; a plant that lacks the field counts as active.
 */
import { observer } from 'mobx-react-lite'
import type { Plant } from '../../../model/plant.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { VariegatedTag } from '../../../ui/pictures/VariegatedTag.tsx'
import { ArchivedBadge } from '../../collection/PlantTile.tsx'

interface CollectionPlantCellProps {
  plant: Plant
  /**
   * Called without the click event, so a handler with optional parameters gets nothing unexpected.
   */
  onPress(): unknown
}

/** A plant of somebody's collection as a bare picture, or its name where there is none. */
export const CollectionPlantCell = observer(function CollectionPlantCell({
  plant,
  onPress,
}: CollectionPlantCellProps) {
  // Empty parts drop out, so no stray line break is left. The break between name and variety shows
  // in the placeholder because of whitespace-pre-line there; the same text is the picture's alt.
  const name = [plant.name, plant.variety].filter(Boolean).join('\n')
  return (
    <button
      type="button"
      onClick={() => onPress()}
      className="relative block aspect-3/5 w-full overflow-hidden bg-pane ring-over"
    >
      <Picture
        address={mainPhoto(plant)?.photo_url_small}
        alt={name}
        className={`size-full ${plant.is_active === false ? 'brightness-70' : ''}`}
        loading={null}
        placeholder={
          <span className="grid size-full place-items-center p-8 font-medium type-12">
            <span className="line-clamp-8 wrap-anywhere whitespace-pre-line">{name}</span>
          </span>
        }
      />
      {plant.is_active === false && (
        <span className="absolute top-8 right-8">
          <ArchivedBadge />
        </span>
      )}
      {plant.is_variegated && (
        <span className="absolute right-8 bottom-8 flex">
          <VariegatedTag size="small_grid" />
        </span>
      )}
    </button>
  )
})
