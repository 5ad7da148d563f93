import { makeAutoObservable } from 'mobx'
import { PagedList, type Known, type Load } from './PagedList.ts'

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
    find: (text: string, signal: AbortSignal, page: number) => ReturnType<Load<T>>,
    known: Known<T>,
    { pause, shortest = 1 }: { pause: number; shortest?: number },
  ) {
    this.pause = pause
    this.shortest = shortest
    this.hits = new PagedList(page => {
      this.asking = new AbortController()
      return find(this.text, this.asking.signal, page)
    }, known)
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
    const text = this.wanted
    if (text === '') this.begin('')
    else if (text !== this.text) this.typing = setTimeout(() => this.begin(text), this.pause)
  }

  /** For a text that was chosen, and for the same one when other things are looked for. */
  searchNow(text = this.typed): void {
    this.typed = text
    clearTimeout(this.typing)
    this.begin(this.wanted)
  }

  private get wanted() {
    const text = this.typed?.trim() ?? ''
    return text.length < this.shortest ? '' : text
  }

  private begin(text: string) {
    this.asking.abort()
    this.text = text
    this.hits.clear()
    if (text) void this.hits.refresh()
  }
}
