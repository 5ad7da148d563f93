/*
 * Draws a post with its author, text, photos, attached plants and ad, and a row of actions.
 * PostCard makes one callback that leads to the post's own page and shares it between a tap on the
 * card, the 'read more' button and the comment button; on that page itself the callback is
 * missing. As a MobX observer the card draws again when observable data that it read while drawing
 * changes.
 */
import { observer } from 'mobx-react-lite'
import { useState, type MouseEvent } from 'react'
import BookmarkOutline from '~icons/material-symbols/bookmark-outline-rounded'
import Bookmark from '~icons/material-symbols/bookmark-rounded'
import Bubble from '~icons/material-symbols/chat-bubble-outline-rounded'
import Pin from '~icons/material-symbols/keep-rounded'
import More from '~icons/material-symbols/more-horiz'
import Share from '~icons/material-symbols/send-outline-rounded'
import Eye from '~icons/material-symbols/visibility-outline-rounded'
import type { CommunityPost, PostAuthor } from '../../../model/post.ts'
import { selectionClick } from '../../../platform/haptics.ts'
import { togglePostBookmark, togglePostLike } from '../../../services/posts.ts'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { CommentLinkedText } from '../../../ui/texts/CommentLinkedText.tsx'
import { compactPlural, formatCompactCount } from '../../../ui/texts/numbers.ts'
import { labelled, textOf } from '../../../ui/texts/texts.ts'
import { ActionButton } from '../ActionButton.tsx'
import { adOf, plantsOf } from './attachments.ts'
import { AttachedAdBox, AttachedPlantRow } from './PostAttachments.tsx'
import { openPost } from './openPost.ts'
import { PostHeader, PostTypeLabel } from './PostHeader.tsx'
import { PostLikeButton } from './PostLikeButton.tsx'
import { openPostActionsMenu, reportOf, showPostShareSheet } from './postMenu.ts'
import { addressesOf, PostPhotoCarousel } from './PostPhotoCarousel.tsx'
import { resolvePostText, shortenPostText } from './postText.ts'

/**
 * onWallAuthor does more than answer a tap: its presence also shows the banner of a pinned post
 * without showPinned, and allows pinning in the menu.
 */
interface PostCardProps {
  post: CommunityPost
  /** On its own page: all of the text, and nothing that leads there. */
  whole?: boolean
  /** Tells that its author has put it first. */
  showPinned?: boolean
  /** A tap on its author, where it stands on his wall. Only there can he put it first. */
  onWallAuthor?: (() => void) | undefined
  /** It stands among the posts about a plant. */
  isAboutPlant?: boolean
}

/** A post in a list. */
export const PostCard = observer(function PostCard({
  post,
  whole = false,
  showPinned = false,
  onWallAuthor,
  isAboutPlant = false,
}: PostCardProps) {
  const { author, images } = post
  // Both look into the stores at each drawing, so a plant or ad that was deleted there since the
  // post was read gets no row.
  const plants = plantsOf(post)
  const ad = adOf(post)
  const show = whole ? undefined : () => openPost(post, { isAboutPlant })
  // Clicks from everything inside the card rise to this handler. Buttons and links have their own
  // answer, and the header is left out so that a near miss of the name doesn't open the post.
  // closest is needed because the target may be an icon within a button.
  const tap = ({ target }: MouseEvent) => {
    // Whoever selects words wants to stay.
    const isSelecting = getSelection()?.isCollapsed === false
    if (!isSelecting && !(target as Element).closest('button, a, header')) show?.()
  }
  return (
    <article onClick={tap} className="flex flex-col gap-10 pt-14 pb-4">
      {(showPinned || onWallAuthor) && post.is_pinned && (
        <p className="flex items-center gap-4 px-side font-bold opacity-65 type-12">
          <Pin className="size-14" />
          {textOf('post_pinned_banner')}
        </p>
      )}
      <div className="px-side">
        <PostHeader
          author={author}
          onAuthor={onWallAuthor ?? (() => showAuthor(author))}
          createdAt={post.created_at_unix}
          trailing={
            <button
              type="button"
              aria-label={textOf('more')}
              onClick={() => {
                selectionClick()
                void openPostActionsMenu(post, { canPin: onWallAuthor !== undefined })
              }}
              className="-mr-12 grid size-44 shrink-0 place-items-center self-start text-pak_BlackDark01Color/65 press"
            >
              <More className="size-22" />
            </button>
          }
        >
          <button
            type="button"
            onClick={() => {
              selectionClick()
              // The type goes along as the post has it, even undefined; the fallback to 'showcase'
              // is for the label.
              void open('/postsFeed', { postType: post.post_type })
            }}
            className="-my-12 flex max-w-full py-14 press"
          >
            <PostTypeLabel type={post.post_type ?? 'showcase'} />
          </button>
        </PostHeader>
      </div>
      <PostText post={post} onMore={show} />
      <PostPhotoCarousel
        photos={images}
        onPress={index =>
          open('/photoViewer', {
            photos: images.map(addressesOf),
            index,
            report: reportOf(post),
            stamp: { name: author?.username, id: author?.pri_user_id },
          })
        }
      />
      {plants.length > 0 && (
        <div className="px-side">
          {plants.map((plant, index) => (
            <AttachedPlantRow
              key={plant.plant_id ?? index}
              plant={plant}
              onPress={() => plant.plant_id !== undefined && open('/plant', { plantId: plant.plant_id })}
            />
          ))}
        </div>
      )}
      {ad && (
        <div className="px-side">
          <AttachedAdBox
            ad={ad}
            onPress={() => ad.ad_id !== undefined && open('/singleAd', { adId: ad.ad_id })}
          />
        </div>
      )}
      <Actions post={post} onComments={show} />
    </article>
  )
})

