import {
  decimal,
  firstOf,
  flag,
  int,
  isObject,
  list,
  needing,
  orElse,
  parseBool,
  parseDoubleOrNull,
  record,
  text,
  type Reader,
  type RecordOf,
} from './record.ts'

export const servicesTypes = ['watering', 'spraying', 'fertilizer', 'transfer'] as const
export type ServicesType = (typeof servicesTypes)[number]

export const careSchedule = record({
  frequency: int,
  howOften: int,
  recent: int,
  type: text,
  showWarningTag: flag,
  isEdit: flag,
  isChecked: flag,
  next_action_unix: int,
})
export interface CareSchedule extends RecordOf<typeof careSchedule> {}

export const plantPhoto = record({
  created_at_unix: firstOf(int, 'created_at_unix', 'date_added_unix'),
  is_main_photo: flag,
  photo_url: text,
  photo_url_small: text,
  photo_id: int,
  custom_date_unix: int,
  description: text,
  is_private: flag,
})
export interface PlantPhoto extends RecordOf<typeof plantPhoto> {}

/** Also of its variety, in UTF-16 units. */
export const longestPlantName = 150

const plantFields = record({
  name: text,
  variety: text,
  custom_identifier: text,
  is_active: parseBool,
  price_purchase: int,
  date_purchase: int,
  date_boarding: int,
  purchase_location_lat: parseDoubleOrNull,
  purchase_location_lon: parseDoubleOrNull,
  note: text,
  public_note: text,
  watering: careSchedule,
  spraying: careSchedule,
  fertilizer: careSchedule,
  transfer: careSchedule,
  plant_id: int,
  date_added_unix: int,
  is_variegated: flag,
  photos: list(plantPhoto),
  pri_user_id: int,
  count_watering: int,
  count_spraying: int,
  count_fertilizer: int,
  count_transfer: int,
  wishes_count: int,
  likes_count: int,
  is_liked_by_me: flag,
  comments_count: int,
  is_wished_by_me: flag,
  has_posts: parseBool,
  album_ids: list(int),
  has_ai_analysis: parseBool,
  ai_analyses_used: int,
  ai_analyses_limit: int,
  ai_analyses_period: text,
  ai_analyses_period_days: decimal,
})
export interface Plant extends RecordOf<typeof plantFields> {}

export const plant: Reader<Plant> = value => {
  const read = plantFields(value)
  if (!read.photos?.length && isObject(value)) read.photos = coverPhoto(value) ?? read.photos
  return read
}

/** A plant as the backend has it. Lists and pages find it by its number. */
export const keptPlant = needing(plant, 'plant_id')
export interface KeptPlant extends RecordOf<typeof keptPlant> {}

/** Short forms of a plant carry the addresses of one picture in place of its photos. */
function coverPhoto(value: Record<string, unknown>): PlantPhoto[] | undefined {
  const photo_url = value.photo_url == null ? undefined : text(value.photo_url)
  const photo_url_small = value.photo_url_small == null ? photo_url : text(value.photo_url_small)
  if (photo_url_small === undefined) return undefined
  return [{ created_at_unix: 0, is_main_photo: true, photo_url, photo_url_small }]
}

export const plantsPage = record({
  plants: list(keptPlant),
  total_pages: int,
  current_page: int,
  total_plants: int,
  has_archived_plants: flag,
  has_active_plants: flag,
  total_all_plants: int,
})
export interface PlantsPage extends RecordOf<typeof plantsPage> {}

export const plantGroup = record({
  group_name: orElse(text, ''),
  count: orElse(int, 0),
  photo_url_small: text,
})
export interface PlantGroup extends RecordOf<typeof plantGroup> {}

export const plantGroupsPage = record({
  groups: orElse(list(plantGroup), []),
  total_groups: orElse(int, 0),
  total_plants: orElse(int, 0),
  has_archived_plants: flag,
  has_active_plants: flag,
  total_all_plants: int,
})
export interface PlantGroupsPage extends RecordOf<typeof plantGroupsPage> {}
