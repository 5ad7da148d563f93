import { maxPhotosReached } from '../model/refusals.ts'
import { Refusal } from './answers.ts'
import { limits } from './appSettings.ts'
import { all, insert, value } from './database.ts'
import { storePicture, type Picture } from './pictures.ts'

/** What a photo belongs to. All photos share one table and one range of ids. */
type PhotoOwner = 'plant_id' | 'wish_id' | 'ad_id' | 'post_id'

export interface Photo {
  id: number
  picture: string
  width: number
  height: number
  is_main: boolean
  is_private: boolean
  description: string | null
  custom_date: number | null
  created_at: number
}

const limitOf = {
  plant_id: 'max_cnt_photos_for_plant_base',
  wish_id: 'max_cnt_photos_for_wish_base',
  ad_id: 'max_cnt_photos_for_market_base',
  post_id: 'max_cnt_photos_for_post_base',
} as const

/** Refuses one more photo where there are as many as may be. */
export function expectPhoto(owner: PhotoOwner, ownerId: number): void {
  const count = value<number>(`SELECT count(*) FROM photos WHERE ${owner} = ?`, ownerId)
  if (count >= limits[limitOf[owner]]) throw new Refusal(403, maxPhotosReached)
}

/** Adds a photo behind the others. */
export function addPhoto(owner: PhotoOwner, ownerId: number, picture: Picture, now: number): Photo {
  expectPhoto(owner, ownerId)
  const { width, height } = picture
  const id = insert('photos', {
    [owner]: ownerId,
    picture: storePicture(picture),
    width,
    height,
    created_at: now,
  })
  return photosOf(owner, ownerId).find(photo => photo.id === id)!
}

/** All photos of one thing in the order in which they came. */
export const photosOf = (owner: PhotoOwner, ownerId: number): Photo[] =>
  photosOfEach(owner, [ownerId]).get(ownerId) ?? []

/** The same for several things, by their ids. One without photos is missing. */
export const photosOfEach = (owner: PhotoOwner, ownerIds: number[]): Map<number, Photo[]> =>
  Map.groupBy(
    all<Photo & { owner_id: number }>(
      `SELECT ${owner} AS owner_id, id, picture, width, height, is_main, is_private, description, custom_date, created_at
       FROM photos WHERE ${owner} IN (SELECT value FROM json_each(?)) ORDER BY ${owner}, id`,
      JSON.stringify(ownerIds),
    ),
    photo => photo.owner_id,
  )
