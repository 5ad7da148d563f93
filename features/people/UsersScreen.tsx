/*
 * Shows a paged list of people, either the followers of one user or those whom the signed-in user
 * follows. The kind picks the loader, PagedListView shows the list, and the rows add a follow
 * button and a mark for mutual follows. The empty text depends on the kind and on whose list it
 * is. On failure a profile that is gone is checked before one that is closed.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useState } from 'react'
import type { UserProfile } from '../../model/user.ts'
import { currentUser } from '../../services/currentUser.ts'
import { PagedList } from '../../services/PagedList.ts'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { open, type Screen } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { EmptyStateView, LockedContentView, UnavailableContentView } from '../../ui/page/placeholders.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { getFollowers, getFollowing } from './api.ts'
import { RowFollowButton } from './FollowButton.tsx'
import { followedPeople, isFollowing, isGone } from './follows.ts'
import { UserRow } from './UserRow.tsx'

interface ShownUsers {
  /**
   * For 'following' the loader takes no userId and asks for the signed-in user's own list. The id
   * still decides there whether the share button appears.
   */
  kind: 'followers' | 'following'
  /** Of whom. Whom others follow is shown to nobody. */
  userId: number
}

/** Who follows somebody, or whom the user follows. */
export default observer(function UsersScreen({ kind, userId }: ShownUsers & Screen) {
  // State keeps the first list for as long as the screen is mounted, so loaded pages survive a
  // redraw. A later change of kind or userId on the same mounted screen would not replace it.
  const [list] = useState(() =>
    kind === 'followers'
      ? new PagedList<UserProfile>(
          page => getFollowers(userId, page),
          user => user.pri_user_id,
        )
      : new PagedList<UserProfile>(getFollowing, followedPeople()),
  )
  // Stays the same function between redraws, so its identity alone gives the list view no reason
  // to draw the rows again.
  const row = useCallback((user: UserProfile) => <FollowedRow user={user} />, [])
  return (
    <CustomAppBar title={textOf(kind === 'followers' ? 'who_subscribed_to_me' : 'who_i_am_subscribed_to')}>
      <PagedListView
        list={list}
        empty={
          <EmptyStateView
            message={
              kind === 'following'
                ? 'empty_following'
                : userId === currentUser.id
                  ? 'empty_followers_invite'
                  : 'strangers_followers_empty'
            }
          >
            {userId === currentUser.id && (
              <PressableButton
                onPress={() =>
                  void open('/sharePlant', { user: { ...currentUser.profile, pri_user_id: userId } })
                }
              >
                {textOf('share_button')}
              </PressableButton>
            )}
          </EmptyStateView>
        }
        failed={
          isGone(userId) ? (
            <UnavailableContentView
              title="profile_unavailable_title"
              description="profile_unavailable_desc"
            />
          ) : (
            list.failure?.status === 'closedProfile' && <LockedContentView title="close_profile_subtitle" />
          )
        }
        className="bg-pak_GrayLight01Color pt-bar pb-[calc(var(--inset-bottom)+var(--spacing)*50)]"
      >
        {row}
      </PagedListView>
    </CustomAppBar>
  )
})

/**
 * An observer of its own, so a change in what it reads can redraw this row without the whole
 * screen. The mark needs both directions: they_follow_me comes from the user's record, the other
 * from isFollowing.
 */
const FollowedRow = observer(function FollowedRow({ user }: { user: UserProfile }) {
  return (
    <UserRow user={user} end={<RowFollowButton user={user} />}>
      {user.they_follow_me && isFollowing(user) && (
        <span className="rounded-full bg-pak_WhiteColor px-8 py-2 font-bold text-leaf type-12">
          {textOf('mutual_follow')}
        </span>
      )}
    </UserRow>
  )
})
