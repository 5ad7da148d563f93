/*
 * Drives the whole picker in a real browser: it drags the map, presses Select and compares the
 * returned point with the number of pixels dragged. The server fails each request, so the screen
 * shows coordinates instead of an address, and the recorded requests reveal when an address was
 * asked for.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { Point } from '../../model/place.ts'
import { renderStack } from '../../tests/render.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import LocationPickerScreen from './LocationPickerScreen.tsx'

beforeEach(async () => {
  await renderStack()
  // Vitest runs the returned function after each test, which brings the real fetch back.
  return () => vi.unstubAllGlobals()
})

/** At the zoom with which the map opens. */
const degreesPerPixel = 360 / (256 * 2 ** 17)

// Dragging 100 pixels to the left moves the centre 100 to the right. From 40 pixels short of 180
// degrees that ends 60 beyond, which must come back as -180 plus 60 pixels.
test.each([
  { name: 'on the equator', start: { lat: 0, lon: 0 }, lon: 100 * degreesPerPixel },
  {
    name: 'over the date line',
    start: { lat: 0, lon: 180 - 40 * degreesPerPixel },
    lon: -180 + 60 * degreesPerPixel,
  },
])('a map that is dragged $name gives the place under the pin, with or without an address', async given => {
  const asked: Point[] = []
  vi.stubGlobal('fetch', async (address: string) => {
    const { searchParams } = new URL(address)
    asked.push({ lat: Number(searchParams.get('lat')), lon: Number(searchParams.get('lon')) })
    return Response.json({}, { status: 500 })
  })
  const chosen = open(LocationPickerScreen, { start: given.start })
  await expect.element(page.getByText(coordinates(given.start))).toBeVisible()

  // A phone that is turned moves nothing.
  document.getElementById('app')!.style.width = '320px'
  dispatchEvent(new Event('resize'))
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(page.getByText(coordinates(given.start)).query()).not.toBeNull()

  await drag({ right: -100, down: -50 })
  // One request for the start and one after the drag; the moves in between add none.
  await expect.poll(() => asked).toHaveLength(2)
  await expect.element(page.getByText(coordinates(asked[1]!))).toBeVisible()
  await page.getByRole('button', { name: 'Select', exact: true }).click()
  const point = (await chosen)!
  // Nobody was asked while the map moved.
  expect(asked).toEqual([given.start, point])
  // The drag of 50 pixels upwards leads as far south, so adding them brings the latitude back to
  // 0. Near the equator a pixel spans the same degrees both ways.
  const pixelsOff = [point.lon - given.lon, point.lat + 50 * degreesPerPixel].map(
    degrees => Math.abs(degrees) / degreesPerPixel,
  )
  expect(Math.max(...pixelsOff)).toBeLessThan(1)
})

const coordinates = ({ lat, lon }: Point) => `${lat.toFixed(5)}, ${lon.toFixed(5)}`

async function drag({ right, down }: { right: number; down: number }) {
  // Leaflet listens to plain mouse events here. The drag starts at 200, 500 and covers the way in
  // three steps.
  const map = document.querySelector('.leaflet-container')!
  const send = (type: string, part: number) => {
    const [clientX, clientY] = [200 + right * part, 500 + down * part]
    map.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX, clientY }))
  }
  send('mousedown', 0)
  for (const part of [0.1, 0.5, 1]) send('mousemove', part)
  // A finger that rests before it leaves lets the map stand.
  await new Promise(resolve => setTimeout(resolve, 100))
  send('mouseup', 1)
}
