import { keptPlant } from './plant.ts'
import { list, orElse, record, type RecordOf } from './record.ts'
import { userProfile } from './user.ts'

/** A search in the own collection also finds plants of others. */
export const collectionSearch = record({
  my_plants: orElse(list(keptPlant), []),
  public_plants: orElse(list(keptPlant), []),
})
export interface CollectionSearch extends RecordOf<typeof collectionSearch> {}

export const plantsSearch = record({ plants: orElse(list(keptPlant), []) })
export interface PlantsSearch extends RecordOf<typeof plantsSearch> {}

export const usersSearch = record({ users: orElse(list(userProfile), []) })
export interface UsersSearch extends RecordOf<typeof usersSearch> {}
