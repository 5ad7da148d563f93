/*
 * Lays out a user's profile: the bar, the header with its cards, the row of tabs and the contents
 * of the chosen one. There are two ways in, a screen that is opened for somebody and the tab of
 * the signed-in user, and both end in Profile with a CommunityUserProfileViewModel. The model
 * decides what may be seen and which tabs exist; the view itself only keeps whether the list is
 * scrolled and whether the page is shaking.
 */
import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useRef, useState, type UIEvent } from 'react'
import Article from '~icons/material-symbols/article-outline-rounded'
import Grid from '~icons/material-symbols/grid-on-outline'
import Tag from '~icons/material-symbols/sell-outline-rounded'
import { impact } from '../../../platform/haptics.ts'
import { smoothly } from '../../../platform/motion.ts'
import type { Icon } from '../../../ui/icon.ts'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { UnavailableContentView } from '../../../ui/page/placeholders.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { PrivateProfileNotice } from '../PrivateProfileNotice.tsx'
import { profilePageColors } from '../profileColors.ts'
import { ProfileHeader } from '../ProfileHeader.tsx'
import { ProfileHeaderActions } from '../ProfileHeaderActions.tsx'
import {
  CommunityUserProfileViewModel,
  type OpenedProfile,
  type ProfileTab,
} from './CommunityUserProfileViewModel.ts'
import { ProfileAboutCard } from './ProfileAboutCard.tsx'
import { ProfileStatsStrip } from './ProfileStatsStrip.tsx'
import { ProfileTabContents } from './ProfileTabContents.tsx'
import { ProfileTopBar } from './ProfileTopBar.tsx'

/** The page of anybody, also of the signed-in user. */
export default function CommunityUserProfileScreen({ close: _, ...opened }: OpenedProfile & Screen) {
  // The navigation's close is taken out above, so the model gets only what the opener knows of the
  // profile.
  const model = useModel(() => new CommunityUserProfileViewModel(opened))
  return <Profile model={model} />
}

/** The third tab: the user as others see him. */
export function openTab() {
  // Made outside of any component and without an opened profile, which makes it the signed-in
  // user's. Both load and the page hold this one model, so plants loaded ahead are there when the
  // page is drawn.
  const model = new CommunityUserProfileViewModel()
  return { model: { load: () => model.plants.more() }, page: <OwnProfile model={model} /> }
}

function OwnProfile({ model }: { model: CommunityUserProfileViewModel }) {
  // Hands over the model that openTab made instead of creating another; the result is the same
  // object and isn't needed.
  useModel(() => model)
  return <Profile model={model} isTab />
}

const Profile = observer(function Profile({
  model,
  isTab = false,
}: {
  model: CommunityUserProfileViewModel
  /**
   * Goes on to the top bar and leaves more room below the list, pb-120 instead of pb-40.
   */
  isTab?: boolean
}) {
  const { user, isOwn, isUnavailable } = model
  const [isScrolled, setScrolled] = useState(false)
  const [isShaking, setShaking] = useState(false)
  // Keeps its identity between drawings. The class it brings stays until onAnimationEnd takes it
  // off; without that a second shake would change nothing and not play.
  const shake = useCallback(() => {
    impact('light')
    setShaking(true)
  }, [])
  // A reaction answers to changes only, so the wall is refreshed when it becomes mixed and not
  // again while it stays so. The effect returns the disposer, which ends the watching when the
  // page goes or gets another model.
  useEffect(
    () =>
      reaction(
        () => model.isWallMixed,
        isMixed => isMixed && void model.wall.refresh(),
      ),
    [model],
  )
  // Scroll events don't bubble, so the outer box listens in the capture phase to hear the list
  // inside it. What has no height to scroll, such as a row that moves sideways, is passed over:
  // its scrollTop of 0 would otherwise reset the state. At 250 the page still counts as
  // unscrolled, at 251 as scrolled.
  const follow = ({ target }: UIEvent) => {
    const list = target as HTMLElement
    if (list.scrollHeight > list.clientHeight) setScrolled(list.scrollTop > 250)
  }
  // Has to stay below the hooks, which React needs in the same number and order at each drawing.
  if (isUnavailable) {
    return (
      <CustomAppBar>
        <UnavailableContentView title="profile_unavailable_title" description="profile_unavailable_desc" />
      </CustomAppBar>
    )
  }
  return (
    <div
      style={profilePageColors(user)}
      onScrollCapture={follow}
      onAnimationEnd={() => setShaking(false)}
      className={`absolute inset-0 clear-text ${isShaking ? 'shake' : ''}`}
    >
      <ProfileTopBar model={model} isScrolled={isScrolled} isTab={isTab}>
        <ProfileTabContents
          model={model}
          onAuthor={shake}
          header={
            <>
              <ProfileHeader profile={user}>
                <ProfileHeaderActions user={user} />
              </ProfileHeader>
              {isOwn && <PrivateProfileNotice />}
              <ProfileStatsStrip user={user} />
              <ProfileAboutCard user={user} />
              <Tabs model={model} />
            </>
          }
          className={`bg-(--ground) ${isTab ? 'pb-120' : 'pb-40'}`}
        />
        <div className={`top-fade transition-opacity duration-200 ${isScrolled ? '' : 'opacity-0'}`} />
      </ProfileTopBar>
    </div>
  )
})

/**
 * Typed by ProfileTab, so a new tab needs its icon and label here before it compiles.
 */
const tabLooks: Record<ProfileTab, { icon: Icon; label: TextKey }> = {
  plants: { icon: Grid, label: 'plants' },
  posts: { icon: Article, label: 'posts_tab_title' },
  ads: { icon: Tag, label: 'ads_five' },
}

/** Chooses what stands below. Tapped again, they move up under the bar. */
const Tabs = observer(function Tabs({ model }: { model: CommunityUserProfileViewModel }) {
  const row = useRef<HTMLDivElement>(null)
  const choose = (tab: ProfileTab) => {
    // Compared with the tab that is shown, which can differ from the one chosen last: the model
    // falls back to plants while the chosen tab doesn't exist.
    if (tab !== model.tab) return model.selectTab(tab)
    impact('medium')
    // The row's scroll margin, the top inset plus 56px, stops it below the bar and not behind it.
    row.current!.scrollIntoView({ behavior: smoothly() })
  }
  return (
    <div ref={row} className="flex scroll-mt-[calc(var(--inset-top)+56px)]">
      {model.tabs.map(tab => {
        const { icon: Sign, label } = tabLooks[tab]
        return (
          <button
            key={tab}
            type="button"
            aria-label={textOf(label)}
            aria-pressed={tab === model.tab}
            onClick={() => choose(tab)}
            className={`grid h-44 flex-1 place-items-center border-b border-transparent -outline-offset-2 transition-[opacity,border-color] duration-200 aria-pressed:border-current ${tab === model.tab ? '' : 'opacity-60'}`}
          >
            <Sign className="size-22" />
          </button>
        )
      })}
    </div>
  )
})
