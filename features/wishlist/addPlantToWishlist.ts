import Wished from '~icons/material-symbols/bookmark-added-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import type { Plant } from '../../model/plant.ts'
import { longestWishName } from '../../model/wish.ts'
import { optimistic } from '../../services/optimistic.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { limitText } from '../../ui/texts/limitText.ts'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { addNewWish } from './api.ts'

type WishedPlant = Pick<
  Plant,
  'plant_id' | 'name' | 'variety' | 'is_active' | 'wishes_count' | 'is_wished_by_me'
>

/** Somebody else's plant becomes a wish, unless it is archived. */
export async function addPlantToWishlist(plant: WishedPlant): Promise<void> {
  const { plant_id, is_wished_by_me = false } = plantCounters.over(plant)
  if (plant_id === undefined) return
  if (plant.is_active === false) return tellUnavailable()
  const name = wishName(plant)
  const result = await optimistic(
    `wish for plant ${plant_id}`,
    () => {
      markPlantWished(plant, true)
      return () => markPlantWished(plant, is_wished_by_me)
    },
    () => addNewWish({ name, source_plant_id: plant_id }),
  )
  if (!result) return
  switch (result.status) {
    case 'success':
      return showNotice(labelled(textOf('successfully_added_to_wishlist'), name), 'done', { icon: Wished })
    case 'wishAlreadyExists':
      markPlantWished(plant, true)
      return tellWished(plant)
    case 'plantUnavailable':
      return tellUnavailable()
    default:
      tellFailure(result, { maxLimit: 'wishlist_full' })
  }
}

export const tellWished = (plant: WishedPlant): void =>
  showNotice(labelled(textOf('already_in_wishlist'), wishName(plant)), 'done', { icon: Wished })

const tellUnavailable = () => showNotice('wish_plant_unavailable', 'error', { icon: Info })

/** Counts the user among those who want the plant, or no longer. */
export function markPlantWished(plant: WishedPlant, isWished: boolean): void {
  const { plant_id, wishes_count, is_wished_by_me = false } = plantCounters.over(plant)
  plantCounters.keep({
    plant_id,
    // Where nobody has counted, the wish can't be taken out.
    wishes_count:
      wishes_count === undefined ? undefined : wishes_count - Number(is_wished_by_me) + Number(isWished),
    is_wished_by_me: isWished,
  })
}

function wishName({ name, variety }: WishedPlant): string {
  const parts = [name, variety].map(part => part?.trim()).filter(Boolean)
  return limitText(parts.join(' '), longestWishName).trim() || textOf('plant')
}
