import { makeAutoObservable, observableRef } from 'mobx'
import type { MarketAd } from '../../../model/market.ts'
import type { Page } from '../../../model/page.ts'
import type { KeptPlant } from '../../../model/plant.ts'
import type { CommunityPost } from '../../../model/post.ts'
import type { UserProfile } from '../../../model/user.ts'
import { currentUser } from '../../../services/currentUser.ts'
import type { ApiResult } from '../../../services/network/call.ts'
import { PagedList } from '../../../services/PagedList.ts'
import { posts } from '../../../services/posts.ts'
import { adList, ownAds } from '../../market/ads.ts'
import { getAds } from '../../market/api.ts'
import { isGone } from '../../people/follows.ts'
import { getUserProfileInfo, getUserWall } from '../api.ts'
import { ownPlants } from '../ownPlants.ts'

export type ProfileTab = 'plants' | 'posts' | 'ads'

/** What the opener of a profile knows of it. It shows at once. */
export interface OpenedProfile {
  userId: number
  user?: UserProfile | undefined
  tab?: ProfileTab
  /** Shows a shop, also before the record tells that it is one. */
  forceShopUi?: boolean
}

/** Somebody with his plants, posts and ads; without an id the signed-in user. */
export class CommunityUserProfileViewModel {
  readonly plants: PagedList<KeptPlant>
  readonly wall = new PagedList<CommunityPost>(page => getUserWall(this.userId!, page), posts)
  readonly ads: PagedList<MarketAd>
  private readonly opened: OpenedProfile | undefined
  /** Of another user. */
  private record: UserProfile
  private chosenTab: ProfileTab
  /** The last own post that the wall knows of. */
  private newest = posts.published.at(-1)
  private hasStarted = false

  constructor(opened?: OpenedProfile) {
    this.opened = opened
    this.record = opened?.user ?? { pri_user_id: opened?.userId, is_shop: false }
    this.chosenTab = opened?.tab ?? 'plants'
    this.plants = this.isOwn
      ? ownPlants
      : new PagedList<KeptPlant>(
          page => this.loadPlants(page),
          plant => plant.plant_id,
        )
    this.ads = this.isOwn ? ownAds : adList(page => getAds({ page, sellerId: this.userId! }))
    makeAutoObservable<this, 'opened' | 'record' | 'newest' | 'hasStarted'>(this, {
      plants: false,
      wall: false,
      ads: false,
      opened: false,
      record: observableRef,
      newest: false,
      hasStarted: false,
    })
  }

  get userId(): number | undefined {
    return this.opened ? this.opened.userId : currentUser.id
  }

  get isOwn(): boolean {
    return this.userId === currentUser.id
  }

  get user(): UserProfile {
    const user = this.isOwn ? currentUser.profile : this.record
    return this.opened?.forceShopUi ? { ...user, is_shop: true } : user
  }

  /** He shows himself to nobody, or doesn't exist any more. */
  get isUnavailable(): boolean {
    return this.plants.failure?.status === 'closedProfile' || isGone(this.userId)
  }

  /** Nobody else sees his plants and posts. */
  get isClosed(): boolean {
    return !this.isOwn && this.user.is_public === false
  }

  /** Posts have a tab as soon as there is one. */
  get tabs(): ProfileTab[] {
    const { state } = this.wall
    const hasPosts = state === 'filled' || (state !== 'empty' && (this.user.cnt_posts ?? 0) > 0)
    return hasPosts ? ['plants', 'posts', 'ads'] : ['plants', 'ads']
  }

  get tab(): ProfileTab {
    return this.tabs.includes(this.chosenTab) ? this.chosenTab : 'plants'
  }

  selectTab(tab: ProfileTab): void {
    this.chosenTab = tab
  }

  /** The own page follows what was changed elsewhere, another's loads by itself only once. */
  start(): void {
    if (this.isOwn) {
      void this.plants.reload()
      if (this.wall.state !== 'loading') void this.wall.reload()
      if (this.ads.state !== 'loading') void this.ads.reload()
      this.takePublished()
    } else if (!this.hasStarted) void this.plants.more()
    this.hasStarted = true
  }

  /** True once a post was pinned or let go: it belongs elsewhere now. */
  get isWallMixed(): boolean {
    const [first, ...others] = this.wall.items
    const isFirstOld = !first?.is_pinned && (others[0]?.created_at_unix ?? 0) > (first?.created_at_unix ?? 0)
    return isFirstOld || others.some(post => post.is_pinned)
  }

  /** What the user has just written comes first, even if the backend doesn't list it yet. */
  private takePublished() {
    for (const post of posts.publishedAfter(this.newest)) {
      this.newest = post.post_id
      this.wall.add(post)
      this.chosenTab = 'posts'
    }
  }

  private async loadPlants(page: number): Promise<ApiResult<Page<KeptPlant>>> {
    const result = await getUserProfileInfo(this.userId!, page)
    if (result.status === 'success') {
      this.record = result.data.user
      return { ...result, data: result.data.plants }
    }
    return result
  }
}
