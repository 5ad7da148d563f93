/*
 * Puts the paged list of threads above the input bar and links the two. Replying in a row sets the
 * target in the model, focuses the field and scrolls to the comment that is answered. The bar gets
 * the same `show`, so it can bring a comment into view as well. In a sheet the rows also rise into
 * place when they are first built.
 */
import { observer } from 'mobx-react-lite'
import { use, useCallback, useEffect, useRef, useState, type ReactNode } from 'react'
import Bubbles from '~icons/material-symbols/forum-rounded'
import { impact } from '../../platform/haptics.ts'
import { smoothly } from '../../platform/motion.ts'
import type { Id } from '../../services/recordStore.ts'
import type { TextAreaHandle } from '../../ui/fields/AppTextField.tsx'
import { leaveField } from '../../ui/fields/leaveField.ts'
import { PagedListView, type ListHandle } from '../../ui/lists/PagedListView.tsx'
import { EntryContext } from '../../ui/navigation/navigation.ts'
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
  // Outside of any entry this is undefined, and the rows stand still as on a page.
  const isSheet = use(EntryContext)?.isOverlay
  // Belongs to the whole view, not to a row, so it outlasts rows that the list takes down and
  // builds again. It is changed in place, since nothing has to be drawn anew for it.
  const [seen] = useState(() => new Set<Id>())

  const show = useCallback(
    (comment: WrittenComment) => {
      // Looked up again at each use, because the element may come into being only after the list
      // has scrolled.
      const find = () => area.current?.querySelector(`[data-comment="${model.idOf(comment)}"]`)
      // The list knows only the comments that begin a thread; replies are drawn inside their rows.
      // For a reply that isn't built it therefore goes to the top of its thread first, and the
      // next frame centres the reply itself.
      if (!find()) list.current?.scrollTo(model.topOf(comment)!)
      requestAnimationFrame(() => {
        find()?.scrollIntoView({ behavior: smoothly(), block: 'center' })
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
      const thread = <CommentRow comment={comment} model={model} onReply={reply} />
      // A comment written here normally keeps this id when it gets its number, so it doesn't rise
      // a second time on arrival.
      const id = model.idOf(comment)!
      return (
        // As far from the sides as what is talked about.
        <div className="px-[calc(var(--spacing-side)-var(--spacing)*15)]">
          {isSheet ? <Arriving {...{ id, seen }}>{thread}</Arriving> : thread}
        </div>
      )
    },
    [model, show, isSheet, seen],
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

/** Rises into its place, once, however often the list builds it. */
function Arriving({ id, seen, children }: { id: Id; seen: Set<Id>; children: ReactNode }) {
  // Decided once per build. The effect below adds the id right after, and asking `seen` again on a
  // later render would take the classes away in the middle of the movement.
  const [isNew] = useState(() => !seen.has(id))
  useEffect(() => void seen.add(id), [id, seen])
  return (
    <div
      className={
        isNew
          ? 'transition-[opacity,translate] duration-350 ease-back starting:translate-y-[30px] starting:opacity-0'
          : ''
      }
    >
      {children}
    </div>
  )
}
