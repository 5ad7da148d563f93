import {
  albumAddCounts,
  albumRemoveCounts,
  plantAlbum,
  type AlbumAddCounts,
  type AlbumRemoveCounts,
  type PlantAlbum,
} from '../../model/album.ts'
import type { Page } from '../../model/page.ts'
import {
  plantGroupsPage,
  plantsPage,
  type KeptPlant,
  type Plant,
  type PlantGroup,
} from '../../model/plant.ts'
import { collectionSearch } from '../../model/search.ts'
import type { PlantStatusFilter } from '../../model/userPreferences.ts'
import { albums } from '../../services/albums.ts'
import { currentUser } from '../../services/currentUser.ts'
import { call, type ApiResult } from '../../services/network/call.ts'
import { plants } from '../../services/plants.ts'
import { loadAllPages } from '../../services/PagedList.ts'

/** A part of the collection. */
export interface PlantsPart {
  /** The name that its plants share. */
  group?: string
  albumId?: number
}

/** A page of the user's plants, sorted and filtered as he has chosen, unless another filter is given. */
export async function getAllPlants(
  page: number,
  { group, albumId }: PlantsPart = {},
  filter?: PlantStatusFilter,
): Promise<ApiResult<Page<KeptPlant>>> {
  const result = await call('getAllPlants', {
    path: 'plants',
    query: { page, group: group?.trim(), album_id: albumId, filter_status: filter },
    read: plantsPage,
  })
  if (result.status !== 'success') return result
  const { plants: items = [], total_plants, total_all_plants, total_pages = 1 } = result.data
  const isPastTheEnd = page > 1 && page >= total_pages
  // What counts plants but brings none is no answer.
  if (total_plants === undefined || (items.length === 0 && total_plants > 0 && !isPastTheEnd))
    return { status: 'error', code: result.code }
  if (group === undefined && albumId === undefined && filter === undefined)
    keepCounts(total_plants, total_all_plants)
  return { ...result, data: { items, total_count: total_plants, total_pages } }
}

/** How many plants the user's filter lets through, and how many he has. */
function keepCounts(count: number, all: number | undefined) {
  plants.count = count
  currentUser.update({ ...currentUser.profile, cnt_all_plants: all })
}

export async function getPlantGroups(): Promise<ApiResult<PlantGroup[]>> {
  const result = await call('getPlantGroups', { path: 'plants/groups', read: plantGroupsPage })
  if (result.status !== 'success') return result
  keepCounts(result.data.total_plants, result.data.total_all_plants)
  return { ...result, data: result.data.groups }
}

/** The whole collection at once, or nothing of it. */
export const loadAllPlants = (filter: PlantStatusFilter) =>
  loadAllPages(page => getAllPlants(page, {}, filter))

export const getPlantsSearch = (text: string, signal: AbortSignal) =>
  call('getPlantsSearch', {
    path: 'plants/search',
    query: { q: text },
    read: collectionSearch,
    repeat: 'always',
    signal,
  })

export async function createAlbum(name: string): Promise<ApiResult<PlantAlbum>> {
  const result = await call('postAlbum', {
    method: 'POST',
    path: 'plants/albums',
    body: { name: name.trim() },
    read: plantAlbum,
    statuses: { 403: 'maxLimit', 404: 'error' },
  })
  if (result.status === 'success') albums.add(result.data, { atEnd: true })
  return result
}

export async function renameAlbum(albumId: number, name: string): Promise<ApiResult<PlantAlbum>> {
  const result = await call('patchAlbum', {
    method: 'PATCH',
    path: `plants/albums/${albumId}`,
    body: { name: name.trim() },
    read: plantAlbum,
  })
  if (result.status === 'success') albums.add(result.data)
  return result
}

/** The plants stay. */
export async function removeAlbum(albumId: number): Promise<ApiResult> {
  const result = await call('deleteAlbum', { method: 'DELETE', path: `plants/albums/${albumId}` })
  if (result.status !== 'success') return result
  albums.remove(albumId)
  for (const plant of [...plants.active, ...plants.archived]) leaveAlbum(albumId, plant)
  return result
}

export async function addPlantsToAlbum(
  albumId: number,
  plantIds: number[],
): Promise<ApiResult<AlbumAddCounts>> {
  const result = await inBatches(plantIds, ids =>
    call('postAlbumPlants', {
      method: 'POST',
      path: `plants/albums/${albumId}/plants`,
      body: { plant_ids: ids },
      read: albumAddCounts,
    }),
  )
  if (result.status !== 'success') return result
  for (const id of plantIds) {
    const inAlbums = new Set(plants.get(id)?.album_ids).add(albumId)
    plants.change(id, { album_ids: [...inAlbums] })
  }
  const added_count = sum(result.data.map(counts => counts.added_count))
  const ignored_count = sum(result.data.map(counts => counts.ignored_count))
  return { ...result, data: { added_count, ignored_count } }
}

export async function removePlantsFromAlbum(
  albumId: number,
  plantIds: number[],
): Promise<ApiResult<AlbumRemoveCounts>> {
  const result = await inBatches(plantIds, ids =>
    call('deleteAlbumPlants', {
      method: 'DELETE',
      path: `plants/albums/${albumId}/plants`,
      body: { plant_ids: ids },
      read: albumRemoveCounts,
      empty: { removed_count: 0 },
    }),
  )
  if (result.status !== 'success') return result
  for (const id of plantIds) leaveAlbum(albumId, plants.get(id))
  return { ...result, data: { removed_count: sum(result.data.map(counts => counts.removed_count)) } }
}

function leaveAlbum(albumId: number, { plant_id, album_ids }: Plant = {}) {
  if (plant_id !== undefined && album_ids?.includes(albumId))
    plants.change(plant_id, { album_ids: album_ids.filter(id => id !== albumId) })
}

const batchSize = 500

/** One after another. When a batch fails, the others aren't sent. */
async function inBatches<T>(
  plantIds: number[],
  send: (ids: number[]) => Promise<ApiResult<T>>,
): Promise<ApiResult<T[]>> {
  const ids = [...new Set(plantIds)].filter(id => id > 0)
  const answers: T[] = []
  for (let start = 0; start < ids.length; start += batchSize) {
    const result = await send(ids.slice(start, start + batchSize))
    if (result.status !== 'success') return result
    answers.push(result.data)
  }
  return { status: 'success', data: answers, code: 200 }
}

const sum = (counts: number[]) => counts.reduce((total, count) => total + count, 0)
