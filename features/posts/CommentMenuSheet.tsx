/*
 * Shows one comment in full with the actions the user may take on it, and carries out the one
 * chosen. The entries are built from the comment's rights before the sheet opens. A press closes
 * the sheet with that entry as its result, and only then does its `run` start, so a confirmation
 * or a report doesn't open on top of the menu.
 */
import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Flag from '~icons/material-symbols/flag-outline-rounded'
import { impact } from '../../platform/haptics.ts'
import { ActionRows, type ActionEntry } from '../../ui/alerts/actionSheet.tsx'
import { confirmDeletion } from '../../ui/alerts/alert.tsx'
import { copyTextToClipboard, tellFailure } from '../../ui/alerts/notice.tsx'
import { openReport } from '../../ui/alerts/openReport.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { open, overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import type { CommentsModel, WrittenComment } from './CommentsModel.ts'

/** The whole comment, and what can be done with it. Runs the chosen entry once it is closed. */
export async function showCommentMenu(comment: WrittenComment, model: CommentsModel): Promise<void> {
  impact('heavy')
  const entry = await open(CommentMenuSheet, { comment, entries: entriesOf(comment, model) })
  // Without a choice there is no entry, and nothing runs.
  await entry?.run()
}

function entriesOf(comment: WrittenComment, model: CommentsModel): ActionEntry[] {
  const { text_content = '', comment_id: id = 0, can_delete, is_mine } = comment
  const copy: ActionEntry = {
    icon: Copy,
    label: 'copy_text',
    run: () => copyTextToClipboard(text_content, 'text_copied'),
  }
  const remove: ActionEntry = {
    icon: Delete,
    label: 'delete',
    run: () => askAndDelete(comment, model),
    danger: true,
  }
  const report: ActionEntry = {
    icon: Flag,
    label: 'complain',
    // The subject tells which kind of comment it is: one with `postId` means a comment on a post,
    // otherwise it is one on a plant.
    run: () =>
      'postId' in model.subject
        ? openReport('post_comment', id, 'post_detail_screen')
        : openReport('comment', id, 'comments_sheet'),
    danger: true,
  }
  // The two rights are independent. Another's comment with `can_delete` gets all three entries,
  // one's own with it gets copy and delete, and another's without it gets copy and report.
  return [copy, ...(can_delete ? [remove] : []), ...(is_mine ? [] : [report])]
}

async function askAndDelete(comment: WrittenComment, model: CommentsModel) {
  const question = `${textOf('delete_comment_confirmation_title')}\n\n${textOf('delete_comment_confirmation_desc')}`
  if (!(await confirmDeletion(question))) return
  // The model has already taken the comment out of its list while this waits, and puts it back on
  // a failure.
  tellFailure(await model.deleteComment(comment))
}

const CommentMenuSheet = overlay(function CommentMenuSheet({
  comment: { author, text_content, comment_id = 0 },
  entries,
  close,
}: { comment: WrittenComment; entries: ActionEntry[] } & Screen<ActionEntry>) {
  // An empty name falls back as well, which `??` would not do.
  const name = author?.username || 'User'
  return (
    <Sheet
      label={name}
      footer={
        <div className="px-24">
          <ActionRows entries={entries} onChoose={close} />
          <p className="mt-12 font-medium opacity-65 type-12">{labelled(textOf('comment_id'), comment_id)}</p>
        </div>
      }
    >
      <h2 className="px-24 text-center font-extrabold wrap-anywhere type-20">{name}</h2>
      <p className="px-24 pt-16 pb-12 text-center leading-[1.4] font-medium wrap-anywhere whitespace-pre-line opacity-65 type-16">
        {text_content}
      </p>
    </Sheet>
  )
})
