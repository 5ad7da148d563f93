import { makeAutoObservable, observableRef } from 'mobx'
import { impact, selectionClick } from '../platform/haptics.ts'

/** What the page of a tab may answer. */
export interface Tab {
  /** Once, when the first requests of the home page are through. */
  load?(): void
  /** Each time the tab is chosen, with what the caller wants of it. */
  show?(ask?: string): void
  /** A tap on the tab that is already shown. */
  again?(): void
}

export type TabIndex = 0 | 1 | 2 | 3 | 4

const curve = 'cubic-bezier(0.645, 0.045, 0.355, 1)'

/** The five tabs: which is shown, whether the bar is, and the list on screen. */
export class ShellState {
  currentTab: TabIndex = 0
  /** Scrolled out of the way. */
  barHidden = false
  /** No bar at all, as over the full-screen flow. */
  barOff = false
  /** Counts the taps on the tab that is shown since it was chosen, for the hop of its icon. */
  hops = 0
  tabs: Tab[] = []
  private list: HTMLElement | undefined
  /** The list to come is wanted from its beginning. */
  private isTopDue = false
  private othersLoaded = false

  constructor() {
    makeAutoObservable<this, 'list' | 'isTopDue'>(this, {
      tabs: observableRef,
      list: false,
      isTopDue: false,
    })
  }

  /** A tap on the bar, or anybody who wants a tab shown. `ask` reaches the tab's page. */
  onMainTabSelected(tab: TabIndex, ask?: string): void {
    if (tab !== this.currentTab) {
      selectionClick()
      this.currentTab = tab
      this.hops = 0
      this.barHidden = false
      this.isTopDue = ask !== undefined
      this.tabs[tab]?.show?.(ask)
      return
    }
    if (tab === 0) return
    if (ask !== undefined) this.tabs[tab]?.show?.(ask)
    else {
      impact('medium')
      this.hops++
      this.tabs[tab]?.again?.()
    }
    this.barHidden = false
    this.scrollToTop()
  }

  /** The home page has what it needs: the others may load. */
  loadOthers(): void {
    if (this.othersLoaded) return
    this.othersLoaded = true
    setTimeout(() => this.tabs.forEach(tab => tab.load?.()), 250)
  }

  /**
   * The list on screen. A second tap on its tab brings it to the top; where `hidesBar` is set, scrolling down hides
   * the bar and scrolling up shows it.
   */
  attachList(list: HTMLElement, { hidesBar = false } = {}): () => void {
    this.list = list
    if (this.isTopDue) list.scrollTop = 0
    this.isTopDue = false
    let offset = list.scrollTop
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

  /** A new shell begins on the home page, with nothing of the last one. */
  reset(): void {
    Object.assign(this, {
      currentTab: 0,
      hops: 0,
      barHidden: false,
      barOff: false,
      othersLoaded: false,
      tabs: [],
    })
  }

  private hideBar(hidden: boolean) {
    if (this.barHidden !== hidden) this.barHidden = hidden
  }

  private scrollToTop() {
    const { list } = this
    // Under a page it is at rest.
    if (!list) this.isTopDue = true
    if (!list || list.scrollTop === 0) return
    // Far down, the way up would only be a flicker.
    const distance = Math.min(list.scrollTop, list.clientHeight * 2)
    list.scrollTop = 0
    const calm = matchMedia('(prefers-reduced-motion: reduce)').matches
    const content = list.firstElementChild
    if (!calm)
      content?.animate([{ translate: `0 ${-distance}px` }, { translate: '0' }], {
        duration: 500,
        easing: curve,
      })
  }
}

export const shell = new ShellState()
