/*
 * Tests that ticking a care task twice in quick succession sends it once, and that a refusal
 * undoes the tick. The stubbed fetch holds its answer back until the test releases it, so the
 * state in between can be checked. Both cases share the same steps and differ in the response and
 * what should be left to do.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { currentUser } from '../../../services/currentUser.ts'
import { plants } from '../../../services/plants.ts'
import { render } from '../../../tests/render.tsx'
import { Notices } from '../../../ui/alerts/notice.tsx'
import { todayTasks } from '../../care/careTasks.ts'
import { PlantCare } from './PlantCare.tsx'
import { PlantModel } from './PlantModel.ts'

/**
 * The time is in Unix seconds and lies in 2023, far longer ago than a day.
 */
const daily = { type: 'each', frequency: 1, howOften: 3, recent: 1_700_000_000 }
const fern = { plant_id: 7, watering: daily, spraying: daily }
const tasks = [
  { plant_id: 7, action: 'spraying' },
  { plant_id: 7, action: 'watering' },
]
let answer: PromiseWithResolvers<Response>
let sent: unknown[]

beforeEach(async () => {
  sent = []
  // A promise settles only once, so each test needs a new one.
  answer = Promise.withResolvers()
  vi.stubGlobal('fetch', async (_: string, { method, body }: RequestInit) => {
    if (method === 'GET') return Response.json({ tasks })
    sent.push(JSON.parse(body as string))
    return answer.promise
  })
  plants.clear()
  plants.keep([fern])
  await todayTasks.refresh()
  currentUser.profile = { pri_user_id: 1, is_shop: false }
  const model = new PlantModel({ plantId: 7 })
  await render(
    <>
      <PlantCare model={model} />
      <Notices />
    </>,
  )
})

const box = (name: string) => page.getByRole('checkbox', { name })
const due = () => todayTasks.items.map(task => task.action)

test.each([
  {
    outcome: 'is recorded once',
    // The backend's answer carries the present time in seconds, hence the division by 1000.
    response: () => Response.json({ ...fern, watering: { ...daily, recent: Math.floor(Date.now() / 1000) } }),
    notice: 'Watered',
    isDone: true,
    left: ['spraying'],
  },
  {
    outcome: 'is taken back when it was refused',
    response: () => Response.json({}, { status: 400 }),
    notice: 'Something went wrong',
    isDone: false,
    left: ['watering', 'spraying'],
  },
])('care that is ticked twice $outcome', async ({ response, notice, isDone, left }) => {
  // The tick must show before any answer has come. The second click falls into that wait, and only
  // then is the response released.
  await box('Watering').click()
  await expect.element(box('Watering')).toBeChecked()
  await box('Watering').click()
  answer.resolve(response())
  await expect.element(page.getByText(notice)).toBeVisible()
  // Two clicks, but a single request.
  expect(sent).toEqual([{ action_type: 'watering' }])
  await expect.poll(() => box('Watering').element().ariaChecked).toBe(String(isDone))
  // The other task must stay unticked, whether the first was recorded or refused.
  await expect.element(box('Misting')).not.toBeChecked()
  await expect.poll(due).toEqual(left)
})
