import type { CareSchedule, Plant, PlantPhoto } from './plant.ts'
import type { AttachedPlant } from './post.ts'
import { parseIntOrNull } from './record.ts'

/** The marked photo, else the first. */
export const mainPhoto = ({ photos }: Pick<Plant, 'photos'>): PlantPhoto | undefined =>
  photos?.find(photo => photo.is_main_photo) ?? photos?.[0]

/** What a post tells of it. */
export const attachedPlantOf = (plant: Plant): AttachedPlant => {
  const { plant_id, name, variety, is_active } = plant
  return { plant_id, name, variety, photo_url_small: mainPhoto(plant)?.photo_url_small, is_active }
}

/** The day that the owner gave the photo, else the one on which it was added. */
export const photoDate = (photo: PlantPhoto): number => photo.custom_date_unix ?? photo.created_at_unix ?? 0

/** Of photos of the same day the one that came last stands first. */
export const sortPlantPhotosNewestFirst = (photos: readonly PlantPhoto[]): PlantPhoto[] =>
  photos.toSorted((a, b) => photoDate(b) - photoDate(a) || (b.photo_id ?? 0) - (a.photo_id ?? 0))

/** A schedule that says neither how nor how often is none. */
export const hasSchedule = (schedule: CareSchedule | undefined): schedule is CareSchedule =>
  Boolean(schedule?.type || schedule?.howOften)

/** A plant may also have no price. */
export const isValidPurchasePrice = (price: number | undefined): boolean =>
  price === undefined || (Number.isInteger(price) && price >= 0 && price <= 99_999_999)

/** The price that was typed, or none when it can't be one. */
export function parsePurchasePrice(text: string): number | undefined {
  const price = parseIntOrNull(text)
  return isValidPurchasePrice(price) ? price : undefined
}
