/*
 * Runs the feed models against a replaced fetch, so that paging, retries and parsing are the real
 * ones and just the backend is played. Each test sets answer, often several times, and reads asked
 * to see which requests went out. The stores of posts and plant counters are shared by the whole
 * module, hence they are emptied before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { posts, togglePostBookmark } from '../../services/posts.ts'
import { communityPost } from '../../model/post.ts'
import { plantCounters } from '../../services/plantCounters.ts'
import { PlantOfTheDayModel } from './plantOfTheDay/plantOfTheDay.ts'
import { PlantFeedModel } from './plants/PlantFeedModel.ts'
import { PostsFeedModel } from './PostsFeedModel.ts'

/**
 * What the backend would say: a number stands for a failing status, anything else is the JSON of a
 * success. It may also be a promise, which keeps the request open until the test resolves it.
 */
type Answer = (url: URL, body: { fetched_ids: number[] }) => unknown
/**
 * Looked up anew at each request, so a test can change the backend's mind between two calls.
 */
let answer: Answer
let asked: string[]

/**
 * The extra fields are spread last and so win over the ones given here.
 */
const post = (post_id: number, more = {}) => ({ post_id, author: { pri_user_id: 7 }, ...more })
const pageOf = (ids: number[], total_pages: number) => ({ items: ids.map(id => post(id)), total_pages })

beforeEach(() => {
  posts.clear()
  plantCounters.clear()
  asked = []
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit = {}) => {
    const url = new URL(address)
    asked.push(url.pathname.slice(1) + url.search)
    const result = await answer(url, body ? JSON.parse(String(body)) : undefined)
    // The body of a failure is an empty object, so only its status tells the cases apart.
    return typeof result === 'number' ? new Response('{}', { status: result }) : Response.json(result)
  })
})

// Real timers come back here even when a test fails halfway.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

// The first request hangs in the list of the global feed. Both switches put a new list in its
// place, so the late posts 1 and 2 land in one that nobody shows.
test('a late page of the former choice changes nothing', async () => {
  const late = Promise.withResolvers()
  answer = url => (url.pathname.endsWith('global') ? late.promise : pageOf([5], 1))
  const feed = new PostsFeedModel()
  const loading = feed.list.more()
  feed.switchListModeAndReload('popular')
  feed.setPostTypeFilter('sos')
  await feed.list.more()
  late.resolve(pageOf([1, 2], 1))
  await loading
  expect(feed.list.ids).toEqual([5])
  expect(asked.at(-1)).toBe('posts/feed/popular?page=1&post_type=sos')
})

// A single request after a 500 proves that this mode is not repeated by itself.
test('the popular feed is asked for once, and a tap on the retry asks again', async () => {
  answer = () => 500
  const feed = new PostsFeedModel({ mode: 'popular' })
  await feed.list.more()
  expect([feed.list.state, asked.length]).toEqual(['failed', 1])
  answer = () => pageOf([1], 1)
  await feed.list.more()
  expect(feed.list.ids).toEqual([1])
})

// The backend pages by two. Once 1 is gone, its first page is 2 and 3 and its second 4 and 5.
// Asking for the second right away would lose 3, so the first must be asked for again, with 2 not
// listed twice.
test('a post that is no longer saved leaves the saved ones, and the next page skips none', async () => {
  const saved = [1, 2, 3, 4, 5].map(id => post(id, { is_bookmarked_by_me: true }))
  answer = url => {
    const page = Number(url.searchParams.get('page'))
    return { items: saved.slice(page * 2 - 2, page * 2), total_pages: Math.ceil(saved.length / 2) }
  }
  const feed = new PostsFeedModel({ mode: 'bookmarks' })
  await feed.list.more()
  const listed = answer

  // A refused change must leave the list alone, both while the request runs and after it.
  answer = () => 403
  const refused = togglePostBookmark(1)
  expect(feed.list.ids).toEqual([1, 2])
  await refused
  expect(feed.list.ids).toEqual([1, 2])

  answer = () => ({ bookmarks_count: 0, is_bookmarked: false })
  await togglePostBookmark(1)
  expect(feed.list.ids).toEqual([2])

  answer = listed
  // The played backend forgets the post as well, which moves all later ones up by one place.
  saved.shift()
  await feed.list.more()
  expect(feed.list.ids).toEqual([2, 3])
  await feed.list.more()
  expect(feed.list.ids).toEqual([2, 3, 4, 5])
})

