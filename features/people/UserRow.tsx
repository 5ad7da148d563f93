/*
 * Draws a person as a list row and holds the navigation to his profile, which other views can call
 * too. The avatar, the name and the children lie inside one button, while the end element is its
 * sibling. So a button may be passed as end without nesting buttons, and a tap on it does not open
 * the profile.
 */
import type { ReactNode } from 'react'
import Lock from '~icons/material-symbols/lock'
import type { UserProfile } from '../../model/user.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { UserAvatar } from '../../ui/pictures/UserAvatar.tsx'
import { textOf } from '../../ui/texts/texts.ts'

interface UserRowProps {
  user: UserProfile
  /** Stands under the name. */
  children?: ReactNode
  /** At the right, where it can be tapped by itself. */
  end?: ReactNode
}

/** Somebody in a list. A tap opens his profile. */
export const UserRow = ({ user, children, end }: UserRowProps) => (
  <div className="row-line flex items-center gap-12 pr-15">
    <button
      type="button"
      onClick={() => void openProfile(user)}
      className="flex min-h-68 min-w-0 flex-1 items-center gap-12 py-10 pl-15 text-left -outline-offset-2"
    >
      <UserAvatar user={user} size={48} />
      <span className="flex min-w-0 flex-1 flex-col items-start gap-2">
        <span className="flex max-w-full items-center gap-5">
          <span className="line-clamp-2 leading-tight font-bold wrap-anywhere type-16">
            {user.username || textOf('no_name')}
          </span>
          {user.is_public === false && <Lock className="size-14 shrink-0 opacity-65" />}
        </span>
        {children}
      </span>
    </button>
    {end}
  </div>
)

/**
 * Without an id nothing opens and the result is false. The user goes along with the id, so the
 * profile screen receives what the list already knows.
 */
export const openProfile = (user: UserProfile): unknown =>
  user.pri_user_id !== undefined && open('/communityUserProfile', { userId: user.pri_user_id, user })
