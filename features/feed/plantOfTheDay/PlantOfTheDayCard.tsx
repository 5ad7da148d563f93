/*
 * Draws the plant held by the shared plantOfTheDay model, both in the feed and on the plant's own
 * page. Mounting calls load, which asks the backend only when something new is due; until there is
 * a plant the card renders nothing. Names and actions get the record with plantCounters laid over
 * it, so they follow the counters kept there, while the photo, the ids and the daily numbers come
 * straight from the answer.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useId, ViewTransition } from 'react'
import BookmarkOutline from '~icons/material-symbols/bookmark-outline-rounded'
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import Bubble from '~icons/material-symbols/chat-bubble-outline-rounded'
import Question from '~icons/material-symbols/help-outline-rounded'
import Trophy from '~icons/material-symbols/trophy-outline-rounded'
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import type { PlantOfTheDay } from '../../../model/feed.ts'
import type { UserProfile } from '../../../model/user.ts'
import type { Plant } from '../../../model/plant.ts'
import { selectionClick } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { VariegatedTag } from '../../../ui/pictures/VariegatedTag.tsx'
import { compactPlural } from '../../../ui/texts/numbers.ts'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import { NoPhoto } from '../../collection/PlantTile.tsx'
import { RowFollowButton } from '../../people/FollowButton.tsx'
import { likePlant } from '../../plant/likePlant.ts'
import { addPlantToWishlist } from '../../wishlist/addPlantToWishlist.ts'
import { ActionButton } from '../ActionButton.tsx'
import { openPlantComments } from '../plants/PlantPageActions.tsx'
import { PostLikeButton } from '../post/PostLikeButton.tsx'
import { plantOfTheDay } from './plantOfTheDay.ts'

/** Today's plant, with what everybody thinks of it. On its own page title and comments stand around it. */
export const PlantOfTheDayCard = observer(function PlantOfTheDayCard({
  isOnPage = false,
}: {
  /**
   * On the page the bar already has the title and the help, and the comments are right below, so
   * the heading goes and the comments button gets no handler.
   */
  isOnPage?: boolean
}) {
  // The void matters: React would take a returned promise for the effect's cleanup. When the page
  // around the card asks at the same moment, the model shares one request between them.
  useEffect(() => void plantOfTheDay.load(), [])
  // React pairs a shared element by equal names, so this one goes both to the ViewTransition
  // around the photo and to the plant page. It is unique to each mounted card, because two with
  // one name at the same time would clash.
  const photoName = useId()
  const { current, plant: record } = plantOfTheDay
  // The record is derived from current, so both are missing together. This check also backs the
  // assertion on the author below. It has to stay after the hooks, which must run in the same
  // order on each render.
  if (!current || !record) return null
  const plant = plantCounters.over(record)
  // The page gets the plain record along with the ids, not the copy with the counters over it.
  const showPlant = () => {
    selectionClick()
    void open('/plant', {
      plantId: current.plant.plant_id,
      ownerId: current.author.pri_user_id,
      plant: record,
      photoName,
    })
  }
  // The small photo serves twice: as the picture during loading and as the fallback for the large
  // one.
  return (
    <section className="px-side">
      {!isOnPage && <Heading />}
      <article className="overflow-hidden card">
        <button
          type="button"
          onClick={showPlant}
          className="flex w-full flex-col text-left -outline-offset-2 wrap-anywhere"
        >
          <ViewTransition name={photoName} default="none" share="photo">
            <Picture
              address={current.plant.photo_url}
              fallback={current.plant.photo_url_small}
              alt=""
              loading={<Picture address={current.plant.photo_url_small} alt="" className="size-full" />}
              placeholder={<NoPhoto />}
              className="aspect-[1.15] w-full rounded-t-[calc(var(--spacing)*15)]"
            />
          </ViewTransition>
          <Names plant={plant} />
        </button>
        <Author author={plantOfTheDay.author!} />
        <Today stats={current.today_stats} />
        <Actions plant={plant} onComments={isOnPage ? undefined : () => openPlantComments(plant)} />
      </article>
    </section>
  )
})

