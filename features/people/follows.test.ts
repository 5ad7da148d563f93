/*
 * Tests following and its end against a stubbed fetch, from the first tap to the notice. Each case
 * checks what a record shows at once, what it shows after the answer, and the user's own count of
 * followed people. The last test checks which of several records of the same person counts.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { userBanned } from '../../model/refusals.ts'
import { currentUser } from '../../services/currentUser.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { askFollows, followersOf, isFollowing, toggleFollow } from './follows.ts'

// Vitest lifts this above the imports, so the code under test gets the mocked notices as well.
vi.mock('../../ui/alerts/notice.tsx')

let respond: () => Response | Promise<Response>
let requests: string[]
/**
 * Counted up before each use, so the first person is 2 and never the signed-in user 1. No id
 * returns, so follows left from one case cannot touch the next.
 */
let lastId = 1

beforeEach(() => {
  vi.useFakeTimers()
  requests = []
  vi.stubGlobal('fetch', async (_: string, { method }: RequestInit) => {
    requests.push(method!)
    return respond()
  })
  // Turns a failure into the notice it would choose, so good and bad outcomes can both be checked
  // on showNotice.
  vi.mocked(tellFailure).mockImplementation((result, words = {}) => {
    const status = result!.status as 'error'
    showNotice(words[status] ?? status)
  })
  currentUser.clear()
  currentUser.update({ pri_user_id: 1, is_shop: false, cnt_following: 5 })
})

const shown = (user: Parameters<typeof isFollowing>[0]) => [isFollowing(user), followersOf(user)]
/**
 * Despite its name it also builds the answers with 200 and 201.
 */
const refuse = (status: number, detail = 'no') => Response.json({ detail }, { status })

// After the answer come the notice, then follow state and followers, then the user's own count. A
// 200 to a follow shows 11 followers but leaves the count at 5, since only a 201 is a new follow.
test.each([
  [false, 'is new', () => refuse(201), 'follow_success', [true, 11], 6],
  [false, 'was known', () => refuse(200), 'follow_already', [true, 11], 5],
  [false, 'is oneself', () => refuse(400), 'follow_self', [false, 10], 5],
  [false, 'is blocked', () => refuse(403, userBanned), 'follow_banned', [false, 10], 5],
  [false, 'is gone', () => refuse(404), 'follow_not_found', [false, 10], 5],
  [false, 'is refused', () => refuse(418), 'follow_error', [false, 10], 5],
  [false, 'finds no network', () => Promise.reject(new TypeError()), 'noConnection', [false, 10], 5],
  [true, 'ends', () => refuse(200), 'unfollow_success', [false, 9], 4],
  [true, 'is gone', () => refuse(404), 'follow_not_found', [true, 10], 5],
  [true, 'finds no network', () => Promise.reject(new TypeError()), 'noConnection', [true, 10], 5],
])('a follow (already one: %s) that %s', async (am_i_following, _, answer, notice, after, count) => {
  respond = answer
  const user = { pri_user_id: ++lastId, am_i_following, cnt_followers: 10 }
  const first = toggleFollow(user)
  // Checked before anything is awaited: the change shows at once, and a failure takes it back
  // later.
  expect(shown(user)).toEqual([!am_i_following, am_i_following ? 9 : 11])
  await vi.runAllTimersAsync()
  await first
  // A set, so that a request sent more than once still passes as long as the method is the same.
  expect(new Set(requests)).toEqual(new Set([am_i_following ? 'DELETE' : 'POST']))
  expect(showNotice).toHaveBeenCalledExactlyOnceWith(notice)
  expect(shown(user)).toEqual(after)
  expect(currentUser.profile.cnt_following).toBe(count)
  vi.mocked(showNotice).mockClear()
})

test('records from before and after a follow show the same', async () => {
  respond = () => refuse(201)
  const user = { pri_user_id: ++lastId, am_i_following: false, cnt_followers: 10 }
  // Stands for a request that began before the follow and is answered after it. Its record still
  // says false and 10, yet must not undo the follow.
  const keepOld = askFollows()
  await toggleFollow(user)
  keepOld([user])
  expect(shown(user)).toEqual([true, 11])
  // This record already counts the follow, so it has to show 11 and not 12.
  const fresh = { ...user, am_i_following: true, cnt_followers: 11 }
  askFollows()([fresh])
  expect([shown(user), shown(fresh)]).toEqual([
    [true, 11],
    [true, 11],
  ])
  // Ended on another device.
  askFollows()([user])
  // The old record was asked for after the follow this time, so it is believed, and the other
  // record of the same person follows it down to 10.
  expect([shown(user), shown(fresh)]).toEqual([
    [false, 10],
    [false, 10],
  ])
})
