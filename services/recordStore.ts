import { action, makeAutoObservable, observableShallow } from 'mobx'

export type Id = number | string

/**
 * One record for each id, however often it is loaded. Whatever shows it reads it here, so a change is seen everywhere,
 * and what is removed leaves every list. Their type has the id for certain, as `KeptPlant` does: the reader of the answer
 * sees to it with `needing`.
 */
export class RecordStore<T extends object> {
  readonly idOf: (record: T) => Id | undefined
  private records = new Map<Id, T>()
  /** An answer that was asked for before the removal must not bring a record back. */
  private readonly removed = new Set<Id>()
  /** Counts what is done here, and tells for each record when that was the last time. */
  private clock = 0
  private readonly changed = new Map<Id, number>()

  constructor(idOf: (record: T) => Id | undefined) {
    this.idOf = idOf
    makeAutoObservable<this, 'records' | 'removed' | 'clock' | 'changed'>(
      this,
      { records: observableShallow, removed: observableShallow, clock: false, changed: false, idOf: false },
      { autoBind: true },
    )
  }

  get all(): T[] {
    return [...this.records.values()]
  }

  get(id: Id): T | undefined {
    return this.records.get(id)
  }

  /** Takes over records as they are now, and gives back what of them still exists. */
  keep(records: readonly T[]): T[] {
    return records.filter(record => {
      const id = this.idOf(record)
      if (id === undefined || this.removed.has(id)) return false
      this.records.set(id, record)
      this.changed.set(id, ++this.clock)
      return true
    })
  }

  /** Called when records are asked for, it gives what takes the answer: that doesn't know what has changed meanwhile. */
  ask(): (answer: readonly T[]) => void {
    const asked = this.clock
    return action((answer: readonly T[]) => {
      for (const record of answer) {
        const id = this.idOf(record)
        if (id === undefined || this.removed.has(id) || (this.changed.get(id) ?? 0) > asked) continue
        this.records.set(id, record)
      }
    })
  }

  change(id: Id, values: Partial<T>): void {
    const record = this.records.get(id)
    if (record) this.keep([{ ...record, ...values }])
  }

  /** It no longer exists. False when that was known. */
  remove(id: Id): boolean {
    if (this.removed.has(id)) return false
    this.removed.add(id)
    this.records.delete(id)
    return true
  }

  /** It isn't shown now, but perhaps later: only what was asked for before doesn't bring it back. */
  hide(id: Id): void {
    this.changed.set(id, ++this.clock)
    this.records.delete(id)
  }

  isRemoved(id: Id): boolean {
    return this.removed.has(id)
  }

  clear(): void {
    this.records.clear()
    this.removed.clear()
    this.changed.clear()
  }
}
