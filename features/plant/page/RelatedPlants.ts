/*
 * Holds what the page knows about others who grow the same plant: a paged list of their plants and
 * a count of growers. Both requests pass the counters they bring to plantCounters, and
 * growersCount reads its number back from there.
 */
import type { SimilarPlant } from '../../../model/plantRelated.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { PagedList } from '../../../services/PagedList.ts'
import { plants } from '../../../services/plants.ts'
import { RecordStore, type Id } from '../../../services/recordStore.ts'
import { getSameGrowersCount, getSimilarPlants } from '../api.ts'

/** Who else grows the same plant. */
export class RelatedPlants {
  readonly similarPlants: PagedList<SimilarPlant>
  private readonly plantId: number

  constructor(plantId: number) {
    this.plantId = plantId
    // Beside another's plant stand the user's own too, until he deletes them.
    const { idOf, get, keep, ask } = new RecordStore<SimilarPlant>(plant => plant.plant_id)
    // Filters on reading: a deleted plant stays in the record store but is answered as undefined.
    const known = { idOf, keep, ask, get: (id: Id) => (plants.isDeleted(id) ? undefined : get(id)) }
    this.similarPlants = new PagedList(async page => {
      // Taken before the request goes out and called only on success. The same order holds in
      // loadSameGrowersCount.
      const keepCounters = plantCounters.ask()
      const result = await getSimilarPlants(plantId, page)
      if (result.status === 'success') keepCounters(result.data.items)
      return result
    }, known)
  }

  /**
   * Gives 0 as long as no count is known.
   */
  get growersCount(): number {
    return plantCounters.over({ plant_id: this.plantId, same_growers_count: 0 }).same_growers_count
  }

  async load(): Promise<void> {
    await Promise.all([this.similarPlants.refresh(), this.loadSameGrowersCount()])
  }

  private async loadSameGrowersCount() {
    const keepCounters = plantCounters.ask()
    const result = await getSameGrowersCount(this.plantId)
    if (result.status === 'success') keepCounters([{ plant_id: this.plantId, ...result.data }])
  }
}
