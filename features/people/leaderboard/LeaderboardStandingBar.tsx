/*
 * Shows at the bottom of the ranking where the user stands, or a text that says why he has no
 * place. Nothing is drawn until the leaderboard has a standing, which comes with the answers for
 * the list. A user with a public profile can share it from here; one with a private profile gets a
 * button to his account instead, and the ranking is read again if he comes back with a public one.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Share from '~icons/material-symbols/share-outline'
import { currentUser } from '../../../services/currentUser.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { leaderboard } from './leaderboard.ts'
import { LeaderboardRow } from './LeaderboardRow.tsx'

/** The user's own place, or what keeps him out of the ranking. */
export const LeaderboardStandingBar = observer(function LeaderboardStandingBar() {
  const { standing } = leaderboard
  // What is known already comes with the page.
  const [isLate] = useState(!standing)
  // Comes after useState, as hooks must run at every render. If the bar was empty at first, isLate
  // stays true, and the footer fades and slides in when the standing arrives.
  if (!standing) return null
  // Without word from the backend a profile counts as public but not as ranked. Being private goes
  // first: a private user with followers sees the text about privacy, not his row.
  const { is_public: isPublic = true, has_followers: isRanked = false } = standing
  // Name and picture are those of the current profile, while rank and gains come from the
  // standing.
  const { pri_user_id, username, avatar_url_small, is_shop } = currentUser.profile
  return (
    <footer
      className={`pointer-events-none absolute inset-x-0 bottom-0 bg-linear-to-t from-pak_GrayLight01Color from-40% to-transparent px-10 pt-30 pb-safe ${isLate ? 'transition-[opacity,translate] duration-300 ease-out-cubic starting:translate-y-20 starting:opacity-0' : ''}`}
    >
      <section className="pointer-events-auto flex flex-col border border-edge card py-6 lying:flex-row lying:items-center lying:*:my-0 lying:*:flex-1">
        {isPublic && isRanked ? (
          <LeaderboardRow
            entry={{
              rank: standing.my_rank,
              pri_user_id,
              username,
              avatar_url_small,
              is_shop,
              followers_period: standing.my_followers_period,
              followers_today: standing.my_followers_today,
            }}
          />
        ) : (
          <p className="px-20 py-10 text-center font-medium type-16">
            {textOf(isPublic ? 'leaderboard_no_followers_desc' : 'leaderboard_private_desc')}
          </p>
        )}
        {isPublic && pri_user_id !== undefined && (
          <PressableButton
            onPress={() => void open('/sharePlant', { user: { ...currentUser.profile, pri_user_id } })}
            className="mx-14 mb-8"
          >
            <span className="flex items-center gap-8">
              <Share className="size-18" />
              {textOf('share_button')}
            </span>
          </PressableButton>
        )}
        {!isPublic && (
          <PressableButton onPress={openAccount} className="mx-14 mb-8">
            {textOf('open_profile')}
          </PressableButton>
        )}
      </section>
    </footer>
  )
})

/** Whoever makes his profile public there wants to see his place. */
async function openAccount() {
  // Read before the account page opens, since it may be changed there.
  const wasPublic = currentUser.profile.is_public
  await open('/account')
  // The standing is renewed by reading the list, so without this the bar would still ask him to
  // make his profile public. Other changes of the account cause no reading here.
  if (!wasPublic && currentUser.profile.is_public) await leaderboard.list.refresh()
}
