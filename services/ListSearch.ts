import { makeAutoObservable } from 'mobx'
import { PagedList, type Load, type Records } from './PagedList.ts'

/** The search in a list: what is typed, and the hits that belong to it. */
export class ListSearch<T extends object> {
  /** What stands in the search field; nothing while it is closed. */
  typed: string | undefined = undefined
  /** What the hits belong to; empty while the whole list is shown. */
  text = ''
  readonly hits: PagedList<T>
  private readonly pause: number
  private readonly shortest: number
  private typing: ReturnType<typeof setTimeout> | undefined = undefined
  private asking = new AbortController()

  /** Waits until nothing was typed for `pause` milliseconds. */
  constructor(
    find: (text: string, signal: AbortSignal) => ReturnType<Load<T>>,
    records: Records<T>,
    { pause, shortest = 1 }: { pause: number; shortest?: number },
  ) {
    this.pause = pause
    this.shortest = shortest
    this.hits = new PagedList(() => {
      this.asking = new AbortController()
      return find(this.text, this.asking.signal)
    }, records)
    makeAutoObservable<this, 'pause' | 'shortest' | 'typing' | 'asking'>(this, {
      hits: false,
      pause: false,
      shortest: false,
      typing: false,
      asking: false,
    })
  }

  /** Where there is too little to search for, the whole list is back at once. */
  type(typed: string | undefined): void {
    this.typed = typed
    clearTimeout(this.typing)
    const text = typed?.trim() ?? ''
    if (text.length < this.shortest) this.begin('')
    else this.typing = setTimeout(() => this.begin(text), this.pause)
  }

  private begin(text: string) {
    if (text === this.text) return
    this.asking.abort()
    this.text = text
    this.hits.clear()
    if (text) void this.hits.refresh()
  }
}
