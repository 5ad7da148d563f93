/*
 * Draws a horizontal strip of post cards, closed by a tile that opens the whole feed. With no
 * posts the expression yields false, which React renders as nothing, so the heading disappears
 * along with the strip. The strip is a plain component while the card is an observer, so a change
 * in what a card reads from an observable post redraws that card alone. A card is one big button
 * that opens its post; the heart, bubble, bookmark and share signs in it only show state and have
 * no press handler of their own.
 */
import { observer } from 'mobx-react-lite'
import BookmarkOutline from '~icons/material-symbols/bookmark-outline-rounded'
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import Bubble from '~icons/material-symbols/chat-bubble-outline-rounded'
import HeartOutline from '~icons/material-symbols/favorite-outline-rounded'
import Share from '~icons/material-symbols/send-outline-rounded'
import Eye from '~icons/material-symbols/visibility-outline-rounded'
import type { CommunityPost } from '../../model/post.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { SectionHeader } from '../../ui/page/SectionHeader.tsx'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { compactPlural, formatCompactCount } from '../../ui/texts/numbers.ts'
import { labelled, textOf } from '../../ui/texts/texts.ts'
import { MoreTile } from '../profile/home/MoreTile.tsx'
import { openPost } from './post/openPost.ts'
import { PostHeader, PostTypeLabel } from './post/PostHeader.tsx'
import { resolvePostText } from './post/postText.ts'
import './heart.css'

/** What was written last, in a strip. */
export const LatestPostsBlock = ({ posts }: { posts: readonly CommunityPost[] }) =>
  posts.length > 0 && (
    <section>
      <SectionHeader title="latest_posts" />
      <div className="flex h-340 snap-x scroll-px-side [scrollbar-width:none] gap-10 overflow-x-auto px-side">
        {posts.map(post => (
          <CompactPostCard key={post.post_id} post={post} />
        ))}
        <MoreTile text="go_to_all_posts" onPress={() => open('/postsFeed')} />
      </div>
    </section>
  )

/**
 * Shared by the likes and the comments, so that both counts keep the same spacing. The views stand
 * apart at the right edge and carry their own classes.
 */
const countLook = 'mr-10 flex items-center gap-5'

/**
 * The photo decides the layout. With one, the text is cut after three lines to leave it room;
 * without one the text may take six, and the empty box stays as a stretching spacer that holds the
 * row of counts at the bottom of the fixed-height card.
 */
const CompactPostCard = observer(function CompactPostCard({ post }: { post: CommunityPost }) {
  // The defaults stand in for undefined only. A post without likes_count shows 0, while
  // views_count goes to the formatter just as it came.
  const { likes_count = 0, comments_count = 0, views_count, is_liked_by_me: isLiked, images } = post
  const photo = images[0]
  // Trimmed, so that a text of nothing but spaces becomes empty and its paragraph is left out.
  const text = resolvePostText(post, { prefersOriginal: false }).text.trim()
  const views = formatCompactCount(views_count)
  const isSaved = post.is_bookmarked_by_me
  // The capital letter matters: JSX takes a lower-case tag for an HTML element, not for a variable
  // that holds a component.
  const SavedSign = isSaved ? Bookmark : BookmarkOutline
  return (
    <button
      type="button"
      onClick={() => openPost(post)}
      className="flex w-343 shrink-0 snap-start flex-col gap-10 p-14 text-left press card"
    >
      <PostHeader author={post.author} createdAt={post.created_at_unix}>
        <PostTypeLabel type={post.post_type ?? 'showcase'} />
      </PostHeader>
      {text && (
        <p
          className={`leading-[1.35] font-medium wrap-anywhere type-15 ${photo ? 'line-clamp-3' : 'line-clamp-6'}`}
        >
          {text}
        </p>
      )}
      <span className="relative min-h-0 w-full flex-1 overflow-hidden round-12">
        {photo && (
          <Picture
            address={photo.photo_url_small}
            fallback={photo.photo_url}
            alt=""
            className="absolute! inset-0"
          />
        )}
      </span>
      <span className="flex w-full items-center gap-5 font-medium text-pak_BlackDark01Color/65 type-13">
        <span
          role="img"
          aria-label={compactPlural(likes_count, 'likes')}
          className={`${countLook} ${isLiked ? 'text-danger' : ''}`}
        >
          {isLiked ? <span className="heart size-20" /> : <HeartOutline className="size-20" />}
          {formatCompactCount(likes_count)}
        </span>
        <span role="img" aria-label={compactPlural(comments_count, 'comments')} className={countLook}>
          <Bubble className="size-20" />
          {formatCompactCount(comments_count)}
        </span>
        <SavedSign className={`mr-10 size-20 ${isSaved ? 'text-pak_YellowLight05Color' : ''}`} />
        <Share className="size-20" />
        <span
          role="img"
          aria-label={labelled(textOf('views_count'), views)}
          className="ml-auto flex items-center gap-5"
        >
          <Eye className="size-14" />
          {views}
        </span>
      </span>
    </button>
  )
})
