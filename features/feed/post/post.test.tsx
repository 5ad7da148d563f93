/*
 * Drives the menu, carousel, header and card of a post in a browser page through vitest, with the
 * network replaced by a stub. Before each test the user becomes number 1, the post store is
 * emptied and the stub is set to succeed. The tests then render a component or open a menu, act as
 * a user would, and poll the page or the stores until the outcome appears. Requests end up in a
 * shared list, so a test can also tell what was not sent.
 */
import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { marketAd } from '../../../model/market.ts'
import { communityPost, type PostImage } from '../../../model/post.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { plants } from '../../../services/plants.ts'
import { posts } from '../../../services/posts.ts'
import { touch } from '../../../tests/fingers.ts'
import { render, renderStack, says } from '../../../tests/render.tsx'
import { ads } from '../../market/ads.ts'
import { PostCard } from './PostCard.tsx'
import { PostHeader } from './PostHeader.tsx'
import { openPostActionsMenu } from './postMenu.ts'
import { keepTile, PostPhotoCarousel } from './PostPhotoCarousel.tsx'

/**
 * The signed-in user. A post is his own when its author carries this number.
 */
const me = 1
/**
 * The id follows from the author: the user's own post is 10, that of user 2 is 20. What is in
 * `more` is spread last and so wins over these defaults.
 */
const postOf = (userId: number, more = {}) =>
  communityPost({ post_id: userId * 10, text_content: 'Look', author: { pri_user_id: userId }, ...more })
/**
 * Read by the stub at each request, so a test can let the server fail from a certain step on.
 */
let isDown: boolean
let calls: string[]

beforeEach(() => {
  currentUser.profile = { pri_user_id: me, is_shop: false }
  posts.clear()
  isDown = false
  calls = []
  // Whatever the address, a success answers with the user's post 10 as pinned, and a failure is a
  // 400 with an empty body. A call is noted as method and path without the leading slash, such as
  // "POST posts/10/pin"; host and query are left out.
  vi.stubGlobal('fetch', async (address: string, { method = 'GET' }: RequestInit = {}) => {
    calls.push(`${method} ${new URL(address).pathname.slice(1)}`)
    return isDown ? Response.json({}, { status: 400 }) : Response.json({ ...postOf(me), is_pinned: true })
  })
})

afterEach(() => {
  // The user and the stubbed globals outlive a test unless they are put back here.
  currentUser.clear()
  vi.unstubAllGlobals()
})

const showStack = () => renderStack()
/**
 * Names have to match exactly, since a looser match would find "Delete post" for "Delete" and
 * "Unpin post" for "Pin post".
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })

test.each([
  ["another's", postOf(2), {}, ['Copy text', 'Create image', 'Copy link', 'Report post']],
  [
    "another's, of blanks",
    postOf(2, { text_content: ' \n' }),
    {},
    ['Create image', 'Copy link', 'Report post'],
  ],
  [
    'his own in a feed',
    postOf(me),
    {},
    ['Edit post', 'Copy text', 'Create image', 'Copy link', 'Delete post'],
  ],
  [
    'his own on his wall',
    postOf(me),
    { canPin: true },
    ['Edit post', 'Pin post', 'Copy text', 'Create image', 'Copy link', 'Delete post'],
  ],
  [
    'his own that is pinned',
    postOf(me, { is_pinned: true }),
    { canPin: true },
    ['Edit post', 'Unpin post', 'Copy text', 'Create image', 'Copy link', 'Delete post'],
  ],
])('what the user can do with a post that is %s', async (_, post, options, entries) => {
  await showStack()
  // Not awaited, because the sheet has to be looked at while it is open.
  void openPostActionsMenu(post, options)
  const shown = page.getByRole('dialog').getByRole('button')
  // The order counts as well. "Cancel" comes from the sheet itself, not from the entries of the
  // menu.
  await expect.poll(() => shown.elements().map(entry => entry.textContent)).toEqual([...entries, 'Cancel'])
})

test('a post takes the pin from another one only when the user agrees', async () => {
  // Same author but another id, so this is the post that would lose its pin.
  const pinned = postOf(me, { post_id: 11, is_pinned: true })
  posts.keep([pinned, postOf(me)])
  await showStack()
  // The first round declines and the second agrees. Both start from an unpinned copy of post 10,
  // so the entry reads "Pin post" each time.
  for (const answer of ['Cancel', 'Replace']) {
    void openPostActionsMenu(postOf(me), { canPin: true })
    await button('Pin post').click()
    await button(answer).click()
  }
  // The new pin comes from the answer of the stub; post 11 has to lose its own in the store.
  await expect.poll(() => [10, 11].map(id => posts.get(id)?.is_pinned)).toEqual([true, false])
  // One request for two rounds shows that "Cancel" sent nothing.
  expect(calls).toEqual(['POST posts/10/pin'])
})

test('a post that can not be deleted stays, and the user hears of it', async () => {
  posts.keep([postOf(me)])
  await showStack()
  // Set before the deletion is confirmed, so that its request is answered with 400.
  isDown = true
  void openPostActionsMenu(postOf(me))
  await button('Delete post').click()
  // The second "Delete" is the button of the question, after the entry of the menu has been
  // pressed.
  await says('Something went wrong', button('Delete').click())
  expect(posts.get(10)).toBeDefined()
})

/** The strip in a frame 390 wide and 844 high: photos are up to 281 high and 360 wide. */
test.each([
  ['one upright photo', [[3, 4]], [[211, 281]]],
  ['one wide photo', [[2, 1]], [[360, 180]]],
  [
    'three wide ones, as high as the highest',
    [
      [2, 1],
      [3, 1],
      [16, 9],
    ],
    [
      [360, 203],
      [360, 203],
      [360, 203],
    ],
  ],
  [
    'an upright one among wide ones',
    [
      [2, 1],
      [3, 4],
    ],
    [
      [360, 281],
      [211, 281],
    ],
  ],
  [
    'photos of unknown size',
    [
      [0, 0],
      [2, 1],
    ],
    [
      [281, 281],
      [360, 281],
    ],
  ],
])('%s', async (_, photos, sizes) => {
  // The index serves as id, which keeps the photos apart. In the expected sizes one height holds
  // for the whole strip: 2:1 and 3:1 alone would be 180 and 120 high at a width of 360, but 16:9
  // needs 202.5, so all three get 203. An upright 3:4 is 281 × 3/4 = 211 wide, and a photo without
  // a size counts as a square.
  await render(
    <PostPhotoCarousel photos={photos.map(([width, height], image_id) => ({ image_id, width, height }))} />,
  )
  const frames = page.getByRole('listitem').elements()
  const shown = frames.map(frame => frame.getBoundingClientRect())
  // Layout gives fractions such as 210.75, hence the rounding.
  expect(shown.map(({ width, height }) => [Math.round(width), Math.round(height)])).toEqual(sizes)
})

