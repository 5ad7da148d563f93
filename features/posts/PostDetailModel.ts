import { makeAutoObservable, observableRef } from 'mobx'
import type { CommunityPost } from '../../model/post.ts'
import type { ApiFailure } from '../../services/network/call.ts'
import { getPost, posts } from '../../services/posts.ts'
import { CommentsModel } from './CommentsModel.ts'

/** One post, and what is said about it. */
export class PostDetailModel {
  readonly comments: CommentsModel
  isLoading = false
  /** Why the last load brought no post. */
  failure: ApiFailure | undefined = undefined
  private readonly postId: number
  private hasStarted = false

  constructor(postId: number) {
    this.postId = postId
    this.comments = new CommentsModel({ postId })
    makeAutoObservable<this, 'postId' | 'hasStarted'>(this, {
      comments: false,
      failure: observableRef,
      postId: false,
      hasStarted: false,
    })
  }

  get post(): CommunityPost | undefined {
    return posts.get(this.postId)
  }

  /** It was deleted while it was shown, here or on another page. */
  get isDeleted(): boolean {
    return !this.post && !this.isLoading && !this.failure && this.hasStarted
  }

  /** Each load counts as a view, so it doesn't load again when the page comes back into view. */
  start(): void {
    if (this.hasStarted) return
    this.hasStarted = true
    this.comments.start()
    void this.loadPost()
  }

  async refresh(): Promise<void> {
    await Promise.all([this.loadPost(), this.comments.refresh()])
  }

  private async loadPost() {
    this.isLoading = true
    const result = await getPost(this.postId)
    this.failure = result.status === 'success' ? undefined : result
    this.isLoading = false
  }
}
