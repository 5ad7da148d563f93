import type { PlantGroupsPage, PlantsPage } from '../../model/plant.ts'
import { nextCare } from '../../model/schedules.ts'
import { folded, type CollectionSearch } from '../../model/search.ts'
import type { PlantSortField, PlantStatusFilter } from '../../model/userPreferences.ts'
import { limits } from '../appSettings.ts'
import { reads, routes, type Asked } from '../calls.ts'
import { all, one } from '../database.ts'
import { int, oneOf } from '../input.ts'
import { pageOf } from '../page.ts'
import type { User } from '../people.ts'
import { photoUrls } from '../pictures.ts'
import { compareNames, idsOf, ownCover, plantRecords, searchPlantsOfOthers } from '../plants.ts'
import { findOwnAlbum } from './albums.ts'

routes.get('/plants', reads(listPlants))

routes.get('/plants/groups', reads(listGroups))

routes.get(
  '/plants/search',
  reads(({ user, query, now }): CollectionSearch => ({
    my_plants: searchOwnPlants(user, query.q ?? '', now),
    public_plants: searchPlantsOfOthers(user, query.q ?? '', now),
  })),
)

function listPlants({ user, query, page, now }: Asked<'/plants'>): PlantsPage {
  const album = int(1)(query.album_id)
  if (album) findOwnAlbum(user, album)
  const found = all<Sorted>(
    `SELECT id, ${sortColumns[user.preferences.plants_view.sort_by!]} AS sort_key FROM plants
     WHERE user_id = :user AND ${hasStatus} AND (:group = '' OR folded_name = :group)
       AND (:album IS NULL OR id IN (SELECT plant_id FROM album_plants WHERE album_id = :album))`,
    {
      user: user.id,
      status: album ? 'all' : askedStatus(user, query),
      group: folded(query.group ?? ''),
      album,
    },
  )
  const { items, total_count, current_page, total_pages } = pageOf(
    page,
    sort(found, user),
    limits.plants_own_per_page,
  )
  return {
    plants: plantRecords(idsOf(items), user, now),
    current_page,
    total_pages,
    total_plants: total_count,
    ...countCollection(user),
  }
}

/** Plants of the same name lie in one folder. It looks like its newest plant that has a photo. */
function listGroups({ user, query }: Asked<'/plants/groups'>): PlantGroupsPage {
  const plants = all<{ name: string; folded_name: string; picture: string | null }>(
    `SELECT name, folded_name, ${ownCover} AS picture FROM plants
     WHERE user_id = :user AND ${hasStatus} ORDER BY picture IS NULL, created_at DESC`,
    { user: user.id, status: askedStatus(user, query) },
  )
  const groups = Map.groupBy(plants, plant => plant.folded_name)
    .values()
    .map(([first, ...rest]) => ({
      group_name: first!.name.trim(),
      count: 1 + rest.length,
      photo_url_small: photoUrls(first!.picture).photo_url_small,
    }))
    .filter(({ group_name }) => group_name !== '')
    .toArray()
    .sort((a, b) => compareNames(a.group_name, b.group_name))
  return { groups, total_groups: groups.length, total_plants: plants.length, ...countCollection(user) }
}

function searchOwnPlants(user: User, search: string, now: number) {
  const found = all<{ id: number }>(
    `SELECT id FROM plants WHERE user_id = ? AND finds(?, name, variety, custom_identifier, note, public_note)
     ORDER BY created_at DESC, id DESC LIMIT ?`,
    user.id,
    search,
    limits.plants_search_limit,
  )
  return plantRecords(idsOf(found), user, now)
}

const countCollection = (user: User) =>
  one<Pick<PlantsPage, 'total_all_plants'> & { has_archived_plants: boolean; has_active_plants: boolean }>(
    `SELECT count(*) AS total_all_plants, coalesce(max(NOT is_active), 0) AS has_archived_plants,
       coalesce(max(is_active), 0) AS has_active_plants
     FROM plants WHERE user_id = ?`,
    user.id,
  )!

const hasStatus = "(:status = 'all' OR is_active = (:status = 'active'))"

/** What the call asks for goes before what the user has chosen. */
const askedStatus = (user: User, query: Asked<''>['query']): PlantStatusFilter =>
  oneOf('all', 'active', 'inactive')(query.filter_status ?? user.preferences.plants_view.filter_status)

interface Sorted {
  id: number
  sort_key: string | number | null
}

const sortColumns: Record<PlantSortField, string> = {
  name: "nullif(name, '')",
  variety: 'variety',
  custom_identifier: 'custom_identifier',
  is_variegated: 'is_variegated',
  price_purchase: 'price_purchase',
  date_added: 'created_at',
  date_purchase: 'date_purchase',
  date_boarding: 'date_boarding',
  watering_need: `(SELECT json_object('frequency', frequency, 'howOften', how_often, 'type', type, 'recent', recent)
    FROM schedules WHERE plant_id = plants.id AND kind = 'watering')`,
}

/** What has no value comes last in either direction, and the next watering always comes first. */
function sort(plants: Sorted[], { preferences }: User): Sorted[] {
  const { sort_by, sort_order } = preferences.plants_view
  const byWatering = sort_by === 'watering_need'
  const direction = sort_order === 'desc' && !byWatering ? -1 : 1
  const keyOf = ({ sort_key }: Sorted) =>
    byWatering && sort_key !== null
      ? nextCare(JSON.parse(String(sort_key)), preferences.app.timezone)
      : sort_key
  const compare = (a: Sorted['sort_key'], b: Sorted['sort_key']) =>
    a === null || b === null
      ? Number(a === null) - Number(b === null)
      : direction * (typeof a === 'string' ? compareNames(a, String(b)) : a - Number(b))
  return plants
    .map(plant => ({ id: plant.id, sort_key: keyOf(plant) }))
    .toSorted((a, b) => compare(a.sort_key, b.sort_key) || direction * (a.id - b.id))
}
