/*
 * Runs CommunityModel together with its searches, the collectors' lists, the follows and the
 * preferences, while fetch, the key-value storage and the notices are replaced. A test that loads
 * something sets respond to decide the answers, and can read from asked what was requested. Timers
 * are fake, so delays pass when a test advances the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentUser } from '../../../services/currentUser.ts'
import { preferences } from '../../../services/preferences.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { toggleFollow } from '../follows.ts'
import { collectors } from './collectors.ts'
import { CommunityModel } from './CommunityModel.ts'

vi.mock('../../../ui/alerts/notice.tsx')
vi.mock('../../../platform/keyValues.ts', () => ({ write: async () => {}, remove: async () => {} }))

/**
 * May return plain data, a Response or a promise of either. Plain data is wrapped as a successful
 * JSON response, so a Response is needed just for other statuses.
 */
let respond: (url: URL, method: string) => unknown
let asked: string[]

beforeEach(() => {
  vi.useFakeTimers()
  asked = []
  vi.stubGlobal('fetch', async (address: string, { method = 'GET' }: RequestInit) => {
    const url = new URL(address)
    // Keeps the query as it was encoded, so a test can compare the exact escapes.
    asked.push(url.pathname.slice(1) + url.search)
    const answer = await respond(url, method)
    return answer instanceof Response ? answer : Response.json(answer)
  })
  // The user, the lists and the preferences belong to modules and outlive a single test, so they
  // are put back before each one.
  currentUser.clear()
  currentUser.update({
    pri_user_id: 1,
    is_shop: false,
    preferences: { feed_view: { sort_by: 'date_updated' } },
  })
  for (const list of Object.values(collectors)) list.clear()
  void preferences.remove('communityRecentSearches')
  // Starts the search in the mode for users, which the tests that select no mode rely on.
  void preferences.set('communitySearchTabIndex', 1)
})

afterEach(() => void vi.useRealTimers())

const person = (pri_user_id: number, more = {}) => ({ pri_user_id, username: `P${pri_user_id}`, ...more })

test('a search shows what belongs to its text and its mode, however late other answers come', async () => {
  const { search } = new CommunityModel()
  // Holds the answers back under keys such as "users old", made from the second part of the path
  // and the text, so the test can deliver them in an order of its own.
  const answers = new Map<string, (answer: unknown) => void>()
  respond = url =>
    new Promise(resolve => answers.set(`${url.pathname.split('/')[2]} ${url.searchParams.get('q')}`, resolve))
  search.searchNow('old')
  // Unescaped, the & would start another parameter and the # would cut off the rest. The request
  // is expected to carry %26 and %23 instead.
  search.searchNow('a&b#c')
  search.selectMode('plants')
  await vi.advanceTimersByTimeAsync(0)
  expect(asked.at(-1)).toBe('feed/plants/search?q=a%26b%23c')
  answers.get('plants a&b#c')!({ plants: [{ plant_id: 7 }] })
  // The text is still the current one, but the mode has changed to plants, so these users must not
  // appear either.
  answers.get('users a&b#c')!({ users: [person(8)] })
  answers.get('users old')!({ users: [person(9)] })
  await vi.advanceTimersByTimeAsync(0)
  expect([search.plants.hits.ids, search.users.hits.ids]).toEqual([[7], []])
})

test('a failed search says so, and can be repeated', async () => {
  const { search } = new CommunityModel()
  respond = () => new Response('', { status: 400 })
  search.searchNow('ivy')
  await vi.advanceTimersByTimeAsync(0)
  expect(search.users.hits.state).toBe('failed')
  respond = () => ({ users: [person(8)] })
  // Repeats the same text without typing it again; the new answer has to replace the failure.
  await search.users.hits.refresh()
  expect(search.users.hits.ids).toEqual([8])
})

