/*
 * Runs the edit screen in a browser against a stubbed backend whose plant is newer than the one
 * kept on the device, and checks that a save touches only the edited fields.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { plants } from '../../../services/plants.ts'
import { renderStack } from '../../../tests/render.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import PlantEditScreen from './PlantEditScreen.tsx'

test('what another device has changed meanwhile outlives a save', async () => {
  const known = { plant_id: 7, name: 'Hoya', variety: 'Compacta', custom_identifier: 'A-1' }
  let stored = { ...known, custom_identifier: 'B-2', is_variegated: true }
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    // Merges as a PATCH does. If the screen sent the whole plant, the outdated "A-1" would replace
    // "B-2" here.
    stored = { ...stored, ...JSON.parse(body as string) }
    return Response.json(stored)
  })
  plants.keep([known])
  await renderStack()

  const saved = open(PlantEditScreen, { plantId: 7 })
  await page.getByRole('textbox', { name: 'Name' }).fill('Hoya carnosa')
  await page.getByRole('textbox', { name: 'Variety' }).fill('')
  await page.getByRole('button', { name: 'Save' }).click()
  expect(await saved).toBe(true)
  // The emptied variety has to arrive as null: JSON leaves out undefined, and "Compacta" would
  // stay.
  expect(stored).toEqual({
    plant_id: 7,
    name: 'Hoya carnosa',
    variety: null,
    custom_identifier: 'B-2',
    is_variegated: true,
  })
  vi.unstubAllGlobals()
})
