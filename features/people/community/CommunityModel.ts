import { makeAutoObservable, observableRef } from 'mobx'
import type { FeedSortField } from '../../../model/userPreferences.ts'
import { patchPreferences } from '../../../services/currentUser.ts'
import type { ApiFailure, ApiResult } from '../../../services/network/call.ts'
import type { PagedList } from '../../../services/PagedList.ts'
import type { Tab } from '../../../services/shell.ts'
import { plantOfTheDay } from '../../feed/plantOfTheDay/plantOfTheDay.ts'
import { PlantFeedModel } from '../../feed/plants/PlantFeedModel.ts'
import { PostsFeedModel } from '../../feed/PostsFeedModel.ts'
import type { CollectorsScope } from '../api.ts'
import { countFollowChanges } from '../follows.ts'
import { leaderboard } from '../leaderboard/leaderboard.ts'
import { collectors } from './collectors.ts'
import { CommunitySearch } from './CommunitySearch.ts'

export type Section = 'posts' | 'collections' | 'flow'

/** The tab of other people: their posts, their collections, and their plants one by one. */
export class CommunityModel implements Tab {
  section: Section = 'posts'
  scope: CollectorsScope = 'all'
  readonly posts = new PostsFeedModel()
  flow = new PlantFeedModel()
  readonly search = new CommunitySearch()
  /** What the lists of followed people know of. */
  private followChanges = countFollowChanges()

  constructor() {
    makeAutoObservable<this, 'followChanges'>(this, {
      posts: false,
      flow: observableRef,
      search: false,
      followChanges: false,
    })
  }

  load(): Promise<unknown> {
    return Promise.all([this.posts.list.more(), collectors.all.more(), leaderboard.list.more()])
  }

  /** Others may ask for a section. */
  show(section?: string): void {
    if (section === 'posts' || section === 'collections') this.selectFeedSection(section)
  }

  /** The flow begins anew each time. */
  selectFeedSection(section: Section): void {
    if (section === 'flow') this.flow = new PlantFeedModel()
    if (section === this.section) return
    this.section = section
    this.search.type(undefined)
  }

  /** The posts go along, unless they are the popular ones. */
  selectScope(scope: CollectorsScope): void {
    if (scope === this.scope) return
    this.scope = scope
    if (this.posts.mode !== 'popular')
      this.posts.switchListModeAndReload(scope === 'following' ? 'following' : 'global')
  }

  /** The order of the collectors. It changes once the backend has agreed. */
  async applyFeedSort(order: FeedSortField): Promise<ApiResult | undefined> {
    const result = await patchPreferences({ feed_view: { sort_by: order } })
    if (result?.status === 'success') {
      refreshLoaded(collectors.all)
      refreshLoaded(collectors.following)
    }
    return result
  }

  /** Whoever was followed since is wanted among those whom the user follows. */
  takeFollowChanges(): void {
    const changes = countFollowChanges()
    if (changes === this.followChanges) return
    this.followChanges = changes
    refreshLoaded(collectors.following)
    if (this.posts.mode === 'following') refreshLoaded(this.posts.list)
  }

  /** What the section shows, with the leader and the plant of the day above it. Gives what went wrong. */
  async refreshCommunity(): Promise<ApiFailure | undefined> {
    const list = this.section === 'posts' ? this.posts.list : collectors[this.scope]
    await Promise.all([list.refresh(), leaderboard.list.refresh(), plantOfTheDay.reload()])
    return list.refreshFailure
  }
}

/** What nobody has seen yet loads when it is first shown. */
function refreshLoaded<T extends object>(list: PagedList<T>) {
  if (list.state !== 'loading') void list.refresh()
}
