import { makeAutoObservable, observableRef } from 'mobx'
import type { KeptPlant } from '../../model/plant.ts'
import { folded } from '../../model/search.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { plants } from '../../services/plants.ts'
import { ListSearch } from '../../services/ListSearch.ts'
import { PagedList } from '../../services/PagedList.ts'
import { getAllPlants, getPlantsSearch, type PlantsPart } from './api.ts'

/**
 * The user's own plants, or a part of them, with the search. In the whole collection it also finds plants of others, in
 * a folder only those of its name.
 */
export class OwnPlantList {
  readonly all: PagedList<KeptPlant>
  readonly search = new ListSearch((text, signal) => this.find(text, signal), plants, { pause: 500 })
  hitsOfOthers: readonly KeptPlant[] = []
  private readonly part: PlantsPart

  constructor(part: PlantsPart = {}) {
    this.part = part
    this.all = new PagedList(page => getAllPlants(page, part), plants)
    makeAutoObservable<this, 'part'>(this, {
      part: false,
      all: false,
      search: false,
      hitsOfOthers: observableRef,
    })
  }

  get isFolder(): boolean {
    return this.part.group !== undefined
  }

  private async find(text: string, signal: AbortSignal): Promise<ApiResult<KeptPlant[]>> {
    this.hitsOfOthers = []
    const result = await getPlantsSearch(text, signal)
    if (result.status !== 'success') return result
    const { my_plants, public_plants } = result.data
    const { group } = this.part
    if (group !== undefined)
      return { ...result, data: my_plants.filter(plant => folded(plant.name ?? '') === folded(group)) }
    if (!signal.aborted) this.hitsOfOthers = public_plants
    return { ...result, data: my_plants }
  }
}
