import { makeAutoObservable, observableRef } from 'mobx'
import type { CommunityPost, PostType } from '../../model/post.ts'
import { PagedList, type Records } from '../../services/PagedList.ts'
import { isSaved, posts } from '../../services/posts.ts'
import { getPlantPosts } from '../plant/api.ts'
import { getFeed, type PostsFeedMode } from './api.ts'

export interface ShownPosts {
  mode?: PostsFeedMode | undefined
  postType?: PostType | undefined
  /** The posts about one plant, whatever the mode. */
  plantId?: number | undefined
}

/** What is no longer saved leaves the list, and the next page skips nothing. */
const savedPosts: Records<CommunityPost> = {
  idOf: posts.idOf,
  keep: posts.keep,
  ask: posts.ask,
  get(id) {
    const post = posts.get(id)
    return post && isSaved(post) ? post : undefined
  },
}

/** One feed of posts. Each choice of mode or type begins a list of its own, so that no late answer gets into it. */
export class PostsFeedModel {
  mode: PostsFeedMode
  postType: PostType | undefined
  readonly plantId: number | undefined
  list: PagedList<CommunityPost>
  /** The last own post that this list knows of, as a new one or from the backend. */
  newest: number | undefined = undefined

  constructor({ mode = 'global', postType, plantId }: ShownPosts = {}) {
    this.mode = mode
    this.postType = postType
    this.plantId = plantId
    this.list = this.begin()
    makeAutoObservable<this, 'begin'>(this, {
      plantId: false,
      list: observableRef,
      begin: false,
    })
  }

  switchListModeAndReload(mode: PostsFeedMode): void {
    if (mode === this.mode) return
    this.mode = mode
    this.list = this.begin()
  }

  setPostTypeFilter(postType: PostType | undefined): void {
    if (postType === this.postType) return
    this.postType = postType
    this.list = this.begin()
  }

  /** What the user has just written comes first, where it belongs. */
  takePublished(): void {
    const { mode, postType, plantId } = this
    if (plantId !== undefined || mode !== 'global') return
    for (const post of posts.publishedAfter(this.newest)) {
      if (postType && postType !== post.post_type) continue
      this.list.add(post)
      this.newest = post.post_id
    }
  }

  private begin() {
    const { mode, postType, plantId } = this
    this.newest = posts.published.at(-1)
    return new PagedList<CommunityPost>(
      page => (plantId === undefined ? getFeed(mode, page, postType) : getPlantPosts(plantId, page, 10)),
      mode === 'bookmarks' ? savedPosts : posts,
    )
  }
}
