import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { build } from '../../../services/build.ts'
import { plants } from '../../../services/plants.ts'
import { render } from '../../../tests/render.tsx'
import { Notices } from '../../../ui/alerts/notice.tsx'
import { routeStack } from '../../../ui/navigation/navigation.ts'
import { Stack } from '../../../ui/navigation/Stack.tsx'
import { PlantAlbums } from './PlantAlbums.tsx'
import type { PlantModel } from './PlantModel.ts'

let changes: string[]
let refused: string | undefined

beforeEach(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  build.globalApiBaseUrl = build.regionalApiBaseUrl = 'https://one.test/'
  changes = []
  refused = undefined
  vi.stubGlobal('fetch', async (address: string, { method }: RequestInit) => {
    if (method === 'GET') {
      const items = ['Kitchen', 'Rare', 'Gifts'].map((name, index) => ({ album_id: index + 1, name }))
      return Response.json({ items, total_count: items.length })
    }
    const change = `${method} ${/albums\/(\d)/.exec(address)![1]}`
    changes.push(change)
    if (change === refused) return Response.json({}, { status: 400 })
    return Response.json({ added_count: 1, ignored_count: 0, removed_count: 1 })
  })
  plants.clear()
  plants.keep([{ plant_id: 7, album_ids: [1, 2] }])
  routeStack.setRoutes({ '/albumPicker': () => import('../../collection/albums/AlbumPickerSheet.tsx') })
  const model = { plantId: 7, isOwnPlant: true, plant: plants.get(7) } as PlantModel
  await render(
    <>
      <Stack>
        <PlantAlbums model={model} />
      </Stack>
      <Notices />
    </>,
  )
})

afterEach(() => void vi.unstubAllGlobals())

const button = (name: string | RegExp) => page.getByRole('button', { name })
const held = () =>
  button(/^Remove from album/)
    .elements()
    .map(one => one.ariaLabel!.split(': ')[1])

test.each([
  ['all of it', undefined, ['Rare', 'Gifts'], 'Added: 1. Already in the album: 0.'],
  ['a part of it', 'DELETE 1', ['Kitchen', 'Rare', 'Gifts'], 'Something went wrong'],
])('changing the albums of a plant: %s succeeds', async (_, refusal, then, notice) => {
  refused = refusal
  await expect.poll(held).toEqual(['Kitchen', 'Rare'])
  await button('Manage').click()
  const box = (name: RegExp) => page.getByRole('checkbox', { name })
  await expect.element(box(/Kitchen/)).toBeChecked()
  await box(/Kitchen/).click()
  await box(/Gifts/).click()
  await box(/Rare/).click()
  await box(/Rare/).click()
  await button('Save').click()
  await expect.element(page.getByText(notice)).toBeVisible()
  expect(changes).toEqual(['POST 3', 'DELETE 1'])
  await expect.poll(held).toEqual(then)
})
