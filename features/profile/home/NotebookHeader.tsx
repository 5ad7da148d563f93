/*
 * Draws the top row of the home page: picture and name, the id as a button that copies a link, and
 * the buttons for notifications and settings. All of it is read from shared stores while
 * rendering, and the row has no state of its own. The picture leads to the profile by switching
 * the main tab through the shell, whereas the two round buttons open routes.
 */
import { observer } from 'mobx-react-lite'
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Bell from '~icons/material-symbols/notifications-outline-rounded'
import Settings from '~icons/material-symbols/settings-outline-rounded'
import { userLink } from '../../../model/links.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { shell } from '../../../services/shell.ts'
import { copyTextToClipboard } from '../../../ui/alerts/notice.tsx'
import { RoundIconButton } from '../../../ui/buttons/RoundIconButton.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { notifications } from '../../notifications/notifications.ts'

/** Who is signed in, with the way to his profile and to all that can be set. */
export const NotebookHeader = observer(function NotebookHeader() {
  // Read inside the observer, because MobX tracks only what is read during its render; taken
  // outside, a change would go unnoticed. Without an id the copy button is not drawn, as there
  // would be nothing to link to. The grouping of digits is for the eye alone: the link gets the
  // plain id.
  const { id, profile } = currentUser
  return (
    <header className="flex items-center gap-12 px-side">
      <button
        type="button"
        aria-label={textOf('label_profile')}
        onClick={() => shell.onMainTabSelected('profile')}
        className="press"
      >
        <UserAvatar user={profile} size={56} />
      </button>
      <div className="min-w-0 flex-1">
        <h1 className="line-clamp-2 leading-tight font-extrabold wrap-anywhere type-22">
          {profile.username}
        </h1>
        {id !== undefined && (
          <button
            type="button"
            onClick={() => void copyTextToClipboard(userLink(appConfig.site, id), 'user_copy_link')}
            className="-my-8 flex items-center gap-6 py-12 font-semibold opacity-65 press type-14"
          >
            ID: {formatIntegerThousands(id)}
            <Copy className="size-14" />
          </button>
        )}
      </div>
      <RoundIconButton
        icon={Bell}
        label={textOf('menu_notification')}
        news={notifications.unread && textOf('paywall_status_unknown')}
        onPress={() => open('/notifications')}
      />
      <RoundIconButton icon={Settings} label={textOf('settings')} onPress={() => open('/profileMenu')} />
    </header>
  )
})
