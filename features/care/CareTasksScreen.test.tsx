/*
 * Renders the calendar with one very long plant name and measures where its checkbox ends.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import CareTasksScreen from './CareTasksScreen.tsx'

test('however long a name is, the box beside it stays on the screen', async () => {
  // 96 letters without a space, so wrapping between words can't help.
  const tasks = [{ plant_id: 1, name: 'Monstera'.repeat(12), action: 'watering' }]
  vi.stubGlobal('fetch', async () => Response.json({ tasks }))
  await render(<CareTasksScreen />)
  const box = page.getByRole('checkbox')
  await expect.element(box).toBeVisible()
  expect(box.element().getBoundingClientRect().right).toBeLessThan(innerWidth)
})
