import { startOfDay } from '../model/calendar.ts'
import {
  servicesTypes,
  type CareSchedule,
  type KeptPlant,
  type Plant,
  type PlantPhoto,
  type ServicesType,
} from '../model/plant.ts'
import { sortPlantPhotosNewestFirst } from '../model/plantRules.ts'
import { plantNotFound } from '../model/refusals.ts'
import { careState, nextCare, type Schedule } from '../model/schedules.ts'
import { Refusal } from './answers.ts'
import { limits } from './appSettings.ts'
import { all, one } from './database.ts'
import type { User } from './people.ts'
import { photosOfEach, type Photo } from './photos.ts'
import { photoUrls } from './pictures.ts'
import { readPreferences, type Preferences } from './preferences.ts'

/** How often one plant may be analysed. */
export const plantAnalysesPerDay = 3

/** For a query on plants: the picture that stands for each, among all its photos or only those that others see. */
export const ownCover = cover('1')
export const visibleCover = cover('NOT is_private')

/** For a query on plants: those that are grown still and have a photo for others to see. */
export const isPresentable =
  'is_active AND EXISTS (SELECT 1 FROM photos WHERE plant_id = plants.id AND NOT is_private)'

/** Sorts as people look names up: capitals and accents don't matter, and 2 stands before 10. */
export const compareNames = new Intl.Collator('en', { numeric: true, sensitivity: 'base' }).compare

/** Plants as the app gets them, in the order of the ids: everything for the owner, for others what they may see. */
export function plantRecords(ids: number[], viewer: User, now: number): KeptPlant[] {
  const photos = photosOfEach('plant_id', ids)
  const schedules = schedulesOfEach(ids)
  const owners = ownersOf(ids)
  return findRows(ids, viewer, now).map(plant => {
    const isOwn = plant.pri_user_id === viewer.id
    const { privacy, app } = owners.get(plant.pri_user_id)!
    const record: KeptPlant = {
      ...plant,
      photos: photoRecords((photos.get(plant.plant_id) ?? []).filter(photo => isOwn || !photo.is_private)),
      album_ids: JSON.parse(plant.album_ids),
      ai_analyses_limit: plantAnalysesPerDay,
      ai_analyses_period: 'day',
      ai_analyses_period_days: 1,
    }
    for (const { plant_id, kind, ...schedule } of schedules.get(plant.plant_id) ?? []) {
      record[kind] = careSchedule(schedule, now, app.timezone)
    }
    if (!isOwn) for (const key of hiddenKeys(privacy)) delete record[key]
    return record
  })
}

export const plantRecord = (id: number, viewer: User, now: number): KeptPlant =>
  plantRecords([id], viewer, now)[0]!

/** What others show and a search finds, the newest first. */
export function searchPlantsOfOthers(user: User, search: string, now: number): KeptPlant[] {
  const found = all<{ id: number }>(
    `SELECT id FROM visible_plants WHERE user_id <> ? AND finds(?, name, variety, custom_identifier)
     ORDER BY id DESC LIMIT ?`,
    user.id,
    search,
    limits.plants_search_limit,
  )
  return plantRecords(idsOf(found), user, now)
}

export const idsOf = (rows: { id: number }[]): number[] => rows.map(({ id }) => id)

export const photoRecord = (photo: Photo): PlantPhoto => ({
  photo_id: photo.id,
  ...photoUrls(photo.picture),
  is_main_photo: photo.is_main,
  is_private: photo.is_private,
  description: photo.description ?? undefined,
  custom_date_unix: photo.custom_date ?? undefined,
  created_at_unix: photo.created_at,
})

/** What is kept of a plant itself. */
export interface StoredPlant {
  id: number
  user_id: number
  name: string
  folded_name: string
  variety: string | null
  note: string | null
  is_active: boolean
  is_variegated: boolean
}

/** Somebody else's plant is refused as if there were none. */
export const findOwnPlant = (user: User, id: number): StoredPlant =>
  find('SELECT * FROM plants WHERE id = :id AND user_id = :user', user, id)

/** Those of the ids that are plants of the user. Some may be gone by now, but not all of them. */
export function findOwnPlants(user: User, ids: number[]): number[] {
  const found = all<{ id: number }>(
    'SELECT id FROM plants WHERE user_id = ? AND id IN (SELECT value FROM json_each(?))',
    user.id,
    JSON.stringify(ids),
  )
  if (found.length === 0) throw new Refusal(404, plantNotFound)
  return idsOf(found)
}

/** One's own plant, or one that others show. */
export const findVisiblePlant = (user: User, id: number): StoredPlant =>
  find(
    'SELECT * FROM plants WHERE id = :id AND (user_id = :user OR EXISTS (SELECT 1 FROM visible_plants WHERE id = plants.id))',
    user,
    id,
  )

