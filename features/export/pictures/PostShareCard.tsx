/*
 * Makes the card with which a community post is shared. Author, photos and up to two plants are
 * gathered and their pictures loaded together, and only then is the element created. The component
 * leaves out the text, photos or plants that a post lacks, so a bare post still gives a card with
 * author, likes and code.
 */
import Comments from '~icons/material-symbols/chat-bubble-outline-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import type { CommunityPost } from '../../../model/post.ts'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { plantsOf } from '../../feed/post/attachments.ts'
import { resolvePostText } from '../../feed/post/postText.ts'
import {
  AppLine,
  NoPlantPhoto,
  PersonRow,
  PhotoBlock,
  QrBadge,
  ShareCard,
  shareCardPalette,
} from './cardParts.tsx'
import { loadPicture, loadPictures } from './drawPicture.tsx'

export async function postCard(post: CommunityPost, link: string) {
  const { author, images = [] } = post
  // Name and variety are joined by a dot, and a blank one takes the dot with it: "Monstera" and "
  // " give just "Monstera". Plants with neither are dropped before the cut to two, so they don't
  // take the place of one that has a label.
  const named = plantsOf(post)
    .map(({ name, variety, photo_url_small }) => ({
      label: [name?.trim(), variety?.trim()].filter(Boolean).join(' · '),
      photo_url_small,
    }))
    .filter(({ label }) => label)
    .slice(0, 2)
  // The plants' photos have to stay last, since the rest element takes all that follows the
  // avatar. Results keep the order of the calls, however late each one arrives.
  const [photos, avatar, ...plantPhotos] = await Promise.all([
    loadPictures(
      images.map(image => image.photo_url_small ?? image.photo_url),
      4,
    ),
    loadPicture(author?.avatar_url_small ?? author?.avatar_url),
    ...named.map(plant => loadPicture(plant.photo_url_small)),
  ])
  // Matching by index works because both lists come from "named", which isn't filtered again after
  // loading.
  const plants = named.map(({ label }, index) => ({ label, photo: plantPhotos[index] }))
  return <PostShareCard {...{ post, photos, avatar, plants, link }} />
}

interface PostShareCardProps {
  post: CommunityPost
  photos: string[]
  avatar: string | undefined
  /**
   * The photo may be undefined; the label still appears, beside the drawn substitute.
   */
  plants: { label: string; photo: string | undefined }[]
  link: string
}

/** A post and the code that leads to it. */
function PostShareCard({ post, photos, avatar, plants, link }: PostShareCardProps) {
  // Counts that are missing become 0. Likes are shown even then, comments only from 1 up.
  const { author, likes_count: likes = 0, comments_count: comments = 0 } = post
  // Trimmed here, so a text of blanks alone counts as none and leaves no empty paragraph.
  const text = resolvePostText(post).text.trim()
  return (
    <ShareCard palette={shareCardPalette()} minHeight={320} className="gap-12 p-18">
      <PersonRow name={author?.username} avatar={avatar} isShop={author?.is_shop} />
      {text && <p className="line-clamp-16 leading-[1.35] font-medium whitespace-pre-line type-16">{text}</p>}
      {photos.length > 0 && <PhotoBlock photos={photos} ratio={1.39} />}
      {plants.length > 0 && (
        <div className="flex flex-wrap gap-8">
          {plants.map(({ label, photo }) => (
            <span
              key={label}
              className="flex max-w-full items-center gap-8 rounded-full border border-black/8 bg-[#e1dfe2]/55 py-6 pr-12 pl-6"
            >
              <span className="size-28 shrink-0 overflow-hidden rounded-full">
                {photo ? (
                  <img src={photo} crossOrigin="anonymous" alt="" className="size-full object-cover" />
                ) : (
                  <NoPlantPhoto className="size-14" />
                )}
              </span>
              <span className="max-w-164 truncate font-bold type-14">{label}</span>
            </span>
          ))}
        </div>
      )}
      <div className="mt-auto flex items-center gap-6 pt-32 font-extrabold type-15">
        <Heart className="size-16 text-pak_RedLight05Color" />
        {formatIntegerThousands(likes)}
        {comments > 0 && (
          <>
            <Comments className="ml-8 size-16 opacity-65" />
            {formatIntegerThousands(comments)}
          </>
        )}
      </div>
      <AppLine className="mr-100" />
      <QrBadge link={link} />
    </ShareCard>
  )
}
