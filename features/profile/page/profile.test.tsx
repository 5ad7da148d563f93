/*
 * Opens the profile screen in a browser against a fake network and checks which buttons and
 * notices it shows for different users and failures. Each test sets the answers by path before it
 * opens the screen, because the stubbed fetch reads them when a request comes in. The table covers
 * the states of a profile, and the tests after it cover missing counts, a closed wall, a deletion
 * and a long name.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { currentUser } from '../../../services/currentUser.ts'
import { plants } from '../../../services/plants.ts'
import { renderStack } from '../../../tests/render.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import CommunityUserProfileScreen from './CommunityUserProfileScreen.tsx'

const me = 1
const somebody = 2
/**
 * Keyed by path without the leading slash, such as users/2. A number is sent as a status with an
 * empty body, 'offline' makes the request fail, and anything else is the JSON of a successful
 * answer.
 */
let answers: Record<string, unknown>

// The plants and the current user are shared by the whole module, so they are set afresh here,
// lest a plant loaded by one test turn up in the next. Fetch is replaced before the app is drawn,
// so no request gets past it.
beforeEach(async () => {
  plants.clear()
  currentUser.profile = { pri_user_id: me, username: 'Mira', is_shop: false, is_public: true }
  vi.stubGlobal('fetch', async (address: string) => {
    // The query is no part of the key, and a path without an entry counts as 404. Tests rely on
    // this for requests that they don't list.
    const answer = answers[new URL(address).pathname.slice(1)] ?? 404
    if (answer === 'offline') throw new TypeError('no network')
    return typeof answer === 'number' ? Response.json({}, { status: answer }) : Response.json(answer)
  })
  await renderStack()
})

afterEach(() => {
  currentUser.clear()
  vi.unstubAllGlobals()
})

const flora = {
  pri_user_id: somebody,
  username: 'Flora',
  is_shop: false,
  is_public: true,
  cnt_plants: 1,
  cnt_posts: 1,
  plants: [{ plant_id: 7, name: 'Monstera' }],
}
/**
 * JSON drops undefined values, so this answer has no plants at all, though cnt_plants still says
 * 1.
 */
const hidden = { ...flora, is_public: false, plants: undefined }
const unavailable = 'Profile unavailable'
const locked = 'This profile is private'
/**
 * The buttons that the table looks for, wanted or not. The names in a row may stand in any order,
 * as both sides of the comparison are filtered from this list.
 */
const all = ['Edit', 'Profile background', 'Follow', 'Contact seller', 'Add', 'Posts', 'Monstera']
const notice = 'Your profile is private, so others can’t see your plants'

// Each row holds the title, the user id, the answer for that user, further parameters of the
// screen, the buttons expected and the texts expected. A text may also be the alt text of a
// picture, as with the badge of a shop.
test.each([
  ['another’s', somebody, flora, {}, ['Follow', 'Posts', 'Monstera'], []],
  ['private', somebody, hidden, {}, ['Follow', 'Posts'], [locked]],
  [
    'a shop’s',
    somebody,
    { ...flora, is_shop: true, preferences: { contacts: { contact_link: ' shop.test ' } } },
    {},
    ['Follow', 'Contact seller', 'Posts', 'Monstera'],
    ['Shop'],
  ],
  ['opened as a shop’s', somebody, flora, { forceShopUi: true }, ['Follow', 'Posts', 'Monstera'], ['Shop']],
  ['blocked', somebody, 403, {}, [], [unavailable]],
  ['gone', 3, 404, {}, [], [unavailable]],
  [
    'out of reach',
    somebody,
    'offline',
    { user: { ...flora, plants: undefined } },
    ['Follow', 'Posts'],
    ['Try again'],
  ],
  [
    'one’s own',
    me,
    { ...flora, pri_user_id: me },
    {},
    ['Edit', 'Profile background', 'Add', 'Posts', 'Monstera'],
    [],
  ],
  [
    'one’s own and private',
    me,
    { ...flora, pri_user_id: me, is_public: false },
    {},
    ['Edit', 'Profile background', 'Add', 'Posts', 'Monstera'],
    [notice],
  ],
])('a profile that is %s says so', async (_, userId, answer, opened, buttons: string[], words: string[]) => {
  answers = { [`users/${userId}`]: answer }
  void open(CommunityUserProfileScreen, { userId, ...opened })
  // These waits come first, because the queries further down look once and don't wait. Asked too
  // early, they would find the page still loading and prove nothing about what is absent.
  for (const name of buttons)
    await expect.element(page.getByRole('button', { name, exact: true })).toBeVisible()
  for (const text of words)
    await expect.element(page.getByText(text).or(page.getByAltText(text))).toBeVisible()
  // Catches buttons too many: for another's profile, Edit or Add would make this list longer than
  // the expected one.
  const shown = all.filter(name => page.getByRole('button', { name, exact: true }).query())
  expect(shown).toEqual(all.filter(name => buttons.includes(name)))
  const others = [unavailable, locked, notice, 'No plants in the collection yet'].filter(
    text => !words.includes(text),
  )
  for (const text of others) expect(page.getByText(text).query()).toBeNull()
})

// The failed request leaves just the user that was handed over, whose cnt_plants is undefined. The
// Try again button shows that the failure has arrived before the absence is checked.
test('the profile of an author says nothing of followers before it knows them', async () => {
  answers = { [`users/${somebody}`]: 'offline' }
  void open(CommunityUserProfileScreen, { userId: somebody, user: { ...flora, cnt_plants: undefined } })
  await expect.element(page.getByRole('button', { name: 'Try again' })).toBeVisible()
  expect(page.getByRole('button', { name: /followers/ }).query()).toBeNull()
})

test('the wall of a private user is closed, and not empty', async () => {
  answers = { 'users/2': hidden, 'users/2/posts': 403 }
  void open(CommunityUserProfileScreen, { userId: somebody, tab: 'posts' })
  await expect.element(page.getByRole('button', { name: 'Posts' })).toHaveAttribute('aria-pressed', 'true')
  await expect.element(page.getByText(locked)).toBeVisible()
})

// The profile itself loads, but users/4/posts has no entry and is answered with 404. Opening the
// posts is thus the first sign that the user is gone.
test('a profile that is deleted while it is shown says so', async () => {
  answers = { 'users/4': { ...flora, pri_user_id: 4 } }
  void open(CommunityUserProfileScreen, { userId: 4 })
  await page.getByRole('button', { name: 'Posts' }).click()
  await expect.element(page.getByText(unavailable)).toBeVisible()
})

test('a long name stands whole in one line', async () => {
  const username = 'MONSTERA MADNESS MONTREAL'
  answers = { [`users/${somebody}`]: { ...flora, username } }
  void open(CommunityUserProfileScreen, { userId: somebody })
  const name = page.getByRole('heading', { name: username, level: 2 })
  await expect.element(name).toBeVisible()
  // Text that is cut off or runs over makes scrollWidth larger than clientWidth, so equal widths
  // mean that the whole name fits.
  const { clientWidth, scrollWidth } = name.element()
  expect(scrollWidth).toBe(clientWidth)
})
