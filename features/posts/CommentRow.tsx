/*
 * Draws a comment that begins a thread and, while its thread is open in the model, the loaded
 * replies below it, joined by a line. The same `Row` serves both, and its `line` tells it which of
 * them it draws. Replying by button or swipe goes up through `onReply`, while the menu, the toggle
 * and loading more work on the model directly. The components that read the model are observers or
 * are drawn again by their parent, so a change there shows without any state kept here.
 */
import { observer } from 'mobx-react-lite'
import More from '~icons/material-symbols/more-horiz'
import ReplySign from '~icons/material-symbols/reply-rounded'
import { impact } from '../../platform/haptics.ts'
import { newestOf } from '../../services/currentUser.ts'
import { tellFailure } from '../../ui/alerts/notice.tsx'
import { SwipeRow } from '../../ui/lists/SwipeRow.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { UserAvatar } from '../../ui/pictures/UserAvatar.tsx'
import { CommentLinkedText } from '../../ui/texts/CommentLinkedText.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { formatCommentTime } from '../../ui/texts/times.ts'
import { useAction } from '../../ui/useAction.ts'
import { useLongPress } from '../../ui/useLongPress.ts'
import { showCommentMenu } from './CommentMenuSheet.tsx'
import type { CommentsModel, WrittenComment } from './CommentsModel.ts'

interface CommentRowProps {
  comment: WrittenComment
  model: CommentsModel
  /**
   * Gets the very comment that was pressed, which may be a reply. Finding the thread it belongs to
   * is left to the model.
   */
  onReply(comment: WrittenComment): void
}

/** A comment with the replies that are shown under it. */
export const CommentRow = observer(function CommentRow(props: CommentRowProps) {
  const { comment, model } = props
  // Undefined while the thread is closed. An open one whose first page is still loading has no
  // items either, so both show no line and no replies.
  const thread = model.repliesTo(comment)
  // With three replies and a complete thread the lines are 'begins', 'goes on', 'goes on', 'ends'.
  // While more can be loaded the last one is 'goes on' too, so that the line reaches down to the
  // button. `thread!` holds below because there are no replies without a thread.
  const replies = thread?.items ?? []
  return (
    <>
      <Row {...props} line={replies.length > 0 && 'begins'} />
      {replies.map((reply, index) => (
        <Row
          key={model.idOf(reply)}
          {...props}
          comment={reply}
          line={thread!.isComplete && index === replies.length - 1 ? 'ends' : 'goes on'}
        />
      ))}
      {replies.length > 0 && !thread!.isComplete && <MoreReplies onPress={() => thread!.more()} />}
    </>
  )
})

/** What the line beside a thread does at a comment. */
type Line = 'begins' | 'goes on' | 'ends'

/**
 * An observer of its own, so that a new reply target redraws the rows by what they read
 * themselves.
 */
const Row = observer(function Row({
  comment,
  model,
  onReply,
  line,
}: CommentRowProps & { line: Line | false }) {
  const { is_mine, is_plant_owner, created_at_unix = 0, text_content = '' } = comment
  const author = comment.author && newestOf(comment.author)
  // A comment that begins a thread gets 'begins' or false, so the other two values mark a reply.
  // Replies are indented further and have no toggle, as threads are only one level deep.
  const isReply = line === 'goes on' || line === 'ends'
  // Until it has arrived there is nothing that could be answered or deleted.
  const hasArrived = comment.comment_id !== undefined
  // `hasArrived` matters here: a comment without a number and a missing reply target would both
  // give undefined, be equal, and tint the row as if it were being answered.
  const isAnswered = hasArrived && model.replyTarget?.comment_id === comment.comment_id
  const showAuthor = () => {
    const userId = author?.pri_user_id
    // Without a known user there is no profile to open, and a press does nothing.
    if (userId !== undefined) void open('/communityUserProfile', { userId, user: author })
  }
  // Hooks must run on every render, so the condition stands in the argument and not around the
  // call.
  const longPress = useLongPress(hasArrived ? () => void showCommentMenu(comment, model) : undefined)
  return (
    <SwipeRow right={hasArrived ? { icon: ReplySign, onSwipe: () => onReply(comment) } : undefined}>
      <article
        {...longPress}
        data-comment={model.idOf(comment)}
        className={`relative flex gap-10 pt-12 pr-4 pb-2 transition-colors duration-200 ${isReply ? 'pl-45' : 'pl-16'} ${isAnswered ? 'bg-pak_BlueLight01Color/20' : ''} ${hasArrived ? '' : 'opacity-65'}`}
      >
        {line && <ThreadLine line={line} />}
        <span aria-hidden onClick={showAuthor} className="cursor-pointer self-start">
          <UserAvatar user={author} size={36} />
        </span>
        <div className="min-w-0 flex-1">
          <div className="flex h-18 items-center gap-6 pr-44">
            <button
              type="button"
              onClick={showAuthor}
              className="-mt-12 truncate pt-12 font-bold type-14 press"
            >
              {author?.username}
            </button>
            {is_plant_owner && <Badge label="comment_is_owner_badge" color="text-leaf" />}
            {is_mine && <Badge label="comment_is_mine_badge" color="text-link" />}
            <time className="shrink-0 font-medium opacity-65 type-12">
              {formatCommentTime(created_at_unix)}
            </time>
          </div>
          <div className="pt-2 pr-12">
            <CommentLinkedText text={text_content} cards />
          </div>
          {hasArrived && (
            <div className="-ml-8 flex min-h-34 items-center">
              <button
                type="button"
                onClick={() => {
                  impact('light')
                  onReply(comment)
                }}
                className="-my-5 min-h-44 min-w-44 px-8 text-left font-bold opacity-65 press type-12"
              >
                {textOf('reply_button')}
              </button>
              {!isReply && comment.replies_count > 0 && <RepliesToggle comment={comment} model={model} />}
            </div>
          )}
        </div>
        {hasArrived && (
          <button
            type="button"
            aria-label={textOf('more')}
            onClick={() => void showCommentMenu(comment, model)}
            className="absolute top-0 right-0 grid size-44 place-items-center press"
          >
            <More className="size-18 opacity-50" />
          </button>
        )}
      </article>
    </SwipeRow>
  )
})

