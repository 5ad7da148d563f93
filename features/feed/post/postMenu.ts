/*
 * Builds the sheets of actions for a post and carries out those that need a question first. Which
 * entries appear depends on whether the post is the user's own, whether the caller allows pinning,
 * and whether there is text to copy. Entries are plain objects whose work starts when they are
 * chosen. Pinning and deleting go the same way: ask if needed, run the request behind a busy sign,
 * then pass its result on so that a failure is told.
 */
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Flag from '~icons/material-symbols/flag-outline-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import Unpin from '~icons/material-symbols/keep-off-outline-rounded'
import Pin from '~icons/material-symbols/keep-outline-rounded'
import Link from '~icons/material-symbols/link-rounded'
import { postLink } from '../../../model/links.ts'
import type { CommunityPost } from '../../../model/post.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { deletePost, pinPost, posts } from '../../../services/posts.ts'
import { showActionSheet, type ActionEntry } from '../../../ui/alerts/actionSheet.tsx'
import { confirmDeletion, showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { copyTextToClipboard, tellFailure } from '../../../ui/alerts/notice.tsx'
import { openReport } from '../../../ui/alerts/openReport.ts'
import { navigateToPostCreate } from '../../../ui/navigation/postCreate.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { sharePostImage } from '../../export/pictures/shareImages.ts'

/** What can be done with a post. Only its author's wall offers to pin it. */
export async function openPostActionsMenu(post: CommunityPost, { canPin = false } = {}): Promise<void> {
  // A post of photos alone may lack a text; the empty default lets it be trimmed below.
  const { post_id: id, is_pinned: isPinned, text_content: text = '' } = post
  const isOwn = post.author?.pri_user_id === currentUser.id
  // An entry that does not apply is `false` in its place, which keeps the order readable here and
  // is filtered out before the sheet opens.
  const entries: (ActionEntry | false)[] = [
    isOwn && { icon: Edit, label: 'post_edit_title', run: () => navigateToPostCreate({ post }) },
    isOwn &&
      canPin && {
        icon: isPinned ? Unpin : Pin,
        label: isPinned ? 'post_unpin' : 'post_pin',
        // The post goes along because its pinned state decides whether a question is needed.
        run: () => togglePin(id, post),
      },
    text.trim() !== '' && {
      icon: Copy,
      label: 'post_copy_text',
      // Blanks decide only whether the entry is offered; the text is copied untrimmed.
      run: () => copyTextToClipboard(text, 'text_copied'),
    },
    imageOf(post),
    copyLinkOf(id),
    isOwn
      ? { icon: Delete, label: 'post_delete', run: () => confirmDelete(id), danger: true }
      : { icon: Flag, label: 'post_report', run: () => openReport('post', id, 'post_detail_screen') },
  ]
  await showActionSheet([{ entries: entries.filter(entry => entry !== false) }])
}

/** What the viewer of its photos offers to complain about. */
export const reportOf = ({ post_id: id, author }: CommunityPost) =>
  author?.pri_user_id !== currentUser.id ? { type: 'post' as const, id } : undefined

/** The ways to show a post to others. */
export async function showPostShareSheet(post: CommunityPost): Promise<void> {
  await showActionSheet([{ entries: [imageOf(post), copyLinkOf(post.post_id)] }])
}

/**
 * Shared by the menu and the share sheet, so both offer the same entry.
 */
const imageOf = (post: CommunityPost): ActionEntry => ({
  icon: Image,
  label: 'post_generate_image',
  run: () => sharePostImage(post),
})

const copyLinkOf = (id: number): ActionEntry => ({
  icon: Link,
  label: 'post_link_title',
  // The site is read when the entry is chosen, not when the sheet is built.
  run: () => copyTextToClipboard(postLink(appConfig.site, id)),
})

/**
 * Pins or unpins with the same request. Only pinning while another post holds the pin asks first;
 * unpinning goes straight through.
 */
async function togglePin(id: number, post: CommunityPost) {
  if (!post.is_pinned && posts.otherPinned(post).length > 0) {
    const question = `${textOf('post_pin_replace_title')}\n\n${textOf('post_pin_replace_desc')}`
    const answer = await showCustomAlert(question, { buttons: ['cancel', 'post_pin_replace_confirm'] })
    // The answer is the position of the button: 0 is cancel, 1 is replace. Anything but 1 leaves
    // both posts as they are.
    if (answer !== 1) return
  }
  tellFailure(await showBusy(pinPost(id)))
}

/**
 * Nothing is sent until the user agrees. The request then runs behind the busy sign, and its
 * result decides whether a failure is shown.
 */
async function confirmDelete(id: number) {
  const question = `${textOf('post_delete_confirm')}\n\n${textOf('post_delete_confirm_desc')}`
  if (!(await confirmDeletion(question))) return
  tellFailure(await showBusy(deletePost(id)))
}
