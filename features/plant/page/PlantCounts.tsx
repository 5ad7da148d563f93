/*
 * Passes the plant's numbers and the actions behind them to the social bar. Likes go to the server
 * through likePlant, comments are left to the caller, and wishes and growers just tell their
 * number in a notice.
 */
import { observer } from 'mobx-react-lite'
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import People from '~icons/material-symbols/group-rounded'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { PlantSocialBar } from '../../../ui/buttons/PlantSocialBar.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { likePlant } from '../likePlant.ts'
import type { PlantModel } from './PlantModel.ts'

/**
 * Without onComments the bar gets undefined for that action.
 */
interface PlantCountsProps {
  model: PlantModel
  onComments?(): void
}

/** What others think of the plant. An archived one takes no likes. */
export const PlantCounts = observer(function PlantCounts({ model, onComments }: PlantCountsProps) {
  // The growers aren't part of the plant: their count comes from the related plants, which load
  // separately.
  const { plant, related } = model
  if (!plant) return null
  const { likes_count = 0, comments_count = 0, wishes_count = 0 } = plant
  const tell = (
    text: 'plant_stat_wishlist_snack' | 'plant_stat_growers_snack',
    count: number,
    icon: typeof People,
  ) => showNotice(textOf(text, count), 'done', { icon, seconds: 3 })
  // Likes are withheld when is_active is exactly false; a record without that field still takes
  // them.
  return (
    <div className="px-side">
      <PlantSocialBar
        likesCount={likes_count}
        isLiked={plant.is_liked_by_me ?? false}
        onLikeChanged={plant.is_active === false ? undefined : () => void likePlant(plant)}
        commentsCount={comments_count}
        onComments={onComments}
        wishesCount={wishes_count}
        onWishes={() => tell('plant_stat_wishlist_snack', wishes_count, Bookmark)}
        growersCount={related.growersCount}
        onGrowers={() => tell('plant_stat_growers_snack', related.growersCount, People)}
      />
    </div>
  )
})
