import { page, type Page } from './page.ts'
import type { PlantPhoto } from './plant.ts'
import { flag, int, list, orElse, record, text, type Reader, type RecordOf } from './record.ts'

/** In UTF-16 units. */
export const longestWishName = 250
export const longestWishNote = 4000

export const photoRef = record({ image_id: orElse(int, 0), photo_url: text, photo_url_small: text })
export interface PhotoRef extends RecordOf<typeof photoRef> {}

/** The plant of somebody else from which a wish was taken. */
const wishPlantRef = record({
  plant_id: int,
  pri_user_id: int,
  photo_id: int,
  photo_url: text,
  photo_url_small: text,
  source_plant_id: int,
  username: text,
  is_available: flag,
})
export interface WishPlantRef extends RecordOf<typeof wishPlantRef> {}

const wishMeta = record({ source: wishPlantRef })

export const wish = record({
  date_added_unix: orElse(int, 0),
  is_checked: orElse(flag, false),
  name: orElse(text, ''),
  note: text,
  wish_id: orElse(int, 0),
  /** Only a wish that was taken from somebody's collection has one. */
  source_plant_id: int,
  username: text,
  is_available: orElse(flag, true),
  meta: wishMeta,
  images: orElse(list(photoRef), []),
})
export interface Wish extends RecordOf<typeof wish> {}

const wishes = list(wish)
const pageNumbers = page(wish)

/** The backend sends the wishes as "wishes". An answer without them is none, not an empty wishlist. */
export const wishesPage: Reader<Page<Wish>> = value => ({
  ...pageNumbers(value),
  items: wishes((value as { wishes?: unknown }).wishes),
})

/** The pictures of a wish: its own, or the one of the plant from which it was taken. */
export function wishPhotos({ source_plant_id, images, meta }: Wish): PlantPhoto[] {
  const { photo_id, photo_url, photo_url_small } = meta?.source ?? {}
  const photos =
    source_plant_id === undefined
      ? images.map(({ image_id, ...addresses }) => ({ photo_id: image_id, ...addresses }))
      : [{ photo_id, photo_url, photo_url_small }]
  return photos.filter(photo => photo.photo_url || photo.photo_url_small)
}
