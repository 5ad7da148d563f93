import type { Plant } from '../../model/plant.ts'
import { optimistic } from '../../services/optimistic.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { addNewWish } from './api.ts'

const longestName = 250

type WishedPlant = Pick<Plant, 'plant_id' | 'name' | 'variety' | 'wishes_count' | 'is_wished_by_me'>

/** Somebody else's plant becomes a wish. */
export async function addPlantToWishlist(plant: WishedPlant): Promise<void> {
  const { plant_id, wishes_count = 0, is_wished_by_me = false } = plantCounters.over(plant)
  if (plant_id === undefined) return
  const name = wishName(plant)
  const keep = (count: number, isWished: boolean) =>
    plantCounters.keep({ plant_id, wishes_count: count, is_wished_by_me: isWished })
  const markAsWished = () => keep(wishes_count + Number(!is_wished_by_me), true)
  const result = await optimistic(
    `wish for plant ${plant_id}`,
    () => {
      markAsWished()
      return () => keep(wishes_count, is_wished_by_me)
    },
    () => addNewWish({ name, source_plant_id: plant_id }),
  )
  switch (result?.status) {
    case undefined:
      return
    case 'success':
      return showNotice(`${textOf('successfully_added_to_wishlist')}: ${name}`)
    case 'wishAlreadyExists':
      markAsWished()
      return showNotice(`${textOf('already_in_wishlist')}: ${name}`)
    case 'plantUnavailable':
      return showNotice('wish_plant_unavailable', 'error')
    case 'maxLimit':
      return showNotice('wishlist_full', 'error')
    default:
      showNotice('alert_error')
  }
}

function wishName({ name, variety }: WishedPlant): string {
  const parts = [name, variety].map(part => part?.trim()).filter(Boolean)
  return parts.join(' ').slice(0, longestName).trim() || textOf('plant')
}
