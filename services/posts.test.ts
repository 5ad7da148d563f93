/*
 * Runs likes, bookmarks, pins and loading of posts against a stubbed `fetch` and looks at what the
 * shared store then holds. Optimistic changes are read before the call is awaited, settled ones
 * after it. Most answers come from `respond`, which a test may swap between calls.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { communityPost } from '../model/post.ts'
import { getPost, pinPost, posts, togglePostBookmark, togglePostLike } from './posts.ts'

let respond: () => Response

const post = (post_id: number, more = {}) => communityPost({ post_id, author: { pri_user_id: 7 }, ...more })

beforeEach(() => {
  // The toggle test switches to fake timers and leaves them on, which would reach into the tests
  // after it.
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
    await refused
    expect(shown()).toEqual([3, false])

    vi.useFakeTimers()
    // The first call swaps in the real answer before it throws, so the repeated call succeeds with
    // 9.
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

test('of many taps on a slow line the last one holds, and only one call is on its way', async () => {
  posts.keep([post(1, { likes_count: 3 })])
  const shown = () => [posts.get(1)?.likes_count, posts.get(1)?.is_liked_by_me]
  const calls: string[] = []
  let answer: () => void
  // Each call stays open until `answer` is called, which always settles the latest one.
  vi.stubGlobal('fetch', (_: string, { method }: RequestInit) => {
    calls.push(method!)
    const is_liked = method === 'POST'
    return new Promise(resolve => {
      answer = () => resolve(Response.json({ likes_count: is_liked ? 9 : 8, is_liked }))
    })
  })
  const first = togglePostLike(1)
  expect(await togglePostLike(1)).toBeUndefined()
  expect([shown(), calls]).toEqual([[3, false], ['POST']])
  answer!()
  // The POST brought 9, but the last tap wanted no like: `turn` shows 8 and sends the DELETE.
  await vi.waitFor(() => expect(calls).toEqual(['POST', 'DELETE']))
  expect(shown()).toEqual([8, false])
  // Three taps while the DELETE is open only change what is wanted; ending on a like, they lead to
  // a single POST.
  for (const after of [
    [9, true],
    [8, false],
    [9, true],
  ]) {
    void togglePostLike(1)
    expect(shown()).toEqual(after)
  }
  answer!()
  await vi.waitFor(() => expect(calls).toEqual(['POST', 'DELETE', 'POST']))
  answer!()
  expect(await first).toMatchObject({ status: 'success' })
  expect(shown()).toEqual([9, true])
})

test('a wall has one pinned post, and those of others stay as they are', async () => {
  const foreign = post(3, { is_pinned: true, author: { pri_user_id: 8 } })
  posts.keep([post(1), post(2, { is_pinned: true }), foreign])
  // The answer to an earlier tap was lost, so the first call unpins it.
  let isPinned = true
  // Flips at each call: the first answer says unpinned, which isn't what was wanted, so `pinPost`
  // calls again and gets true.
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
  // Asked before the post is hidden, so its answer is older than the hiding and is passed over.
  const keepAnswer = posts.ask()
  await getPost(1)
  keepAnswer([post(1)])
  expect(posts.get(1)).toBeUndefined()
  // Hiding doesn't mark the id as removed, so a fresh `keep` brings the post back.
  posts.keep([post(1)])
  await togglePostLike(1)
  expect(posts.get(1)).toBeUndefined()
  respond = () => Response.json(post(1))
  await getPost(1)
  expect(posts.get(1)).toBeDefined()
})
