import { plantNotFound, profilePrivate, userNotFound } from '../../model/refusals.ts'
import type { UserProfile } from '../../model/user.ts'
import { Refusal } from '../answers.ts'
import { limits } from '../appSettings.ts'
import { reads, routes } from '../calls.ts'
import { page } from '../page.ts'
import { findOpenUser, findUser, me, profile, type User } from '../people.ts'
import { findVisiblePlant, plantRecord, plantRecords } from '../plants.ts'

routes.get(
  '/users/:id',
  reads(({ user, params, page, now }) => {
    if (params.id === user.id) return { ...me(user, now), ...shownPlants(user, user, page, now) }
    const other = findUser(params.id)
    if (!other) throw new Refusal(404, userNotFound)
    if (other.ban) throw new Refusal(403, profilePrivate)
    const shown = profile(other, user.id)
    return other.is_public ? { ...shown, ...shownPlants(other, user, page, now) } : withoutAbout(shown)
  }),
)

routes.get(
  '/users/:id/plants/:plant',
  reads(({ user, params, now }) => {
    const owner = findOpenUser(user, params.id)
    const plant = findVisiblePlant(user, params.plant)
    if (plant.user_id !== owner.id) throw new Refusal(404, plantNotFound)
    return plantRecord(plant.id, user, now)
  }),
)

routes.get(
  '/users/plant/:id',
  reads(({ user, params }) => ({ owner_pri_user_id: findVisiblePlant(user, params.id).user_id })),
)

/** One page of the plants that a profile shows, the last added first. */
function shownPlants(owner: User, viewer: User, asked: number, now: number) {
  const { items, current_page, total_pages } = page<{ id: number }, number>(
    asked,
    `SELECT id FROM plants WHERE user_id = ? AND (is_active OR ?) ORDER BY created_at DESC, id DESC`,
    [owner.id, owner.preferences.privacy.show_archived_plants],
    row => row.id,
    limits.plants_public_per_page,
  )
  return { plants: plantRecords(items, viewer, now), current_page, total_pages }
}

/** A private user can be found and followed, but tells nothing about himself. */
function withoutAbout(shown: UserProfile): UserProfile {
  const { bg_color, bg_pattern } = shown.preferences?.profile ?? {}
  return { ...shown, preferences: { profile: { bg_color, bg_pattern } } }
}