const Badge = ({
  label,
  color,
}: {
  label: 'comment_is_owner_badge' | 'comment_is_mine_badge'
  /**
   * A text colour class. The border takes the same colour through `border-current`.
   */
  color: string
}) => (
  <span
    className={`shrink-0 rounded-[4px] border-[0.5px] border-current/30 bg-pak_WhiteColor px-[6px] py-px font-extrabold uppercase type-11 ${color}`}
  >
    {textOf(label)}
  </span>
)

/** From the middle of the first avatar down, with a bend to each reply. */
const ThreadLine = ({ line }: { line: Line }) => (
  <span aria-hidden className="contents text-pak_BlackDark01Color/10">
    {line === 'begins' ? (
      <span className="absolute top-54 bottom-0 left-34 border-l-[1.5px]" />
    ) : (
      <>
        <span className="absolute top-0 left-34 h-30 w-9 rounded-bl-[10px] border-b-[1.5px] border-l-[1.5px]" />
        {line === 'goes on' && <span className="absolute top-0 bottom-0 left-34 border-l-[1.5px]" />}
      </>
    )}
  </span>
)

/**
 * The model holds the thread from the moment it begins to load, so its presence alone doesn't mean
 * that replies can be seen. Until the first page is there `isBusy` keeps the label at showing
 * replies, with their number in brackets.
 */
function RepliesToggle({ comment, model }: Omit<CommentRowProps, 'onReply'>) {
  const [toggle, isBusy] = useAction(async () => {
    impact('medium')
    // Gives a failure only when opening didn't work, and the model has closed the thread again by
    // then, so the next press is a new try. Hiding gives undefined. The number is certain because
    // `Row` draws this button only for a comment that has arrived.
    const failure = await model.toggleReplies(comment.comment_id!)
    tellFailure(failure)
  })
  return (
    <button
      type="button"
      aria-busy={isBusy}
      aria-expanded={model.repliesTo(comment) !== undefined}
      onClick={() => void toggle()}
      className="-my-5 flex min-h-44 items-center gap-6 px-8 font-bold text-link press type-12"
    >
      {model.repliesTo(comment) && !isBusy
        ? textOf('hide_replies')
        : textOf('with_brackets', { text: textOf('show_replies'), more: comment.replies_count ?? 0 })}
      {isBusy && <ProgressSpinner className="size-14" />}
    </button>
  )
}

/**
 * `onPress` has to give back the promise of the loading, since the spinner is shown for as long as
 * that runs. With 22 replies and 20 on a page, this button stands below the first 20 and goes once
 * the rest has come.
 */
function MoreReplies({ onPress }: { onPress(): Promise<void> }) {
  const [load, isBusy] = useAction(onPress)
  return (
    <button
      type="button"
      aria-busy={isBusy}
      onClick={() => void load()}
      className="flex min-h-44 items-center gap-10 pl-45 font-bold text-link press type-12"
    >
      <span className="h-[2px] w-20 bg-pak_BlackDark01Color/10" />
      {textOf('show_more_replies')}
      {isBusy && <ProgressSpinner className="size-14" />}
    </button>
  )
}
