import type { Page } from '../../model/page.ts'
import {
  keptPlant,
  plantPhoto,
  type CareSchedule,
  type KeptPlant,
  type Plant,
  type PlantPhoto,
  type ServicesType,
} from '../../model/plant.ts'
import { plantOwner, sameGrowersCount, similarPlantsPage } from '../../model/plantRelated.ts'
import { postsPage, type CommunityPost } from '../../model/post.ts'
import { isValidPurchasePrice, sortPlantPhotosNewestFirst } from '../../model/plantRules.ts'
import { call, callToDelete, type ApiResult } from '../../services/network/call.ts'
import { plants } from '../../services/plants.ts'
import { uploadPhoto } from '../../services/uploads.ts'

/** One of the user's own plants. */
export async function getInfoPlantID(plantId: number): Promise<ApiResult<KeptPlant>> {
  const keepAnswer = plants.ask()
  const result = await call('getInfoPlantID', { path: `plants/${plantId}`, read: keptPlant })
  if (result.status === 'success') keepAnswer([result.data])
  if (result.status === 'notFound') plants.remove(plantId)
  return result
}

/** What somebody shows of a plant. */
export const getUserPlantInfo = (ownerId: number, plantId: number) =>
  call('getUserPlantInfo', {
    path: `users/${ownerId}/plants/${plantId}`,
    read: keptPlant,
    statuses: { 403: 'closedProfile' },
  })

export const getPriUserIDByPlantID = (plantId: number) =>
  call('getPriUserIDByPlantID', { path: `users/plant/${plantId}`, read: plantOwner })

/** What was written about it. A plant that is hidden by now has nothing to show. */
export async function getPlantPosts(
  plantId: number,
  page: number,
  limit: number,
): Promise<ApiResult<Page<CommunityPost>>> {
  const path = `plants/${plantId}/posts`
  const result = await call('getPlantPosts', { path, query: { page, limit }, read: postsPage })
  return result.status === 'notFound' ? { status: 'success', data: { items: [] }, code: 404 } : result
}

export const getSimilarPlants = (plantId: number, page: number) =>
  call('getSimilarPlants', { path: `plants/${plantId}/similar`, query: { page }, read: similarPlantsPage })

export const getSameGrowersCount = (plantId: number) =>
  call('getSameGrowersCount', { path: `plants/${plantId}/same-growers-count`, read: sameGrowersCount })

/** Facts of a plant, as they are sent. Null clears one. */
export type PlantFacts = {
  [
    K in
      | 'name'
      | 'variety'
      | 'custom_identifier'
      | 'is_variegated'
      | 'note'
      | 'public_note'
      | 'date_boarding'
      | 'date_purchase'
      | 'price_purchase'
      | 'purchase_location_lat'
      | 'purchase_location_lon'
      | 'is_active'
  ]?: Plant[K] | null
}

/** `key` stays the same until the plant is there, so that no repeat makes it twice. */
export async function postAddNewPlant(facts: PlantFacts, key: string): Promise<ApiResult<KeptPlant>> {
  if (!isValidPurchasePrice(facts.price_purchase ?? undefined)) return { status: 'error' }
  return keep(
    await call('postAddNewPlant', {
      method: 'POST',
      path: 'plants',
      // Only here the backend is sent dates as text.
      body: {
        ...facts,
        date_boarding: facts.date_boarding?.toString(),
        date_purchase: facts.date_purchase?.toString(),
      },
      read: keptPlant,
      repeat: 'never',
      statuses: { 403: 'maxLimit' },
      key,
    }),
  )
}

/** An empty schedule ends that care. */
type PlantSchedules = Partial<Record<ServicesType, CareSchedule>>

/** Changes only what is given. */
export async function patchPlant(
  plantId: number,
  changes: PlantFacts & PlantSchedules,
): Promise<ApiResult<KeptPlant>> {
  return keep(
    await call('patchPlant', { method: 'PATCH', path: `plants/${plantId}`, body: changes, read: keptPlant }),
  )
}

export async function deletePlant(plantId: number): Promise<ApiResult> {
  const result = await callToDelete('deletePlant', `plants/${plantId}`)
  if (result.status === 'success') plants.remove(plantId)
  return result
}

export async function postPhotoPlant(
  plantId: number,
  photo: Blob,
  isMain: boolean,
): Promise<ApiResult<PlantPhoto>> {
  const result = await uploadPhoto('postPhotoPlant', photo, {
    path: `plants/${plantId}/photos`,
    query: { is_main_photo: Number(isMain) },
    read: plantPhoto,
  })
  if (result.status === 'success') {
    // A repeat may bring one that is known by now.
    const others = (photos: PlantPhoto[]) => photos.filter(known => known.photo_id !== result.data.photo_id)
    changePhotos(plantId, photos => [result.data, ...others(photos)], result.data)
  }
  return result
}

interface PhotoChanges {
  is_private?: boolean
  is_main_photo?: true
  description?: string | null
  custom_date_unix?: number | null
}

export async function patchPlantPhoto(
  plantId: number,
  photoId: number,
  changes: PhotoChanges,
): Promise<ApiResult<PlantPhoto>> {
  const result = await call('patchPlantPhoto', {
    method: 'PATCH',
    path: `plants/${plantId}/photos/${photoId}`,
    body: { ...changes },
    read: plantPhoto,
  })
  if (result.status === 'success') {
    changePhotos(
      plantId,
      photos => photos.map(photo => (photo.photo_id === photoId ? result.data : photo)),
      result.data,
    )
  }
  return result
}

/** When it was the main photo, no other is marked. */
export async function deletePlantPhoto(plantId: number, photoId: number): Promise<ApiResult> {
  const result = await callToDelete('deletePlantPhoto', `plants/${plantId}/photos/${photoId}`)
  if (result.status === 'success') {
    changePhotos(plantId, photos => photos.filter(photo => photo.photo_id !== photoId))
  }
  return result
}

/** The answer of a call that gives an own plant is what everything shows from now on. */
function keep(result: ApiResult<KeptPlant>): ApiResult<KeptPlant> {
  if (result.status === 'success') plants.keep([result.data])
  return result
}

/** The newest first, and one main photo at most. */
function changePhotos(plantId: number, change: (photos: PlantPhoto[]) => PlantPhoto[], changed?: PlantPhoto) {
  const photos = change(plants.get(plantId)?.photos ?? []).map(photo =>
    changed?.is_main_photo && photo.photo_id !== changed.photo_id
      ? { ...photo, is_main_photo: false }
      : photo,
  )
  plants.change(plantId, { photos: sortPlantPhotosNewestFirst(photos) })
}