const Heading = () => (
  <h2 className="flex items-center gap-8 font-oswald font-bold uppercase type-18">
    <Trophy className="size-20 text-pak_YellowLight05Color" />
    {textOf('plant_of_the_day')}
    <PlantOfTheDayHelp />
  </h2>
)

/**
 * Exported because the bar of the plant's own page shows it too. One text is both the spoken label
 * of the button and the message of the alert.
 */
export const PlantOfTheDayHelp = () => (
  <button
    type="button"
    aria-label={textOf('plant_of_the_day_hint')}
    onClick={() => {
      selectionClick()
      // Nothing waits for the result, as the alert has a single button and decides nothing.
      void showCustomAlert('plant_of_the_day_hint', {
        buttons: ['good_alert_button'],
        icon: <Question />,
        dismissible: true,
      })
    }}
    className="-mx-8 grid size-44 place-items-center press"
  >
    <Question className="size-20 opacity-65" />
  </button>
)

function Names({ plant }: { plant: Plant }) {
  // Blank texts count as missing. A name of two spaces becomes empty and shows as a dash, while an
  // empty variety or note leaves its line out altogether.
  const [name, variety, note] = [plant.name, plant.variety, plant.public_note].map(text => text?.trim())
  return (
    <span className="flex flex-col items-start gap-3 px-16 pt-14 leading-tight">
      <span className="line-clamp-2 font-bold type-20">{name || '—'}</span>
      {variety && <span className="line-clamp-1 opacity-65 type-16">{variety}</span>}
      {plant.is_variegated && <VariegatedTag size="small_grid" />}
      {note && <span className="mt-4 line-clamp-2 leading-snug opacity-65 type-15">{note}</span>}
    </span>
  )
}

/**
 * The follow button stands beside the profile button and not in it, since HTML forbids a button
 * within a button. The author must come with an id: the assertion is gone at run time and would
 * let undefined through to the profile page.
 */
const Author = ({ author }: { author: UserProfile }) => (
  <div className="flex items-center gap-12 px-16 pt-8">
    <button
      type="button"
      onClick={() => {
        selectionClick()
        void open('/communityUserProfile', { userId: author.pri_user_id!, user: author })
      }}
      className="flex min-h-44 min-w-0 flex-1 items-center gap-10 text-left"
    >
      <UserAvatar user={author} size={34} />
      {author.is_shop && <img src={shopBadge} alt="" className="size-14 shrink-0" />}
      <span className="truncate font-bold type-15">{author.username}</span>
    </button>
    <RowFollowButton user={author} />
  </div>
)

/**
 * Each count becomes a phrase with its own plural form first; the sentence then takes the three by
 * name, so a translation is free to order them.
 */
const Today = ({ stats }: { stats: PlantOfTheDay['today_stats'] }) => (
  <p className="line-clamp-2 px-16 pt-10 opacity-65 type-13">
    {textOf('plant_of_the_day_yesterday', {
      likes: plural(stats.likes_got, 'likes', { withCount: true }),
      comments: plural(stats.comments_got, 'comments', { withCount: true }),
      saves: plural(stats.wishes_got, 'saves', { withCount: true }),
    })}
  </p>
)

/**
 * A button without a handler still shows its count. That is the case for comments on the plant's
 * own page, and for the wishlist when the plant belongs to the current user.
 */
function Actions({ plant, onComments }: { plant: Plant; onComments: (() => unknown) | undefined }) {
  const { likes_count = 0, comments_count = 0, wishes_count = 0 } = plant
  // Missing flags count as not liked and not wished, so the buttons get a plain boolean.
  const { is_liked_by_me: isLiked = false, is_wished_by_me: isWished = false } = plant
  return (
    <div className="flex px-8 pt-2 pb-6">
      <PostLikeButton isLiked={isLiked} count={likes_count} onPress={() => likePlant(plant)} />
      <ActionButton
        icon={Bubble}
        label={compactPlural(comments_count, 'comments')}
        count={comments_count}
        onPress={onComments}
      />
      <ActionButton
        icon={isWished ? Bookmark : BookmarkOutline}
        label={compactPlural(wishes_count, 'saves')}
        count={wishes_count}
        isPressed={isWished}
        onPress={plant.pri_user_id === currentUser.id ? undefined : () => addPlantToWishlist(plant)}
      />
    </div>
  )
}
