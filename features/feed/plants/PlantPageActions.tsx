/*
 * Stacks the round actions beside a full-screen plant: like, comments, posts, share and report.
 * The like itself is left to CollectionViewerPage, which also owns the burst number; this column
 * shows the rays for it and reports when they have faded. The other buttons open their pages
 * directly. Which of them appear depends on whether the plant is archived and on whose it is.
 * openPlantComments is exported because the details flow of CollectionViewerPage leads to the
 * comments too.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode, Ref } from 'react'
import Article from '~icons/material-symbols/article-outline-rounded'
import Bubble from '~icons/material-symbols/chat-bubble-outline-rounded'
import HeartOutline from '~icons/material-symbols/favorite-outline-rounded'
import Flag from '~icons/material-symbols/flag-outline-rounded'
import Share from '~icons/material-symbols/send-outline-rounded'
import type { Plant } from '../../../model/plant.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import type { UserProfile } from '../../../model/user.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { openReport } from '../../../ui/alerts/openReport.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { compactPlural, formatCompactCount } from '../../../ui/texts/numbers.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { useLongPress } from '../../../ui/useLongPress.ts'
import { LikeRays } from './HeartBurst.tsx'

interface PlantPageActionsProps {
  plant: Plant
  /**
   * When it is missing, the current user's profile stands in. The share button still compares its
   * id with ownerId, so somebody else's plant without an owner record gets no share button.
   */
  owner: UserProfile | undefined
  ownerId: number | undefined
  /** The like that was just given, by its number. */
  burst: number | undefined
  /**
   * Must clear burst: until then the rays stay mounted and the heart keeps its beating class.
   */
  onBurstEnd(): void
  /**
   * Without an argument the caller's default applies, 'light'; a long press asks for 'medium'.
   */
  onLike(strength?: 'medium'): void
  /**
   * Sits on the heart alone, not on the whole button, since CollectionViewerPage measures it as
   * the target for flying hearts.
   */
  heart: Ref<HTMLSpanElement>
}

/** What one can do with a plant on the whole screen: the column at its right. */
export const PlantPageActions = observer(function PlantPageActions({
  plant,
  owner = currentUser.profile,
  ownerId,
  burst,
  onBurstEnd,
  onLike,
  heart,
}: PlantPageActionsProps) {
  const { plant_id: id, likes_count: likes = 0, is_liked_by_me: isLiked = false } = plant
  // With no comments the button shows an invitation to write instead of a 0.
  const { comments_count: comments = 0 } = plant
  const isArchived = plant.is_active === false
  // Decides two buttons: one's own plant has no report button, and the posts of an archived plant
  // are offered to its owner alone.
  const isOwn = ownerId === currentUser.id
  // An archived plant gets no long press handler, in line with the disabled button.
  const press = useLongPress(isArchived ? undefined : () => onLike('medium'))
  // Has to stay below useLongPress: hooks must run in the same order on each render, even when the
  // id is missing. After it, id is known to be a number for the handlers.
  if (id === undefined) return null
  return (
    // Where a low screen has no room above, they stand lower.
    <div className="absolute right-0 bottom-[min(var(--spacing)*140,100%-var(--spacing)*340)] flex w-80 flex-col items-center gap-8 text-white drop-shadow-[0_0_2px_rgb(0_0_0/0.6)]">
      <button
        type="button"
        aria-pressed={isLiked}
        aria-label={compactPlural(likes, 'likes')}
        disabled={isArchived}
        {...press}
        onClick={() => onLike()}
        className={actionLook}
      >
        <span ref={heart} key={burst} className={`relative size-38 ${burst ? 'heart-beats' : ''}`}>
          {burst && <LikeRays onDone={onBurstEnd} />}
          {isLiked ? <span className="heart relative size-full" /> : <HeartOutline className="size-full" />}
        </span>
        <Caption>{formatCompactCount(likes)}</Caption>
      </button>
      <button
        type="button"
        aria-label={comments > 0 ? compactPlural(comments, 'comments') : undefined}
        onClick={() => void openPlantComments(plant)}
        className={actionLook}
      >
        <Bubble className="size-35" />
        {comments > 0 ? (
          <Caption>{formatCompactCount(comments)}</Caption>
        ) : (
          <span className="rounded-full bg-white/20 px-4 py-2 font-bold tracking-tight type-11">
            {textOf('write_comment_nudge')}
          </span>
        )}
      </button>
      {plant.has_posts && (isOwn || !isArchived) && (
        <button type="button" onClick={() => void open('/postsFeed', { plantId: id })} className={actionLook}>
          <Article className="size-33" />
          <Caption>{textOf('posts_tab_title')}</Caption>
        </button>
      )}
      {ownerId !== undefined && ownerId === owner.pri_user_id && (
        <button
          type="button"
          aria-label={textOf('share_button')}
          onClick={() =>
            void open('/sharePlant', {
              plant: { ...plant, plant_id: id },
              user: { ...owner, pri_user_id: ownerId },
            })
          }
          className={actionLook}
        >
          <Share className="size-33" />
        </button>
      )}
      {!isOwn && (
        <button
          type="button"
          aria-label={textOf('complain')}
          onClick={() => void openReport('plant', id, 'community_content_scroll')}
          className={actionLook}
        >
          <Flag className="size-33" />
        </button>
      )}
    </div>
  )
})

/**
 * Expects a plant with an id. The column returns early without one, and CollectionViewerPage sets
 * it before calling. A plant without a main photo passes photoUrl as undefined.
 */
export const openPlantComments = (plant: Plant) => {
  const photo = mainPhoto(plant)
  return open('/plantComments', {
    plantId: plant.plant_id!,
    photoUrl: photo?.photo_url_small,
  })
}

const actionLook = 'flex min-h-50 w-full flex-col items-center justify-center gap-2 press select-none'

const Caption = ({ children }: { children: ReactNode }) => (
  <span className="line-clamp-2 text-center leading-tight font-bold type-13">{children}</span>
)
