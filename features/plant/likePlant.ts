import type { Plant } from '../../model/plant.ts'
import { togglePlantLike } from '../../services/plantCounters.ts'
import { tellFailure } from '../../ui/alerts/notice.tsx'

/** Likes the plant or takes the like back, and says when that didn't work. */
export async function likePlant(plant: Plant): Promise<void> {
  const result = await togglePlantLike(plant)
  if (result && result.status !== 'success') tellFailure(result, { notFound: 'wish_plant_unavailable' })
}
