/*
 * Shows the photos of an ad in a row that is moved by swipes, arrow keys or a fan of small photos.
 * All three change one index, from which the position of the row, the mounted photos and the look
 * of the fan follow. A tap on the large photo opens the viewer with the whole set at that index.
 * View transitions join the photo to the tile it came from and to the viewer.
 */
import { useState, ViewTransition, type KeyboardEvent } from 'react'
import BrokenImage from '~icons/material-symbols/broken-image-outline-rounded'
import type { AdImage, MarketAd } from '../../../model/market.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { photoHeroTag } from '../../../ui/pictures/galleryPhoto.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { useSwipes } from '../../../ui/pictures/useSwipes.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { NoAdPhoto } from '../MarketAdCard.tsx'

interface AdPhotosProps {
  ad: MarketAd
  /** Under which the first one has flown here from its tile. */
  photoName: string | undefined
}

/** The photos of an ad side by side, with small ones to choose from. After the last, a swipe goes on to the next ad. */
export function AdPhotos({ ad: { ad_id: id, images = [], ...ad }, photoName }: AdPhotosProps) {
  // The wish is kept as it was, and the index in use is limited to the photos there are. With a
  // wish of 4 and just 3 photos left, min(4, 2) shows index 2. With no photos, max(-1, 0) gives 0
  // and not a negative index.
  const [wanted, setShown] = useState(0)
  const shown = Math.min(wanted, Math.max(images.length - 1, 0))
  // Does nothing where there is no photo in that direction, as an index of -1 or past the end
  // finds undefined.
  const turn = (step: number) => images[shown + step] && setShown(shown + step)
  const pager = useSwipes({
    isActive: images.length > 1,
    isInner: true,
    turns: shown,
    // Tells the swipes where the row ends, with the same test that turn makes.
    canTurn: step => images[shown + step] !== undefined,
    onTurn: turn,
  })
  // Keys other than the two arrows give a step of 0, which sets the same index again and changes
  // nothing.
  const pressKey = ({ key }: KeyboardEvent) => void turn({ ArrowLeft: -1, ArrowRight: 1 }[key] ?? 0)
  // Just the two addresses, in the order of the images, so an index means the same photo in both
  // lists and in the viewer.
  const photos = images.map(({ photo_url, photo_url_small }) => ({ photo_url, photo_url_small }))
  // The user's own ad carries no report, so the viewer gets nothing to complain about.
  const report = ad.pri_user_id === currentUser.id ? undefined : { type: 'market_ad' as const, id }
  const stamp = { name: ad.seller_username, id: ad.pri_user_id }
  // Photo n stands at n times 100% and the row moves back by the shown index: at index 2, 200%
  // minus 200% puts it in view, and --x adds the finger's way. Just the shown photo and its
  // neighbours are mounted, which is enough for a swipe and spares loading the rest. The
  // neighbours are inert, so focus can't reach a photo out of sight, and they take no part in the
  // flight to the viewer.
  return (
    <ViewTransition name={photoName} default="none" share="photo">
      <div
        data-photos
        onKeyDown={pressKey}
        className="relative h-(--photo-height) overflow-hidden bg-pak_GrayLight02Color rounded-b-[calc(var(--spacing)*20)]"
      >
        <div
          {...pager}
          style={{ '--turns': shown }}
          className="absolute inset-0 translate-x-[calc(var(--turns)*-100%+var(--x,0px))] touch-pan-y transition-[translate] duration-300 ease-out-cubic"
        >
          {images.length === 0 && <NoAdPhoto />}
          {photos.map(
            (photo, index) =>
              Math.abs(index - shown) < 2 && (
                <button
                  key={images[index]!.image_id ?? index}
                  type="button"
                  inert={index !== shown}
                  aria-label={textOf('label_photo', { index: index + 1 })}
                  onClick={() => void open('/photoViewer', { photos, index, report, stamp })}
                  style={{ left: `${index * 100}%` }}
                  className="absolute inset-y-0 w-full ring-over"
                >
                  <ViewTransition
                    name={photoHeroTag(photo)}
                    default="none"
                    share={index === shown ? 'photo from-viewer' : 'none'}
                  >
                    <Picture
                      address={photo.photo_url}
                      fallback={photo.photo_url_small}
                      alt=""
                      loading={<Picture address={photo.photo_url_small} alt="" className="size-full" />}
                      placeholder={<BrokenImage className="absolute inset-0 m-auto size-50 opacity-30" />}
                      className="size-full"
                    />
                  </ViewTransition>
                </button>
              ),
          )}
        </div>
        {images.length > 1 && <Fan images={images} shown={shown} onChosen={setShown} />}
      </div>
    </ViewTransition>
  )
}

/** Small photos like cards in a hand: the shown one on top, and up to three on each side. */
function Fan({
  images,
  shown,
  onChosen,
}: {
  images: AdImage[]
  shown: number
  onChosen(index: number): void
}) {
  // The leftmost photo of the fan, from which the places are counted. With index 5 shown it is 2,
  // so the shown card stands at (5 - 2) * 40 = 120 spacing units. With index 1 it is 0 and the
  // card stands at 40.
  const first = Math.max(shown - 3, 0)
  return (
    <div className="absolute bottom-15 left-20 h-50 transition-[opacity,translate] duration-600 ease-out-cubic starting:translate-y-10 starting:opacity-0">
      {images.map((image, index) => {
        const distance = Math.abs(index - shown)
        if (distance > 3) return null
        // Cards get lower, smaller and paler with distance: at 1, 2 and 3 the scale is 0.9, 0.8
        // and 0.7 and the opacity 0.8, 0.6 and 0.4. The tilt follows the photo's own index, so
        // neighbours lean opposite ways and a card keeps its lean while others are chosen. The
        // shown one is upright and enlarged.
        const place = {
          zIndex: 3 - distance,
          translate: `calc(var(--spacing) * ${(index - first) * 40}) calc(var(--spacing) * ${distance ? 5 : 0})`,
          scale: distance ? Math.max(1 - 0.1 * distance, 0.7) : 1.2,
          rotate: distance ? `${index % 2 ? -0.1 : 0.1}rad` : '0rad',
          opacity: 1 - 0.2 * distance,
        }
        // Just the shown card and its direct neighbours can be pressed, so the fan moves by one
        // photo at a time.
        return (
          <button
            key={image.image_id ?? index}
            type="button"
            inert={distance > 1}
            aria-label={textOf('label_photo', { index: index + 1 })}
            aria-pressed={distance === 0}
            onClick={() => onChosen(index)}
            style={place}
            className={`absolute top-0 left-0 size-50 overflow-hidden border-white bg-pak_GrayLight02Color shadow-[0_4px_10px_rgb(0_0_0/0.3)] transition-[translate,scale,rotate,opacity] duration-300 ease-out-cubic round-10 ${distance ? 'border' : 'border-[2.5px]'}`}
          >
            <Picture
              address={image.photo_url_small}
              fallback={image.photo_url}
              alt=""
              className="size-full"
            />
          </button>
        )
      })}
    </div>
  )
}
