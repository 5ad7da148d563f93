/*
 * Draws one full-screen plant for PlantPager: photos at the back, owner, names and buttons at the
 * lower left, the column of actions at the right. The photo index, the running like burst and the
 * flying hearts are state of the page, and the children report back through callbacks. A like from
 * the button and one from a double tap go through the same local function, which gives haptics,
 * starts the burst and calls likePlant. Cover mode is read from preferences instead, so it isn't
 * tied to one plant.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState, type ReactNode } from 'react'
import Archive from '~icons/material-symbols/archive-outline-rounded'
import Wished from '~icons/material-symbols/bookmark-added-rounded'
import Whole from '~icons/material-symbols/fullscreen-exit-rounded'
import Cover from '~icons/material-symbols/fullscreen-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Wish from '~icons/material-symbols/post-add-rounded'
import Sync from '~icons/material-symbols/sync-rounded'
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import type { FlowFeedEntry } from '../../../model/feed.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import type { UserProfile } from '../../../model/user.ts'
import { impact, selectionClick } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { preferences } from '../../../services/preferences.ts'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import type { Point } from '../../../ui/finger.ts'
import type { Icon } from '../../../ui/icon.ts'
import { open, waitToOpen } from '../../../ui/navigation/navigation.ts'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { VariegatedTag } from '../../../ui/pictures/VariegatedTag.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'
import { getUserPlantInfo } from '../../plant/api.ts'
import { FollowButton } from '../../people/FollowButton.tsx'
import { likePlant } from '../../plant/likePlant.ts'
import { addPlantToWishlist, tellWished } from '../../wishlist/addPlantToWishlist.ts'
import { HeartBurst } from './HeartBurst.tsx'
import { openPlantComments, PlantPageActions } from './PlantPageActions.tsx'
import { PlantPagePhotos } from './PlantPagePhotos.tsx'

interface CollectionViewerPageProps {
  entry: FlowFeedEntry
  /**
   * PlantPager also mounts the pages before and after the shown one; those get false.
   */
  isCurrent: boolean
  /**
   * Goes up to PlantPager, which turns its own swipes off while a photo is enlarged.
   */
  onZoomed(isZoomed: boolean): void
  onOwner: ((owner: UserProfile) => void) | undefined
}

