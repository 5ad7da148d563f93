/*
 * Opens the plant page in a real browser against a fake fetch and checks what can be seen, pressed
 * and found in the menu. Each test fills the shared answers table, opens PlantScreen for plant 7
 * and waits for texts to appear. The tables of cases cover whose plant it is, whether it is
 * archived and how its requests end; the single tests cover failed loads, late answers and
 * deletion. The plants store and the current user are shared by all tests, so they are reset
 * around each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { renderStack, says } from '../../../tests/render.tsx'
import { currentUser } from '../../../services/currentUser.ts'
import { plants } from '../../../services/plants.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { PlantModel } from './PlantModel.ts'
import PlantScreen from './PlantScreen.tsx'

const me = 1
const somebody = 2
const monstera = { plant_id: 7, name: 'Monstera', note: 'Likes rain', price_purchase: 1500 }
/**
 * What the fake server says, keyed by method and path, such as "GET plants/7". It is read at the
 * moment of each request, so a test can change an entry between a failure and the next attempt.
 */
let answers: Record<string, unknown>

beforeEach(async () => {
  plants.clear()
  currentUser.profile = { pri_user_id: me, is_shop: false }
  // Stands in for the network. An object is sent as JSON, a number becomes the status of an empty
  // answer, and a request that isn't in the table gets 404.
  vi.stubGlobal('fetch', async (address: string, { method = 'GET' }: RequestInit = {}) => {
    // The key drops the leading slash and ignores any query. Because the entry is awaited, a test
    // can put a promise there and hold the answer back until it resolves it.
    const answer = (await answers[`${method} ${new URL(address).pathname.slice(1)}`]) ?? 404
    return typeof answer === 'number' ? Response.json({}, { status: answer }) : Response.json(answer)
  })
  await renderStack()
})

