import Lock from '~icons/material-symbols/lock'
import type { CommunityPost } from '../../../model/post.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'

/** Shows a post on its page. Among those about his plant, the user learns that nobody sees them yet. */
export function openPost({ post_id: postId, author }: CommunityPost, { isAboutPlant = false } = {}): void {
  const isHidden = author?.pri_user_id === currentUser.id && !currentUser.profile.is_public
  if (isAboutPlant && isHidden) showNotice('post_private_wall', 'done', { icon: Lock })
  else void open('/postDetail', { postId })
}
