import LockOpen from '~icons/material-symbols/lock-open-outline-rounded'
import type { AttachedAd, AttachedPlant, CommunityPost } from '../../model/post.ts'
import { currentUser } from '../../services/currentUser.ts'
import { showCustomAlert } from '../alerts/alert.tsx'
import { showNotice, tellFailure } from '../alerts/notice.tsx'
import { textOf } from '../texts/texts.ts'
import { open, waitToOpen } from './navigation.ts'

interface PostToCreate {
  /** A published one, of which the text can be changed. */
  post?: CommunityPost
  /** What a new one is about. */
  plant?: AttachedPlant
  ad?: AttachedAd
}

/** The only way to the form of a post: past what can forbid to write. Gives the post. */
export async function navigateToPostCreate(given: PostToCreate = {}): Promise<CommunityPost | undefined> {
  const isAllowed = () =>
    currentUser.profile.is_public && (given.post !== undefined || currentUser.profile.can_create_post)
  // What is known may be of yesterday.
  if (!isAllowed() && (await waitToOpen(currentUser.refresh())) === undefined) return undefined
  if (isAllowed()) return open('/postCreate', given)
  if (currentUser.profile.is_ban) tellFailure({ status: 'banned' })
  else if (currentUser.profile.is_public) await showDailyPostLimitAlert()
  else showMakeProfilePublicSnack()
  return undefined
}

export const showDailyPostLimitAlert = () =>
  showCustomAlert(`${textOf('post_limit_reached_title')}\n\n${textOf('post_daily_limit_hint')}`, {
    buttons: ['good_alert_button'],
  })

/** The notice stands over the page on which the profile can be made public. */
export function showMakeProfilePublicSnack(): void {
  showNotice('post_make_public_desc', 'done', { icon: LockOpen, seconds: 4 })
  void open('/account')
}
