import type { CareTask, PlantAction } from '../model/care.ts'
import type { ServicesType } from '../model/plant.ts'
import { all, insert, run } from './database.ts'
import { startOfDay, startOfNextDay } from './days.ts'
import type { User } from './people.ts'
import { photoUrls } from './pictures.ts'
import { compareNames, ownCover } from './plants.ts'
import { nextCare, type Schedule } from './schedules.ts'

/** Notes that a plant got its care now, from which the next one counts. */
export function recordCare(plantId: number, kind: ServicesType, now: number): void {
  enterHistory(plantId, kind, now)
  run('UPDATE schedules SET recent = ? WHERE plant_id = ? AND kind = ?', now, plantId, kind)
}

export const enterHistory = (plantId: number, action: PlantAction, now: number, text?: string) =>
  insert('care_log', { plant_id: plantId, action, text, done_at: now })

/** Sets how often the plant gets a kind of care. Null ends it. */
export function changeSchedule(plantId: number, kind: ServicesType, schedule: Schedule | null): void {
  run('DELETE FROM schedules WHERE plant_id = ? AND kind = ?', plantId, kind)
  if (schedule) insert('schedules', { plant_id: plantId, kind, ...schedule })
}

/**
 * The next care of each plant and kind that is due on these days, by day and name. The days begin and end where the user
 * lives. What is overdue belongs to today.
 */
export function careTasks(user: User, from: number, to: number, now: number): CareTask[] {
  const timezone = user.preferences.app.timezone ?? undefined
  const start = startOfDay(from, timezone)
  const end = startOfNextDay(to, timezone)
  const due = all<Schedule & { plant_id: number; kind: ServicesType }>(
    'SELECT schedules.* FROM plants JOIN schedules ON plant_id = plants.id WHERE user_id = ? AND is_active',
    user.id,
  )
    .map(({ plant_id, kind, ...schedule }) => {
      const due_date = nextCare(schedule, timezone)
      return { plant_id, kind, due_date, moment: Math.max(due_date, now) }
    })
    .filter(({ moment }) => moment >= start && moment < end)
  const plants = new Map(
    all<{ id: number; name: string; variety: string | null; picture: string | null }>(
      `SELECT id, name, variety, ${ownCover} AS picture FROM plants WHERE id IN (SELECT value FROM json_each(?))`,
      JSON.stringify(due.map(({ plant_id }) => plant_id)),
    ).map(plant => [plant.id, plant]),
  )
  const today = startOfDay(now, timezone)
  return due
    .map(task => ({ ...task, plant: plants.get(task.plant_id)!, day: startOfDay(task.moment, timezone) }))
    .toSorted((a, b) => a.day - b.day || compareNames(a.plant.name, b.plant.name) || a.plant_id - b.plant_id)
    .map(({ plant_id, plant: { name, variety, picture }, kind, due_date }) => ({
      plant_id,
      name,
      variety: variety ?? undefined,
      action: kind,
      due_date,
      is_overdue: due_date < today,
      ...photoUrls(picture),
    }))
}