// Post 8 is a showcase and 9 an 'sos'. The unfiltered global feed takes both, the later one on
// top; a filter lets through its own type only; other modes and plant feeds take neither.
test.each([
  [{}, [9, 8, 1]],
  [{ postType: 'sos' }, [9, 1]],
  [{ postType: 'care_tip' }, [1]],
  [{ mode: 'following' }, [1]],
  [{ plantId: 3 }, [1]],
] as const)('what the user has just written comes first where it belongs: %j', async (shown, ids) => {
  answer = () => pageOf([1], 1)
  const feed = new PostsFeedModel(shown)
  await feed.list.more()
  feed.takePublished()
  posts.publish(communityPost(post(8, { post_type: 'showcase' })))
  posts.publish(communityPost(post(9, { post_type: 'sos' })))
  // Changed between publishing and taking, to show that taking the post into a list does not bring
  // back its former text.
  posts.change(9, { text_content: 'Changed since' })
  feed.takePublished()
  // The second call finds nothing after newest, so no post is listed twice.
  feed.takePublished()
  expect(feed.list.ids).toEqual(ids)
  expect(posts.get(9)!.text_content).toBe('Changed since')
})

// Before the 200th request 1990 plants have come, yet only the latest 1900 are sent, 91 to 1990:
// the list of known ids is bounded and drops the oldest. A refresh starts from an empty one.
test('the stream of plants tells which ones it has had, and begins anew without any', async () => {
  const known: number[][] = []
  let last = 0
  answer = (_, { fetched_ids }) => {
    known.push(fetched_ids)
    return { items: Array.from({ length: 10 }, () => ({ plant: { plant_id: ++last } })) }
  }
  const flow = new PlantFeedModel()
  for (let page = 0; page < 200; page++) await flow.list.more()
  expect(known[0]).toEqual([])
  expect(known[1]).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10])
  expect([known[199]!.length, known[199]!.at(0), known[199]!.at(-1)]).toEqual([1900, 91, 1990])
  await flow.list.refresh()
  await flow.list.more()
  expect(known.slice(-2).map(ids => ids.length)).toEqual([0, 10])
})

// The clock starts half a minute before midnight, so the hour until the next plant ends at
// 00:59:30 on the following day.
test('the plant of the day is kept until the next one is due, and through failures', async () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 1, 23, 59, 30) })
  const day = new PlantOfTheDayModel()
  const shown = () => day.current?.plant.plant_id
  answer = () => 400
  await day.load()
  expect([shown(), day.isMissing, day.failure?.status]).toEqual([undefined, false, 'error'])

  // The second load asks nothing, because the answer holds for an hour: two requests in all,
  // counting the failed one.
  answer = () => ({ seconds_until_next: 3600, plant: { plant_id: 1 } })
  await day.load()
  await day.load()
  expect([shown(), asked.length]).toEqual([1, 2])

  // The timer itself asks the third time. Its failure leaves plant 1 on show.
  answer = () => 400
  await vi.advanceTimersByTimeAsync(3600_000)
  expect([shown(), asked.length]).toEqual([1, 3])

  answer = () => 404
  await day.load()
  expect([shown(), day.isMissing, day.failure]).toEqual([undefined, true, undefined])
  // None today: the next is due when the day ends here.
  answer = () => ({ seconds_until_next: 3600, plant: { plant_id: 2 } })
  // It is 22:59:30 now and the wait lasts until midnight, so load asks nothing. The remaining hour
  // and 30 seconds then set off the timer.
  await vi.advanceTimersByTimeAsync(22 * 3600_000)
  await day.load()
  expect(shown()).toBeUndefined()
  await vi.advanceTimersByTimeAsync(3600_000 + 30_000)
  expect(shown()).toBe(2)
  day.clear()
})
