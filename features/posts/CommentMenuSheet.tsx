import Copy from '~icons/material-symbols/content-copy-outline-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Flag from '~icons/material-symbols/flag-outline-rounded'
import type { Comment } from '../../model/comment.ts'
import { Sheet } from '../../ui/alerts/Sheet.tsx'
import { overlay, type Screen } from '../../ui/navigation/navigation.ts'
import { labelled, textOf } from '../../ui/texts/texts.ts'

/** The whole comment, and what can be done with it. */
export const CommentMenuSheet = overlay(function CommentMenuSheet({
  comment,
  close,
}: { comment: Comment } & Screen<'copy' | 'delete' | 'report'>) {
  const { author, text_content = '', can_delete, is_mine, comment_id = 0 } = comment
  const name = author?.username || 'User'
  const entries = [
    { choice: 'copy', icon: Copy, label: 'copy_text' },
    ...(can_delete ? [{ choice: 'delete', icon: Delete, label: 'delete' } as const] : []),
    ...(is_mine ? [] : [{ choice: 'report', icon: Flag, label: 'complain' } as const]),
  ] as const
  return (
    <Sheet
      label={name}
      footer={
        <div className="px-24">
          <div className="divide-y divide-pak_BlackDark01Color/10 overflow-hidden bg-pak_WhiteColor round-15">
            {entries.map(({ choice, icon: Icon, label }) => (
              <button
                key={choice}
                type="button"
                onClick={() => close(choice)}
                className={`flex min-h-54 w-full items-center gap-14 px-16 text-left font-semibold -outline-offset-2 type-17 active:bg-pak_GrayLight03Color/40 ${choice === 'copy' ? '' : 'text-danger'}`}
              >
                <Icon className="size-22 shrink-0" />
                {textOf(label)}
              </button>
            ))}
          </div>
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
