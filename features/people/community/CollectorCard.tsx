/*
 * Draws a collector as one large button that opens his profile, with avatar, name, counts and last
 * activity above and sample photos below. The card is an observer and takes the number of
 * followers from followersOf, while plants and wishes come straight from the user's record. The
 * helpers below get what they show as props.
 */
import Bookmark from '~icons/material-symbols/bookmark-outline-rounded'
import Leaf from '~icons/material-symbols/eco-outline-rounded'
import People from '~icons/material-symbols/group-outline-rounded'
import { observer } from 'mobx-react-lite'
import type { UserProfile } from '../../../model/user.ts'
import type { Icon } from '../../../ui/icon.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { plural, textOf, type Countable } from '../../../ui/texts/texts.ts'
import { formatLastActivity } from '../../../ui/texts/times.ts'
import { followersOf } from '../follows.ts'
import { openProfile } from '../UserRow.tsx'

/** A collector with some photos of his plants. */
export const CollectorCard = observer(function CollectorCard({ user }: { user: UserProfile }) {
  // Everything inside is a span, because HTML allows no block elements such as div in a button.
  // The aspect ratio derives the height from the width, so a card 290 wide is 200 high, and the
  // photos fill what the heading leaves.
  return (
    <button
      type="button"
      onClick={() => void openProfile(user)}
      className="flex aspect-[1.45] w-full flex-col gap-10 text-left ring-over press"
    >
      <span className="flex w-full items-center gap-10 px-15">
        <UserAvatar user={user} size={44} />
        <span className="flex min-w-0 flex-1 flex-col gap-2">
          <span className="truncate font-bold type-16">{user.username}</span>
          <span className="flex items-center gap-x-10 opacity-65 type-14 tablet:flex-wrap">
            <Count icon={Leaf} count={user.cnt_plants} things="plants" />
            <Count icon={People} count={followersOf(user)} things="followers" />
            <Count icon={Bookmark} count={user.cnt_wishes} things="wishes" />
            <span className="min-w-0 flex-1 truncate text-right type-13 tablet:basis-full tablet:text-left">
              {formatLastActivity(user.date_last_add_plant ?? 0)}
            </span>
          </span>
        </span>
      </span>
      <Photos user={user} />
    </button>
  )
})

/**
 * The icon and the bare number mean little when read aloud, so the whole is labelled as one image
 * with the number and its noun.
 */
const Count = ({
  icon: Sign,
  count = 0,
  things,
}: {
  icon: Icon
  /**
   * Callers must pass it even when it may be undefined, so none is forgotten by accident;
   * undefined is shown as 0.
   */
  count: number | undefined
  things: Countable
}) => (
  <span
    role="img"
    aria-label={plural(count, things, { withCount: true })}
    className="flex items-center gap-3 font-bold"
  >
    <Sign className="size-16" />
    {count}
  </span>
)

/** The newest one large, the others beside it. */
function Photos({ user: { sample_plants: plants = [] } }: { user: UserProfile }) {
  // Plants without a small photo drop out before the split, so the first that has one becomes the
  // large picture. Of none, b and c, b is large and c stands beside it. Without any photo, first
  // is undefined and a single Photo is drawn with no address.
  const [first, ...others] = plants.map(plant => plant.photo_url_small).filter(Boolean)
  // The large photo gets two parts of the width and the others one. Up to three others stand in
  // one column; from four on there are two, so five make three rows.
  return (
    <span className="flex min-h-0 w-full flex-1 gap-1">
      <Photo address={first} className="flex-2" />
      {others.length > 0 && (
        <span
          className={`grid flex-1 auto-rows-fr gap-1 ${others.length < 4 ? 'grid-cols-1' : 'grid-cols-2'}`}
        >
          {others.map(address => (
            <Photo key={address} address={address} className="min-h-0" />
          ))}
        </span>
      )}
    </span>
  )
}

const Photo = ({ address, className }: { address: string | undefined; className: string }) => (
  <Picture
    address={address}
    alt=""
    loading={<span className="block size-full bg-pak_BlackDark01Color/5" />}
    placeholder={
      <span className="grid size-full place-items-center bg-pak_BlackDark01Color/5 opacity-65 type-14">
        {textOf('no_photo')}
      </span>
    }
    className={className}
  />
)
