/*
 * Tests how the albums of a plant are changed, from the section on its page through the picker to
 * the requests sent. A stubbed fetch stands in for the backend, records each change and can refuse
 * one of them. The tests compare the recorded requests with the albums that the page shows
 * afterwards.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { currentUser } from '../../../services/currentUser.ts'
import { plants } from '../../../services/plants.ts'
import { renderStack, says } from '../../../tests/render.tsx'
import { routeStack } from '../../../ui/navigation/navigation.ts'
import { albums } from '../../../services/albums.ts'
import { PlantAlbums } from './PlantAlbums.tsx'
import { PlantModel } from './PlantModel.ts'

let changes: string[]
/**
 * The one change to be refused, written as it is recorded, such as "DELETE 1".
 */
let refused: string | undefined

beforeEach(async () => {
  changes = []
  refused = undefined
  const items = ['Kitchen', 'Rare', 'Gifts'].map((name, index) => ({ album_id: index + 1, name }))
  vi.stubGlobal('fetch', async (address: string, { method, body }: RequestInit) => {
    if (method === 'GET') return Response.json({ items, total_count: items.length })
    // A DELETE to an address with albums/1 becomes "DELETE 1"; a POST without an album number
    // becomes "POST album".
    const change = `${method} ${/albums\/(\d)/.exec(address)?.[1] ?? 'album'}`
    // Recorded before the refusal, so failed attempts appear in the list too.
    changes.push(change)
    if (change === refused) return Response.json({}, { status: 400 })
    if (change !== 'POST album') return Response.json({ added_count: 1, ignored_count: 0, removed_count: 1 })
    // The new album joins the list, so that the next GET returns it as well.
    items.push({ album_id: 4, name: JSON.parse(body as string).name })
    return Response.json(items.at(-1))
  })
  // The store outlives a single test, so the plant starts again in Kitchen and Rare, albums 1 and
  // 2.
  plants.clear()
  plants.keep([{ plant_id: 7, album_ids: [1, 2] }])
  routeStack.setRoutes({
    '/albumPicker': () => import('../../collection/albums/AlbumPickerSheet.tsx'),
    '/albumName': () => import('../../collection/albums/AlbumNameSheet.tsx'),
  })
  await albums.refresh()
  currentUser.profile = { pri_user_id: 1, is_shop: false }
  const model = new PlantModel({ plantId: 7 })
  await renderStack(<PlantAlbums model={model} />)
})

const button = (name: string | RegExp) => page.getByRole('button', { name })
/**
 * Reads the names from the labels of the remove buttons: "Remove from album: Rare" gives "Rare".
 */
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
  // Pressed twice, Rare ends up as it began, and no request for album 2 may follow.
  await box(/Rare/).click()
  await box(/Rare/).click()
  await says(notice, button('Save').click())
  // Additions go first. In the second case the refused removal leaves Kitchen in place, while
  // Gifts is added all the same.
  expect(changes).toEqual(['POST 3', 'DELETE 1'])
  await expect.poll(held).toEqual(then)
})

test('a new album is tried again under the same name, and gets the plant with what else was chosen', async () => {
  refused = 'POST album'
  await button('Manage').click()
  await page.getByRole('checkbox', { name: /Gifts/ }).click()
  await button('Create album').click()
  const naming = page.getByRole('dialog', { name: 'Create album' })
  const name = naming.getByRole('textbox')
  await name.fill('Window')
  await says('Something went wrong', naming.getByRole('button', { name: 'Create album' }).click())
  refused = undefined
  await expect.element(name).toHaveValue('Window')
  await naming.getByRole('button', { name: 'Create album' }).click()
  await expect.element(page.getByRole('checkbox', { name: /Window/ })).toBeChecked()
  await button('Save').click()
  await expect.poll(held).toEqual(['Kitchen', 'Rare', 'Gifts', 'Window'])
  // The first creation was refused and the second went through. The plant itself is sent only on
  // saving, to album 3 and then to the new album 4.
  expect(changes).toEqual(['POST album', 'POST album', 'POST 3', 'POST 4'])
})
