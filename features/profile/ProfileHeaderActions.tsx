/*
 * Lays out the row of buttons for a profile, picked by whose it is and whether it is a shop. The
 * owner gets editing and decoration, a shop with a link gets contact, and a user who is no shop
 * but has an id gets sharing; the last button opens the sheet with the remaining actions.
 * HeaderActionButton and FollowButton take the same classes from look, which keeps the row even.
 */
import { observer } from 'mobx-react-lite'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Mail from '~icons/material-symbols/mail-outline-rounded'
import More from '~icons/material-symbols/more-horiz'
import Palette from '~icons/material-symbols/palette-outline'
import Share from '~icons/material-symbols/share-outline'
import type { UserProfile } from '../../model/user.ts'
import { impact } from '../../platform/haptics.ts'
import { openExternalUrl } from '../../platform/links.ts'
import { currentUser } from '../../services/currentUser.ts'
import type { Icon } from '../../ui/icon.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { FollowButton } from '../people/FollowButton.tsx'
import { showProfileInfo } from './ProfileInfoSheet.tsx'

/** What can be done with a profile, under the name. */
export const ProfileHeaderActions = observer(function ProfileHeaderActions({ user }: { user: UserProfile }) {
  // Kept in a constant of its own, as the check for undefined narrows this but not the field in
  // user. That is why the id is put into the copy again when sharing.
  const { pri_user_id: id } = user
  const isOwn = id === currentUser.id
  // A link of nothing but spaces is trimmed to an empty string, which is falsy, so no button is
  // drawn for it.
  const contact = user.is_shop && user.preferences?.contacts?.contact_link?.trim()
  return (
    <div className="flex w-full gap-8">
      {contact && (
        <HeaderActionButton icon={Mail} label="contact_seller" onPress={() => openExternalUrl(contact)} />
      )}
      {isOwn && (
        <>
          <HeaderActionButton icon={Edit} label="edit" onPress={() => open('/account')} />
          <HeaderActionButton
            icon={Palette}
            label="profile_decoration"
            isSquare
            onPress={() => open('/decoration')}
          />
        </>
      )}
      <FollowButton
        user={user}
        words="state"
        hasIcon
        className={`flex-1 border border-transparent px-10 data-followed:border-current/40 data-followed:bg-pane ${look}`}
      />
      {!user.is_shop && id !== undefined && (
        <HeaderActionButton
          icon={Share}
          label="share_button"
          isSquare
          onPress={() => open('/sharePlant', { user: { ...user, pri_user_id: id } })}
        />
      )}
      <HeaderActionButton icon={More} label="still" isSquare onPress={() => showProfileInfo(user)} />
    </div>
  )
})

/**
 * The background is --button where that is set and --ground otherwise. ProfileHeader sets --button
 * while its picture is grown, so the buttons change colour without being told.
 */
const look =
  'flex h-54 min-w-0 items-center justify-center gap-6 bg-[var(--button,var(--ground))] font-bold round-10 type-15'

interface HeaderActionButtonProps {
  icon: Icon
  /**
   * Shown as text, or on a square button only read out as its aria-label, so it is needed in both
   * cases.
   */
  label: TextKey
  /** The sign alone. */
  isSquare?: boolean
  onPress(): unknown
}

function HeaderActionButton({ icon: Sign, label, isSquare = false, onPress }: HeaderActionButtonProps) {
  return (
    <button
      type="button"
      aria-label={isSquare ? textOf(label) : undefined}
      onClick={() => {
        // The tap is felt at once, before the action starts; what onPress returns is not waited
        // for.
        impact('light')
        onPress()
      }}
      className={`press ${isSquare ? 'w-54' : 'flex-1 px-10'} ${look}`}
    >
      <Sign className={`shrink-0 ${isSquare ? 'size-22' : 'size-18'}`} />
      {!isSquare && <span className="line-clamp-2 leading-tight">{textOf(label)}</span>}
    </button>
  )
}
