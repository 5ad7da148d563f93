import { flowFeedPage, plantOfTheDay, type FlowFeedEntry } from '../../model/feed.ts'
import { page, type Page } from '../../model/page.ts'
import { communityPost, type CommunityPost, type PostType } from '../../model/post.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import { plantCounters } from '../../services/plantCounters.ts'

const paths = {
  global: 'posts/feed/global',
  popular: 'posts/feed/popular',
  following: 'posts/feed/following',
  bookmarks: 'posts/bookmarks',
}

/** Everybody's posts, the most liked ones, those of followed people, and what the user has saved. */
export type PostsFeedMode = keyof typeof paths

const postsPage = page(communityPost)

export const getFeed = (mode: PostsFeedMode, page: number, postType?: PostType) =>
  call('getFeed', {
    path: paths[mode],
    query: { page, post_type: postType },
    read: postsPage,
    // The most expensive one: who waits for it is better served by the retry.
    repeat: mode === 'popular' ? 'never' : 'serverErrors',
  })

/** Whole posts, while the plant's own page shows previews of them. */
export async function getPostsOfPlant(
  plantId: number,
  page: number,
): Promise<ApiResult<Page<CommunityPost>>> {
  const result = await call('getPostsOfPlant', {
    path: `plants/${plantId}/posts`,
    query: { page, limit: 10 },
    read: postsPage,
  })
  // A plant that is hidden by now has none to show.
  return result.status === 'notFound' ? { status: 'success', data: { items: [] }, code: 404 } : result
}

/** Plants of others at random, but for those that are known. There are more as long as any come. */
export async function postFlowFeedAll(
  page: number,
  known: number[],
): Promise<ApiResult<Page<FlowFeedEntry>>> {
  const keepCounters = plantCounters.ask()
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
  return { ...result, data: { items, total_pages: items.length > 0 ? page + 1 : page } }
}

export async function getPlantOfTheDay() {
  const keepCounters = plantCounters.ask()
  const result = await call('getPlantOfTheDay', { path: 'plants/plant-of-the-day', read: plantOfTheDay })
  if (result.status === 'success') {
    const { plant, viewer_context: viewer } = result.data
    const { is_liked_by_me, is_wished_by_me } = viewer
    keepCounters([{ ...plant, is_liked_by_me, is_wished_by_me }])
  }
  return result
}
