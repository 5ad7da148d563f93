import { makeAutoObservable } from 'mobx'
import type { SimilarPlant } from '../../../model/plantRelated.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { PagedList } from '../../../ui/lists/PagedList.ts'
import { getSameGrowersCount, getSimilarPlants } from '../api.ts'

/** Who else grows the same plant. */
export class RelatedPlants {
  growersCount = 0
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
    makeAutoObservable<this, 'plantId'>(this, { similarPlants: false, plantId: false })
  }

  async load(): Promise<void> {
    await Promise.all([this.similarPlants.refresh(), this.loadSameGrowersCount()])
  }

  private async loadSameGrowersCount() {
    const result = await getSameGrowersCount(this.plantId)
    if (result.status === 'success') this.setGrowersCount(result.data.same_growers_count)
  }

  private setGrowersCount(count: number) {
    this.growersCount = count
  }
}
