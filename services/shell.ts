import { makeAutoObservable } from 'mobx'
import { impact, selectionClick } from '../platform/haptics.ts'
import { isCalm } from '../platform/motion.ts'

/** What the page of a tab may answer. */
export interface Tab {
  /** Once, behind the home page or when the tab is first shown: what the page begins with. */
  load?(): Promise<unknown>
  /** Each time the tab is chosen, with what the caller wants of it. */
  show?(ask?: string): void
  /** A tap on the tab that is already shown. */
  again?(): void
}

export type TabName = 'home' | 'collection' | 'profile' | 'community' | 'market'

const curve = 'cubic-bezier(0.645, 0.045, 0.355, 1)'

/** The five tabs: which is shown, whether the bar is, and the list on screen. */
export class ShellState {
  currentTab: TabName = 'home'
  /** Scrolled out of the way. */
  barHidden = false
  /** No bar at all, as over the full-screen flow. */
  barOff = false
  /** Counts the taps on the tab that is shown since it was chosen, for the hop of its icon. */
  hops = 0
  tabs: { [name in TabName]?: Tab } = {}
  /** What was wanted of tabs before their page had come. */
  private wishes = new Map<TabName, string | undefined>()
  private list: HTMLElement | undefined
  /** The list to come is wanted from its beginning. */
  private isTopDue = false

  constructor() {
    makeAutoObservable<this, 'wishes' | 'list' | 'isTopDue'>(this, {
      tabs: false,
      wishes: false,
      list: false,
      isTopDue: false,
    })
  }

  /** A tap on the bar, or anybody who wants a tab shown. `ask` reaches the tab's page. */
  onMainTabSelected(tab: TabName, ask?: string): void {
    if (tab !== this.currentTab) {
      selectionClick()
      this.currentTab = tab
      this.hops = 0
      this.barHidden = false
      this.isTopDue = ask !== undefined
      this.show(tab, ask)
      return
    }
    if (tab === 'home') return
    if (ask !== undefined) this.show(tab, ask)
    else {
      impact('medium')
      this.hops++
      this.tabs[tab]?.again?.()
    }
    this.barHidden = false
    this.scrollToTop()
  }

  /** The page of a tab has come, and hears what was wanted of it meanwhile. */
  addTab(name: TabName, tab: Tab): void {
    this.tabs[name] = tab
    if (this.wishes.has(name)) tab.show?.(this.wishes.get(name))
    this.wishes.delete(name)
  }

  /**
   * The list on screen. A second tap on its tab brings it to the top; where `hidesBar` is set, scrolling down hides
   * the bar and scrolling up shows it.
   */
  attachList(list: HTMLElement, { hidesBar = false } = {}): () => void {
    this.list = list
    if (this.isTopDue) list.scrollTop = 0
    this.isTopDue = false
    // To know it the browser lays out the whole page: at the start that would hold up the first picture.
    let offset = hidesBar || this.barHidden ? list.scrollTop : 0
    // Hidden over another list, the bar might never come back over a short one.
    if (offset <= 0) this.hideBar(false)
    const track = () => {
      const moved = list.scrollTop - offset
      offset = list.scrollTop
      if (offset <= 0) this.hideBar(false)
      else if (Math.abs(moved) >= 0.5) this.hideBar(moved > 0)
    }
    if (hidesBar) list.addEventListener('scroll', track, { passive: true })
    return () => {
      list.removeEventListener('scroll', track)
      if (this.list === list) this.list = undefined
    }
  }

  scrollToTop(): void {
    const { list } = this
    // Under a page it is at rest.
    if (!list) this.isTopDue = true
    if (!list || list.scrollTop === 0) return
    // Far down, the way up would only be a flicker.
    const distance = Math.min(list.scrollTop, list.clientHeight * 2)
    list.scrollTop = 0
    const content = list.firstElementChild
    if (!isCalm())
      content?.animate([{ translate: `0 ${-distance}px` }, { translate: '0' }], {
        duration: 500,
        easing: curve,
      })
  }

  /** A new shell begins on the home page, with nothing of the last one. */
  reset(): void {
    Object.assign(this, {
      currentTab: 'home',
      hops: 0,
      barHidden: false,
      barOff: false,
      tabs: {},
      wishes: new Map(),
    })
  }

  private show(name: TabName, ask: string | undefined) {
    const tab = this.tabs[name]
    if (tab) tab.show?.(ask)
    else this.wishes.set(name, ask ?? this.wishes.get(name))
  }

  private hideBar(hidden: boolean) {
    if (this.barHidden !== hidden) this.barHidden = hidden
  }
}

export const shell = new ShellState()
