/*
 * Drives the schedule editor in a browser from opening to closing, with a fetch that refuses the
 * first save and accepts the next. In between one schedule is deleted, one changed, one merely
 * looked at and one added, so the recorded bodies show what is sent.
 */
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { renderStack, says } from '../../tests/render.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import CareScheduleEditorScreen from './CareScheduleEditorScreen.tsx'

test('only changed schedules are saved, and a refused save keeps them', async () => {
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    sent.push(JSON.parse(body as string))
    // The body was pushed just before, so a length of 1 means the first request.
    return sent.length === 1 ? Response.json({}, { status: 400 }) : Response.json({ plant_id: 7 })
  })
  await renderStack()
  const often = { type: 'each', frequency: 45, howOften: 3 }
  const plant = { plant_id: 7, watering: often, spraying: often, fertilizer: often }
  const closed = open(CareScheduleEditorScreen, { plant, added: 'transfer' })

  const section = (name: string) => page.getByRole('region', { name })
  await section('Watering').getByRole('button', { name: 'Delete: Watering' }).click()
  await section('Misting').getByRole('button', { name: 'Every 45 days' }).click()
  await section('Misting').getByRole('option', { name: 'week' }).click()
  await expect.element(section('Misting').getByText('Every 45 weeks')).toBeVisible()
  // Looking at a schedule changes nothing.
  await section('Fertilizing').getByRole('button', { name: 'Every 45 days' }).click()
  await section('Repotting')
    .getByRole('button', { name: /^Last done/ })
    .click()
  const calendar = page.getByRole('dialog')
  // The pressed day is today. Clicking it puts the focus there, so the left arrow reaches
  // yesterday.
  await calendar.getByRole('button', { pressed: true }).click()
  await userEvent.keyboard('{ArrowLeft}{Enter}')
  await calendar.getByRole('button', { name: 'Done' }).click()
  await says('Something went wrong', page.getByRole('button', { name: 'Save' }).click())
  await page.getByRole('button', { name: 'Save' }).click()
  await closed

  const recent = expect.any(Number)
  // Hour -12 counts back from midnight, which makes it noon of yesterday.
  const changes = {
    watering: {},
    spraying: { type: 'each', frequency: 45, howOften: 4, recent },
    // Noon, so that a journey doesn't make another day of it.
    transfer: { type: 'each', frequency: 1, howOften: 3, recent: new Date().setHours(-12, 0, 0, 0) / 1000 },
  }
  // No fertilizer in either body, and the second equals the first.
  expect(sent).toEqual([changes, changes])
})
