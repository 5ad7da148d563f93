import { startOfDay } from '../../model/calendar.ts'
import { plantOfTheDay, type PlantOfTheDay, type PlantOfTheDayStats } from '../../model/feed.ts'
import { mainPhoto } from '../../model/plantRules.ts'
import { notFound } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { reads, routes } from '../calls.ts'
import { one, run } from '../database.ts'
import { person, type User } from '../people.ts'
import { isPresentable, plantRecord } from '../plants.ts'

const day = 86_400

routes.get(
  '/plants/plant-of-the-day',
  reads(({ user, now }) => describe(findPlantOfTheDay(now), user, now)),
)

/** Gives the id of the plant that everybody sees from midnight on. When it is hidden or gone, another one follows. */
export function findPlantOfTheDay(now: number): number {
  const today = startOfDay(now)
  const chosen = one<{ id: number }>(
    `SELECT id FROM visible_plants AS plants
     WHERE id = (SELECT plant_id FROM plants_of_the_day WHERE day = ?) AND ${isPresentable}`,
    dateOf(today),
  )
  if (chosen) return chosen.id
  // The one that was liked best the day before, unless it had its day within the last month.
  const best = one<{ id: number }>(
    `SELECT id FROM visible_plants AS plants WHERE ${isPresentable}
     ORDER BY EXISTS (SELECT 1 FROM plants_of_the_day WHERE plant_id = plants.id AND day >= :month),
       ${countSince('plant_likes', 'plant_id')} + ${countSince('visible_comments', 'plant_id')}
         + ${countSince('wishes', 'source_plant_id')} DESC,
       id DESC
     LIMIT 1`,
    { month: dateOf(today - 30 * day), since: today - day, until: today },
  )
  if (!best) throw new Refusal(404, notFound)
  run('INSERT OR REPLACE INTO plants_of_the_day (day, plant_id) VALUES (?, ?)', dateOf(today), best.id)
  return best.id
}

function describe(id: number, user: User, now: number): PlantOfTheDay {
  const today = startOfDay(now)
  const plant = plantRecord(id, user, now)
  const author = person(plant.pri_user_id!, user.id)
  // Its owner sees what everybody sees.
  const photo = mainPhoto({ photos: plant.photos?.filter(({ is_private }) => !is_private) })
  const stats = one<PlantOfTheDayStats>(
    `SELECT ${countSince('plant_likes', 'plant_id')} AS likes_got,
       ${countSince('visible_comments', 'plant_id')} AS comments_got,
       ${countSince('wishes', 'source_plant_id')} AS wishes_got
     FROM plants WHERE id = :id`,
    { id, since: today - day, until: today + day },
  )
  return plantOfTheDay({
    day_date: dateOf(today),
    seconds_until_next: today + day - now,
    plant: { ...plant, photo_url: photo?.photo_url, photo_url_small: photo?.photo_url_small },
    author,
    today_stats: stats,
    viewer_context: { ...plant, am_i_following: author.am_i_following },
  })
}

/** How many of them the plant got in a span of time. */
function countSince(table: string, column: string) {
  return `(SELECT count(*) FROM ${table} WHERE ${column} = plants.id AND created_at >= :since AND created_at < :until)`
}

const dateOf = (moment: number) => new Date(moment * 1000).toISOString().slice(0, 10)