test.each<[string, PostImage | Blob]>([
  ['picked', new Blob(['photo'])],
  ['published', { image_id: 1, photo_url: '/1.jpeg', width: 3, height: 4 }],
])('a photo that was edited stays where it can land: %s', async (_, photo) => {
  const edited = new Blob(['edited'])
  const Form = () => {
    const [photos, setPhotos] = useState([photo])
    const edit = () => {
      // Tells the carousel that the edited photo takes the tile of the old one. This comes before
      // the state changes, so it is known when the new photo is rendered.
      keepTile(photo, edited)
      setPhotos([edited])
    }
    return <PostPhotoCarousel photos={photos} onPress={edit} />
  }
  await render(<Form />)
  const tile = page.getByRole('button', { name: 'Photo 1' })
  const before = tile.element()
  // Reads from the element that was there first. Had the tile been replaced, this one would keep
  // its old picture and the poll would fail.
  const address = () => before.querySelector('img')?.src
  const first = address()
  await tile.click()
  await expect.poll(address).not.toBe(first)
  // Identity, not likeness: the very same DOM element has to be on the page.
  expect(tile.element()).toBe(before)
})

test.each([
  [0.64, 'together'],
  [0.66, 'apart'],
])('two fingers that let go at %d leave the photos %s', async (spread, end) => {
  await render(<PostPhotoCarousel photos={[1, 2, 3].map(image_id => ({ image_id, width: 3, height: 4 }))} />)
  // The space between the first two photos, negative where they overlap. It is 16 × spread − 10,
  // so 6 when apart and −10 when together.
  const gap = () => {
    const [first, second] = page.getByRole('listitem').elements()
    return Math.round(second!.getBoundingClientRect().left - first!.getBoundingClientRect().right)
  }
  const distance = 200
  // One finger alone starts no pinch; the second one, 200 away, sets the distance that later moves
  // are measured against.
  await touch('touchStart', [50, 100])
  await touch('touchStart', [50, 100], [50 + distance, 100])
  await touch('touchMove', [50, 100], [50 + distance * (1 - 0.02), 100])
  // Turns the wanted spread into a finger distance, the reverse of what the pinch does with its
  // factor 2.8. For 0.64 that is 200 × (1 − 0.36 / 2.8), about 174. The small step before does not
  // add up, since growth is counted from the start.
  await touch('touchMove', [50, 100], [50 + distance * (1 - (1 - spread) / 2.8), 100])
  await expect.poll(gap).toBe(Math.round(16 * spread - 10))
  await touch('touchEnd')
  // The threshold is 0.65, so 0.64 falls to 0 and 0.66 rises to 1.
  await expect.poll(gap).toBe(end === 'apart' ? 6 : -10)
})

test('a new name of the user stands over the posts that were read before', async () => {
  // The author given here keeps the name "Mira", so "Flora" can only come from the current user.
  await render(<PostHeader author={{ pri_user_id: me, username: 'Mira' }}>{null}</PostHeader>)
  currentUser.update({ ...currentUser.profile, username: 'Flora' })
  await expect.element(page.getByText('Flora')).toBeVisible()
})

test('what hangs on a post is as the user has left it', async () => {
  const ad = marketAd({ ad_id: 5, title: 'Aloe', price: '3' })
  const post = postOf(me, { attached_plants: [{ plant_id: 7, name: 'Fern' }], attached_market_ad: ad })
  await render(<PostCard post={post} />)
  const attached = () => page.getByRole('article').element().textContent
  // The post itself is left as it is. Only the stores learn of the new price and name, and the
  // card has to follow them.
  ads.keep([{ ...ad, price: '4' }])
  plants.keep([{ plant_id: 7, name: 'Boston fern' }])
  await expect.poll(attached).toMatch(/Boston fern.*Aloe4/)
  ads.remove(5)
  plants.remove(7)
  // Ignores case, so falling back to the "Fern" stored in the post would fail too.
  await expect.poll(attached).not.toMatch(/fern|Aloe/i)
})
