import { beforeEach, expect, test, vi } from 'vitest'
import { communityPost } from '../model/post.ts'
import { getPost, pinPost, posts, togglePostBookmark, togglePostLike } from './posts.ts'

let respond: () => Response

const post = (post_id: number, more = {}) => communityPost({ post_id, author: { pri_user_id: 7 }, ...more })

beforeEach(() => {
  vi.useRealTimers()
  vi.stubGlobal('fetch', async () => respond())
  posts.clear()
})

test.each([
  ['like', togglePostLike, 'likes_count', 'is_liked_by_me', { likes_count: 9, is_liked: true }],
  [
    'bookmark',
    togglePostBookmark,
    'bookmarks_count',
    'is_bookmarked_by_me',
    { bookmarks_count: 9, is_bookmarked: true },
  ],
])(
  'a %s shows at once, stays when only its answer is lost, and goes back when it is refused',
  async (_, toggle, count, flag, answer) => {
    posts.keep([post(1, { [count]: 3 })])
    const shown = () => [posts.get(1)?.[count as 'likes_count'], posts.get(1)?.[flag as 'is_liked_by_me']]

    respond = () => new Response('', { status: 403 })
    const refused = toggle(1)
    expect(shown()).toEqual([4, true])
    expect(await toggle(1)).toBeUndefined()
    await refused
    expect(shown()).toEqual([3, false])

    vi.useFakeTimers()
    respond = () => {
      respond = () => Response.json(answer)
      throw new TypeError('connection lost')
    }
    const answered = toggle(1)
    await vi.runAllTimersAsync()
    await answered
    expect(shown()).toEqual([9, true])
  },
)

test('a wall has one pinned post, and those of others stay as they are', async () => {
  const foreign = post(3, { is_pinned: true, author: { pri_user_id: 8 } })
  posts.keep([post(1), post(2, { is_pinned: true }), foreign])
  // The answer to an earlier tap was lost, so the first call unpins it.
  let isPinned = true
  respond = () => Response.json(post(1, { is_pinned: (isPinned = !isPinned) }))
  await pinPost(1)
  expect([1, 2, 3].map(id => posts.get(id)?.is_pinned)).toEqual([true, false, true])
})

test('a post that is gone leaves all lists until it is there again, one that can not be loaded stays', async () => {
  posts.keep([post(1)])
  respond = () => new Response('', { status: 400 })
  await getPost(1)
  expect(posts.get(1)).toBeDefined()
  respond = () => new Response('', { status: 404 })
  const keepAnswer = posts.ask()
  await getPost(1)
  keepAnswer([post(1)])
  expect(posts.get(1)).toBeUndefined()
  posts.keep([post(1)])
  await togglePostLike(1)
  expect(posts.get(1)).toBeUndefined()
  respond = () => Response.json(post(1))
  await getPost(1)
  expect(posts.get(1)).toBeDefined()
})
