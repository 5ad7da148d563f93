import { compareShallow, computed, makeAutoObservable, observableRef } from 'mobx'
import type { Page } from '../model/page.ts'
import type { ApiFailure, ApiResult } from './network/call.ts'
import { RecordStore, type Id } from './recordStore.ts'

/** Gives a page by its number, or the whole list at once. */
export type Load<T> = (page: number) => Promise<ApiResult<Page<T> | T[]>>

export type Records<T extends object> = Pick<RecordStore<T>, 'idOf' | 'get' | 'keep' | 'ask'>

/** Tells the id of an item, or is the store that holds the items: what leaves it leaves the list. */
export type Known<T extends object> = Records<T> | ((item: T) => Id | undefined)

/**
 * A list that arrives in pages. What is shown stays while it loads anew and when that fails; answers that a newer load
 * has overtaken are dropped.
 */
export class PagedList<T extends object> {
  isLoading = false
  /** There is no further page. */
  isComplete = false
  /** Why the last load brought nothing to show, or no further page. */
  failure: ApiFailure | undefined = undefined
  /** Why the last load anew failed, while what was there before is still shown. */
  refreshFailure: ApiFailure | undefined = undefined

  private readonly load: Load<T>
  private readonly records: Records<T>
  private order: readonly Id[] = []
  private counted: number | undefined = undefined
  private page = 0
  private pageSize = 1
  private lastLoad = 0
  /** The load that brought the last page. */
  private pageLoad = 0
  /**
   * What was added and removed here, and after which load: the answer to that one may not know of it. What was removed
   * comes back only with a load anew.
   */
  private changes = new Map<Id, { isAdded: boolean; load: number }>()
  /** What was added at the end and stays there while further pages come, until one of them tells its place. */
  private readonly tail = new Set<Id>()

  constructor(load: Load<T>, known: Known<T>) {
    this.load = load
    this.records = typeof known === 'function' ? new RecordStore(known) : known
    makeAutoObservable<
      this,
      'load' | 'records' | 'order' | 'pageSize' | 'lastLoad' | 'pageLoad' | 'changes' | 'tail'
    >(this, {
      failure: observableRef,
      refreshFailure: observableRef,
      order: observableRef,
      // A record that changes is no news for who only shows which there are.
      ids: computed({ equals: compareShallow }),
      load: false,
      records: false,
      pageSize: false,
      lastLoad: false,
      pageLoad: false,
      changes: false,
      tail: false,
    })
  }

  get ids(): Id[] {
    return this.order.filter(id => this.records.get(id))
  }

  get items(): T[] {
    return this.ids.map(id => this.records.get(id)!)
  }

  get(id: Id): T | undefined {
    return this.records.get(id)
  }

  /** How many there are in all, loaded or not; unknown before the first answer. */
  get total(): number | undefined {
    return this.counted && Math.max(this.counted - (this.order.length - this.ids.length), 0)
  }

  get state(): 'loading' | 'failed' | 'empty' | 'filled' {
    if (this.ids.length > 0) return 'filled'
    if (this.failure) return 'failed'
    return this.isComplete ? 'empty' : 'loading'
  }

  /** The next page; after a failure, the same one again. */
  async more(): Promise<void> {
    if (this.isLoading || this.isComplete) return
    for (const id of this.order) if (!this.records.get(id)) this.remove(id)
    // What was removed has made the pages behind it move up.
    const removed = [...this.changes.values()].filter(
      change => !change.isAdded && change.load >= this.pageLoad,
    ).length
    const page = Math.max(1, this.page + 1 - Math.ceil(removed / this.pageSize))
    await this.take(loadPages(this.load, page, page))
  }

  /** Begins anew with the first page. */
  refresh(): Promise<void> {
    return this.take(loadPages(this.load, 1, 1), true)
  }

  /** Loads all that is shown anew, so that the reader keeps his place. */
  reload(): Promise<void> {
    return this.take(loadPages(this.load, 1, Math.max(this.page, 1)), true)
  }

  /** Puts an item into the place that it has, else at the front or at the end of all pages. */
  add(item: T, { atEnd = false } = {}): void {
    const id = this.records.idOf(item)
    if (id === undefined || this.records.keep([item]).length === 0) return
    if (this.order.includes(id)) return
    this.order = atEnd ? [...this.order, id] : [id, ...this.order]
    if (atEnd) this.tail.add(id)
    if (this.counted !== undefined) this.counted++
    this.changes.set(id, { isAdded: true, load: this.lastLoad })
  }

