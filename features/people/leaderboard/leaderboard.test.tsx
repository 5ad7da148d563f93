/*
 * Runs the whole screen in a browser against a stubbed fetch, and checks the podium and the bar
 * with the own place. The tests set items and my_status, which the stub reads when it is called,
 * so they have to be set before the screen is shown.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { LeaderboardEntry, LeaderboardMyStatus } from '../../../model/people.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { Stack } from '../../../ui/navigation/Stack.tsx'
import { render } from '../../../tests/render.tsx'
import { leaderboard } from './leaderboard.ts'
import LeaderboardScreen from './LeaderboardScreen.tsx'

let items: LeaderboardEntry[]
let my_status: LeaderboardMyStatus | undefined
let requests: number

// The leaderboard is one object for the whole module, so what an earlier test loaded would
// otherwise stand there at once.
beforeEach(() => {
  leaderboard.clear()
  requests = 0
  my_status = undefined
  currentUser.update({ pri_user_id: 1, username: 'Mira', is_shop: false })
  // Gives the same answer whatever is asked for, and counts the calls.
  vi.stubGlobal('fetch', async () => {
    requests++
    return Response.json({ items, my_status, period_days: 30 })
  })
})

const show = () =>
  render(
    <Stack>
      <LeaderboardScreen />
    </Stack>,
  )
/**
 * Rank 1 gets the id 11 and 8 new followers, rank 4 the id 14 and 5. The ids stay clear of the
 * user's own, which is 1.
 */
const entry = (rank: number, username: string): LeaderboardEntry => ({
  rank,
  username,
  pri_user_id: rank + 10,
  followers_period: 9 - rank,
  avatar_url: undefined,
  avatar_url_small: undefined,
  is_shop: false,
  followers_today: 0,
})

// The last column names who stands at each place, with an empty string where nobody does. With
// four entries, three buttons on the podium and one row make up the four that are counted at the
// end. There is no my_status here, so no row of the user's own adds to them.
test.each([
  [
    'in any order',
    [entry(3, 'Cleo'), entry(1, 'Ada'), entry(2, 'Ben'), entry(4, 'Dora')],
    ['Ada', 'Ben', 'Cleo'],
  ],
  ['only two', [entry(1, 'Ada'), entry(2, 'Ben')], ['Ada', 'Ben', '']],
  ['nobody', [], ['', '', '']],
])('the podium: %s', async (_, ranked, names) => {
  items = ranked
  await show()
  const places = page.getByRole('listitem')
  for (const [index, name] of names.entries()) {
    // For an empty name this pattern would match any button, so that case asks below for no button
    // at all.
    const button = places.nth(index).getByRole('button', { name: new RegExp(name) })
    if (name) await expect.element(button).toBeInTheDocument()
    else await expect.element(places.nth(index).getByRole('button')).not.toBeInTheDocument()
  }
  // They are read out in their order, and the first stands in the middle.
  const [first, second, third] = places.elements().map(place => place.getBoundingClientRect().left)
  // The left edges of second, first and third must already be in rising order.
  expect([second, first, third]).toEqual([first!, second!, third!].toSorted((a, b) => a - b))
  // Whoever stands there is in no row below.
  await expect
    .poll(() => page.getByRole('button', { name: /\+\d follower/ }).elements().length)
    .toBe(ranked.length)
})

test.each([
  ['ranked', { is_public: true, has_followers: true, my_rank: 17, my_followers_period: 2 }, 'Mira'],
  ['without followers', { is_public: true, has_followers: false }, /^Share your profile/],
  ['private', { is_public: false, has_followers: true }, /^Make your profile public/],
])('the own place of somebody who is %s', async (_, standing, text) => {
  items = [entry(1, 'Ada')]
  // The case is spread last, so it overrides the defaults; those without my_rank have none.
  my_status = { my_rank: undefined, my_followers_period: 0, my_followers_today: 0, ...standing }
  await show()
  await expect.element(page.getByRole('contentinfo').getByText(text)).toBeVisible()
  // List and own standing come with one and the same answer.
  expect(requests).toBe(1)
})