afterEach(() => {
  currentUser.clear()
  vi.unstubAllGlobals()
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const owner = { pri_user_id: somebody, username: 'Flora', cnt_plants: 3, is_public: true }
/**
 * What only the owner may see. The case of the own plant expects all of these, and both cases of
 * another's plant expect none.
 */
const ownOnly = [
  'Add photo',
  'Add public notes',
  'Albums',
  'Purchase location',
  'Move to archive',
  'Delete plant',
]
/**
 * Five images without addresses are enough for the badge, which must read +4: the first is the
 * photo and the others are counted.
 */
const post = {
  post_id: 3,
  post_type: 'question',
  text_content: 'Why yellow leaves?',
  images: Array(5).fill({}),
}
const posts = { items: [post], total_count: 1 }

// A case without a menu also expects that there is no More button. Where ownerId is left out, the
// page has to learn the owner from "GET users/plant/7"; in the case of the missing plant that
// request gets 404 as well.
test.each([
  {
    name: 'own',
    answers: { 'GET plants/7': { ...monstera, pri_user_id: me }, 'GET plants/7/posts': posts },
    ownerId: me,
    shown: ['Likes rain', '1 500 -', 'Add care', 'Care tip', 'Why yellow leaves?', '+4', ...ownOnly],
    menu: ['Edit', 'Write a post about Monstera', 'Sell plant', 'Plant link', 'Create image', 'Delete plant'],
  },
  {
    name: 'own and archived, reached without an owner',
    answers: {
      'GET users/plant/7': { owner_pri_user_id: me },
      'GET plants/7': { ...monstera, pri_user_id: me, is_active: false },
      'GET plants/7/posts': posts,
    },
    shown: ['Archived', 'Why yellow leaves?', 'Return to collection'],
    hidden: ['Add care'],
    menu: ['Edit', 'Write a post about Monstera', 'Plant link', 'Create image', 'Delete plant'],
  },
  {
    name: "another's",
    answers: {
      'GET users/2/plants/7': { ...monstera, pri_user_id: somebody },
      'GET users/2': owner,
      'GET plants/7/posts': posts,
    },
    ownerId: somebody,
    shown: ['Likes rain', '1 500', 'Flora', '3 plants', 'Why yellow leaves?'],
    hidden: ownOnly,
    menu: ['Plant link', 'Create image', 'Add to wishlist', 'Report'],
  },
  {
    name: "another's and archived",
    answers: {
      'GET users/2/plants/7': { ...monstera, pri_user_id: somebody, is_active: false },
      'GET users/2': owner,
      'GET plants/7/posts': posts,
    },
    ownerId: somebody,
    shown: ['Archived', 'Likes rain', 'Flora'],
    hidden: [...ownOnly, 'Why yellow leaves?'],
    menu: ['Plant link', 'Create image', 'Report'],
  },
  {
    name: 'of a profile that was closed meanwhile',
    answers: { 'GET users/2/plants/7': 403, 'GET users/2': owner },
    ownerId: somebody,
    plant: monstera,
    shown: ['Plant unavailable'],
    hidden: ['Likes rain'],
  },
  { name: 'missing', answers: {}, shown: ['Plant unavailable'] },
  { name: 'without an answer', answers: { 'GET plants/7': 400 }, ownerId: me, shown: ['Try again'] },
])('a plant that is $name', async ({ answers: given, ownerId, plant, shown, hidden = [], menu }) => {
  answers = given
  void open(PlantScreen, { plantId: 7, ownerId, plant })
  for (const text of shown) await expect.element(page.getByText(text, { exact: true }).first()).toBeVisible()
  // This looks once and doesn't wait, so it has to come after the expected texts have appeared.
  // Before that, anything would count as hidden.
  for (const text of hidden) expect(page.getByText(text, { exact: true }).elements()).toEqual([])
  if (!menu) return expect(button('More').elements()).toEqual([])
  await button('More').click()
  const entries = page.getByRole('dialog').getByRole('button')
  // Compares the whole list, so an extra entry or another order fails too. Cancel closes every
  // menu.
  await expect.poll(() => entries.elements().map(entry => entry.textContent)).toEqual([...menu, 'Cancel'])
})

test('what was shown stays when a load or a change fails, and both can be tried again', async () => {
  // The stored plant gives the page something to show although its first load fails. That is why
  // the failure appears as a dialog and not in place of the page.
  plants.keep([monstera])
  answers = { 'GET plants/7': 400, 'PATCH plants/7': 400 }
  void open(PlantScreen, { plantId: 7, ownerId: me })
  await expect.element(page.getByRole('alertdialog')).toBeVisible()
  await expect.element(page.getByText('Likes rain')).toBeVisible()
  answers['GET plants/7'] = { ...monstera, note: 'Likes mist' }
  await button('Try again').click()
  await expect.element(page.getByText('Likes mist')).toBeVisible()

  // The change is refused, so the button must keep its old label. Only after the answer is
  // replaced below may it turn into the one that brings the plant back.
  await says('Something went wrong', button('Move to archive').click())
  await expect.element(button('Move to archive')).toBeVisible()
  answers['PATCH plants/7'] = { ...monstera, is_active: false }
  await button('Move to archive').click()
  await expect.element(button('Return to collection')).toBeVisible()
})

test.each([
  {
    whose: 'own',
    ownerId: me,
    path: 'plants/7',
    menu: ['Plant link', 'Create image', 'Delete plant'],
    text: 'Add public notes',
  },
  {
    whose: "another's",
    ownerId: somebody,
    path: 'users/2/plants/7',
    menu: ['Add to wishlist', 'Report'],
    text: 'Likes rain',
  },
])('until it has loaded, $whose plant tells no wrong count and asks for nothing', async opened => {
  // Keeps the plant's answer pending, so the page has nothing but the name it was opened with.
  const loading = Promise.withResolvers()
  answers = { [`GET ${opened.path}`]: loading.promise }
  void open(PlantScreen, { plantId: 7, ownerId: opened.ownerId, plant: { name: 'Monstera' } })
  await expect.element(button('Copy text: Monstera')).toBeVisible()
  // This has to run before the menu is opened, since the menu of another's plant has an entry that
  // begins with "Add" itself.
  expect(page.getByText(/^Add /).elements()).toEqual([])
  // A digit in the name of any button would be a count told before it is known.
  expect(page.getByRole('button', { name: /\d/ }).elements()).toEqual([])
  await button('More').click()
  const entries = page.getByRole('dialog').getByRole('button')
  await expect
    .poll(() => entries.elements().map(entry => entry.textContent))
    .toEqual([...opened.menu, 'Cancel'])
  await button('Cancel').click()
  // The answer brings a count of its own, so the 55 can only come from the loaded plant.
  loading.resolve({ ...monstera, comments_count: 55 })
  await expect.element(button('55 comments')).toBeVisible()
  await expect.element(page.getByText(opened.text)).toBeVisible()
})

test('what was written on another device shows, however late the plant itself arrives', async () => {
  const loading = Promise.withResolvers()
  plants.keep([monstera])
  // The growers count is answered at once while the plant still waits. The later answer must
  // replace the stored note all the same.
  answers = { 'GET plants/7': loading.promise, 'GET plants/7/same-growers-count': { same_growers_count: 3 } }
  void open(PlantScreen, { plantId: 7, ownerId: me })
  await expect.element(page.getByText('Likes rain')).toBeVisible()
  await expect.element(button('People who grow this plant: 3')).toBeVisible()
  loading.resolve({ ...monstera, note: 'Likes mist' })
  await expect.element(page.getByText('Likes mist')).toBeVisible()
})

test('a plant that was changed and then deleted stays as it was while its page closes', async () => {
  plants.keep([monstera])
  answers = { 'DELETE plants/7': {} }
  // The model is tried without a page. It is given the plant before the change, so an archived
  // plant at the end proves that the model followed the store and kept the last state it saw
  // there.
  const model = new PlantModel({ plantId: 7, ownerId: me, plant: monstera })
  plants.change(7, { is_active: false })
  await model.delete()
  expect(plants.get(7)).toBeUndefined()
  // Deleting through the model itself doesn't make it unavailable, or the closing page would turn
  // into the placeholder.
  expect([model.isArchived, model.isUnavailable]).toEqual([true, false])
})

test('an earlier page of a plant tells that it was deleted on a later one', async () => {
  plants.keep([monstera])
  answers = { 'GET plants/7': monstera }
  void open(PlantScreen, { plantId: 7, ownerId: me })
  await expect.element(button('More')).toBeVisible()
  // Removes the plant from the store and not through this page's model, as a later page would.
  // Here the earlier page must switch to the placeholder.
  plants.remove(7)
  await expect.element(page.getByText('Plant unavailable')).toBeVisible()
  expect(button('More').elements()).toEqual([])
})

test('an own plant that was deleted on another device leaves the collection', async () => {
  plants.keep([monstera])
  // With an empty table every request gets 404, which has to clear the stored plant as well as the
  // page.
  answers = {}
  void open(PlantScreen, { plantId: 7, ownerId: me })
  await expect.element(page.getByText('Plant unavailable')).toBeVisible()
  expect(plants.get(7)).toBeUndefined()
})
