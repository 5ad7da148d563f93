import { wallTime } from '../../model/calendar.ts'
import type { CareHistoryEntry, CareTasksResponse, PlantAction } from '../../model/care.ts'
import { servicesTypes } from '../../model/plant.ts'
import { limits } from '../appSettings.ts'
import { reads, routes, writes, type Asked } from '../calls.ts'
import { careTasks, recordCare, takeCareBack } from '../care.ts'
import { all } from '../database.ts'
import { complete, count, listOf, name, oneOf, time } from '../input.ts'
import { pageOf } from '../page.ts'
import { findOwnPlant, findOwnPlants, plantRecord, plantRecords } from '../plants.ts'

routes.get(
  '/plants/tasks',
  reads(({ user, query, now }): CareTasksResponse => {
    const [from, to] = [time(query.date_from) ?? now, time(query.date_to) ?? now]
    const tasks = careTasks(user, from, to, now, { withRepeats: query.repeats === 'all' })
    const counts = servicesTypes.map(kind => [
      `count_${kind}`,
      tasks.filter(({ action }) => action === kind).length,
    ])
    return { tasks, ...Object.fromEntries(counts) }
  }),
)

routes.post(
  '/plants/:id/action',
  writes(({ user, params, body, key, now }) => {
    const { action_type } = complete(body, { action_type: kindOfCare })
    recordCare(findOwnPlant(user, params.id).id, action_type, now, key)
    return plantRecord(params.id, user, now)
  }),
)

routes.post(
  '/plants/tasks/batch_action',
  writes(({ user, body, key, now }) => {
    const { action_type, plant_ids } = complete(body, {
      action_type: kindOfCare,
      plant_ids: listOf(count(1), limits.max_cnt_plants_base),
    })
    for (const id of findOwnPlants(user, plant_ids)) recordCare(id, action_type, now, key)
  }),
)

/** The app names the request that recorded the care by its key. */
routes.post(
  '/plants/tasks/undo_action',
  writes(({ user, body, now }) => {
    const { request } = complete(body, { request: name(1, 200) })
    return plantRecords(takeCareBack(user, request), user, now)
  }),
)

routes.get('/plants/:id/history', reads(listHistory))

const kindOfCare = oneOf(...servicesTypes)

/** Whole days of the user, newest first. A day's own order is that in which things were done. */
function listHistory({ user, params, page }: Asked<'/plants/:id/history'>) {
  const timezone = user.preferences.app.timezone
  const entries = all<{ action: PlantAction; text: string | null; done_at: number }>(
    'SELECT action, text, done_at FROM care_log WHERE plant_id = ? ORDER BY done_at DESC, id DESC',
    findOwnPlant(user, params.id).id,
  )
  const days = Map.groupBy(entries, ({ done_at }) => Math.floor(wallTime(done_at, timezone) / 86_400))
  const { items, ...pages } = pageOf(page, [...days])
  const history_plants = items.map(([day, entries]): CareHistoryEntry => {
    const done = entries.toReversed()
    const notes = done.filter(({ action }) => action === 'note')
    return {
      date: dateText(day),
      actions: done.map(({ action }) => action),
      ...(notes.length > 0 && { comment: notes.map(({ text }) => text ?? '') }),
    }
  })
  return { history_plants, ...pages }
}

/** "dd.MM.yyyy" of a day counted from 1970. */
const dateText = (day: number) =>
  new Date(day * 86_400_000).toISOString().slice(0, 10).split('-').reverse().join('.')