function find(sql: string, user: User, id: number) {
  const plant = one<StoredPlant>(sql, { id, user: user.id })
  if (!plant) throw new Refusal(404, plantNotFound)
  return plant
}

type PlantRow = Omit<Plant, 'album_ids'> & {
  plant_id: number
  pri_user_id: number
  /** A JSON list. */
  album_ids: string
}

const findRows = (ids: number[], viewer: User, now: number) =>
  all<PlantRow>(
    `SELECT plants.id AS plant_id, plants.user_id AS pri_user_id, plants.created_at AS date_added_unix,
       name, variety, custom_identifier, is_active, is_variegated, note, public_note, date_boarding, date_purchase,
       price_purchase, purchase_location_lat, purchase_location_lon,
       (SELECT count(*) FROM plant_likes WHERE plant_id = plants.id) AS likes_count,
       (SELECT count(*) FROM visible_comments WHERE plant_id = plants.id) AS comments_count,
       (SELECT count(*) FROM wishes WHERE source_plant_id = plants.id) AS wishes_count,
       EXISTS (SELECT 1 FROM plant_likes WHERE plant_id = plants.id AND user_id = :viewer) AS is_liked_by_me,
       EXISTS (SELECT 1 FROM wishes WHERE source_plant_id = plants.id AND user_id = :viewer) AS is_wished_by_me,
       EXISTS (SELECT 1 FROM post_plants WHERE plant_id = plants.id) AS has_posts,
       EXISTS (SELECT 1 FROM analyses WHERE plant_id = plants.id) AS has_ai_analysis,
       (SELECT count(*) FROM analyses WHERE plant_id = plants.id AND created_at >= :today) AS ai_analyses_used,
       (SELECT json_group_array(album_id) FROM album_plants WHERE plant_id = plants.id) AS album_ids,
       ${servicesTypes.map(
         kind =>
           `(SELECT count(*) FROM care_log WHERE plant_id = plants.id AND action = '${kind}') AS count_${kind}`,
       )}
     FROM json_each(:ids) AS listed JOIN plants ON plants.id = listed.value
     ORDER BY listed.key`,
    {
      ids: JSON.stringify(ids),
      viewer: viewer.id,
      today: startOfDay(now, viewer.preferences.app.timezone),
    },
  )

/** The preferences of those who own the plants. */
const ownersOf = (ids: number[]) =>
  new Map(
    all<{ id: number; preferences: string }>(
      `SELECT id, preferences FROM users
       WHERE id IN (SELECT user_id FROM plants WHERE id IN (SELECT value FROM json_each(?)))`,
      JSON.stringify(ids),
    ).map(({ id, preferences }) => [id, readPreferences(preferences)]),
  )

/** What others don't see of a plant. */
const hiddenKeys = (privacy: Preferences['privacy']): Exclude<keyof Plant, 'plant_id'>[] => [
  'purchase_location_lat',
  'purchase_location_lon',
  'album_ids',
  'has_ai_analysis',
  'ai_analyses_used',
  'ai_analyses_limit',
  'ai_analyses_period',
  'ai_analyses_period_days',
  ...(privacy.show_plant_notes ? [] : (['note'] as const)),
  ...(privacy.show_plant_price ? [] : (['price_purchase'] as const)),
  ...(privacy.show_plant_services ? [] : servicesTypes.flatMap(kind => [kind, `count_${kind}`] as const)),
]

/** For a query on schedules. */
export const scheduleColumns = 'plant_id, kind, frequency, how_often AS howOften, type, recent'

export type PlantSchedule = Schedule & { plant_id: number; kind: ServicesType }

const schedulesOfEach = (ids: number[]) =>
  Map.groupBy(
    all<PlantSchedule>(
      `SELECT ${scheduleColumns} FROM schedules WHERE plant_id IN (SELECT value FROM json_each(?))`,
      JSON.stringify(ids),
    ),
    schedule => schedule.plant_id,
  )

function careSchedule(schedule: Schedule, now: number, timezone: string | undefined): CareSchedule {
  const state = careState(schedule, now, timezone)
  return {
    ...schedule,
    next_action_unix: nextCare(schedule, timezone),
    isChecked: state === 'done',
    showWarningTag: state === 'today' || state === 'overdue',
    isEdit: false,
  }
}

const photoRecords = (photos: Photo[]) => sortPlantPhotosNewestFirst(photos.map(photoRecord))

function cover(which: string) {
  return `(SELECT picture FROM photos WHERE plant_id = plants.id AND ${which}
    ORDER BY is_main DESC, coalesce(custom_date, created_at) DESC, id DESC LIMIT 1)`
}
