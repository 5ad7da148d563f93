import { observer } from 'mobx-react-lite'
import type { RefObject } from 'react'
import ArrowUp from '~icons/material-symbols/arrow-upward-rounded'
import Cancel from '~icons/material-symbols/cancel-rounded'
import ReplySign from '~icons/material-symbols/reply-rounded'
import { impact } from '../../platform/haptics.ts'
import { currentUser } from '../../services/currentUser.ts'
import { tellFailure } from '../../ui/alerts/notice.tsx'
import { TextArea, type TextAreaHandle } from '../../ui/fields/AppTextField.tsx'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { UserAvatar } from '../../ui/pictures/UserAvatar.tsx'
import { TextWith } from '../../ui/texts/TextWith.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import type { CommentsModel, WrittenComment } from './CommentsModel.ts'

const longestComment = 500
const emoji = ['❤️', '🙌', '🔥', '😍', '👏', '🌱', '✨', '💯']

interface CommentInputBarProps {
  model: CommentsModel
  field: RefObject<TextAreaHandle | null>
  /** Brings a comment into view: the one that is answered, or the one just written. */
  onShow(comment: WrittenComment): void
}

/** Where one writes a comment or an answer. */
export const CommentInputBar = observer(function CommentInputBar({
  model,
  field,
  onShow,
}: CommentInputBarProps) {
  const { text, isSending, replyTarget, list } = model
  const isReady = list.state === 'filled' || list.state === 'empty'
  const send = async () => {
    impact('medium')
    const sending = model.sendComment()
    field.current!.write(model.text)
    const result = await sending
    if (result?.status === 'success') return onShow(result.data)
    // The bar may be gone by now; the text is kept.
    field.current?.write(model.text)
    const unavailable = 'postId' in model.subject ? 'post_unavailable' : 'comments_unavailable'
    if (result) tellFailure(result, { notFound: unavailable })
  }
  return (
    <div
      inert={!isReady}
      className={`relative shrink-0 border-t border-pak_BlackDark01Color/5 bg-pak_WhiteColor [anchor-name:--foot] pb-[max(10px,calc(var(--inset-bottom)+15px-var(--keyboard,0px)))] transition-opacity duration-200 ${isReady ? '' : 'opacity-40'}`}
    >
      {replyTarget?.author?.username && (
        <ReplyLine target={replyTarget} onShow={onShow} onCancel={() => model.setReplyTarget(undefined)} />
      )}
      <div className="flex h-44 [scrollbar-width:none] items-center justify-between overflow-x-auto px-[calc(var(--spacing-side)-var(--spacing)*4)] [font-variant-emoji:emoji]">
        {emoji.map(sign => (
          <button
            key={sign}
            type="button"
            // The field keeps the focus, and so the keyboard stays.
            onMouseDown={event => event.preventDefault()}
            onClick={() => {
              if (isSending) return
              impact('light')
              field.current!.write(text + sign)
            }}
            className="grid size-44 shrink-0 place-items-center text-[calc(var(--spacing)*24)] leading-none press"
          >
            {sign}
          </button>
        ))}
      </div>
      <div className="flex items-end gap-8 px-side">
        <UserAvatar user={currentUser.profile} size={44} />
        <div className="min-w-0 flex-1 bg-pak_GrayLight01Color px-14 round-22">
          <TextArea
            ref={field}
            value={text}
            onChanged={typed => model.write(typed)}
            maxLength={longestComment}
            hint="your_comment_placeholder"
            className="max-h-110 min-h-44 py-12 leading-[1.25] type-16"
          />
          {text && (
            <p className="-mt-4 pb-6 text-right font-bold tabular-nums opacity-65 type-11">
              {text.length} / {longestComment}
            </p>
          )}
        </div>
        {isSending ? (
          <span className="grid size-44 shrink-0 place-items-center">
            <ProgressSpinner className="size-20" />
          </span>
        ) : (
          text.trim() && (
            <button
              type="button"
              aria-label={textOf('send')}
              onMouseDown={event => event.preventDefault()}
              onClick={() => void send()}
              className="grid size-44 shrink-0 place-items-center rounded-full bg-accent text-on-accent transition-[scale,opacity] duration-200 press starting:scale-50 starting:opacity-0"
            >
              <ArrowUp className="size-22" />
            </button>
          )
        )}
      </div>
    </div>
  )
})

const ReplyLine = ({
  target,
  onShow,
  onCancel,
}: {
  target: WrittenComment
  onShow(comment: WrittenComment): void
  onCancel(): void
}) => (
  <div className="flex items-center gap-8 border-b border-pak_BlackDark01Color/5 pl-15">
    <ReplySign className="size-18 shrink-0 text-link" />
    <button
      type="button"
      onClick={() => onShow(target)}
      className="min-w-0 flex-1 truncate py-12 text-left type-14"
    >
      <TextWith text="reply_to" name={<b className="text-link">{target.author?.username}</b>} />
    </button>
    <button
      type="button"
      aria-label={textOf('cancel')}
      onMouseDown={event => event.preventDefault()}
      onClick={() => {
        impact('light')
        onCancel()
      }}
      className="grid size-44 shrink-0 place-items-center press"
    >
      <Cancel className="size-20 opacity-50" />
    </button>
  </div>
)
