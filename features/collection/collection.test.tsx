import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { renderStack, says } from '../../tests/render.tsx'
import { plants } from '../../services/plants.ts'
import { open } from '../../ui/navigation/navigation.ts'
import AttachPlantsPicker from './AttachPlantsPicker.tsx'

const collection = [
  { plant_id: 1, name: 'Monstera', variety: 'Albo' },
  { plant_id: 2, name: 'Agave', is_active: false },
  { plant_id: 3, name: 'hoya', photos: [{ photo_id: 1, photo_url_small: '/hoya.jpg' }] },
  { plant_id: 4, name: 'Ficus' },
]
let isDown: boolean

beforeEach(async () => {
  plants.clear()
  isDown = false
  vi.stubGlobal('fetch', async (address: string) => {
    const { searchParams } = new URL(address)
    const number = Number(searchParams.get('page'))
    if (isDown && number === 2) return Response.json({}, { status: 400 })
    const shown = collection.filter(
      plant => searchParams.get('filter_status') === 'all' || plant.is_active !== false,
    )
    return Response.json({
      plants: shown.slice(number * 2 - 2, number * 2),
      total_plants: shown.length,
      total_pages: 2,
    })
  })
  await renderStack()
})

const button = (name: string | RegExp) => page.getByRole('button', { name })
const rows = () =>
  page
    .getByRole('button')
    .elements()
    .filter(row => row.ariaPressed !== null)
    .map(row => row.textContent)

test('plants are chosen in order, up to the limit', async () => {
  const choice = open(AttachPlantsPicker, { max: 2 })
  await expect.poll(rows).toEqual(['Ficus', 'hoya', 'MonsteraAlbo', 'AgaveArchived'])
  await button(/Monstera/).click()
  await button(/hoya/).click()
  await expect.poll(rows).toEqual(['Ficus', 'hoya2', 'MonsteraAlbo1', 'AgaveArchived'])

  await says('You can attach up to 2 plants', button(/Ficus/).click())
  await expect.element(page.getByText('Selected: 2 of 2')).toBeVisible()
  await button(/Monstera/).click()
  await button(/Agave/).click()
  await expect.poll(rows).toEqual(['Ficus', 'hoya1', 'MonsteraAlbo', 'AgaveArchived2'])

  await button('Search').click()
  await page.getByRole('searchbox').fill('alb mon')
  await expect.poll(rows).toEqual(['MonsteraAlbo'])
  // What the search hides stays chosen.
  await button('Select').click()
  expect(await choice).toEqual([
    { plant_id: 3, name: 'hoya', photo_url_small: '/hoya.jpg' },
    { plant_id: 2, name: 'Agave', is_active: false },
  ])
})

test('what is attached stays chosen, and a part of the collection never passes for all of it', async () => {
  isDown = true
  const choice = open(AttachPlantsPicker, { max: 3, chosen: [4, 4, 9] })
  await expect.element(button('Try again')).toBeVisible()
  await expect.element(button('Select')).toBeDisabled()
  expect(rows()).toEqual([])
  isDown = false
  await button('Try again').click()
  await expect.poll(rows).toContain('Ficus1')
  await button('Select').click()
  expect(await choice).toEqual([{ plant_id: 4, name: 'Ficus' }, { plant_id: 9 }])
})
