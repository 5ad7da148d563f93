import { attachedAdFromAd } from '../../../model/market.ts'
import type { AttachedAd, AttachedPlant, CommunityPost } from '../../../model/post.ts'
import { plants } from '../../../services/plants.ts'
import { ads } from '../../market/ads.ts'

/** The plants that a post is about. Those of the user may have changed or gone since it was read. */
export const plantsOf = ({ attached_plants }: CommunityPost): AttachedPlant[] =>
  attached_plants.flatMap(plant => {
    const { plant_id: id = 0 } = plant
    if (plants.isDeleted(id)) return []
    const { name, variety, is_active } = plants.get(id) ?? plant
    return { ...plant, name, variety, is_active }
  })

/** The same of the ad. */
export function adOf({ attached_market_ad: ad }: CommunityPost): AttachedAd | undefined {
  const { ad_id: id = 0 } = ad ?? {}
  if (ads.isRemoved(id)) return undefined
  const newest = ads.get(id)
  return newest ? attachedAdFromAd(newest) : ad
}
