/*
 * Shows a plant's posts as a strip that scrolls sideways, or, to the owner of a plant without any,
 * a button for writing one. PlantPosts reads everything from the PlantModel and chooses between
 * the invitation, nothing at all, and the strip. Each PostPreview then draws one post as a single
 * large button that opens it, with two Count marks at its foot. The strip holds only what the list
 * has loaded; while the list isn't complete, a button below leads to the full feed of this plant.
 */
import { observer } from 'mobx-react-lite'
import Article from '~icons/material-symbols/article-outline-rounded'
import Bubble from '~icons/material-symbols/chat-bubble-outline-rounded'
import Heart from '~icons/material-symbols/favorite-outline-rounded'
import Image from '~icons/material-symbols/image-outline-rounded'
import type { CommunityPost } from '../../../model/post.ts'
import type { Icon } from '../../../ui/icon.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { compactPlural, formatCompactCount } from '../../../ui/texts/numbers.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { formatLastActivity } from '../../../ui/texts/times.ts'
import { openPost } from '../../feed/post/openPost.ts'
import { resolvePostText } from '../../feed/post/postText.ts'
import { postTypeMarks } from '../../feed/post/postTypes.ts'
import { AddButton } from './AddButton.tsx'
import { writePostAboutPlant, writingAbout } from './plantMenu.ts'
import type { PlantModel } from './PlantModel.ts'

/** The newest posts about the plant, in a strip. Its owner is invited to write the first one. */
export const PlantPosts = observer(function PlantPosts({ model }: { model: PlantModel }) {
  const { plant, plantPosts, isOwnPlant, isArchived } = model
  const { state, items: posts } = plantPosts
  // This comes before the check for an empty list, because an owner's list is empty in both states
  // named here. While loading, the button is laid out but invisible, so it takes up its room
  // without being offered. An archived plant gets no invitation, and in any other state the code
  // goes on to the strip.
  if (plant && isOwnPlant && !isArchived && (state === 'empty' || state === 'loading')) {
    return (
      // Most plants have no posts: what lies below stays where it is once that is known.
      <div className={`mt-20 px-side ${state === 'loading' ? 'invisible' : ''}`}>
        <AddButton icon={Article} label={writingAbout(plant)} onPress={() => writePostAboutPlant(model)} />
      </div>
    )
  }
  // Another's archived plant hides its posts even when they have loaded, while the owner of an
  // archived plant still sees them.
  if (posts.length === 0 || (isArchived && !isOwnPlant)) return null
  return (
    <section>
      <SectionHeader title="plant_posts_section" />
      <div className="flex h-(--strip-height) [scrollbar-width:none] gap-8 overflow-x-auto px-side">
        {posts.map(post => (
          <PostPreview key={post.post_id} post={post} />
        ))}
      </div>
      {!plantPosts.isComplete && (
        <button
          type="button"
          onClick={() => void open('/postsFeed', { plantId: model.plantId })}
          className="mt-4 min-h-44 w-full font-medium opacity-70 press type-14"
        >
          {textOf('show_all_posts')}
        </button>
      )}
    </section>
  )
})

const PostPreview = observer(function PostPreview({ post }: { post: CommunityPost }) {
  // The default applies when post_type is undefined, so that the lookup in postTypeMarks below has
  // a key.
  const { post_type: type = 'showcase', created_at_unix: created, images } = post
  // Undefined when the post has no images, and then the icon takes the photo's place. The badge on
  // the photo counts the images beyond this one: five images give +4, and a single image gives no
  // badge.
  const photo = images[0]
  const { icon: TypeIcon, title } = postTypeMarks[type]
  return (
    <button
      type="button"
      onClick={() => openPost(post, { isAboutPlant: true })}
      className="flex aspect-2/1 h-full shrink-0 gap-8 bg-pak_WhiteColor p-8 text-left press round-15"
    >
      <span className="relative block aspect-square h-full shrink-0 overflow-hidden bg-pak_GrayLight01Color round-10">
        {photo ? (
          <Picture address={photo.photo_url_small} fallback={photo.photo_url} alt="" className="size-full" />
        ) : (
          <Image className="absolute inset-0 m-auto size-22 opacity-30" />
        )}
        {images.length > 1 && (
          <span className="absolute right-4 bottom-4 bg-black/62 px-5 py-2 leading-none font-bold text-white round-6 type-11">
            +{images.length - 1}
          </span>
        )}
      </span>
      <span className="flex min-w-0 flex-1 flex-col leading-tight">
        <span className="flex items-center gap-3 font-bold type-11">
          <TypeIcon className="size-12 shrink-0 text-pak_YellowLight05Color" />
          <span className="truncate">{textOf(title)}</span>
        </span>
        {created !== undefined && (
          <span className="mt-2 truncate font-medium opacity-65 type-10">{formatLastActivity(created)}</span>
        )}
        <span className="mt-4 line-clamp-3 font-medium wrap-anywhere type-12">
          {resolvePostText(post).text.trim()}
        </span>
        <span className="mt-auto flex gap-8 font-medium opacity-65 type-11">
          <Count icon={Heart} count={post.likes_count} things="likes" />
          <Count icon={Bubble} count={post.comments_count} things="comments" />
        </span>
      </span>
    </button>
  )
})

/**
 * The span acts as one image with a label, so a screen reader is told what is counted and not just
 * a bare number. The visible text is the short form of the same count.
 */
const Count = ({
  icon: Icon,
  count = 0,
  things,
}: {
  icon: Icon
  /**
   * Callers must pass it, but a post may lack the value: undefined then counts as 0.
   */
  count: number | undefined
  things: 'likes' | 'comments'
}) => (
  <span role="img" aria-label={compactPlural(count, things)} className="flex items-center gap-3">
    <Icon className="size-12" />
    {formatCompactCount(count)}
  </span>
)