/** Somebody's plant on the whole screen. */
export const CollectionViewerPage = observer(function CollectionViewerPage({
  entry: { plant: record, user: owner },
  isCurrent,
  onZoomed,
  onOwner,
}: CollectionViewerPageProps) {
  // From here on the page and its children work with this result, not with the bare record of the
  // entry, so counts and the liked state agree in all of them.
  const plant = plantCounters.over(record)
  const { photos = [] } = plant
  // Begins at the main photo. indexOf gives -1 when that photo isn't in the list, and Math.max
  // turns this into 0. The initializer runs once, so a later change of the main photo doesn't turn
  // the page under the finger.
  const [wanted, setShown] = useState(() => Math.max(photos.indexOf(mainPhoto(plant)!), 0))
  // The list may get shorter than the index that was asked for: with wanted 4 and 3 photos left,
  // shown is 2. Without photos it is 0, not -1.
  const shown = Math.min(wanted, Math.max(photos.length - 1, 0))
  // Undefined while no rays are running. The numbers start at 1 because PlantPageActions tests
  // burst for truth.
  const [burst, setBurst] = useState<number>()
  const [hearts, setHearts] = useState<{ id: number; from: Point; to: Point }[]>([])
  const page = useRef<HTMLElement>(null)
  const heart = useRef<HTMLSpanElement>(null)
  // Compared with false on purpose: a plant whose is_active is undefined counts as active.
  const isArchived = plant.is_active === false
  const covers = preferences.get('communityPostIsCoverMode') ?? true

  // is_liked_by_me is read before likePlant is called, so the feedback follows the state before
  // the tap: a plant already liked gets a selection click, one not yet liked gets the impact and
  // the rays.
  const like = (strength: 'light' | 'medium' = 'light') => {
    if (plant.is_liked_by_me) selectionClick()
    else {
      impact(strength)
      // A second like during the first burst goes from 1 to 2. PlantPageActions uses the number as
      // a key, so the heart is mounted anew and its animation restarts.
      setBurst((burst ?? 0) + 1)
    }
    void likePlant(plant)
  }
  const tapTwice = ({ x, y }: Point) => {
    // The like button is disabled for an archived plant too; both ways have to agree.
    if (isArchived) return
    const around = page.current!.getBoundingClientRect()
    const button = heart.current!.getBoundingClientRect()
    // getBoundingClientRect measures from the viewport, while a flying heart is placed inside the
    // page, so the corner of the page is subtracted. With the page at x 10 and a button 38 wide at
    // x 340, the heart lands at 340 + 19 - 10 = 349, the middle of the button.
    const to = {
      x: button.x + button.width / 2 - around.x,
      y: button.y + button.height / 2 - around.y,
    }
    // Several hearts may fly at once. New ones are appended with the last id plus one, so ids stay
    // unique among those in the air, and each heart removes itself by id when done. It starts 80
    // px above the tap.
    setHearts(flying => [...flying, { id: (flying.at(-1)?.id ?? 0) + 1, from: { x, y: y - 80 }, to }])
    // A double tap on a liked plant still sends a heart but leaves the like as it is; taking it
    // back is left to the button.
    if (!plant.is_liked_by_me) like()
  }
  return (
    <article
      ref={page}
      aria-label={plant.name}
      className="absolute inset-0 overflow-hidden bg-black text-white"
    >
      <PlantPagePhotos
        plant={plant}
        isCurrent={isCurrent}
        covers={covers}
        shown={shown}
        onTurn={setShown}
        onDoubleTap={tapTwice}
        onZoomed={onZoomed}
      />
      <div className="pointer-events-none absolute inset-x-0 top-0 h-120 bg-linear-to-b from-black/30 to-transparent" />
      <div className="pointer-events-none absolute inset-x-0 bottom-0 h-400 bg-linear-to-t from-black/50 to-transparent" />
      <div className="pointer-events-none absolute inset-x-0 bottom-0 flex flex-col items-start gap-10 pr-80 pb-[calc(max(var(--inset-bottom),16px)+var(--spacing)*10)] pl-15 *:pointer-events-auto">
        {owner && <Owner owner={owner} onPress={onOwner} />}
        <div className="leading-tight wrap-anywhere">
          <h2 className="line-clamp-4 font-bold type-24">{plant.name || textOf('no_name')}</h2>
          {plant.variety && <p className="mt-2 type-18">{plant.variety}</p>}
          {plant.custom_identifier && <p className="mt-2 type-16">{plant.custom_identifier}</p>}
        </div>
        {plant.is_variegated && <VariegatedTag size="small_list" />}
        {isArchived && (
          <p className="flex items-center gap-5 border border-white/25 bg-white/12 px-8 py-4 font-extrabold uppercase round-8 type-12">
            <Archive className="size-14" />
            {textOf('archive_label')}
          </p>
        )}
        <Buttons entry={{ plant, user: owner }} covers={covers} />
        {photos.length > 1 && <Dots count={photos.length} shown={shown} />}
      </div>
      <PlantPageActions
        plant={plant}
        owner={owner}
        ownerId={owner?.pri_user_id ?? plant.pri_user_id}
        burst={burst}
        onBurstEnd={() => setBurst(undefined)}
        onLike={like}
        heart={heart}
      />
      {hearts.map(({ id, ...way }) => (
        <HeartBurst
          key={id}
          {...way}
          onDone={() => setHearts(flying => flying.filter(one => one.id !== id))}
        />
      ))}
    </article>
  )
})

function Owner({
  owner,
  onPress,
}: {
  owner: UserProfile
  /**
   * When undefined, the button with the name is disabled; FollowButton beside it doesn't depend on
   * it.
   */
  onPress: ((owner: UserProfile) => void) | undefined
}) {
  return (
    <div className="flex max-w-full items-center gap-12">
      <button
        type="button"
        disabled={!onPress}
        onClick={() => onPress?.(owner)}
        className="flex min-h-44 min-w-0 items-center gap-10 text-left"
      >
        <UserAvatar user={owner} size={34} />
        {owner.is_shop && <img src={shopBadge} alt="" className="size-14 shrink-0" />}
        <span className="line-clamp-4 font-bold wrap-anywhere type-15">{owner.username}</span>
      </button>
      <FollowButton
        user={owner}
        words="state"
        className="relative min-h-32 shrink-0 border border-white px-10 py-4 font-bold round-8 type-13 after:absolute after:-inset-7"
      />
    </div>
  )
}

