import { longestPlantName, servicesTypes } from '../../model/plant.ts'
import { isObject } from '../../model/record.ts'
import { maxPlantsReached } from '../../model/refusals.ts'
import { units, type Schedule } from '../../model/schedules.ts'
import { Refusal } from '../answers.ts'
import { limits } from '../appSettings.ts'
import { reads, routes, writes } from '../calls.ts'
import { changeSchedule, enterHistory } from '../care.ts'
import { insert, run, update, value } from '../database.ts'
import {
  check,
  complete,
  count,
  flag,
  given,
  int,
  label,
  latitude,
  longitude,
  oneOf,
  text,
  time,
  type Input,
} from '../input.ts'
import type { User } from '../people.ts'
import { findOwnPlant, plantRecord } from '../plants.ts'

routes.post(
  '/plants',
  writes(({ user, body, now }) => plantRecord(addPlant(user, body, now), user, now)),
)

routes.get(
  '/plants/:id',
  reads(({ user, params, now }) => plantRecord(findOwnPlant(user, params.id).id, user, now)),
)

routes.patch(
  '/plants/:id',
  writes(({ user, params, body, now }) => {
    changePlant(user, params.id, body, now)
    return plantRecord(params.id, user, now)
  }),
)

// Wishes for it stay, and tell that it is gone.
routes.delete(
  '/plants/:id',
  writes(({ user, params }) => void run('DELETE FROM plants WHERE id = ?', findOwnPlant(user, params.id).id)),
)

const facts = {
  name: (value: unknown) => label(longestPlantName)(value) ?? '',
  variety: label(longestPlantName),
  custom_identifier: label(100),
  is_variegated: flag,
  note: text(4000),
  public_note: text(4000),
  date_boarding: time,
  date_purchase: time,
  price_purchase: int(0, 99_999_999),
  purchase_location_lat: latitude,
  purchase_location_lon: longitude,
}

/** An empty object ends the schedule. Without a last date it counts from now. */
const schedule: Input<(Omit<Schedule, 'recent'> & { recent: number | null }) | null> = value => {
  const given = check(value as object, isObject(value), 'an object')
  if (Object.keys(given).length === 0) return null
  return complete(given, {
    frequency: count(1, 1000),
    howOften: count(units.day, units.year),
    type: oneOf('each', 'repeat_count'),
    recent: time,
  })
}

const schedules = { watering: schedule, spraying: schedule, fertilizer: schedule, transfer: schedule }

/** Gives the id of the new plant. */
export function addPlant(user: User, input: object, now: number): number {
  const plants = value<number>('SELECT count(*) FROM plants WHERE user_id = ?', user.id)
  if (plants >= limits.max_cnt_plants_base) throw new Refusal(403, maxPlantsReached)
  return insert('plants', { ...given(input, facts), user_id: user.id, created_at: now })
}

/** Changes facts and schedules as far as the input holds them. */
export function changePlant(user: User, id: number, input: object, now: number): void {
  const plant = findOwnPlant(user, id)
  const changes = given(input, { ...facts, is_active: flag })
  update('plants', id, changes)
  if (changes.note && changes.note !== plant.note) enterHistory(id, 'note', now, changes.note)
  const { is_variegated = plant.is_variegated } = changes
  if (is_variegated !== plant.is_variegated) enterHistory(id, 'is_variegated', now)

  const changedSchedules = given(input, schedules)
  for (const kind of servicesTypes) {
    const schedule = changedSchedules[kind]
    if (schedule !== undefined) {
      changeSchedule(id, kind, schedule && { ...schedule, recent: schedule.recent ?? now })
    }
  }
}
