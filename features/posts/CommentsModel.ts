import { makeAutoObservable, observable, observableRef, when } from 'mobx'
import type { Comment, CommentsCount } from '../../model/comment.ts'
import { nowUnixSeconds } from '../../model/dates.ts'
import { within } from '../../model/numbers.ts'
import type { Plant } from '../../model/plant.ts'
import { randomText } from '../../platform/random.ts'
import { currentUser } from '../../services/currentUser.ts'
import type { ApiFailure, ApiResult } from '../../services/network/call.ts'
import { optimistic } from '../../services/optimistic.ts'
import { PagedList } from '../../services/PagedList.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { posts } from '../../services/posts.ts'
import { RecordStore, type Id } from '../../services/recordStore.ts'
import { createComment, deleteComment, getComments, type Subject } from './api.ts'

/** Until the backend has given it a number, a comment is known by a key of its own. */
export interface WrittenComment extends Comment {
  key?: string
}

/** What is said about a plant or a post, and whom one answers. */
export class CommentsModel {
  readonly subject: Subject
  /** The comments that begin a thread. */
  readonly list: PagedList<WrittenComment>
  replyTarget: WrittenComment | undefined
  /** What is being written. */
  text: string
  isSending = false
  /** The replies of the comments whose threads are open. */
  private readonly threads = observable.map<Id, PagedList<WrittenComment>>([], { deep: false })
  private readonly comments: RecordStore<WrittenComment>
  /** Under what key the comments written here stand in their lists. */
  private readonly keys = new Map<number, string>()
  private readonly unsentName: string

  constructor(subject: Subject) {
    this.subject = subject
    this.unsentName = JSON.stringify([currentUser.id, subject])
    const { text = '', replyTarget } = unsent.get(this.unsentName) ?? {}
    this.text = text
    this.replyTarget = text ? replyTarget : undefined
    this.comments = new RecordStore(({ comment_id: id, key }) => (id === undefined ? key : this.listed(id)))
    this.list = new PagedList(page => getComments(subject, page), this.comments)
    makeAutoObservable<this, 'threads' | 'comments' | 'keys' | 'unsentName'>(this, {
      subject: false,
      list: false,
      replyTarget: observableRef,
      threads: false,
      comments: false,
      keys: false,
      unsentName: false,
    })
  }

  /** They load by themselves once. */
  start(): void {
    if (this.list.state === 'loading') void this.list.more()
  }

  /** With the replies that are shown. */
  async refresh(): Promise<void> {
    await Promise.all([this.list.refresh(), ...[...this.threads.values()].map(thread => thread.reload())])
  }

  /** Plant or post is no longer to be seen. */
  get isUnavailable(): boolean {
    return this.list.failure?.status === 'notFound'
  }

  get count(): number {
    const { subject } = this
    const counted =
      'postId' in subject
        ? posts.get(subject.postId)
        : plantCounters.over<Plant>({ plant_id: subject.plantId })
    return counted?.comments_count ?? 0
  }

  /** Under what it stands in its list. */
  idOf(comment: WrittenComment): Id | undefined {
    return this.comments.idOf(comment)
  }

  /** The same of the comment that begins its thread. */
  topOf(comment: WrittenComment): Id | undefined {
    return comment.parent_id === undefined ? this.idOf(comment) : this.listed(comment.parent_id)
  }

  setReplyTarget(comment: WrittenComment | undefined): void {
    this.replyTarget = comment
    this.keep()
  }

  /** The replies that are shown under a comment. */
  repliesTo({ comment_id }: WrittenComment): PagedList<WrittenComment> | undefined {
    return comment_id === undefined ? undefined : this.threads.get(comment_id)
  }

  /** Shows the replies or hides them. Gives the reason when they don't come. */
  async toggleReplies(id: number): Promise<ApiFailure | undefined> {
    if (this.threads.delete(id)) return undefined
    const thread = this.openThread(id)
    await when(() => !thread.isLoading)
    if (thread.state !== 'failed') return undefined
    this.threads.delete(id)
    return thread.failure
  }

  write(text: string): void {
    this.text = text
    this.keep()
  }

