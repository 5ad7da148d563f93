/*
 * Drives the collection viewer in a browser by touch, against a stubbed fetch and a paged list
 * that makes up its plants from their numbers. Before each test the shared stores are emptied and
 * the switches below are put back, so a test sets a switch ahead of the step that reads it.
 * openViewer brings the chosen plant onto the screen, and shows waits for the plant that a gesture
 * should lead to.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { doubleTap, drag, touch } from '../../../tests/fingers.ts'
import { renderStack, says } from '../../../tests/render.tsx'
import type { KeptPlant } from '../../../model/plant.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { PagedList, type Known } from '../../../services/PagedList.ts'
import { plants } from '../../../services/plants.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { open, type Screen } from '../../../ui/navigation/navigation.ts'
import CollectionViewerScreen from './CollectionViewerScreen.tsx'

/** Far enough to turn the page also when a busy machine is slow to tell of it. */
const swipeUp = () => drag([150, 700], [150, 200])

const owner = { pri_user_id: 2, username: 'Flora', is_shop: false }
const pageSize = 4
let count: number
let isDown: boolean
/**
 * The methods of the requests in order: POST gives a like, DELETE takes it back. Empty means that
 * nothing was sent.
 */
let likes: string[]
let mayLike: boolean

beforeEach(async () => {
  plants.clear()
  currentUser.profile = { pri_user_id: 1, is_shop: false }
  plantCounters.clear()
  count = 6
  isDown = false
  mayLike = true
  likes = []
  vi.stubGlobal('fetch', async (_: string, { method = 'GET' }: RequestInit = {}) => {
    likes.push(method)
    return mayLike
      ? Response.json({ likes_count: method === 'POST' ? 4 : 3, is_liked: method === 'POST' })
      : Response.json({}, { status: 400 })
  })
  await renderStack()
})

/** Opened from a profile that has loaded its first plants. */
async function openViewer(index = 0, known: Known<KeptPlant> = plant => plant.plant_id) {
  // Hides the imported store of the same name, which takes part when a test passes it as known.
  // Pages count from 1: with 6 plants, page 2 has first = 4 and holds Plant 5 and Plant 6.
  const plants = new PagedList<KeptPlant>(async number => {
    // The first page is let through, or there would be no plant to open on.
    if (isDown && number > 1) return { status: 'error' }
    const first = number * pageSize - pageSize
    const items = Array.from({ length: Math.min(pageSize, count - first) }, (_, place) => ({
      plant_id: first + place + 1,
      name: `Plant ${first + place + 1}`,
      likes_count: 3,
      is_liked_by_me: false,
    }))
    return { status: 'success', data: { items, total_pages: Math.ceil(count / pageSize) }, code: 200 }
  }, known)
  await plants.more()
  const closed = open(CollectionViewerScreen, { plants, index, owner })
  await shows(`Plant ${index + 1}`)
  await document.activeViewTransition?.finished
  // Wrapped in an object, as an async function that returned the promise itself would not finish
  // before the viewer closed.
  return { closed }
}
const shows = (text: string) =>
  expect.poll(() => document.querySelector('section > div > * > :not([inert])')?.textContent).toContain(text)
const button = (name: string | RegExp) => page.getByRole('button', { name }).first()

test('ten hurried swipes end on the eleventh plant, though most of them had still to come', async () => {
  // Forty plants make ten pages. The viewer opens with Plants 1 to 4 loaded, and Plant 11 is on
  // the third page.
  count = 40
  await openViewer()
  for (let swipe = 0; swipe < 10; swipe++) await swipeUp()
  await shows('Plant 11')
})

test('after the last plant comes the retry, or the end, which leads back to the first', async () => {
  isDown = true
  // Index 3 is Plant 4, the last of the first page, so the next swipe needs the page that fails.
  const { closed } = await openViewer(3)
  await swipeUp()
  isDown = false
  await button('Try again').click()
  await shows('Plant 5')
  await swipeUp()
  await swipeUp()
  await shows('That’s all from Flora')
  await button('Back to the start').click()
  await shows('Plant 1')
  await swipeUp()
  await shows('Plant 2')
  await button('Back: Flora').click()
  // The viewer closes with the index of the plant last seen: Plant 2 gives 1.
  expect(await closed).toBe(1)
})

