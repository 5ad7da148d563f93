/*
 * Draws the user's own profile as a menu: the header on top, then cards whose rows open further
 * screens. Rows that lead to settings go through visit, which waits until the opened screen is
 * done and then loads the user again, while the rows for help and information open theirs and wait
 * for nothing. The component observes currentUser, so what a refresh brings is drawn without
 * further steps. The rows for contacts and for a store review depend on the configuration, and the
 * last row adds the app's version once the platform has told it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import Info from '~icons/material-symbols/info-rounded'
import Mail from '~icons/material-symbols/mail-rounded'
import Book from '~icons/material-symbols/menu-book-rounded'
import Palette from '~icons/material-symbols/palette'
import Person from '~icons/material-symbols/person-rounded'
import Review from '~icons/material-symbols/rate-review-rounded'
import Settings from '~icons/material-symbols/settings-rounded'
import Forum from '~icons/material-symbols/forum-rounded'
import { appInfo } from '../../platform/app.ts'
import { openExternalUrl } from '../../platform/links.ts'
import { appConfig } from '../../services/appConfig.ts'
import { currentUser } from '../../services/currentUser.ts'
import { supportLink } from '../../services/support.ts'
import { IconTile } from '../../ui/fields/IconTile.tsx'
import { MenuRowView } from '../../ui/fields/MenuRowView.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { ProfileHeader } from '../profile/ProfileHeader.tsx'
import { ProfileCard, ProfilePage } from './ProfilePage.tsx'

/**
 * Kept as a whole class name, because Tailwind finds classes by searching the source text and
 * would miss one put together from pieces.
 */
const brown = 'bg-pak_BrownLight01Color'

/** The own profile, and the way to everything that can be set about it. */
export default observer(function ProfileMenuScreen() {
  // Read while rendering, which is what makes the observer draw again when the profile is
  // replaced.
  const { profile } = currentUser
  const { androidStoreUrl } = appConfig
  // One way to reach support is enough for the row. As some also passes the index and the array,
  // supportLink must not gain a second parameter that these would fill by mistake.
  const hasContacts = (['publicContacts', 'mail', 'publicTg'] as const).some(supportLink)
  // Takes the promise of a screen that is already opening, not a function that opens it. The
  // refresh has to come after the await, or it would fetch the state from before the user's
  // changes.
  const visit = async (visited: Promise<unknown>) => {
    await visited
    // He may have signed out there.
    if (currentUser.id !== undefined) await currentUser.refresh()
  }
  // Without a store address the review row is left out: undefined and an empty string both draw
  // nothing in React.
  return (
    <ProfilePage>
      <ProfileHeader profile={profile} />
      <div className="flex flex-col gap-15 px-side pt-15 pb-150">
        <ProfileCard>
          <MenuRowView
            title="account_settings"
            icon={Person}
            iconClassName={brown}
            hasArrow
            onPress={() => void visit(open('/account'))}
          />
          <MenuRowView
            title="profile_menu_app_settings"
            icon={Settings}
            iconClassName={brown}
            hasArrow
            onPress={() => void visit(open('/settings'))}
          />
        </ProfileCard>
        <ProfileCard>
          <MenuRowView
            title="decoration_profile"
            icon={Palette}
            iconClassName="bg-pak_YellowLight07Color"
            hasArrow
            onPress={() => void visit(open('/decoration'))}
          />
        </ProfileCard>
        <hr className="border-(--ground)" />
        <ProfileCard>
          <MenuRowView
            title="feedback_title"
            subtitle="feedback_desc"
            icon={Mail}
            iconClassName={brown}
            hasArrow
            onPress={() => void open('/support')}
          />
          {hasContacts && (
            <MenuRowView
              title="contact_hub_title"
              subtitle="contact_hub_desc"
              icon={Forum}
              iconClassName={brown}
              hasArrow
              onPress={() => void open('/contactHub')}
            />
          )}
          {androidStoreUrl && (
            <MenuRowView
              title="write_review_title"
              subtitle="write_review_description"
              icon={Review}
              iconClassName={brown}
              hasArrow
              onPress={() => void openExternalUrl(androidStoreUrl, { trusted: true })}
            />
          )}
        </ProfileCard>
        <ProfileCard>
          <MenuRowView
            title="useful_info_title"
            icon={Book}
            iconClassName={brown}
            hasArrow
            onPress={() => void open('/usefulInfo')}
          />
          <AboutAppRow />
        </ProfileCard>
      </div>
    </ProfilePage>
  )
})

/**
 * The title stands there from the first drawing, and the line under it stays empty until appInfo
 * answers.
 */
function AboutAppRow() {
  const [version, setVersion] = useState('')
  // Runs once for each mounting. Version 2.3.0 with build 41 gives "2.3.0-0 (41-R)" as the text's
  // version. The second handler takes a failure silently, so the row then simply keeps its empty
  // line.
  useEffect(() => {
    appInfo().then(
      app => setVersion(textOf('version_info', { version: `${app.version}-0 (${app.build}-R)` })),
      () => {},
    )
  }, [])
  return (
    <div className="flex items-center gap-16 px-16 py-11">
      <IconTile icon={Info} className={brown} />
      <p className="type-17">
        {textOf('profile_menu_about_app_title')}
        <span className="block opacity-65 type-13">{version}</span>
      </p>
    </div>
  )
}
