import { computed, makeObservable, observable, reaction } from 'mobx'
import type { Plant } from '../model/plant.ts'
import { setPlantsCollectionCount } from '../platform/native.ts'
import { RecordStore } from './recordStore.ts'
import { onSignOut } from './session.ts'

/** The user's own plants, as far as they were loaded. Lists, pages and sheets show these records. */
export class PlantsStore {
  /** How many there are by the backend's count, loaded or not. */
  count: number | undefined = undefined
  private readonly records = new RecordStore<Plant>(plant => plant.plant_id)

  readonly idOf = this.records.idOf
  readonly get = this.records.get
  readonly keep = this.records.keep
  readonly ask = this.records.ask
  readonly change = this.records.change

  constructor() {
    makeObservable(this, { count: observable, active: computed, archived: computed })
  }

  get active(): Plant[] {
    return this.records.all.filter(plant => plant.is_active !== false)
  }

  get archived(): Plant[] {
    return this.records.all.filter(plant => plant.is_active === false)
  }

  /** It was deleted. */
  remove(id: number): void {
    if (this.records.remove(id) && this.count) this.count--
  }

  clear(): void {
    this.records.clear()
    this.count = undefined
  }
}

export const plants = new PlantsStore()

onSignOut(() => plants.clear())
reaction(
  () => plants.count ?? 0,
  count => void setPlantsCollectionCount(count),
)
