import { makeAutoObservable, observableShallow } from 'mobx'

export type Id = number | string

/**
 * One record for each id, however often it is loaded. Whatever shows it reads it here, so a change is seen everywhere,
 * and what is removed leaves every list.
 */
export class RecordStore<T extends object> {
  readonly idOf: (record: T) => Id | undefined
  private records = new Map<Id, T>()
  /** An answer that was asked for before the removal must not bring a record back. */
  private readonly removed = new Set<Id>()

  constructor(idOf: (record: T) => Id | undefined) {
    this.idOf = idOf
    makeAutoObservable<this, 'records' | 'removed'>(
      this,
      { records: observableShallow, removed: false, idOf: false },
      { autoBind: true },
    )
  }

  get all(): T[] {
    return [...this.records.values()]
  }

  get(id: Id): T | undefined {
    return this.records.get(id)
  }

  /** Takes over what was loaded, and gives back what of it still exists. */
  keep(records: readonly T[]): T[] {
    return records.filter(record => {
      const id = this.idOf(record)
      if (id === undefined || this.removed.has(id)) return false
      this.records.set(id, record)
      return true
    })
  }

  change(id: Id, values: Partial<T>): void {
    const record = this.records.get(id)
    if (record) this.records.set(id, { ...record, ...values })
  }

  /** It no longer exists. False when that was known. */
  remove(id: Id): boolean {
    if (this.removed.has(id)) return false
    this.removed.add(id)
    this.records.delete(id)
    return true
  }

  clear(): void {
    this.records.clear()
    this.removed.clear()
  }
}
