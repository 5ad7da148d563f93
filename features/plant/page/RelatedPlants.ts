import type { SimilarPlant } from '../../../model/plantRelated.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { PagedList } from '../../../ui/lists/PagedList.ts'
import { getSameGrowersCount, getSimilarPlants } from '../api.ts'

/** Who else grows the same plant. */
export class RelatedPlants {
  readonly similarPlants: PagedList<SimilarPlant>
  private readonly plantId: number

  constructor(plantId: number) {
    this.plantId = plantId
    this.similarPlants = new PagedList(
      async page => {
        const result = await getSimilarPlants(plantId, page)
        if (result.status === 'success') result.data.items.forEach(plantCounters.keep)
        return result
      },
      plant => plant.plant_id,
    )
  }

  get growersCount(): number {
    return plantCounters.over({ plant_id: this.plantId, same_growers_count: 0 }).same_growers_count
  }

  async load(): Promise<void> {
    await Promise.all([this.similarPlants.refresh(), this.loadSameGrowersCount()])
  }

  private async loadSameGrowersCount() {
    const result = await getSameGrowersCount(this.plantId)
    if (result.status === 'success') plantCounters.keep({ plant_id: this.plantId, ...result.data })
  }
}
