/*
 * Runs the share cards through the real drawing in a browser and judges them by the pixels that
 * come out. One set of made-up plants, an ad, a post and a user feeds the cards, and a stubbed
 * `fetch` answers with the same plants and ad. A card is built, drawn to a picture and decoded
 * again, and from the pixels come its size, its QR code or the cut of a name. The last tests go
 * through the navigation stack instead, to choose plants and to see what a failed picture leaves
 * behind.
 */
import jsQR from 'jsqr'
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { MarketAd, MarketSeller } from '../../../model/market.ts'
import type { KeptPlant } from '../../../model/plant.ts'
import type { CommunityPost } from '../../../model/post.ts'
import type { UserProfile } from '../../../model/user.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { render, renderStack, says } from '../../../tests/render.tsx'
import { open, routeStack } from '../../../ui/navigation/navigation.ts'
import { adCard } from './AdShareCard.tsx'
import { drawPicture } from './drawPicture.tsx'
import { plantCard } from './PlantShareCard.tsx'
import { postCard } from './PostShareCard.tsx'
import { collectionCard, shopCard } from './ProfileShareCards.tsx'
import { sharePlantImage, sharePostImage } from './shareImages.ts'

const photo = new URL('../../../assets/IconForPdf.png', import.meta.url).href
const photos = [{ photo_url: photo, photo_url_small: photo }]
/**
 * Twelve are more than the nine that may be chosen, and "Plant 3" (index 2) is the only one
 * without a photo, so the order in the picker can be told.
 */
const plants = Array.from({ length: 12 }, (_, index) => ({
  plant_id: index + 1,
  name: `Plant ${index + 1}`,
  photos: index === 2 ? [] : photos,
}))
/**
 * Several scripts and an emoji in one name, repeated until it can't fit on a line.
 */
const longName = 'กล้วยไม้ 龟背竹 Trầu bà 🌱 '.repeat(6)
const user = (rest: Partial<UserProfile> = {}) =>
  ({
    pri_user_id: 7,
    username: longName,
    is_shop: false,
    avatar_url: photo,
    plants,
    preferences: {},
    ...rest,
  }) as UserProfile & {
    pri_user_id: number
  }
const ad = { ad_id: 3, title: longName, price: '1500', currency: 'EUR', images: photos } as MarketAd
const post = {
  post_id: 4,
  text_content: longName,
  translations: {},
  attached_plants: plants,
  images: [...photos, ...photos],
}

beforeEach(() => {
  routeStack.setRoutes({ '/sharePlantPicker': () => import('./SharePlantPicker.tsx') })
  // Answers the two lists only; other addresses go on to the real `fetch`. A relative address is
  // resolved against the page, since `new URL` would throw on it alone.
  vi.stubGlobal('fetch', async (address: string | Request) => {
    const { pathname } = new URL(address instanceof Request ? address.url : address, location.href)
    if (pathname.endsWith('/plants'))
      return Response.json({ plants, total_plants: plants.length, total_pages: 1 })
    if (pathname.endsWith('/market/all')) return Response.json({ items: [ad], total_count: 31 })
    return realFetch(address)
  })
})
/**
 * Taken while the module loads, before `beforeEach` puts the stub in place. Read inside the stub,
 * `fetch` would be the stub itself and call itself without end.
 */
const realFetch = fetch

async function pixelsOf(picture: Blob) {
  const bitmap = await createImageBitmap(picture)
  const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!
  context.drawImage(bitmap, 0, 0)
  return context.getImageData(0, 0, bitmap.width, bitmap.height)
}

test.each([
  ['a plant', 360, () => plantCard(plants[0]!, user(), 'https://one.test/p/1')],
  ['an ad', 380, () => adCard(ad, { is_shop: true } as MarketSeller, 'https://one.test/m/3')],
  ['a post', 320, () => postCard(post as unknown as CommunityPost, 'https://one.test/post/4')],
  ['a collector', 280, () => collectionCard(user(), 'https://one.test/u/7')],
  ['a shop', 280, () => shopCard(user({ is_shop: true }), 'https://one.test/u/7')],
])('the picture of %s is as high as its names need, and its code can be read', async (_, least, make) => {
  await render(null)
  const { width, height, data } = await pixelsOf(await drawPicture(await make()))
  // The default width at the default scale: 390 * 3 = 1170. The least heights of the table are
  // also told before scaling, so 360 for a plant asks for 1080 pixels.
  expect(width).toBe(1170)
  expect(height).toBeGreaterThanOrEqual(least * 3)
  // The code lies in the lower right corner.
  const [left, top] = [width - 420, height - 420]
  // Four bytes for a pixel. The rows are copied one by one, because those of the picture are
  // longer: at a width of 1170 the corner begins at pixel 750 of its row.
  const corner = new Uint8ClampedArray(420 * 420 * 4)
  for (let row = 0; row < 420; row++)
    corner.set(
      data.subarray(((top + row) * width + left) * 4, ((top + row) * width + left + 420) * 4),
      row * 420 * 4,
    )
  // Without a readable code `jsQR` gives null, and the `undefined` that is left fails the match.
  expect(jsQR(corner, 420, 420)?.data).toMatch(/^https:\/\/one\.test\/(p|m|post|u)\/\d$/)
})

test('a name that is cut in a picture says so', async () => {
  const draw = async (name: string) => {
    const text = <p className="line-clamp-1 w-90 type-20">{name}</p>
    return (await pixelsOf(await drawPicture(text, { width: 100 }))).data
  }
  // Both names begin alike, and the second word is meant not to fit the 90 pixels. Were it cut
  // without a sign, the pictures would be equal, so one differing value is enough.
  const [whole, cut] = [await draw('Monstera'), await draw('Monstera deliciosa')]
  expect(cut.some((value, place) => value !== whole[place])).toBe(true)
})

test('the owner chooses up to nine plants, first of all those with a photo, and at least one', async () => {
  currentUser.update({ pri_user_id: 7 } as UserProfile)
  await renderStack()
  const chosen = open('/sharePlantPicker', { max: 9 })
  const tile = (number: number) => page.getByRole('button', { name: `Plant ${number}`, exact: true })
  await expect.element(page.getByText('Selected: 9/9')).toBeVisible()
  await expect.element(page.getByRole('button', { name: /^Plant/ }).last()).toHaveAccessibleName('Plant 3')
  // Nine are chosen already, and this is the one left out among them, so the tap must change
  // nothing.
  await tile(3).click()
  await expect.element(page.getByText('Selected: 9/9')).toBeVisible()
  for (const number of [2, 4, 5, 6, 7, 8, 9, 10]) await tile(number).click()
  // After eight taps only Plant 1 is left, and it must stay chosen.
  await tile(1).click()
  await expect.element(page.getByText('Selected: 1/9')).toBeVisible()
  await tile(10).click()
  await tile(1).click()
  await tile(2).click()
  await page.getByRole('button', { name: 'Continue' }).click()
  // In the order of choosing, not of the list: 10 joins 1, then 1 goes, then 2 comes.
  expect((await chosen)!.map(plant => plant.plant_id)).toEqual([10, 2])
})

test('a picture that can’t be drawn says so, leaves nothing open, and the next one works', async () => {
  await renderStack()
  await says(/^Couldn’t create the image/, sharePostImage({ post_id: 4 } as CommunityPost))
  await expect.element(page.getByRole('progressbar')).not.toBeInTheDocument()
  // Not awaited: the promise settles only once the preview is closed, and here it stays open.
  void sharePlantImage(plants[0] as KeptPlant, user())
  await expect.element(page.getByRole('button', { name: 'Save' })).toBeVisible()
})
