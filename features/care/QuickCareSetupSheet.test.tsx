/*
 * Runs the whole quick care sheet in a browser against a stubbed fetch, so that model, sheet and
 * alert are tested together. The first test drives one selection through total refusal, partial
 * success and a repeat; the second follows the way out of an empty collection.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { renderStack, says } from '../../tests/render.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { QuickCareSetupSheet } from './QuickCareSetupSheet.tsx'

test('names the plants that were not changed, and tries again with them alone', async () => {
  const plants = ['Fern', 'Ficus', 'Palm'].map((name, index) => ({ plant_id: index + 1, name }))
  const tried: string[] = []
  vi.stubGlobal('fetch', async (address: string, { method }: RequestInit) => {
    if (method !== 'PATCH') return Response.json({ plants, total_plants: 3, total_pages: 1 })
    const id = new URL(address).pathname.split('/').at(-1)!
    // The length after this push decides the answer: calls 1 to 3 are refused, then plant 2 once
    // more at call 5, and call 7 succeeds.
    tried.push(id)
    // First all of them, then one.
    const isRefused = tried.length <= 3 || (id === '2' && tried.length <= 6)
    return Response.json({ plant_id: Number(id) }, { status: isRefused ? 400 : 200 })
  })
  await renderStack()
  const closed = open(QuickCareSetupSheet)
  await page.getByRole('button', { name: 'Set a schedule' }).click()
  const apply = page.getByRole('button', { name: 'Apply to selected plants' })
  await says('Something went wrong', apply.click())
  await apply.click()
  const alert = page.getByRole('alertdialog', { name: 'Plants updated: 2/3' })
  await expect.element(alert.getByRole('listitem')).toHaveTextContent('Ficus')
  await says('Plants updated: 1', alert.getByRole('button', { name: 'Try again' }).click())
  await closed
  // The last lone '2' proves that the plants already changed were left out of the repeat.
  expect(tried).toEqual(['1', '2', '3', '1', '2', '3', '2'])
})

test('without any plants it leads to the first one', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ plants: [], total_plants: 0, total_pages: 1 }))
  await renderStack()
  const closed = open(QuickCareSetupSheet)
  await page.getByRole('button', { name: 'Add plant' }).click()
  await closed
})