test('a double tap likes and never takes back; the heart does both, and holding it does it once', async () => {
  await openViewer()
  await doubleTap([150, 300])
  await expect.element(button('4 likes')).toHaveAttribute('aria-pressed', 'true')
  await doubleTap([150, 300])
  await button('4 likes').click()
  await expect.element(button('3 likes')).toHaveAttribute('aria-pressed', 'false')
  const { x, y } = button('3 likes').element().getBoundingClientRect()
  // The like has to appear while the finger is still down, and lifting it must not send a DELETE.
  await touch('touchStart', [x + 30, y + 20])
  await expect.element(button('4 likes')).toBeVisible()
  await touch('touchEnd')
  await expect.poll(() => likes).toEqual(['POST', 'DELETE', 'POST'])
  // From here on requests are answered with 400, and both the heart and the shared counter must
  // end at 4 likes as before.
  mayLike = false
  await says('Something went wrong', button('4 likes').click())
  await expect.element(button('4 likes')).toHaveAttribute('aria-pressed', 'true')
  expect(plantCounters.over({ plant_id: 1 })).toMatchObject({ likes_count: 4, is_liked_by_me: true })
})

test('an enlarged photo is moved by the finger that else turns the page', async () => {
  await openViewer()
  await touch('touchStart', [150, 400])
  await touch('touchStart', [150, 400], [200, 400])
  await touch('touchMove', [100, 400], [250, 400])
  await touch('touchEnd')
  await swipeUp()
  await shows('Plant 1')
  // On an enlarged photo the double tap likes nothing; after it a swipe turns the page again.
  await doubleTap([150, 300])
  await swipeUp()
  await shows('Plant 2')
  expect(likes).toEqual([])
})

test('whoever comes back from a page on which the next plant was deleted goes on with the others', async () => {
  // The store is passed as known so that the list leaves out the plant removed from it below.
  await openViewer(0, plants)
  const Above = ({ close }: Screen) => <button onClick={() => close()}>Done</button>
  void open(Above)
  await expect.element(button('Done')).toBeVisible()
  await document.activeViewTransition?.finished
  plants.remove(2)
  await button('Done').click()
  await shows('Plant 1')
  await document.activeViewTransition?.finished
  await swipeUp()
  await shows('Plant 3')
})

test('where the shown photo was deleted the one before it is seen', async () => {
  count = 1
  const photos = [1, 2].map(photo_id => ({ photo_id, photo_url: `/${photo_id}.jpeg` }))
  await openViewer(0, plants)
  plants.change(1, { photos })
  await expect.element(page.getByRole('img', { name: '1 / 2' })).toBeVisible()
  await drag([300, 400], [50, 400])
  await expect.element(page.getByRole('img', { name: '2 / 2' })).toBeVisible()
  plants.change(1, { photos: photos.slice(0, 1) })
  await expect
    .poll(() => document.querySelector('article div')!.getBoundingClientRect().left)
    .toBe(document.querySelector('article')!.getBoundingClientRect().left)
})

test.each([
  ['somebody else’s', 1, 1],
  ['one’s own', 2, 0],
])('a plant that is %s can be wished for, or not', async (_, pri_user_id, wishes) => {
  currentUser.profile = { pri_user_id, is_shop: false }
  await openViewer()
  // elements() below doesn't wait, so the page has to be there first, or finding no button would
  // prove nothing.
  await expect.element(button('Details')).toBeVisible()
  const shown = page.getByRole('button', { name: 'Save' }).elements()
  // Pages out of view are inert, and a Save button on one of them doesn't count.
  expect(shown.filter(element => !element.closest('[inert]'))).toHaveLength(wishes)
})
