import type { Plant } from '../../model/plant.ts'
import { togglePlantLike } from '../../services/plantCounters.ts'
import { tellFailure } from '../../ui/alerts/notice.tsx'

/** Likes the plant or takes the like back, and says when that didn't work. */
export async function likePlant(plant: Plant): Promise<void> {
  tellFailure(await togglePlantLike(plant), { notFound: 'wish_plant_unavailable' })
}
