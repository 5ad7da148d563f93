import type { Page } from './page.ts'
import { servicesTypes } from './plant.ts'
import {
  firstOf,
  flag,
  int,
  list,
  listOfKnown,
  oneOf,
  orElse,
  record,
  text,
  type Reader,
  type RecordOf,
  type With,
} from './record.ts'

const taskFields = record({
  plant_id: int,
  name: text,
  variety: text,
  action: oneOf(servicesTypes),
  due_date: int,
  is_overdue: flag,
  photo_url: text,
  photo_url_small: text,
})

/** One care of one plant that is due. */
export type CareTask = With<RecordOf<typeof taskFields>, 'plant_id' | 'action'>

/** Care of a kind that this version doesn't know can't be shown, nor recorded. */
const isCareTask = (task: RecordOf<typeof taskFields>): task is CareTask =>
  task.plant_id !== undefined && task.action !== undefined

export const careTasksResponse = record({
  tasks: value => list(taskFields)(value).filter(isCareTask),
  count_watering: int,
  count_spraying: int,
  count_fertilizer: int,
  count_transfer: int,
})
export interface CareTasksResponse extends RecordOf<typeof careTasksResponse> {}

export const plantActions = [...servicesTypes, 'note', 'is_variegated'] as const
/** What the history of a plant tells. */
export type PlantAction = (typeof plantActions)[number]

/** One day. The first comment belongs to its first "note", and so on. */
export const careHistoryEntry = record({
  date: orElse(text, ''),
  actions: orElse(listOfKnown(oneOf(plantActions)), []),
  comment: list(text),
})
export interface CareHistoryEntry extends RecordOf<typeof careHistoryEntry> {}

export interface CareHistoryPage extends Page<CareHistoryEntry> {}
/** The backend sends the days as "history_plants". */
export const careHistoryPage: Reader<CareHistoryPage> = record({
  items: firstOf(orElse(list(careHistoryEntry), []), 'history_plants'),
  total_count: orElse(int, 0),
  current_page: orElse(int, 1),
  total_pages: orElse(int, 1),
})
