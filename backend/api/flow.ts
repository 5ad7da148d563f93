import type { FlowFeedEntry } from '../../model/feed.ts'
import { tooManyRequests } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { readsBody, routes } from '../calls.ts'
import { all, value } from '../database.ts'
import { complete, count, listOf } from '../input.ts'
import { isWithinLimit } from '../limit.ts'
import { people, type User } from '../people.ts'
import { idsOf, isPresentable, plantRecords } from '../plants.ts'

routes.post(
  '/flow/feed',
  readsBody(({ user, body, now }) => {
    if (!isWithinLimit(`flow ${user.id}`, 60, 60)) throw new Refusal(429, tooManyRequests)
    const { fetched_ids } = complete(body, { fetched_ids: listOf(count(1), 1900) })
    return { items: drawPlants(user, fetched_ids, now) }
  }),
)

/** Some plants of others, at random, that the user hasn't had yet. */
function drawPlants(user: User, had: number[], now: number): FlowFeedEntry[] {
  const values = { viewer: user.id, had: JSON.stringify(had) }
  // Mostly a hundred ids taken blindly hold enough of them, which saves looking at all plants that there are.
  const last = value<number | null>('SELECT max(id) FROM plants') ?? 0
  const some = JSON.stringify(Array.from({ length: 100 }, () => Math.ceil(Math.random() * last)))
  let found = all<{ id: number }>(draw('id IN (SELECT value FROM json_each(:some))'), { ...values, some })
  if (found.length < plantsPerPage) found = all(draw('true'), values)
  const plants = plantRecords(idsOf(found), user, now)
  const owners = people(
    plants.map(plant => plant.pri_user_id!),
    user.id,
  )
  return plants.map((plant, index) => ({ plant, user: owners[index] }))
}

const plantsPerPage = 10

const draw = (condition: string) =>
  `SELECT id FROM visible_plants AS plants
   WHERE ${condition} AND user_id <> :viewer AND id NOT IN (SELECT value FROM json_each(:had)) AND ${isPresentable}
   ORDER BY random() LIMIT ${plantsPerPage}`
