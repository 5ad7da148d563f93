/*
 * Draws the top of a post: avatar, shop badge, name and time, with room for what the caller puts
 * under the name or at the right edge. PostHeader asks newestOf for the author, so the record that
 * came with the post need not be the one shown. PostTypeLabel is a child to put under the name.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import type { PostAuthor, PostType } from '../../../model/post.ts'
import { newestOf } from '../../../services/currentUser.ts'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { formatLastActivity } from '../../../ui/texts/times.ts'
import { postTypeMarks } from './postTypes.ts'

/**
 * Without onAuthor the name is plain text. createdAt is compared with undefined, so a time of 0
 * would still be shown.
 */
interface PostHeaderProps {
  author: PostAuthor | undefined
  createdAt?: number | undefined
  /** Leads to him. */
  onAuthor?(): void
  /** At the right edge. */
  trailing?: ReactNode
  /** Under the name: the type, or the choice of one. */
  children: ReactNode
}

/** Who wrote a post, and when. */
export const PostHeader = observer(function PostHeader({
  author = {},
  createdAt,
  onAuthor,
  trailing,
  children,
}: PostHeaderProps) {
  const shown = newestOf(author)
  const { username, is_shop: isShop } = shown
  // The avatar is hidden from screen readers, as a press on it does the same as the name button.
  return (
    <header className="flex items-center gap-10">
      <span aria-hidden onClick={onAuthor} className={onAuthor && 'cursor-pointer'}>
        <UserAvatar user={shown} size={38} />
      </span>
      <div className="min-w-0 flex-1">
        <p className="flex items-center gap-6">
          {isShop && <img src={shopBadge} alt="" className="size-14 shrink-0" />}
          {onAuthor ? (
            <button
              type="button"
              onClick={onAuthor}
              className="-mt-14 truncate pt-14 font-bold type-15 press"
            >
              {username}
            </button>
          ) : (
            <span className="truncate font-bold type-15">{username}</span>
          )}
          {createdAt !== undefined && (
            <time className="shrink-0 font-medium opacity-65 type-12">{formatLastActivity(createdAt)}</time>
          )}
        </p>
        {children}
      </div>
      {trailing}
    </header>
  )
})

/**
 * The type must have an entry in postTypeMarks; PostCard passes 'showcase' where a post has no
 * type.
 */
export function PostTypeLabel({ type }: { type: PostType }) {
  // The icon is renamed with a capital, as JSX takes a lowercase tag for an HTML element.
  const { title, icon: Icon } = postTypeMarks[type]
  return (
    <span className="flex min-w-0 items-center gap-4 font-bold type-12">
      <Icon className="size-14 shrink-0 text-pak_YellowLight05Color" />
      <span className="truncate">{textOf(title)}</span>
    </span>
  )
}
