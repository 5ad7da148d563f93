/*
 * Checks the way of a photo from shrinking through a single upload to a series of them. The
 * encoder and fetch are replaced, so sizes and answers are set by the tests, while keys, form data
 * and remembered images come from the code itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { adImage } from '../model/market.ts'
import { imageSource } from './images.ts'
import type { ApiResult } from './network/call.ts'
import { loadPhotoBytes, uploadPhoto, uploadPhotos } from './uploads.ts'

/** Each step of quality halves a picture. */
const encoded = vi.hoisted(() => [] as number[])
// The size is the original divided by two for each encoding so far, and plain text gives
// undefined, as a picture that can't be read. The list of qualities is hoisted because this
// factory is lifted above the imports.
vi.mock('../platform/jpeg.ts', () => ({
  toJpeg: async (picture: Blob, { quality }: { quality: number }) => {
    if (picture.type === 'text/plain') return undefined
    encoded.push(quality)
    return Object.defineProperty(new Blob([], { type: 'image/jpeg' }), 'size', {
      value: picture.size / 2 ** encoded.length,
    })
  },
}))

const kilobyte = 1024
/**
 * Only claims its size: the content stays the five letters 'photo', so a huge one costs no memory
 * and the text can be compared after the upload.
 */
const photo = (kilobytes: number, type = 'image/jpeg') =>
  Object.defineProperty(new Blob(['photo'], { type }), 'size', { value: kilobytes * kilobyte })

beforeEach(() => {
  encoded.length = 0
})

// 6000 KB goes to 3000, 1500 and 750, which fits under 800, so quality 65 is the last. 100000 KB
// is halved six times down to 35 and goes out at 1562.5. A PNG is encoded once even though it is
// small enough.
test.each([
  ['one that fits goes out as it is', photo(800), [], 800],
  ['a large one is encoded until it fits', photo(6000), [85, 75, 65], 750],
  ['a huge one stops at the last quality', photo(100_000), [85, 75, 65, 55, 45, 35], 1562.5],
  ['other kinds become a JPEG', photo(100, 'image/png'), [85], 50],
  ['what is no picture stays what it is', photo(900, 'text/plain'), [], 900],
])('%s', async (_, picture, qualities, kilobytes) => {
  const ready = await loadPhotoBytes(picture)
  expect(encoded).toEqual(qualities)
  expect(ready.size / kilobyte).toBe(kilobytes)
})

test('a photo that is sent again is known by its key, and shows without a download', async () => {
  const sent: Request[] = []
  const replies = [Response.error(), Response.json({ photo: { image_id: 1, photo_url: '/a.jpg' } })]
  vi.stubGlobal('fetch', async (address: string, options: RequestInit) => {
    sent.push(new Request(new URL(address, 'http://test'), options))
    // The first attempt throws as a lost connection does, the second gets the record.
    const reply = replies.shift()!
    if (reply.type === 'error') throw new TypeError('connection lost')
    return reply
  })
  const picture = photo(10)
  const send = () => uploadPhoto('postPhotoAd', picture, { path: 'market/1/photos', read: adImage })
  expect(await send()).toMatchObject({ status: 'noConnection' })
  expect(await send()).toMatchObject({ status: 'success', data: { image_id: 1 } })
  // The key hangs on the Blob object, so sending the same object again repeats it.
  const [first, second] = sent.map(request => request.headers.get('Idempotency-Key'))
  expect(first).toBe(second)
  expect(await ((await sent[1]!.formData()).get('photo') as File).text()).toBe('photo')
  expect(imageSource('/a.jpg')).toMatch(/^blob:/)
  vi.unstubAllGlobals()
})

// The numbers are positions in the list: what arrived, what is returned as missing, and whose turn
// was announced. A photo that is held back is missing without having had a turn, as the third one
// when two in a row got no answer.
test.each<[string, ApiResult<number>['status'][], sent: number[], missing: number[], turns: number[], true?]>(
  [
    ['all arrive', ['success', 'success', 'success'], [0, 1, 2], [], [0, 1, 2]],
    ['one fails, the others go on', ['success', 'error', 'success'], [0, 2], [1], [0, 1, 2]],
    ['in order, one that fails holds them up', ['success', 'error'], [0], [1, 2], [0, 1], true],
    ['no more room', ['success', 'maxPhotosReached'], [0], [1, 2], [0, 1]],
    ['no connection', ['error', 'error'], [], [0, 1, 2], [0, 1]],
  ],
)('several photos: %s', async (_, answers, sent, missing, turns, inOrder) => {
  const photos = [photo(1), photo(2), photo(3)]
  const left = [...photos]
  const heard: number[] = []
  const send = async (picture: Blob, index: number) => {
    const status = answers[index]!
    // A failure carries no code here and so counts as unanswered.
    if (status !== 'success') return { status }
    // Shortens the caller's list in the middle of the run. Without the copy that uploadPhotos
    // walks over, the photo after each success would be skipped.
    left.splice(left.indexOf(picture), 1)
    return { status, data: index, code: 200 }
  }
  const result = await uploadPhotos(left, send, { inOrder, onTurn: index => heard.push(index) })
  expect(result.sent).toEqual(sent)
  expect(result.missing).toEqual(missing.map(index => photos[index]))
  expect(heard).toEqual(turns)
})
