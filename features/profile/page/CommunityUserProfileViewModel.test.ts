/*
 * Tests the profile's model together with the real stores and lists; only fetch is replaced. Each
 * test sets answer to play the backend, then drives the model through more, selectTab or start and
 * looks at the ids and tabs that come out. The stores are shared by the whole module, so they are
 * emptied before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { communityPost } from '../../../model/post.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { plants } from '../../../services/plants.ts'
import { posts } from '../../../services/posts.ts'
import { ownPlants } from '../ownPlants.ts'
import { CommunityUserProfileViewModel } from './CommunityUserProfileViewModel.ts'

const me = 1
const somebody = 2
/**
 * Returns the body of the response, or a number to fail with that status.
 */
let answer: (path: string, page: number) => unknown

beforeEach(() => {
  plants.clear()
  ownPlants.clear()
  posts.clear()
  currentUser.profile = { pri_user_id: me, is_shop: false, cnt_posts: 0 }
  vi.stubGlobal('fetch', async (address: string) => {
    const { pathname, searchParams } = new URL(address)
    // The path comes without its leading slash. A request without a page gives 0, as Number(null)
    // does.
    const result = await answer(pathname.slice(1), Number(searchParams.get('page')))
    return typeof result === 'number' ? Response.json({}, { status: result }) : Response.json(result)
  })
})

afterEach(() => {
  currentUser.clear()
  vi.unstubAllGlobals()
})

/**
 * The id is also the time of writing, so a higher id means a newer post; more can override any of
 * it.
 */
const post = (post_id: number, more = {}) =>
  communityPost({ post_id, created_at_unix: post_id, author: { pri_user_id: me }, ...more })
/**
 * A timeout comes after the promise callbacks already waiting, which lets the loads that start
 * sets off without awaiting run through.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))

test('a page of plants that fails comes with the next try: nothing twice, nothing skipped', async () => {
  const collection = [1, 2, 3, 4, 5].map(plant_id => ({ plant_id }))
  let isDown = false
  // Two plants to a page: page 1 is slice(0, 2), page 3 is slice(4, 6) and holds only plant 5.
  answer = (_, page) =>
    isDown
      ? 400
      : {
          pri_user_id: somebody,
          plants: collection.slice(page * 2 - 2, page * 2),
          current_page: page,
          total_pages: 3,
        }
  const { plants } = new CommunityUserProfileViewModel({ userId: somebody })
  await plants.more()
  isDown = true
  await plants.more()
  // The failure costs neither the plants already there nor the place in the list: the next call
  // asks for page 2 again.
  expect([plants.ids, plants.state]).toEqual([[1, 2], 'filled'])
  isDown = false
  await plants.more()
  await plants.more()
  expect([plants.ids, plants.isComplete]).toEqual([[1, 2, 3, 4, 5], true])
})

test('posts have a tab as long as there are any, and the last one takes it along', async () => {
  answer = path => (path.endsWith('posts') ? { items: [post(7)] } : { pri_user_id: me, cnt_posts: 1 })
  const model = new CommunityUserProfileViewModel()
  model.selectTab('posts')
  // The choice is remembered but not shown, because cnt_posts is 0 and the wall isn't filled yet.
  expect([model.tab, model.tabs]).toEqual(['plants', ['plants', 'ads']])
  model.start()
  await settled()
  // Now that the count is 1 the tab exists, and the earlier choice takes effect without another
  // tap.
  expect([model.tab, model.tabs]).toEqual(['posts', ['plants', 'posts', 'ads']])
  await model.wall.more()
  posts.remove(7)
  expect([model.tab, model.tabs]).toEqual(['plants', ['plants', 'ads']])
})

test('a new post comes first on the own wall and is shown, though the backend has yet to list it', async () => {
  answer = path => (path.endsWith('posts') ? { items: [post(7)] } : { pri_user_id: me, cnt_posts: 1 })
  const model = new CommunityUserProfileViewModel()
  await model.wall.more()
  // Published after the model was made, so start finds it as newer than the last one the model
  // knew.
  posts.publish(post(8))
  model.start()
  await settled()
  expect([model.tab, model.wall.ids]).toEqual(['posts', [8, 7]])
})

test('a wall knows when a pinned post, or one that was let go, belongs elsewhere', async () => {
  answer = () => ({ items: [post(2, { is_pinned: true }), post(9), post(8)] })
  const model = new CommunityUserProfileViewModel()
  await model.wall.more()
  expect(model.isWallMixed).toBe(false)
  // Post 2 now leads without a pin although 9 behind it is newer.
  posts.change(2, { is_pinned: false })
  expect(model.isWallMixed).toBe(true)
  // Post 2 still stands before the newer 9, and a pinned post behind the first place is enough by
  // itself.
  posts.keepPinned(post(8, { is_pinned: true }))
  expect(model.isWallMixed).toBe(true)
})

test('archived plants leave the own page as soon as they are hidden', async () => {
  answer = () => ({ pri_user_id: me, plants: [{ plant_id: 1 }, { plant_id: 2, is_active: false }] })
  const model = new CommunityUserProfileViewModel()
  await model.plants.more()
  expect(model.plants.ids).toEqual([1, 2])
  // Nothing is loaded again here: the ids follow the preference by themselves.
  currentUser.change({ privacy: { show_archived_plants: false } })
  expect(model.plants.ids).toEqual([1])
})
