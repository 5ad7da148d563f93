import type { PlantsSearch, UsersSearch } from '../../model/search.ts'
import { reads, routes } from '../calls.ts'
import { all } from '../database.ts'
import { people, type User } from '../people.ts'
import { idsOf, searchPlantsOfOthers } from '../plants.ts'

routes.get(
  '/feed/users/search',
  reads(({ user, query }): UsersSearch => ({ users: searchUsers(user, query.q ?? '') })),
)

routes.get(
  '/feed/plants/search',
  reads(({ user, query, now }): PlantsSearch => ({
    plants: searchPlantsOfOthers(user, query.q ?? '', now),
  })),
)

/** By a part of the name, or by the id, which the app shows in groups of digits. */
function searchUsers(user: User, search: string) {
  const found = all<{ id: number }>(
    `SELECT id FROM visible_users WHERE finds(:search, username) OR id = :id
     ORDER BY id = :id DESC, username COLLATE NOCASE, id LIMIT 50`,
    { search, id: Number(search.replace(/\s/g, '')) || null },
  )
  return people(idsOf(found), user.id)
}