/** Keep it, see all of the photo, learn more. */
function Buttons({ entry: { plant, user: owner }, covers }: { entry: FlowFeedEntry; covers: boolean }) {
  const { plant_id: plantId, is_wished_by_me: isWished } = plant
  const ownerId = owner?.pri_user_id ?? plant.pri_user_id
  // Pressing again on a wished plant doesn't remove it; it calls tellWished instead of adding a
  // second time.
  const wish = () => (isWished ? tellWished(plant) : addPlantToWishlist(plant))
  const toggleCover = () => {
    impact('light')
    // Written under the same key that CollectionViewerPage reads, so the choice also holds for the
    // other plants.
    void preferences.set('communityPostIsCoverMode', !covers)
  }
  // Fetches the full plant first, then opens the details with it. Both ids are needed for the
  // request, so without one of them nothing happens.
  const [showDetails, isLoading] = useAction(async () => {
    if (plantId === undefined || ownerId === undefined) return
    // Called before the request goes out; the function it returns takes the plant once the answer
    // is there. Keep the two on either side of the request.
    const keepCounters = plantCounters.ask()
    const result = await waitToOpen(getUserPlantInfo(ownerId, plantId))
    if (result?.status !== 'success')
      return tellFailure(result, {
        notFound: 'wish_plant_unavailable',
        closedProfile: 'close_profile_subtitle',
      })
    keepCounters([result.data])
    // The id that was asked for is set again, so the pages opened below have it whatever the
    // answer contains.
    const whole = { ...result.data, plant_id: plantId }
    // The details page is awaited because its result names what follows: 'comments' or 'page'
    // opens the next one with the same plant, and any other result ends here.
    const next = await open('/plantDetails', { plant: whole, ownerId })
    if (next === 'comments') void openPlantComments(whole)
    if (next === 'page') void open('/plant', { plantId, ownerId, plant: whole })
  })
  return (
    <div className="flex gap-8">
      {plant.is_active !== false && ownerId !== currentUser.id && (
        <GlassButton icon={isWished ? Wished : Wish} onPress={wish}>
          {textOf(isWished ? 'saved' : 'save')}
        </GlassButton>
      )}
      <GlassButton
        icon={covers ? Whole : Cover}
        label={textOf('label_whole_photo')}
        isPressed={!covers}
        onPress={toggleCover}
      />
      <GlassButton icon={isLoading ? Sync : Info} label={textOf('details_title')} onPress={showDetails} />
    </div>
  )
}

interface GlassButtonProps {
  icon: Icon
  /**
   * Gives a button with a bare icon its accessible name. The save button has visible words and
   * goes without.
   */
  label?: string
  isPressed?: boolean
  /**
   * The return type is unknown so that plain and async handlers both fit; the result is dropped.
   */
  onPress(): unknown
  children?: ReactNode
}

const GlassButton = ({ icon: Icon, label, isPressed, onPress, children }: GlassButtonProps) => (
  <button
    type="button"
    aria-label={label}
    aria-pressed={isPressed}
    onClick={() => void onPress()}
    className={`flex h-45 min-w-45 items-center justify-center gap-8 border border-white/20 bg-white/15 font-bold round-15 press type-15 ${children ? 'px-16' : ''}`}
  >
    <Icon className="size-22" />
    {children}
  </button>
)

/**
 * shown counts from 0, the label from 1: the second of five photos reads "2 / 5".
 */
const Dots = ({ count, shown }: { count: number; shown: number }) => (
  <div role="img" aria-label={`${shown + 1} / ${count}`} className="flex gap-4 pt-10">
    {Array.from({ length: count }, (_, index) => (
      <span
        key={index}
        className={`h-6 rounded-full bg-white transition-[width,opacity] duration-250 ${index === shown ? 'w-16' : 'w-6 opacity-40'}`}
      />
    ))}
  </div>
)
