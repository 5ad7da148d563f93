/*
 * Draws the bar over a profile: the name as title, the caller's page as children and, on one's own
 * profile, a button that opens a menu for adding a plant, a post or an ad. The user and the
 * ownership come from the observed view model, while scrolling and the place in the navigation
 * come in as props.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Article from '~icons/material-symbols/article-outline-rounded'
import Leaf from '~icons/material-symbols/eco-outline-rounded'
import Storefront from '~icons/material-symbols/storefront-outline-rounded'
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import { showPopupMenu } from '../../../ui/alerts/AnchoredPopupMenu.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { navigateToPostCreate } from '../../../ui/navigation/postCreate.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import type { CommunityUserProfileViewModel } from './CommunityUserProfileViewModel.ts'

interface ProfileTopBarProps {
  model: CommunityUserProfileViewModel
  /** The name under the picture is out of view. */
  isScrolled: boolean
  /**
   * Passes null as the leading element, so nothing stands there. Otherwise undefined is passed,
   * which counts as not given and leaves the choice to the bar.
   */
  isTab: boolean
  children: ReactNode
}

/** Lies over the profile. A shop's name always stands here, another's once it can't be seen below. */
export const ProfileTopBar = observer(function ProfileTopBar({
  model: { user, isOwn },
  isScrolled,
  isTab,
  children,
}: ProfileTopBarProps) {
  // The title is made transparent and not removed, as an element that comes and goes could not
  // fade with the transition.
  const title = (
    <span
      className={`flex items-center justify-center gap-6 font-manrope font-extrabold transition-opacity duration-200 ${isScrolled || user.is_shop ? '' : 'opacity-0'}`}
    >
      {user.is_shop && <img src={shopBadge} alt={textOf('stores_badge')} className="size-22 shrink-0" />}
      <span className="line-clamp-2">{user.username}</span>
    </span>
  )
  // The menu is anchored to currentTarget, the button itself, since the target of a tap may be the
  // icon within it.
  return (
    <CustomAppBar
      className=""
      title={title}
      leading={isTab ? null : undefined}
      trailing={
        isOwn && (
          <button
            type="button"
            aria-label={textOf('add')}
            onClick={({ currentTarget }) => void showPopupMenu(currentTarget, additions)}
            className="grid size-44 place-items-center rounded-full glass press"
          >
            <Add className="size-24" />
          </button>
        )
      }
    >
      {children}
    </CustomAppBar>
  )
})

/**
 * Built once for the module and read at the tap, so it may stand below the component. Each run is
 * a function, so nothing opens until its entry is chosen.
 */
const additions = [
  { icon: Leaf, label: 'profile_menu_add_plant', run: () => open('/plantForm') },
  { icon: Article, label: 'profile_menu_add_post', run: () => navigateToPostCreate() },
  { icon: Storefront, label: 'profile_menu_add_ad', run: () => open('/adForm') },
]
