import { makeAutoObservable, observableRef } from 'mobx'
import type { PlantPostPreview, SimilarPlant } from '../../../model/plantRelated.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { PagedList } from '../../../ui/lists/PagedList.ts'
import { getPlantPosts, getSameGrowersCount, getSimilarPlants } from '../api.ts'

/** Who else grows the same plant, and what is written about this one. */
export class RelatedPlants {
  growersCount = 0
  posts: PlantPostPreview[] = []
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
    makeAutoObservable<this, 'plantId'>(this, {
      posts: observableRef,
      similarPlants: false,
      plantId: false,
    })
  }

  async load(): Promise<void> {
    await Promise.all([this.similarPlants.refresh(), this.loadSameGrowersCount(), this.loadPosts()])
  }

  private async loadSameGrowersCount() {
    const result = await getSameGrowersCount(this.plantId)
    if (result.status === 'success') this.setGrowersCount(result.data.same_growers_count)
  }

  private async loadPosts() {
    const result = await getPlantPosts(this.plantId, 1, 3)
    if (result.status === 'success') this.setPosts(result.data.items)
  }

  private setPosts(posts: PlantPostPreview[]) {
    this.posts = posts
  }

  private setGrowersCount(count: number) {
    this.growersCount = count
  }
}
