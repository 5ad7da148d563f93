import { page } from '../../model/page.ts'
import { communityPost, type CommunityPost, type PostType } from '../../model/post.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import type { Page } from '../../model/page.ts'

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
