import { makeObservable, observableRef } from 'mobx'
import { communityPost, type CommunityPost } from '../model/post.ts'
import { bookmarkState, likeState, reacted } from '../model/reactions.ts'
import type { Reader } from '../model/record.ts'
import { currentUser } from './currentUser.ts'
import { call, callToDelete, type ApiResult } from './network/call.ts'
import { turn, turnedTo } from './optimistic.ts'
import { RecordStore } from './recordStore.ts'
import { onSignOut } from './session.ts'

/** Every post that was loaded, whoever wrote it. Feeds, walls and pages show these records. */
export class PostsStore {
  /** What the user has written since the start, the newest last. It comes first in every list that it belongs to. */
  published: readonly number[] = []
  private readonly records = new RecordStore<CommunityPost>(post => post.post_id)

  readonly idOf = this.records.idOf
  readonly get = this.records.get
  readonly keep = this.records.keep
  readonly ask = this.records.ask
  readonly change = this.records.change
  readonly remove = this.records.remove
  /** It was deleted, or its author shows his posts to nobody. */
  readonly hide = this.records.hide

  constructor() {
    makeObservable(this, { published: observableRef })
  }

  publish(post: CommunityPost): void {
    this.keep([post])
    this.published = [...this.published, post.post_id]
  }

  /** As they are by now: what a list has yet to show that knows them up to the given one. */
  publishedAfter(id: number | undefined): CommunityPost[] {
    return this.published.slice(this.published.indexOf(id!) + 1).flatMap(one => this.get(one) ?? [])
  }

  /** What its author has pinned beside it. */
  otherPinned(post: CommunityPost): CommunityPost[] {
    return this.records.all.filter(
      other =>
        other.is_pinned &&
        other.post_id !== post.post_id &&
        other.author?.pri_user_id === post.author?.pri_user_id,
    )
  }

  /** A wall has one pinned post at most. */
  keepPinned(post: CommunityPost): void {
    if (post.is_pinned)
      for (const other of this.otherPinned(post)) this.change(other.post_id, { is_pinned: false })
    this.keep([post])
  }

  clear(): void {
    this.records.clear()
    this.published = []
  }
}

export const posts = new PostsStore()

onSignOut(() => posts.clear())

/** Loads it anew. For somebody else's post this counts as a view. */
export async function getPost(id: number): Promise<ApiResult<CommunityPost>> {
  const keepAnswer = posts.ask()
  const result = await call('getPost', { path: `posts/${id}`, read: communityPost })
  if (result.status === 'success') keepAnswer([result.data])
  if (result.status === 'notFound') posts.hide(id)
  return result
}

/** Likes the post, or takes the like back. */
export const togglePostLike = (id: number): Promise<Toggled> =>
  toggle(id, 'like', 'is_liked_by_me', 'likes_count', answer => {
    const { is_liked, ...count } = likeState(answer)
    return { ...count, is_liked_by_me: is_liked }
  })

/** Saves the post among the bookmarks, or takes it out. */
export const togglePostBookmark = (id: number): Promise<Toggled> =>
  toggle(id, 'bookmark', 'is_bookmarked_by_me', 'bookmarks_count', answer => {
    const { is_bookmarked, ...count } = bookmarkState(answer)
    return { ...count, is_bookmarked_by_me: is_bookmarked }
  })

/** Whether it is among the bookmarks. One that is just taken out stays there until the backend has agreed. */
export const isSaved = ({ post_id, is_bookmarked_by_me }: CommunityPost): boolean =>
  is_bookmarked_by_me || turnedTo(`bookmark of post ${post_id}`) !== undefined

/** Keeps an own post at the top of the wall, or no longer. */
export async function pinPost(id: number): Promise<ApiResult<CommunityPost>> {
  const isWanted = !posts.get(id)?.is_pinned
  const turnOver = () => call('pinPost', { method: 'POST', path: `posts/${id}/pin`, read: communityPost })
  let result = await turnOver()
  // An earlier one had done it already, though its answer was lost.
  if (result.status === 'success' && result.data.is_pinned !== isWanted) result = await turnOver()
  if (result.status === 'success') posts.keepPinned(result.data)
  return result
}

export async function deletePost(id: number): Promise<ApiResult> {
  const result = await callToDelete('deletePost', `posts/${id}`)
  if (result.status === 'success') {
    posts.remove(id)
    // How many there are, and how many more may be written today.
    void currentUser.refresh()
  }
  return result
}

/** What it has led to; nothing while an earlier tap is on its way, which answers for both. */
type Toggled = ApiResult<Partial<CommunityPost>> | undefined

const toggle = (
  id: number,
  name: 'like' | 'bookmark',
  flag: 'is_liked_by_me' | 'is_bookmarked_by_me',
  count: 'likes_count' | 'bookmarks_count',
  read: Reader<Partial<CommunityPost>>,
): Promise<Toggled> =>
  turn(
    `${name} of post ${id}`,
    !posts.get(id)?.[flag],
    isOn => posts.change(id, reacted(posts.get(id), flag, count, isOn)),
    async isOn => {
      const method = isOn ? 'POST' : 'DELETE'
      const path = `posts/${id}/${name}`
      const result = await call(`${name}Post`, { method, path, read, repeat: 'always' })
      if (result.status === 'success') posts.change(id, result.data)
      if (result.status === 'notFound') posts.hide(id)
      return result
    },
  )
