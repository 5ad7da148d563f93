import { servicesTypes, type Plant, type PlantPhoto, type ServicesType } from '../model/plant.ts'
import { plantNotFound } from '../model/refusals.ts'
import { Refusal } from './answers.ts'
import { all, one } from './database.ts'
import { startOfDay } from './days.ts'
import type { User } from './people.ts'
import { photoUrls } from './pictures.ts'
import { readPreferences } from './preferences.ts'
import { careSchedule, type Schedule } from './schedules.ts'

/** How often one plant may be analysed. */
export const plantAnalysesPerDay = 3

/** For a query on plants: the picture that stands for each, among all its photos or only those that others see. */
export const ownCover = cover('1')
export const visibleCover = cover('NOT is_private')

/** Plants as the app gets them, in the order of the ids: everything for the owner, for others what they may see. */
export function plantRecords(ids: number[], viewer: User, now: number): Plant[] {
  const listed = { ids: JSON.stringify(ids) }
  const photos = Map.groupBy(
    all<PhotoRow>(
      `SELECT plant_id, ${photoColumns} FROM photos WHERE plant_id IN (SELECT value FROM json_each(:ids))
       ORDER BY coalesce(custom_date, created_at) DESC, id DESC`,
      listed,
    ),
    photo => photo.plant_id,
  )
  const schedules = Map.groupBy(
    all<ScheduleRow>('SELECT * FROM schedules WHERE plant_id IN (SELECT value FROM json_each(:ids))', listed),
    schedule => schedule.plant_id,
  )
  const counts = Map.groupBy(
    all<CountRow>(
      `SELECT plant_id, action, count(*) AS count FROM care_log WHERE plant_id IN (SELECT value FROM json_each(:ids))
       GROUP BY plant_id, action`,
      listed,
    ),
    count => count.plant_id,
  )
  return findRows(ids, viewer, now).map(
    ({ preferences, album_ids, ai_analyses_used, has_ai_analysis, ...plant }) => {
      const { privacy, app } = readPreferences(preferences)
      const timezone = app.timezone ?? undefined
      const isOwn = plant.pri_user_id === viewer.id
      const record: Plant = {
        ...plant,
        photos: (photos.get(plant.plant_id) ?? [])
          .filter(photo => isOwn || !photo.is_private)
          .map(photoRecord),
      }
      if (isOwn || privacy.show_plant_services) {
        for (const kind of servicesTypes) record[`count_${kind}`] = 0
        for (const { action, count } of counts.get(plant.plant_id) ?? []) {
          if (isCare(action)) record[`count_${action}`] = count
        }
        for (const schedule of schedules.get(plant.plant_id) ?? []) {
          record[schedule.kind] = careSchedule(schedule, timezone, now)
        }
      }
      if (isOwn) {
        return {
          ...record,
          album_ids: JSON.parse(album_ids),
          has_ai_analysis,
          ai_analyses_used,
          ai_analyses_limit: plantAnalysesPerDay,
          ai_analyses_period: 'day',
          ai_analyses_period_days: 1,
        }
      }
      if (!privacy.show_plant_notes) delete record.note
      if (!privacy.show_plant_price) delete record.price_purchase
      delete record.purchase_location_lat
      delete record.purchase_location_lon
      return record
    },
  )
}

export const plantRecord = (id: number, viewer: User, now: number): Plant =>
  plantRecords([id], viewer, now)[0]!

/** What is kept of a plant itself. */
export interface StoredPlant {
  id: number
  user_id: number
  name: string
  variety: string | null
  note: string | null
  is_active: boolean
  is_variegated: boolean
}

/** Refuses a plant that isn't the user's as if there were none. */
export function findOwnPlant(user: User, id: number): StoredPlant {
  const plant = one<StoredPlant>(
    `SELECT ${storedColumns} FROM plants WHERE id = ? AND user_id = ?`,
    id,
    user.id,
  )
  if (!plant) throw new Refusal(404, plantNotFound)
  return plant
}

/** The same for a plant that the user may see: his own, or one that others show. */
export function findVisiblePlant(user: User, id: number): StoredPlant {
  const plant =
    one<StoredPlant>(`SELECT ${storedColumns} FROM plants WHERE id = ? AND user_id = ?`, id, user.id) ??
    one<StoredPlant>(`SELECT ${storedColumns} FROM visible_plants WHERE id = ?`, id)
  if (!plant) throw new Refusal(404, plantNotFound)
  return plant
}

export const photoColumns = 'id, picture, is_main, is_private, description, custom_date, created_at'

export interface PlantPhotoRow {
  id: number
  picture: string
  is_main: boolean
  is_private: boolean
  description: string | null
  custom_date: number | null
  created_at: number
}

export const photoRecord = (photo: PlantPhotoRow): PlantPhoto => ({
  photo_id: photo.id,
  ...photoUrls(photo.picture),
  is_main_photo: photo.is_main,
  is_private: photo.is_private,
  description: photo.description ?? undefined,
  custom_date_unix: photo.custom_date ?? undefined,
  created_at_unix: photo.created_at,
})

const storedColumns = 'id, user_id, name, variety, note, is_active, is_variegated'

type PhotoRow = PlantPhotoRow & { plant_id: number }
type ScheduleRow = Schedule & { plant_id: number; kind: ServicesType }
interface CountRow {
  plant_id: number
  action: string
  count: number
}

type PlantRow = Plant & {
  plant_id: number
  /** Of the owner. */
  preferences: string
  album_ids: string
}

const findRows = (ids: number[], viewer: User, now: number) =>
  all<PlantRow>(
    `SELECT plants.id AS plant_id, plants.user_id AS pri_user_id, plants.created_at AS date_added_unix,
       name, variety, custom_identifier, is_active, is_variegated, note, public_note, date_boarding, date_purchase,
       price_purchase, purchase_location_lat, purchase_location_lon, owner.preferences,
       (SELECT count(*) FROM plant_likes WHERE plant_id = plants.id) AS likes_count,
       (SELECT count(*) FROM visible_comments WHERE plant_id = plants.id) AS comments_count,
       (SELECT count(*) FROM wishes WHERE source_plant_id = plants.id) AS wishes_count,
       EXISTS (SELECT 1 FROM plant_likes WHERE plant_id = plants.id AND user_id = :viewer) AS is_liked_by_me,
       EXISTS (SELECT 1 FROM wishes WHERE source_plant_id = plants.id AND user_id = :viewer) AS is_wished_by_me,
       EXISTS (SELECT 1 FROM post_plants WHERE plant_id = plants.id) AS has_posts,
       EXISTS (SELECT 1 FROM analyses WHERE plant_id = plants.id) AS has_ai_analysis,
       (SELECT count(*) FROM analyses WHERE plant_id = plants.id AND created_at >= :today) AS ai_analyses_used,
       (SELECT json_group_array(album_id) FROM album_plants WHERE plant_id = plants.id) AS album_ids
     FROM json_each(:ids) AS listed JOIN plants ON plants.id = listed.value JOIN users AS owner ON owner.id = plants.user_id
     ORDER BY listed.key`,
    {
      ids: JSON.stringify(ids),
      viewer: viewer.id,
      today: startOfDay(now, viewer.preferences.app.timezone ?? undefined),
    },
  )

const isCare = (action: string): action is ServicesType => servicesTypes.includes(action as ServicesType)

function cover(which: string) {
  return `(SELECT picture FROM photos WHERE plant_id = plants.id AND ${which}
    ORDER BY is_main DESC, coalesce(custom_date, created_at) DESC, id DESC LIMIT 1)`
}
