import { makeAutoObservable } from 'mobx'
import type { Plant } from '../model/plant.ts'
import type { SameGrowersCount } from '../model/plantRelated.ts'
import { likeState, type LikeState } from '../model/reactions.ts'
import { call, type ApiResult } from './network/call.ts'
import { optimistic } from './optimistic.ts'
import { plants } from './plants.ts'
import { onSignOut } from './session.ts'

const names = [
  'likes_count',
  'is_liked_by_me',
  'comments_count',
  'wishes_count',
  'is_wished_by_me',
  'same_growers_count',
] as const
type Counters = Partial<Pick<Plant & SameGrowersCount, (typeof names)[number]>>
type Counted = Counters & Pick<Plant, 'plant_id'>

/**
 * What was last heard of the likes, comments, wishes and growers of every plant. Whatever shows a plant lays them over
 * its record, so that all places tell the same.
 */
class PlantCounters {
  private readonly heard = new Map<number, Counters>()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  over<T extends Counted>(plant: T): T {
    const { plant_id: id } = plant
    // An own plant is loaded by many calls, so its record knows best.
    return id === undefined ? plant : { ...plant, ...this.heard.get(id), ...countersOf(plants.get(id)) }
  }

  /** What the record doesn't tell stays as it was. */
  keep(plant: Counted): void {
    const { plant_id: id } = plant
    if (id === undefined) return
    const told = countersOf(plant)
    this.heard.set(id, { ...this.heard.get(id), ...told })
    plants.change(id, told)
  }

  clear(): void {
    this.heard.clear()
  }
}

export const plantCounters = new PlantCounters()

onSignOut(plantCounters.clear)

/** Until the backend answers, nothing is counted beyond it. */
const mostLikes = 999_999

/** Likes the plant, or takes the like back. */
export async function togglePlantLike(plant: Counted): Promise<ApiResult<LikeState> | undefined> {
  const { plant_id, likes_count = 0, is_liked_by_me = false } = plantCounters.over(plant)
  if (plant_id === undefined) return undefined
  const keep = (count: number | undefined, isLiked: boolean | undefined) =>
    plantCounters.keep({ plant_id, likes_count: count, is_liked_by_me: isLiked })
  return optimistic(
    `like of plant ${plant_id}`,
    () => {
      const count = likes_count + (is_liked_by_me ? -1 : 1)
      keep(Math.min(Math.max(count, 0), mostLikes), !is_liked_by_me)
      return () => keep(likes_count, is_liked_by_me)
    },
    async () => {
      const result = await call('togglePlantLike', {
        method: is_liked_by_me ? 'DELETE' : 'POST',
        path: `plants/${plant_id}/like`,
        read: likeState,
      })
      if (result.status === 'success') keep(result.data.likes_count, result.data.is_liked)
      return result
    },
  )
}

const countersOf = (plant: Counters = {}): Counters =>
  Object.fromEntries(names.filter(name => plant[name] !== undefined).map(name => [name, plant[name]]))