/**
 * A post without an author gets the empty default, so there is no id and nothing opens.
 */
function showAuthor(author: PostAuthor = {}) {
  const { pri_user_id: userId, is_shop = false } = author
  // is_shop must come after the spread, or an undefined one in author would replace the false set
  // above.
  if (userId !== undefined) void open('/communityUserProfile', { userId, user: { ...author, is_shop } })
}

/**
 * Shows the text that resolvePostText picks. A shortened beginning is tried only where onMore can
 * lead to the rest, so the post's own page has the full text.
 */
function PostText({ post, onMore }: { post: CommunityPost; onMore: (() => void) | undefined }) {
  // The switch sets this to isTranslated, which leads to the other version: true when the
  // translation is on screen, false when the original is.
  const [prefersOriginal, setPrefersOriginal] = useState(false)
  const { text, canSwitch, isTranslated, isPending } = resolvePostText(post, { prefersOriginal })
  const beginning = onMore && shortenPostText(text)
  // A blank text draws nothing, save while a translation is pending: then the notice stands
  // without it. This return has to stay below useState, as hooks must run in the same order at
  // each drawing.
  if (!text.trim() && !isPending) return null
  return (
    <div className="flex flex-col items-start gap-2 px-side">
      {text.trim() && (
        <CommentLinkedText
          text={beginning ?? text}
          className="leading-[1.4] font-medium select-text type-16"
        />
      )}
      {beginning && <TextButton onPress={onMore}>{textOf('read_more')}</TextButton>}
      {isPending && <p className="font-medium opacity-65 type-12">{textOf('post_translation_pending')}</p>}
      {canSwitch && (
        <TextButton onPress={() => setPrefersOriginal(isTranslated)}>
          {textOf(isTranslated ? 'post_show_original' : 'post_show_translation')}
        </TextButton>
      )}
    </div>
  )
}

/**
 * onPress goes to onClick as it is and gets the click event. The padding of 12 makes the button
 * easier to hit, and the margin of -6 takes half of that back from the layout.
 */
const TextButton = ({ onPress, children }: { onPress(): void; children: string }) => (
  <button type="button" onClick={onPress} className="-my-6 py-12 font-bold text-link press type-14">
    {children}
  </button>
)

function Actions({ post, onComments }: { post: CommunityPost; onComments: (() => void) | undefined }) {
  // Missing counts are taken as 0 and missing flags as false, so the buttons have a state to show.
  const { post_id: id, likes_count: likes = 0, comments_count: comments = 0, views_count: views = 0 } = post
  const { is_liked_by_me: isLiked = false, is_bookmarked_by_me: isSaved = false } = post
  // Serves both the heart and the bookmark, as either toggle takes the post id and resolves to a
  // result for tellFailure. Nothing is kept here: the buttons follow the flags on the post.
  const change = async (toggle: typeof togglePostLike | typeof togglePostBookmark) => {
    tellFailure(await toggle(id), { notFound: 'post_unavailable' })
  }
  return (
    // The icons stand in line with the text, not their buttons.
    <div className="-ml-8 flex items-center px-side">
      <PostLikeButton isLiked={isLiked} count={likes} onPress={() => change(togglePostLike)} />
      <ActionButton
        icon={Bubble}
        label={compactPlural(comments, 'comments')}
        count={comments}
        onPress={onComments}
      />
      <ActionButton
        icon={isSaved ? Bookmark : BookmarkOutline}
        label={textOf('posts_menu_saved')}
        isPressed={isSaved}
        onPress={() => change(togglePostBookmark)}
      />
      <ActionButton icon={Share} label={textOf('share_button')} onPress={() => showPostShareSheet(post)} />
      <span
        role="img"
        aria-label={labelled(textOf('views_count'), formatCompactCount(views))}
        className="ml-auto flex items-center gap-4 font-medium opacity-65 type-12"
      >
        <Eye className="size-16" />
        {formatCompactCount(views)}
      </span>
    </div>
  )
}
