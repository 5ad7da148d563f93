import type { Plant } from '../model/plant.ts'
import type { SameGrowersCount } from '../model/plantRelated.ts'
import { likeState, reacted, type LikeState } from '../model/reactions.ts'
import { call, type ApiResult } from './network/call.ts'
import { turn } from './optimistic.ts'
import { plants } from './plants.ts'
import { RecordStore } from './recordStore.ts'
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
  private readonly heard = new RecordStore<Counted>(plant => plant.plant_id)

  over<T extends Counted>(plant: T): T {
    const { plant_id: id } = plant
    // An own plant is loaded by many calls, so its record knows best.
    return id === undefined ? plant : { ...plant, ...this.heard.get(id), ...countersOf(plants.get(id)) }
  }

  /** Takes over what was changed here. What the record doesn't tell stays as it was. */
  keep(plant: Counted): void {
    if (plant.plant_id === undefined) return
    this.heard.keep([this.merge(plant)])
    plants.change(plant.plant_id, countersOf(plant))
  }

  /** Called when plants are asked for, it gives what takes the answer: that doesn't know what was liked meanwhile. */
  ask(): (answer: readonly Counted[]) => void {
    const keepAnswer = this.heard.ask()
    return answer => keepAnswer(answer.map(plant => this.merge(plant)))
  }

  clear(): void {
    this.heard.clear()
  }

  private merge(plant: Counted): Counted {
    const { plant_id: id } = plant
    return { ...(id !== undefined && this.heard.get(id)), ...countersOf(plant), plant_id: id }
  }
}

export const plantCounters = new PlantCounters()

onSignOut(() => plantCounters.clear())

/** Likes the plant, or takes the like back. With an archived one nothing happens. */
export async function togglePlantLike(
  plant: Counted & Pick<Plant, 'is_active'>,
): Promise<ApiResult<LikeState> | undefined> {
  const { plant_id, is_active, is_liked_by_me } = plantCounters.over(plant)
  if (plant_id === undefined || is_active === false) return undefined
  return turn(
    `like of plant ${plant_id}`,
    !is_liked_by_me,
    isOn => {
      const change = reacted<Counted>(plantCounters.over(plant), 'is_liked_by_me', 'likes_count', isOn)
      plantCounters.keep({ plant_id, ...change })
    },
    async isOn => {
      const result = await call('togglePlantLike', {
        method: isOn ? 'POST' : 'DELETE',
        path: `plants/${plant_id}/like`,
        read: likeState,
        repeat: 'always',
      })
      if (result.status === 'success') {
        const { likes_count, is_liked } = result.data
        plantCounters.keep({ plant_id, likes_count, is_liked_by_me: is_liked })
      }
      return result
    },
  )
}

const countersOf = (plant: Counters = {}): Counters =>
  Object.fromEntries(names.filter(name => plant[name] !== undefined).map(name => [name, plant[name]]))
