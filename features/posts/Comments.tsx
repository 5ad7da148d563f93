import { observer } from 'mobx-react-lite'
import { useCallback, useRef, type ReactNode } from 'react'
import Bubbles from '~icons/material-symbols/forum-rounded'
import { impact } from '../../platform/haptics.ts'
import type { TextAreaHandle } from '../../ui/fields/AppTextField.tsx'
import { leaveField } from '../../ui/fields/leaveField.ts'
import { PagedListView, type ListHandle } from '../../ui/lists/PagedListView.tsx'
import { EmptyStateView, LockedContentView } from '../../ui/page/placeholders.tsx'
import { CommentInputBar } from './CommentInputBar.tsx'
import { CommentRow } from './CommentRow.tsx'
import type { CommentsModel, WrittenComment } from './CommentsModel.ts'

interface CommentsProps {
  model: CommentsModel
  /** What is talked about. It scrolls along. */
  header?: ReactNode
  onRefresh?(): Promise<unknown>
  className?: string
}

/** What is said about a plant or a post, and the bar to say something. It fills its place. */
export const Comments = observer(function Comments({ model, header, onRefresh, className }: CommentsProps) {
  const area = useRef<HTMLDivElement>(null)
  const list = useRef<ListHandle>(null)
  const field = useRef<TextAreaHandle>(null)

  const show = useCallback(
    (comment: WrittenComment) => {
      const find = () => area.current?.querySelector(`[data-comment="${model.idOf(comment)}"]`)
      if (!find()) list.current?.scrollTo(comment.parent_id ?? model.idOf(comment)!)
      requestAnimationFrame(() => {
        find()?.scrollIntoView({ behavior: 'smooth', block: 'center' })
        impact('light')
      })
    },
    [model],
  )
  const row = useCallback(
    (comment: WrittenComment) => {
      const reply = (target: WrittenComment) => {
        model.setReplyTarget(target)
        field.current!.focus()
        show(target)
      }
      return <CommentRow comment={comment} model={model} onReply={reply} />
    },
    [model, show],
  )
  return (
    <div className="flex h-full flex-col">
      <div
        ref={area}
        onClick={({ target }) => (target as Element).closest('button, a') ?? leaveField()}
        className="min-h-0 flex-1"
      >
        <PagedListView
          ref={list}
          list={model.list}
          header={header}
          {...(onRefresh && { onRefresh })}
          empty={
            <EmptyStateView
              picture={<Bubbles className="size-60 opacity-10" />}
              title="no_comments_title"
              message="no_comments_desc"
            />
          }
          failed={model.isUnavailable && <LockedContentView title="comments_unavailable" />}
          className={className ?? ''}
        >
          {row}
        </PagedListView>
      </div>
      <CommentInputBar model={model} field={field} onShow={show} />
    </div>
  )
})