  /** Gives back what undoes it, for a removal that is refused. */
  remove(id: Id): () => void {
    this.changes.set(id, { isAdded: false, load: this.lastLoad })
    const place = this.order.indexOf(id)
    if (place === -1) return () => this.changes.delete(id)
    const above = this.order.slice(0, place)
    const { pageLoad } = this
    this.order = this.order.toSpliced(place, 1)
    if (this.counted) this.counted--
    return () => this.putBack(id, above, pageLoad)
  }

  /** Forgets everything, as before the first load. */
  clear(): void {
    this.lastLoad++
    this.order = []
    this.page = 0
    this.counted = undefined
    this.failure = undefined
    this.isLoading = false
    this.isComplete = false
    this.refreshFailure = undefined
    this.changes.clear()
    this.tail.clear()
  }

  private putBack(id: Id, above: readonly Id[], pageLoad: number) {
    // Where the list has begun anew meanwhile, its answer knows better.
    if (!this.changes.delete(id) || this.order.includes(id)) return
    const neighbour = above.findLast(other => this.order.includes(other))
    this.order = this.order.toSpliced(neighbour === undefined ? 0 : this.order.indexOf(neighbour) + 1, 0, id)
    // A page that came meanwhile has counted it.
    if (this.counted !== undefined && this.pageLoad === pageLoad) this.counted++
  }

  private async take(loading: Promise<ApiResult<LoadedPages<T>>>, isAnew = false) {
    const load = ++this.lastLoad
    const keepAnswer = this.records.ask()
    this.isLoading = true
    try {
      const result = await loading
      if (load === this.lastLoad) this.accept(result, isAnew, keepAnswer)
    } finally {
      if (load === this.lastLoad) this.isLoading = false
    }
  }

  private accept(
    result: ApiResult<LoadedPages<T>>,
    isAnew: boolean,
    keepAnswer: (items: readonly T[]) => void,
  ) {
    if (result.status !== 'success') {
      if (isAnew && this.state === 'filled') this.refreshFailure = result
      else this.failure = result
      return
    }
    const { items, page, pageSize, total, isLast } = result.data
    if (isAnew) {
      this.changes = new Map([...this.changes].filter(([, change]) => change.load === this.lastLoad))
      this.order = this.order.filter(id => this.changes.get(id)?.isAdded)
    }
    keepAnswer(items)
    const told = items.map(item => this.records.idOf(item)).filter(id => id !== undefined)
    const order = new Set([...this.order.filter(id => !this.tail.has(id)), ...told, ...this.order])
    for (const id of told) this.tail.delete(id)
    this.order = [...order].filter(id => this.changes.get(id)?.isAdded !== false)
    this.counted = total
    this.page = page
    this.pageLoad = this.lastLoad
    this.pageSize = Math.max(pageSize, 1)
    this.isComplete = isLast
    this.failure = undefined
    this.refreshFailure = undefined
  }
}

/**
 * Everything at once, page after page. When one fails, so does the whole. What moves meanwhile is loaded anew, but not for
 * ever: some lists change all the time.
 */
export async function loadAllPages<T>(load: Load<T>, tries = 3): Promise<ApiResult<T[]>> {
  const result = await loadPages(load, 1, Infinity)
  if (result.status !== 'success') return result
  const { items, hasMoved } = result.data
  return hasMoved && tries > 1 ? loadAllPages(load, tries - 1) : { ...result, data: items }
}

interface LoadedPages<T> {
  items: T[]
  page: number
  pageSize: number
  total: number | undefined
  isLast: boolean
  /** Something was added or removed meanwhile, so that an item may be missing or there twice. */
  hasMoved: boolean
}

async function loadPages<T>(load: Load<T>, first: number, last: number): Promise<ApiResult<LoadedPages<T>>> {
  const items: T[] = []
  const totals = new Set<number | undefined>()
  for (let page = first; ; page++) {
    const result = await load(page)
    if (result.status !== 'success') return result
    const answer: Page<T> = Array.isArray(result.data)
      ? { items: result.data, total_count: result.data.length }
      : result.data
    const { total_count: total, total_pages = 1 } = answer
    items.push(...answer.items)
    totals.add(total)
    const isLast = page >= total_pages
    if (isLast || page === last) {
      const data = { items, page, pageSize: answer.items.length, total, isLast, hasMoved: totals.size > 1 }
      return { ...result, data }
    }
  }
}
