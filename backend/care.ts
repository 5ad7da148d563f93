import { startOfDay, startOfNextDay } from '../model/calendar.ts'
import type { CareTask, PlantAction } from '../model/care.ts'
import type { ServicesType } from '../model/plant.ts'
import { caredForAgain } from '../model/refusals.ts'
import { careState, nextCare, type Schedule } from '../model/schedules.ts'
import { Refusal } from './answers.ts'
import { all, insert, run } from './database.ts'
import { check } from './input.ts'
import type { User } from './people.ts'
import { photoUrls } from './pictures.ts'
import { compareNames, ownCover, scheduleColumns, type PlantSchedule } from './plants.ts'

/** Notes that a plant got its care now, from which the next one counts. By its request it can be taken back. */
export function recordCare(
  plantId: number,
  kind: ServicesType,
  now: number,
  request: string | null = null,
): void {
  run(
    `INSERT INTO care_log (plant_id, action, done_at, request, recent_before)
     VALUES (:plantId, :kind, :now, :request,
       (SELECT recent FROM schedules WHERE plant_id = :plantId AND kind = :kind))`,
    { plantId, kind, now, request },
  )
  run('UPDATE schedules SET recent = ? WHERE plant_id = ? AND kind = ?', now, plantId, kind)
}

/** Takes back all that one request of the user has recorded, or nothing of it. Gives the plants. */
export function takeCareBack(user: User, request: string): number[] {
  const entries = all<{ id: number; plant_id: number; is_latest: boolean }>(
    `SELECT id, plant_id, NOT EXISTS (
         SELECT 1 FROM care_log AS later
         WHERE later.plant_id = entry.plant_id AND later.action = entry.action AND later.id > entry.id
       ) AS is_latest
     FROM care_log AS entry
     WHERE request = ? AND plant_id IN (SELECT id FROM plants WHERE user_id = ?)`,
    request,
    user.id,
  )
  if (!entries.every(({ is_latest }) => is_latest)) throw new Refusal(409, caredForAgain)
  for (const { id } of entries) {
    // Unless the user has set another last day since.
    run(
      `UPDATE schedules SET recent = recent_before FROM care_log AS entry
       WHERE entry.id = ? AND recent_before IS NOT NULL
         AND (schedules.plant_id, kind, recent) = (entry.plant_id, action, done_at)`,
      id,
    )
    run('DELETE FROM care_log WHERE id = ?', id)
  }
  return entries.map(({ plant_id }) => plant_id)
}

export const enterHistory = (plantId: number, action: PlantAction, now: number, text?: string) =>
  insert('care_log', { plant_id: plantId, action, text, done_at: now })

/** Sets how often the plant gets a kind of care. Null ends it. */
export function changeSchedule(plantId: number, kind: ServicesType, schedule: Schedule | null): void {
  run('DELETE FROM schedules WHERE plant_id = ? AND kind = ?', plantId, kind)
  if (!schedule) return
  const { howOften: how_often, ...rest } = schedule
  insert('schedules', { plant_id: plantId, kind, how_often, ...rest })
}

/** Half a year of 2,000 plants that are watered every week. More would keep everybody else waiting. */
const mostRepeats = 52_000

/**
 * The care that is due on these days, by day and name: the next of each plant and kind, or with all that follow it. The
 * days begin and end where the user lives. What is overdue belongs to today.
 */
export function careTasks(
  user: User,
  from: number,
  to: number,
  now: number,
  { withRepeats = false } = {},
): CareTask[] {
  const timezone = user.preferences.app.timezone
  const start = startOfDay(from, timezone)
  const end = startOfNextDay(to, timezone)
  let repeats = 0
  const due = all<PlantSchedule>(
    `SELECT ${scheduleColumns} FROM plants JOIN schedules ON plant_id = plants.id WHERE user_id = ? AND is_active`,
    user.id,
  )
    .flatMap(schedule => {
      const due_date = nextCare(schedule, timezone)
      const care = [{ ...schedule, due_date, moment: Math.max(due_date, now) }]
      while (withRepeats && care.at(-1)!.moment < end) {
        const { moment: recent } = care.at(-1)!
        // Given several times a day, it stands there once.
        const next = Math.max(nextCare({ ...schedule, recent }, timezone), startOfNextDay(recent, timezone))
        care.push({ ...schedule, recent, due_date: next, moment: next })
        check(to, ++repeats <= mostRepeats, 'a shorter period')
      }
      return care
    })
    .filter(({ moment }) => moment >= start && moment < end)
  const plants = new Map(
    all<{ id: number; name: string; variety: string | null; picture: string | null }>(
      `SELECT id, name, variety, ${ownCover} AS picture FROM plants WHERE id IN (SELECT value FROM json_each(?))`,
      JSON.stringify(due.map(({ plant_id }) => plant_id)),
    ).map(plant => [plant.id, plant]),
  )
  return due
    .map(task => ({ ...task, plant: plants.get(task.plant_id)!, day: startOfDay(task.moment, timezone) }))
    .toSorted((a, b) => a.day - b.day || compareNames(a.plant.name, b.plant.name) || a.plant_id - b.plant_id)
    .map(({ plant: { name, variety, picture }, ...task }) => ({
      plant_id: task.plant_id,
      name,
      variety: variety ?? undefined,
      action: task.kind,
      due_date: task.due_date,
      is_overdue: careState(task, now, timezone) === 'overdue',
      ...photoUrls(picture),
    }))
}
