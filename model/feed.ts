import { page } from './page.ts'
import { plant, type Plant } from './plant.ts'
import {
  objectOrNothing,
  orElse,
  parseBool,
  parseIntOrZero,
  record,
  text,
  type Reader,
  type RecordOf,
} from './record.ts'
import { userProfile } from './user.ts'

const yes = orElse(parseBool, false)

/** A part that is missing or no object has the values that stand for missing ones. */
const part = <T>(reader: Reader<T>) => orElse(objectOrNothing(reader), reader({}))

const publicPlant = record({
  plant_id: parseIntOrZero,
  name: text,
  variety: text,
  photo_url: text,
  photo_url_small: text,
  is_variegated: yes,
  public_note: text,
  likes_count: parseIntOrZero,
  comments_count: parseIntOrZero,
  wishes_count: parseIntOrZero,
})
export interface PublicPlant extends RecordOf<typeof publicPlant> {}

const author = record({
  pri_user_id: parseIntOrZero,
  username: text,
  avatar_url_small: text,
  is_shop: yes,
})
export interface PlantOfTheDayAuthor extends RecordOf<typeof author> {}

const stats = record({ likes_got: parseIntOrZero, comments_got: parseIntOrZero, wishes_got: parseIntOrZero })
export interface PlantOfTheDayStats extends RecordOf<typeof stats> {}

const viewerContext = record({ is_liked_by_me: yes, is_wished_by_me: yes, am_i_following: yes })
export interface PlantOfTheDayViewerContext extends RecordOf<typeof viewerContext> {}

export const plantOfTheDay = record({
  day_date: text,
  seconds_until_next: parseIntOrZero,
  plant: part(publicPlant),
  author: part(author),
  today_stats: part(stats),
  viewer_context: part(viewerContext),
})
export interface PlantOfTheDay extends RecordOf<typeof plantOfTheDay> {}

const flowFields = record({ plant, user: userProfile })
/** A plant of the endless stream, with its owner. */
export interface FlowFeedEntry extends RecordOf<typeof flowFields> {
  plant: Plant
}

/** Without a plant there is nothing to show. */
const flowFeedEntry: Reader<FlowFeedEntry | undefined> = value => {
  const { plant, user } = flowFields(value)
  return plant && { plant, user }
}

export const flowFeedPage = page(flowFeedEntry)
