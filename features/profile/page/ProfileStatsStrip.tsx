/*
 * Shows the counts of a user's collection as a row of buttons that scrolls sideways. While
 * cnt_plants is undefined, an empty block as high as the buttons holds the place, so the content
 * below doesn't jump when the numbers come. After that chipsOf turns the user into chips, and a
 * tap on one shows its meaning as a notice. The component observes the user, so a changed count is
 * drawn anew.
 */
import { observer } from 'mobx-react-lite'
import Sparkles from '~icons/material-symbols/auto-awesome-rounded'
import Leaf from '~icons/material-symbols/eco-outline-rounded'
import People from '~icons/material-symbols/group-outline-rounded'
import Heart from '~icons/material-symbols/favorite-outline-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Tag from '~icons/material-symbols/sell-outline-rounded'
import type { UserProfile } from '../../../model/user.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import type { Icon } from '../../../ui/icon.ts'
import { labelled, plural, textOf } from '../../../ui/texts/texts.ts'

interface Chip {
  icon: Icon
  count: number
  /**
   * Also the React key of the chip, so no two chips may share a label.
   */
  label: string
  /** What a tap tells of it. */
  meaning: string
}

/** The numbers of a collection in one row. */
export const ProfileStatsStrip = observer(function ProfileStatsStrip({ user }: { user: UserProfile }) {
  // Nobody has told them yet.
  if (user.cnt_plants === undefined) return <div className="h-44" />
  return (
    <ul className="flex [scrollbar-width:none] overflow-x-auto px-5">
      {chipsOf(user).map(({ icon: Sign, count, label, meaning }, index) => (
        <li key={label} className="flex shrink-0 items-center">
          {index > 0 && (
            <span aria-hidden className="font-bold opacity-65 type-14">
              •
            </span>
          )}
          <button
            type="button"
            onClick={() => showNotice(meaning, 'done', { icon: Info })}
            className="flex h-44 items-center gap-5 px-10 font-bold press type-13"
          >
            <Sign className="size-15" />
            <span className="font-extrabold type-15">{count}</span> {label}
          </button>
        </li>
      ))}
    </ul>
  )
})

function chipsOf(user: UserProfile): Chip[] {
  // The defaults stand in for undefined alone. The component has already returned when cnt_plants
  // is missing, so a 0 for plants is a real one here, while the other counts may just be absent.
  const {
    cnt_plants: plants = 0,
    cnt_variegated: variegated = 0,
    cnt_wishlisted_plants: wished = 0,
    cnt_wishlisted_users: wishing = 0,
    cnt_market_ads: ads = 0,
  } = user
  // Without variegated plants the second entry is false instead of a chip. With 12 plants and 0
  // variegated the list is chip, false, chip, chip, chip, and four buttons are left.
  const chips = [
    {
      icon: Leaf,
      count: plants,
      label: plural(plants, 'plants'),
      meaning: labelled(textOf('total_plants'), plants),
    },
    variegated > 0 && {
      icon: Sparkles,
      count: variegated,
      label: plural(variegated, 'variegated'),
      meaning: labelled(textOf('total_variegated'), variegated),
    },
    {
      icon: Heart,
      count: wished,
      label: textOf('stat_wishlisted_plants'),
      meaning: textOf('info_wishlisted_plants'),
    },
    {
      icon: People,
      count: wishing,
      label: plural(wishing, 'interested'),
      meaning: textOf('info_wishlisted_users'),
    },
    { icon: Tag, count: ads, label: plural(ads, 'ads'), meaning: textOf('info_market_users') },
  ]
  // Comparing with false also narrows the type to Chip, which filter(Boolean) would not do.
  return chips.filter(chip => chip !== false)
}
