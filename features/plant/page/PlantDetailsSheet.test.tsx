/*
 * Opens the sheet over a rendered stack, with another user's plant and a stubbed network, and
 * checks what it shows and what its promise resolves to. The setup before each test leaves the
 * sheet open and its promise in `opened`, which the tests on closing await.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { toUnixSeconds, unixToDateText } from '../../../model/dates.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { plants } from '../../../services/plants.ts'
import { renderStack } from '../../../tests/render.tsx'
import { open, routeStack } from '../../../ui/navigation/navigation.ts'
import PlantDetailsSheet from './PlantDetailsSheet.tsx'

/**
 * Negative hours count back from today's midnight: -9600 hours are 400 days. As 365 + 30 + 5 they
 * give the expected 1 year 1 month 5 days.
 */
const bought = toUnixSeconds(new Date(new Date().setHours(-400 * 24)))
/**
 * 28 characters eight times, less the last space, make 223. That is well over the 100 at which
 * notes fold elsewhere, so a missing "Show more" means something.
 */
const note = 'A cutting from the library. '.repeat(8).trim()
const fern = {
  plant_id: 7,
  name: 'Fern',
  public_note: note,
  price_purchase: 15,
  date_purchase: bought,
  date_boarding: 0,
  likes_count: 4,
  comments_count: 2,
}
let opened: Promise<string | undefined>
let likes: string[]

beforeEach(async () => {
  likes = []
  vi.stubGlobal('fetch', async (address: string, { method }: RequestInit) => {
    const path = new URL(address).pathname
    if (path === '/plants/7/same-growers-count') return Response.json({ same_growers_count: 3 })
    if (path === '/plants/7/similar')
      return Response.json({ items: [{ plant_id: 8, pri_user_id: 5, name: 'Boston fern' }] })
    // Whatever isn't one of the two reads above is recorded, so the exact comparison in the test
    // on likes also shows that nothing else was sent.
    likes.push(`${method} ${path}`)
    return Response.json({ likes_count: 5, is_liked: true })
  })
  plants.clear()
  // The user is 1 and the owner 2, which makes the plant another's.
  currentUser.profile = { pri_user_id: 1, is_shop: false }
  routeStack.setRoutes({
    '/plant': async () => ({ default: ({ plantId }: { plantId: number }) => <h1>Page of {plantId}</h1> }),
  })
  await renderStack()
  // Not awaited, because the promise settles when the sheet closes and the setup would hang.
  opened = open(PlantDetailsSheet, { plant: fern, ownerId: 2 })
})

afterEach(() => {
  currentUser.clear()
  vi.unstubAllGlobals()
})

const sheet = page.getByRole('dialog', { name: 'Fern' })
const button = (name: string | RegExp) => sheet.getByRole('button', { name })

test('a plant that was bought before 1970 is as old as it is', async () => {
  // -1e8 seconds lie about 3.2 years before 1970, so the age has two digits.
  void open(PlantDetailsSheet, { plant: { ...fern, name: 'Ivy', date_purchase: -1e8 }, ownerId: 2 })
  await expect.element(page.getByRole('dialog', { name: 'Ivy' }).getByText(/^\d\d years/)).toBeVisible()
})

test("another's plant is told whole, and can be liked", async () => {
  await expect.element(sheet.getByText(note)).toBeVisible()
  expect(sheet.getByText('Show more').elements()).toEqual([])
  // The price is a bare 15 since the currency of another's purchase isn't known, and the potting
  // date of 0 appears in neither list.
  expect([...document.querySelectorAll('dl')].map(facts => facts.textContent)).toEqual([
    'With you for1 year 1 month 5 days',
    `Purchase price15Purchase date${unixToDateText(bought)}`,
  ])
  await button('4 likes').click()
  await expect.element(button('5 likes')).toHaveAttribute('aria-pressed', 'true')
  expect(likes).toEqual(['POST /plants/7/like'])
  await button(/grow this plant/).click()
  await expect.element(page.getByText('People who grow this plant: 3')).toBeVisible()
})

test.each([
  ['Open plant page', 'page'],
  ['2 comments', 'comments'],
  ['Close', undefined],
])('%s closes it and says what is wanted next', async (name, result) => {
  await button(name).first().click()
  expect(await opened).toBe(result)
})

test('a similar plant takes its place', async () => {
  await button(/Boston fern/).click()
  expect(await opened).toBeUndefined()
  await expect.element(page.getByRole('heading', { name: 'Page of 8' })).toBeVisible()
  await expect.poll(() => sheet.elements()).toEqual([])
})
