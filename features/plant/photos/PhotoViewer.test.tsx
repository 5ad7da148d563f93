import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { plants } from '../../../services/plants.ts'
import { doubleTap, drag, touch } from '../../../tests/fingers.ts'
import { render } from '../../../tests/render.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { Stack } from '../../../ui/navigation/Stack.tsx'
import PhotoViewer from './PhotoViewer.tsx'
import { PlantPhotoAlbumModel } from './PlantPhotoAlbumModel.ts'

const title = (text: string) => expect.element(page.getByRole('heading', { name: text })).toBeInTheDocument()
const shown = () => {
  const photo = page.getByRole('img', { name: 'Two' }).element().closest('.touch-none')!.firstElementChild!
  return new DOMMatrix(getComputedStyle(photo).transform)
}

let viewer: Promise<void>

beforeEach(async () => {
  const picture = (color: string) =>
    `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="90" height="120"><rect width="90" height="120" fill="${color}"/></svg>`)}`
  const photos = ['One', 'Two', 'Three'].map((description, index) => ({
    photo_id: index + 1,
    created_at_unix: 1_700_000_000 - index,
    photo_url: picture(['tomato', 'seagreen', 'gold'][index]!),
    description,
  }))
  plants.keep([{ plant_id: 1, photos }])
  await render(
    <Stack>
      <p>Plant</p>
    </Stack>,
  )
  viewer = open(PhotoViewer, { album: new PlantPhotoAlbumModel(1), index: 1 })
  await title('2 / 3')
  await expect.element(page.getByRole('img', { name: 'Two' })).toBeVisible()
  // Until then the page takes no touches.
  await document.activeViewTransition?.finished
})

test.each([
  [10, 400],
  [380, 400],
  [200, 90],
  [200, 740],
])(
  'a double tap at %i, %i keeps what lies there under the finger, and a second one shows all',
  async (x, y) => {
    await doubleTap([x, y])
    await expect.poll(() => shown().a).toBe(3)
    expect(shown().transformPoint({ x, y })).toMatchObject({ x, y })
    await doubleTap([x, y])
    await expect.poll(() => shown().isIdentity).toBe(true)
  },
)

test('a photo has its own shape, so that it lands on its tile', () => {
  const { width, height } = page.getByRole('img', { name: 'Two' }).element().getBoundingClientRect()
  expect(width / height).toBeCloseTo(90 / 120)
})

test('a finger moves a photo that is zoomed, up to its edges; a whole one it turns or closes', async () => {
  await doubleTap([60, 400])
  await expect.poll(() => shown().e).toBe(-120)
  await drag([100, 300], [300, 300])
  await expect.poll(() => shown().e).toBe(0)
  await drag([200, 200], [200, 500])
  await title('2 / 3')

  await doubleTap([200, 400])
  await expect.poll(() => shown().isIdentity).toBe(true)
  await drag([300, 300], [60, 300])
  await title('3 / 3')
  await userEvent.keyboard('{ArrowLeft}')
  await title('2 / 3')
  await drag([200, 200], [200, 500])
  await viewer
})

test('a tap right after a swipe counts', async () => {
  const more = page.getByRole('button', { name: 'More' })
  const { x, y } = more.element().getBoundingClientRect()
  await touch('touchStart', [300, 300])
  for (let step = 1; step <= 6; step++) await touch('touchMove', [300 - step * 40, 300])
  await touch('touchEnd')
  await touch('touchStart', [x + 20, y + 20])
  await touch('touchEnd')
  await expect.element(page.getByRole('button', { name: 'Set as main photo' })).toBeVisible()
})

test('the photo in view stays there when its date moves it, and the next one comes when it is gone', async () => {
  const { photos } = plants.get(1)!
  const [one, two, three] = photos!
  plants.change(1, { photos: [one!, { ...two, custom_date_unix: 1_800_000_000 }, three!] })
  await title('1 / 3')
  await expect.element(page.getByRole('img', { name: 'Two' })).toBeInViewport()
  plants.change(1, { photos: [one!, three!] })
  await title('1 / 2')
  await expect.element(page.getByRole('img', { name: 'One' })).toBeInViewport()
  plants.change(1, { photos: [] })
  await viewer
})

test('two fingers zoom up to four times, and what lies between them stays there', async () => {
  await touch('touchStart', [180, 400], [220, 400])
  for (let step = 1; step <= 4; step++)
    await touch('touchMove', [180 - step * 35, 400], [220 + step * 35, 400])
  await touch('touchEnd')
  await expect.poll(() => shown().a).toBe(4)
  expect(shown().transformPoint({ x: 200, y: 400 })).toMatchObject({ x: 200, y: 400 })
  await title('2 / 3')
})

test('photos that are no plant’s can be complained about, where the opener says what they belong to', async () => {
  const photos = [{ photo_url: '/fern.jpg' }]
  const more = page.getByRole('button', { name: 'More' })
  void open(PhotoViewer, { photos, index: 0, report: { type: 'post', id: 5 } })
  await more.click()
  await page.getByRole('button', { name: 'Report' }).click()
  await expect.element(page.getByRole('radio', { name: 'Scam or fraud' })).toBeVisible()
})
