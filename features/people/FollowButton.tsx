import { observer } from 'mobx-react-lite'
import Add from '~icons/material-symbols/person-add-outline-rounded'
import Followed from '~icons/material-symbols/person-check-outline-rounded'
import type { UserProfile } from '../../model/user.ts'
import { impact } from '../../platform/haptics.ts'
import { currentUser } from '../../services/currentUser.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { isFollowing, toggleFollow } from './follows.ts'

interface FollowButtonProps {
  user: UserProfile
  /** What stands on it: how the two are connected, or what a tap does. */
  words: 'state' | 'action'
  hasIcon?: boolean
  /** Its looks. Where he is followed already, `data-followed:` holds. */
  className: string
}

/** Follows somebody, or no longer. Nobody has one for himself. */
export const FollowButton = observer(function FollowButton({
  user,
  words,
  hasIcon = false,
  className,
}: FollowButtonProps) {
  const { pri_user_id: id, they_follow_me: followsBack } = user
  if (id === undefined || id === currentUser.id) return null
  const isFollowed = isFollowing(user)
  const Sign = isFollowed ? Followed : Add
  return (
    <button
      type="button"
      data-followed={isFollowed || undefined}
      onClick={() => {
        impact('light')
        void toggleFollow(user)
      }}
      className={`press ${className}`}
    >
      {hasIcon && <Sign className="size-18 shrink-0" />}
      {textOf(
        isFollowed
          ? words === 'state'
            ? 'following'
            : 'unfollow_button'
          : words === 'state' && followsBack
            ? 'follow_back'
            : 'subscribe',
      )}
    </button>
  )
})

/** At the end of a row with his name. */
export const RowFollowButton = ({ user }: { user: UserProfile }) => (
  <FollowButton
    user={user}
    words="action"
    // As large as a finger, though it looks smaller.
    className="relative min-h-36 shrink-0 border border-transparent bg-accent px-14 py-6 font-bold text-on-accent round-10 type-14 after:absolute after:-inset-5 data-followed:border-pak_BlackDark01Color/20 data-followed:bg-transparent data-followed:text-pak_BlackDark01Color"
  />
)