// Each row holds a name, the texts typed in turn and what is remembered, newest first. "IVY" takes
// the place of "ivy" and moves to the front. Of eleven texts the oldest, a0, drops out.
test.each([
  ['one letter', ['a'], []],
  ['blanks around it', ['  ivy '], ['ivy']],
  ['another letter case', ['ivy', 'fern', 'IVY'], ['IVY', 'fern']],
  [
    'more than ten',
    'a0 a1 a2 a3 a4 a5 a6 a7 a8 a9 b0'.split(' '),
    'b0 a9 a8 a7 a6 a5 a4 a3 a2 a1'.split(' '),
  ],
])('recent searches: %s', async (_, texts, remembered) => {
  const { search } = new CommunityModel()
  respond = () => ({ users: [] })
  for (const text of texts) {
    search.type(text)
    // Half a second passes after each text, enough for it to count as a search of its own before
    // the next is typed.
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(search.recent).toEqual(remembered)
  // Removal ignores letter case: "Ivy" takes out "IVY" too, and changes nothing in the rows
  // without it.
  search.removeRecentSearch('Ivy')
  expect(search.recent).toEqual(remembered.filter(text => text.toLowerCase() !== 'ivy'))
})

test('a refused order leaves list and setting as they were, an accepted one loads both lists anew', async () => {
  const model = new CommunityModel()
  let order = [1, 2]
  // Refuses the saving of the setting alone, while the lists would still load. As the order is
  // reversed before the change, a reload after the refusal would show up as 12, 11.
  respond = (_, method) =>
    method === 'PATCH'
      ? new Response('', { status: 400 })
      : { items: order.map(id => person(id + 10, { am_i_following: true })) }
  await Promise.all([collectors.all.more(), collectors.following.more()])
  order = [2, 1]
  await model.applyFeedSort('followers_count')
  expect(collectors.all.ids).toEqual([11, 12])
  expect(currentUser.preferences.feed_view?.sort_by).toBe('date_updated')

  respond = () => ({ items: order.map(id => person(id + 10, { am_i_following: true })) })
  await model.applyFeedSort('followers_count')
  // Lets reloads that are still running finish before both lists are compared.
  await vi.advanceTimersByTimeAsync(0)
  expect([collectors.all.ids, collectors.following.ids]).toEqual([
    [12, 11],
    [12, 11],
  ])
  expect(currentUser.preferences.feed_view?.sort_by).toBe('followers_count')
})

test('whoever is no longer followed leaves the list once that is agreed, and the next page skips nobody', async () => {
  const pages = [[21, 22], [23, 24], [25]]
  let refuses = true
  respond = (url, method) => {
    if (method === 'DELETE') return new Response('', { status: refuses ? 400 : 200 })
    const page = Number(url.searchParams.get('page'))
    return { items: pages[page - 1]!.map(id => person(id, { am_i_following: true })), page, total_pages: 3 }
  }
  const list = collectors.following
  await list.more()
  // Not awaited yet, so the next line sees the list while the request is under way: 21 has to stay
  // until the backend agrees, and also after it refuses.
  const leaving = toggleFollow(list.get(21)!)
  expect(list.ids).toEqual([21, 22])
  await leaving
  expect(list.ids).toEqual([21, 22])
  refuses = false
  await toggleFollow(list.get(21)!)
  expect(list.ids).toEqual([22])
  expect(showNotice).toHaveBeenLastCalledWith('unfollow_success')
  // Those behind have moved up.
  pages.splice(0, 3, [22, 23], [24, 25], [])
  // Without 21 the first page holds 22 and 23. Asking for the second would bring 24 and 25 and
  // lose 23, so the first must be read again, with the known 22 not shown twice.
  await list.more()
  expect(list.ids).toEqual([22, 23])
})

test('the posts follow the choice of collectors, but for the popular ones', () => {
  const model = new CommunityModel()
  model.selectScope('following')
  expect(model.posts.mode).toBe('following')
  // The popular posts are tied to neither scope, so the switch back to 'all' must leave this mode
  // alone.
  model.posts.switchListModeAndReload('popular')
  model.selectScope('all')
  expect(model.posts.mode).toBe('popular')
})