  /** Shows the comment at once. When it is refused, its text is there again; without a text nothing is answered. */
  async sendComment(): Promise<ApiResult<Comment> | undefined> {
    const { subject, replyTarget } = this
    const text_content = this.text.trim()
    if (!text_content || this.isSending) return undefined
    // An answer to a reply stands in the same thread.
    const parent_id = replyTarget?.parent_id ?? replyTarget?.comment_id
    const key = randomText()
    const comment: WrittenComment = {
      key,
      text_content,
      parent_id,
      created_at_unix: nowUnixSeconds(),
      author: currentUser.profile,
      is_mine: true,
      replies_count: 0,
    }
    const isReply = parent_id !== undefined
    const list = isReply ? (this.threads.get(parent_id) ?? this.openThread(parent_id)) : this.list

    this.isSending = true
    this.write('')
    const result = await optimistic(
      `comment ${key}`,
      () => {
        list.add(comment, { atEnd: isReply })
        const uncount = this.countBy(1, parent_id)
        return () => {
          list.remove(key)
          uncount()
        }
      },
      () => createComment(subject, comment),
    )
    this.isSending = false
    if (result?.status !== 'success') {
      // Perhaps the next one has been begun.
      this.write(this.text ? `${text_content}\n${this.text}` : text_content)
      if (result?.status === 'notFound' && 'postId' in subject) posts.hide(subject.postId)
      // What is answered was deleted meanwhile.
      if (isReply && result?.code === 422) {
        this.setReplyTarget(undefined)
        void this.refresh()
      }
      return result
    }
    this.setReplyTarget(undefined)
    const { comment_id } = result.data
    // Unless it has come with the list meanwhile, it keeps its place.
    if (this.get(comment_id!)) list.remove(key)
    else this.keys.set(comment_id!, key)
    list.add(result.data, { atEnd: isReply })
    return result
  }

  /** With its replies. */
  deleteComment(comment: WrittenComment): Promise<ApiResult<CommentsCount> | undefined> {
    const { comment_id, parent_id, replies_count } = comment
    const { replyTarget } = this
    const isAnswered = replyTarget?.comment_id === comment_id || replyTarget?.parent_id === comment_id
    if (isAnswered) this.setReplyTarget(undefined)
    return optimistic(
      `deletion of comment ${comment_id}`,
      () => {
        const list = parent_id === undefined ? this.list : this.threads.get(parent_id)
        const putBack = list?.remove(this.idOf(comment)!)
        const uncount = this.countBy(-1 - replies_count, parent_id)
        return () => {
          putBack?.()
          uncount()
        }
      },
      async () => {
        const result = await deleteComment(this.subject, comment_id!)
        if (result.status === 'success') this.setCount(result.data.comments_count ?? this.count)
        return result
      },
    )
  }

  private keep() {
    const { text, replyTarget } = this
    unsent.set(this.unsentName, { text, replyTarget })
  }

  private listed(id: number): Id {
    return this.keys.get(id) ?? id
  }

  private get(id: number): WrittenComment | undefined {
    return this.comments.get(this.listed(id))
  }

  private openThread(parentId: number): PagedList<WrittenComment> {
    const thread = new PagedList(page => getComments(this.subject, page, parentId), this.comments)
    this.threads.set(parentId, thread)
    void thread.more()
    return thread
  }

  /** Plant or post, and the thread, have that many comments more. Gives how to take it back. */
  private countBy(more: number, parentId?: number): () => void {
    const count = (by: number) => {
      this.setCount(this.count + by)
      const parent = parentId === undefined ? undefined : this.get(parentId)
      if (parent) this.comments.keep([{ ...parent, replies_count: Math.max(parent.replies_count + by, 0) }])
    }
    count(more)
    return () => count(-more)
  }

  private setCount(count: number): void {
    const { subject } = this
    const comments_count = within(count, 0, mostComments)
    if ('postId' in subject) posts.change(subject.postId, { comments_count })
    else plantCounters.keep({ plant_id: subject.plantId, comments_count })
  }
}

const mostComments = 999_999

/** What each user has begun stays until it is sent, also while the comments are closed. */
const unsent = new Map<string, Pick<CommentsModel, 'text' | 'replyTarget'>>()
