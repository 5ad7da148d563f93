/*
 * Holds two searches, one for people and one for plants, and passes each call to the one that the
 * stored mode names. The mode, the recent texts and the mark that the tutorial was closed are all
 * read from the preferences, so no copy of them is kept here. A text joins the recent ones when
 * its request starts, not when it is typed.
 */
import { makeAutoObservable } from 'mobx'
import type { KeptPlant } from '../../../model/plant.ts'
import type { UserProfile } from '../../../model/user.ts'
import { ListSearch } from '../../../services/ListSearch.ts'
import { preferences } from '../../../services/preferences.ts'
import { getFeedPlantsSearch, getFeedUsersSearch } from '../api.ts'

type SearchMode = 'plants' | 'users'

const mostRecent = 10

/** The search for people or for plants of others. The device remembers what was looked for. */
export class CommunitySearch {
  readonly users: ListSearch<UserProfile>
  readonly plants: ListSearch<KeptPlant>

  constructor() {
    const pause = 500
    // The text is remembered in the same step that asks for the hits, so letters typed within the
    // pause do not each leave an entry.
    this.users = new ListSearch(
      (text, signal) => (this.remember(text), getFeedUsersSearch(text, signal)),
      user => user.pri_user_id,
      { pause },
    )
    this.plants = new ListSearch(
      (text, signal) => (this.remember(text), getFeedPlantsSearch(text, signal)),
      plant => plant.plant_id,
      { pause },
    )
    makeAutoObservable(this, { users: false, plants: false }, { autoBind: true })
  }

  get mode(): SearchMode {
    // Only a stored 1 means people; with nothing stored the search is for plants.
    return preferences.get('communitySearchTabIndex') === 1 ? 'users' : 'plants'
  }

  get typed(): string | undefined {
    return this[this.mode].typed
  }

  /** What the hits belong to; empty while there is nothing to look for. */
  get text(): string {
    return this[this.mode].text
  }

  /** Newest first. */
  get recent(): string[] {
    return (preferences.get('communityRecentSearches') ?? []).slice(0, mostRecent)
  }

  /** Nobody has to tell any more what can be searched. */
  get isKnown(): boolean {
    return preferences.get('community_search_plug_hint') ?? false
  }

  closeTutorial(): void {
    if (!this.isKnown) void preferences.set('community_search_plug_hint', true)
  }

  type(text: string | undefined): void {
    // Opening with an empty text or closing with undefined leaves the tutorial as it is; the first
    // real letter ends it.
    if (text) this.closeTutorial()
    this[this.mode].type(text)
  }

  searchNow(text: string): void {
    this[this.mode].searchNow(text)
  }

  /** Looks for the same among the others. */
  selectMode(mode: SearchMode): void {
    this.closeTutorial()
    if (mode === this.mode) return
    // Read before the two steps below: the next one empties this search, and after the mode
    // changes the getter would read the other one.
    const { typed } = this
    this.type(undefined)
    void preferences.set('communitySearchTabIndex', mode === 'users' ? 1 : 0)
    this[mode].searchNow(typed)
  }

  removeRecentSearch(text: string): void {
    this.keepRecent(this.others(text))
  }

  clearRecentSearches(): void {
    this.keepRecent([])
  }

  private remember(text: string) {
    // Single letters are not kept. With 'Fern' and 'Moss' stored, 'fern' gives 'fern', 'Moss': the
    // older spelling goes, the newer one leads.
    if (text.length > 1) this.keepRecent([text, ...this.others(text)].slice(0, mostRecent))
  }

  private others(text: string) {
    return this.recent.filter(one => one.toLowerCase() !== text.toLowerCase())
  }

  private keepRecent(texts: string[]) {
    void preferences.set('communityRecentSearches', texts)
  }
}
