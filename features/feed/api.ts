import { flowFeedPage, plantOfTheDay, type FlowFeedEntry } from '../../model/feed.ts'
import type { Page } from '../../model/page.ts'
import { postsPage, type PostType } from '../../model/post.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { askFollows } from '../people/follows.ts'

const paths = {
  global: 'posts/feed/global',
  popular: 'posts/feed/popular',
  following: 'posts/feed/following',
  bookmarks: 'posts/bookmarks',
}

/** Everybody's posts, the most liked ones, those of followed people, and what the user has saved. */
export type PostsFeedMode = keyof typeof paths

export async function getFeed(mode: PostsFeedMode, page: number, postType?: PostType) {
  const keepFollows = askFollows()
  const result = await call('getFeed', {
    path: paths[mode],
    query: { page, post_type: postType },
    read: postsPage,
    // The most expensive one: who waits for it is better served by the retry.
    repeat: mode === 'popular' ? 'never' : 'serverErrors',
  })
  if (result.status === 'success')
    keepFollows(result.data.items.map(({ author, am_i_following }) => ({ ...author, am_i_following })))
  return result
}

/** Plants of others at random, but for those that are known. There are more as long as any come. */
export async function postFlowFeedAll(
  page: number,
  known: number[],
): Promise<ApiResult<Page<FlowFeedEntry>>> {
  const keepCounters = plantCounters.ask()
  const keepFollows = askFollows()
  const result = await call('postFlowFeedAll', {
    method: 'POST',
    path: 'flow/feed',
    body: { fetched_ids: known },
    read: flowFeedPage,
    repeat: 'always',
  })
  if (result.status !== 'success') return result
  const { items } = result.data
  keepCounters(items.map(entry => entry.plant))
  keepFollows(items.map(entry => entry.user))
  return { ...result, data: { items, total_pages: items.length > 0 ? page + 1 : page } }
}

export async function getPlantOfTheDay() {
  const keepCounters = plantCounters.ask()
  const keepFollows = askFollows()
  const result = await call('getPlantOfTheDay', { path: 'plants/plant-of-the-day', read: plantOfTheDay })
  if (result.status === 'success') {
    const { plant, author, viewer_context: viewer } = result.data
    const { is_liked_by_me, is_wished_by_me, am_i_following } = viewer
    keepCounters([{ ...plant, is_liked_by_me, is_wished_by_me }])
    keepFollows([{ ...author, am_i_following }])
  }
  return result
}
