import { makeAutoObservable, observableRef } from 'mobx'
import type { CommunityPost, PostType } from '../../model/post.ts'
import { PagedList } from '../../services/PagedList.ts'
import { posts } from '../../services/posts.ts'
import { getFeed, getPostsOfPlant, type PostsFeedMode } from './api.ts'

export interface ShownPosts {
  mode?: PostsFeedMode | undefined
  postType?: PostType | undefined
  /** The posts about one plant, whatever the mode. */
  plantId?: number | undefined
}

/** One feed of posts. Each choice of mode or type begins a list of its own, so that no late answer gets into it. */
export class PostsFeedModel {
  mode: PostsFeedMode
  postType: PostType | undefined
  readonly plantId: number | undefined
  list: PagedList<CommunityPost>

  constructor({ mode = 'global', postType, plantId }: ShownPosts = {}) {
    this.mode = mode
    this.postType = postType
    this.plantId = plantId
    this.list = this.begin()
    makeAutoObservable<this, 'begin'>(this, { plantId: false, list: observableRef, begin: false })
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

  private begin() {
    const { mode, postType, plantId } = this
    return new PagedList<CommunityPost>(
      page => (plantId === undefined ? getFeed(mode, page, postType) : getPostsOfPlant(plantId, page)),
      posts,
    )
  }
}
