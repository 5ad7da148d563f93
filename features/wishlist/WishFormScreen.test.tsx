/*
 * Runs the real form in a browser page against a faked fetch that keeps wishes by request key and
 * photos by their text. One test follows a wish through a lost answer, a retry and an upload with
 * one refused photo, then compares what the form hands back with what the backend holds.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { pickPhotos } from '../../platform/camera.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { renderStack, says } from '../../tests/render.tsx'
import WishFormScreen from './WishFormScreen.tsx'

vi.mock('../../platform/camera.ts', { spy: true })

/** What the backend has: the names of the wishes by the keys of their requests, and the photos. */
let wishes: Map<string, string>
let photos: string[]
let isAnswerLost: boolean

beforeEach(async () => {
  wishes = new Map()
  photos = []
  isAnswerLost = false
  vi.stubGlobal('fetch', answer)
  vi.mocked(pickPhotos).mockResolvedValue(
    ['a', 'b', 'c'].map(text => new Blob([text], { type: 'image/jpeg' })),
  )
  await renderStack()
})

async function answer(address: string, init: RequestInit) {
  const request = new Request(address, init)
  if (address.endsWith('/images')) {
    const text = await ((await request.formData()).get('photo') as File).text()
    // Photo b is the refused one, so of a, b and c the backend keeps two, with the ids 1 and 2.
    if (text === 'b') return Response.json({}, { status: 400 })
    photos.push(text)
    return Response.json({ image_id: photos.length, photo_url: `/${text}.jpg` })
  }
  const { name } = await request.json()
  const key = request.headers.get('Idempotency-Key')!
  // A known key passes although its name is taken, so a retry gets its wish; the same name under a
  // new key is a conflict.
  if (!wishes.has(key) && [...wishes.values()].includes(name)) return Response.json({}, { status: 409 })
  wishes.set(key, name)
  // Thrown after the wish was stored: the backend has it while the form sees a failure.
  if (isAnswerLost) throw new TypeError('connection lost')
  return Response.json({ wish_id: 7, name, images: [] })
}

const button = (name: string) => page.getByRole('button', { name, exact: true })

test('a wish whose answer was lost is made once, with the photos that could be sent', async () => {
  const written = open(WishFormScreen)
  await page.getByRole('textbox', { name: 'Name' }).fill('Hoya')
  await button('Add photo').click()
  await button('Choose from gallery').click()
  await expect.element(page.getByText('3/5')).toBeVisible()

  isAnswerLost = true
  await says('No connection. Please try again.', button('Add to wishlist').click())
  isAnswerLost = false
  // The added space touches the field between the tries, yet the stored name must stay Hoya, under
  // one key.
  await page.getByRole('textbox', { name: 'Name' }).fill('Hoya ')
  await says('Your wish is saved, but some photos couldn’t be added', button('Add to wishlist').click())

  expect((await written)?.images.map(image => image.photo_url)).toEqual(['/a.jpg', '/c.jpg'])
  expect([...wishes.values()]).toEqual(['Hoya'])
  expect(photos).toEqual(['a', 'c'])
})
