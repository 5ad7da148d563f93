import { makeAutoObservable, observableRef } from 'mobx'
import type { Plant } from '../../model/plant.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { plants } from '../../services/plants.ts'
import { PagedList } from '../../ui/lists/PagedList.ts'
import { getAllPlants, getPlantsSearch, type PlantsPart } from './api.ts'

const pauseAfterTyping = 500

/**
 * The user's own plants, or a part of them, with the search. In the whole collection it also finds plants of others, in
 * a folder only those of its name.
 */
export class OwnPlantList {
  readonly all: PagedList<Plant>
  readonly hits = new PagedList(() => this.find(), plants)
  hitsOfOthers: readonly Plant[] = []
  /** What stands in the search field; nothing while it is closed. */
  searchText: string | undefined = undefined
  /** What the hits belong to; empty while the whole list is shown. */
  searched = ''
  private readonly part: PlantsPart
  private typing: ReturnType<typeof setTimeout> | undefined
  private asking = new AbortController()

  constructor(part: PlantsPart = {}) {
    this.part = part
    this.all = new PagedList(page => getAllPlants(page, part), plants)
    makeAutoObservable<this, 'part' | 'typing' | 'asking'>(this, {
      part: false,
      all: false,
      hits: false,
      hitsOfOthers: observableRef,
      typing: false,
      asking: false,
    })
  }

  get isFolder(): boolean {
    return this.part.group !== undefined
  }

  /** Once the user pauses; an emptied field shows the whole list at once. */
  search(text: string | undefined): void {
    this.searchText = text
    clearTimeout(this.typing)
    const wanted = text?.trim() ?? ''
    if (wanted === this.searched) return
    if (wanted === '') this.begin('')
    else this.typing = setTimeout(() => this.begin(wanted), pauseAfterTyping)
  }

  private begin(wanted: string) {
    this.asking.abort()
    this.searched = wanted
    this.hitsOfOthers = []
    this.hits.clear()
    if (wanted) void this.hits.refresh()
  }

  private async find(): Promise<ApiResult<Plant[]>> {
    const { signal } = (this.asking = new AbortController())
    const result = await getPlantsSearch(this.searched, signal)
    if (result.status !== 'success') return result
    const { my_plants, public_plants } = result.data
    const { group } = this.part
    if (group !== undefined)
      return { ...result, data: my_plants.filter(plant => fold(plant.name) === fold(group)) }
    if (!signal.aborted) this.hitsOfOthers = public_plants
    return { ...result, data: my_plants }
  }
}

const fold = (name = '') => name.trim().toLowerCase()
