import type { LikeState } from '../../model/reactions.ts'
import { plantNotFound } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { routes, writes } from '../calls.ts'
import { run, value } from '../database.ts'
import { notify, withdraw } from '../notifications.ts'
import type { User } from '../people.ts'
import { findVisiblePlant } from '../plants.ts'

routes.post(
  '/plants/:id/like',
  writes(({ user, params, now }) => likePlant(user, params.id, now)),
)

routes.delete(
  '/plants/:id/like',
  writes(({ user, params }) => {
    const plant = findLikeable(user, params.id)
    run('DELETE FROM plant_likes WHERE plant_id = ? AND user_id = ?', plant.id, user.id)
    withdraw({ to: plant.user_id, from: user.id, event: 'like', plant: plant.id })
    return likeState(plant.id, false)
  }),
)

export function likePlant(user: User, plantId: number, now: number): LikeState {
  const plant = findLikeable(user, plantId)
  run(
    'INSERT OR IGNORE INTO plant_likes (plant_id, user_id, created_at) VALUES (?, ?, ?)',
    plant.id,
    user.id,
    now,
  )
  notify({ to: plant.user_id, from: user.id, event: 'like', plant: plant.id }, now)
  return likeState(plant.id, true)
}

function findLikeable(user: User, plantId: number) {
  const plant = findVisiblePlant(user, plantId)
  if (!plant.is_active) throw new Refusal(404, plantNotFound)
  return plant
}

const likeState = (plantId: number, is_liked: boolean): LikeState => ({
  likes_count: value<number>('SELECT count(*) FROM plant_likes WHERE plant_id = ?', plantId),
  is_liked,
})
