import { computed, makeObservable, observable, reaction } from 'mobx'
import type { KeptPlant } from '../model/plant.ts'
import { setPlantsCollectionCount } from '../platform/native.ts'
import { currentUser } from './currentUser.ts'
import { RecordStore } from './recordStore.ts'
import { onSignOut } from './session.ts'

/**
 * The user's own plants, as far as they were loaded. Lists, pages and sheets show these records. Those of others aren't
 * kept: whatever lies here has an owner's menu.
 */
export class PlantsStore {
  /** How many there are by the backend's count, loaded or not. */
  count: number | undefined = undefined
  /** What went into the archive or came back, until the collection follows. */
  readonly moved = new Set<number>()
  private readonly records = new RecordStore<KeptPlant>(plant => plant.plant_id)

  readonly idOf = this.records.idOf
  readonly get = this.records.get
  readonly isDeleted = this.records.isRemoved

  constructor() {
    makeObservable(this, { count: observable, active: computed, archived: computed })
  }

  /** Gives back what of them still exists. */
  keep(plants: readonly KeptPlant[]): KeptPlant[] {
    return this.records.keep(plants.filter(isOwn))
  }

  ask(): (answer: readonly KeptPlant[]) => void {
    const keepAnswer = this.records.ask()
    return answer => keepAnswer(answer.filter(isOwn))
  }

  get active(): KeptPlant[] {
    return this.records.all.filter(plant => plant.is_active !== false)
  }

  get archived(): KeptPlant[] {
    return this.records.all.filter(plant => plant.is_active === false)
  }

  change(id: number, values: Partial<KeptPlant>): void {
    if (values.is_active !== undefined) this.moved.add(id)
    this.records.change(id, values)
  }

  /** It was deleted. */
  remove(id: number): void {
    if (this.records.remove(id) && this.count) this.count--
  }

  clear(): void {
    this.records.clear()
    this.moved.clear()
    this.count = undefined
  }
}

/** Without an owner it comes from a call for own plants. */
const isOwn = ({ pri_user_id: owner }: KeptPlant) =>
  owner === undefined || currentUser.id === undefined || owner === currentUser.id

export const plants = new PlantsStore()

onSignOut(() => plants.clear())
reaction(() => plants.count ?? 0, setPlantsCollectionCount)
