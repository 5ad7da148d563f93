/*
 * Draws the page of the signed-in user out of observable state: a header with picture, name and
 * settings, then a section that depends on the number of plants, then two rows to further pages.
 * Being an observer, it draws again when the profile or the preferences that it read change. It
 * keeps no state of its own and changes none; taps go to `open` with a route name.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import Calendar from '~icons/material-symbols/calendar-month-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import Settings from '~icons/material-symbols/settings-rounded'
import Leaf from '~icons/material-symbols/spa-rounded'
import { TodayCareSummary } from '../features/care/TodayCareSummary.tsx'
import { currentUser } from '../services/currentUser.ts'
import { shell } from '../services/shell.ts'
import { RoundIconButton } from '../ui/buttons/RoundIconButton.tsx'
import { MenuRowView } from '../ui/fields/MenuRowView.tsx'
import { open } from '../ui/navigation/navigation.ts'
import { UserAvatar } from '../ui/pictures/UserAvatar.tsx'
import { textOf } from '../ui/texts/texts.ts'

/** What is due today, or the way to a first plant, and the ways to the user's own things. */
export const HomePage = observer(function HomePage() {
  const page = useRef<HTMLDivElement>(null)
  // The outer element is the one that scrolls, so it is the one handed to the shell. An effect
  // runs after the element exists, which is why `page.current` can be asserted. The result of
  // `attachList` goes back to React as the clean-up, so keep the short arrow form.
  useEffect(() => shell.attachList(page.current!), [])
  const { profile } = currentUser
  // Only a count of exactly 0 brings the invitation. A count still undefined falls to the other
  // branch, which draws nothing unless the preferences ask for the block.
  return (
    <div
      ref={page}
      className="flex h-full flex-col gap-15 overflow-y-auto px-side pt-[calc(var(--inset-top)+16px)] pb-120"
    >
      <header className="flex items-center gap-12">
        <UserAvatar address={profile.avatar_url_small} size={52} isShop={profile.is_shop} />
        <h1 className="flex-1 truncate font-extrabold type-22">{profile.username}</h1>
        <RoundIconButton icon={Settings} label={textOf('settings')} onPress={() => open('/profileMenu')} />
      </header>
      {profile.cnt_all_plants === 0 ? (
        <section className="card">
          <MenuRowView
            title="add_first_plant_title"
            subtitle="add_first_plant_description"
            icon={Leaf}
            iconClassName="bg-pak_GreenLight04Color"
            hasArrow
            onPress={() => void open('/plantForm')}
          />
        </section>
      ) : (
        currentUser.preferences.app?.show_services_block && (
          <section className="p-15 card">
            <TodayCareSummary />
          </section>
        )
      )}
      <section className="divide-y divide-pak_BlackDark01Color/5 card">
        <MenuRowView
          title="tab_bar_events_title"
          icon={Calendar}
          iconClassName="bg-pak_BlueLight05Color"
          hasArrow
          onPress={() => void open('/services')}
        />
        <MenuRowView
          title="my_wishlist"
          icon={Heart}
          iconClassName="bg-pak_RedLight05Color"
          hasArrow
          onPress={() => void open('/wishlist')}
        />
      </section>
    </div>
  )
})
