import type { Page } from './page.ts'
import {
  int,
  list,
  orElse,
  parseBool,
  parseIntOrZero,
  record,
  text,
  type Reader,
  type RecordOf,
} from './record.ts'

/** A plant of the same kind that somebody else grows. */
export const similarPlant = record({
  plant_id: int,
  pri_user_id: int,
  username: text,
  avatar_url_small: text,
  name: text,
  variety: text,
  photo_url_small: text,
  likes_count: int,
  is_liked_by_me: parseBool,
})
export interface SimilarPlant extends RecordOf<typeof similarPlant> {}

const similarPlants = record({
  items: orElse(list(similarPlant), []),
  page: orElse(int, 1),
  total: int,
  has_more: orElse(parseBool, false),
})

export interface SimilarPlantsPage extends Page<SimilarPlant> {}
/** The backend says whether more follow, not how many pages there are. */
export const similarPlantsPage: Reader<SimilarPlantsPage> = value => {
  const { items, page, total, has_more } = similarPlants(value)
  return { items, total_count: total, current_page: page, total_pages: has_more ? page + 1 : page }
}

/** How many others grow the same plant. */
export const sameGrowersCount = record({ same_growers_count: parseIntOrZero })
export interface SameGrowersCount extends RecordOf<typeof sameGrowersCount> {}

export const plantOwner = record({ owner_pri_user_id: int })
export interface PlantOwner extends RecordOf<typeof plantOwner> {}
