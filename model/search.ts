import { keptPlant } from './plant.ts'
import { list, orElse, record, type RecordOf } from './record.ts'
import { userProfile } from './user.ts'

/** A search in the own collection also finds plants of others. */
export const collectionSearch = record({
  my_plants: orElse(list(keptPlant), []),
  public_plants: orElse(list(keptPlant), []),
})
export interface CollectionSearch extends RecordOf<typeof collectionSearch> {}

/** A text as searches and groups compare it: without case and outer blanks. */
export const folded = (text: string) => text.trim().toLowerCase()

/**
 * Whether each word of the search stands somewhere in the texts. An empty search finds nothing. Only its beginning
 * counts: with thousands of words each text would take long.
 */
export function finds(search: string, texts: readonly unknown[]): boolean {
  const words = folded(search.slice(0, 100)).split(/\s+/)
  const text = texts.join('\n').toLowerCase()
  return words[0] !== '' && words.every(word => text.includes(word))
}

export const plantsSearch = record({ plants: orElse(list(keptPlant), []) })
export interface PlantsSearch extends RecordOf<typeof plantsSearch> {}

export const usersSearch = record({ users: orElse(list(userProfile), []) })
export interface UsersSearch extends RecordOf<typeof usersSearch> {}
