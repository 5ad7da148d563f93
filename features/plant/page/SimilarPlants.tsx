/*
 * Shows similar plants as square tiles in a strip that becomes taller once it is scrolled and
 * loads further pages near its end. SimilarPlants takes the list from the model's related plants
 * and turns scroll events into height and loading. Each SimilarPlantTile lays the latest known
 * likes over its record and opens the plant's page with what it already knows, so that page has
 * something to show at once. In a sheet the strip is a little lower, and choosing a tile closes
 * the sheet first.
 */
import { observer } from 'mobx-react-lite'
import { useId, useState, ViewTransition, type UIEvent } from 'react'
import BrokenImage from '~icons/material-symbols/broken-image-outline-rounded'
import HeartOutline from '~icons/material-symbols/favorite-outline-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import Flower from '~icons/material-symbols/local-florist-outline-rounded'
import Refresh from '~icons/material-symbols/refresh-rounded'
import type { SimilarPlant } from '../../../model/plantRelated.ts'
import { plantCounters } from '../../../services/plantCounters.ts'
import { close, open } from '../../../ui/navigation/navigation.ts'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { compactPlural, formatCompactCount } from '../../../ui/texts/numbers.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import type { PlantModel } from './PlantModel.ts'

interface SimilarPlantsProps {
  model: PlantModel
  /** In a sheet, which makes room for the plant that is chosen. */
  compact?: boolean
}

/** Plants of the same kind that others grow, in a strip that grows when one looks through it. */
export const SimilarPlants = observer(function SimilarPlants({ model, compact = false }: SimilarPlantsProps) {
  const { similarPlants: list } = model.related
  const [isScrolled, setScrolled] = useState(false)
  const scroll = ({ currentTarget: strip }: UIEvent<HTMLElement>) => {
    // Beyond one pixel the strip grows to one and a half times its height, and back at the start
    // it shrinks again. In compact form the factors multiply: 8/9 times 1.5 makes 4/3 of the usual
    // strip height.
    setScrolled(strip.scrollLeft > 1)
    // True from 64 pixels before the end. With a content width of 1000 and a visible width of 400,
    // that is from a scrollLeft of 536.
    const isNearEnd = strip.scrollLeft >= strip.scrollWidth - strip.clientWidth - 64
    // After a failure scrolling no longer asks, or each further scroll event near the end could
    // send another request. The refresh tile at the end of the strip then asks for more on a tap.
    if (isNearEnd && !list.failure) void list.more()
  }
  // Until there are plants the section takes no room, not even for a heading. The return has to
  // stay below the hook above, since hooks must run in the same order on each render.
  if (list.state !== 'filled') return null
  return (
    <section>
      <SectionHeader title="similar_plants_section" />
      <div
        onScroll={scroll}
        style={{ height: `calc(var(--strip-height) * ${compact ? 8 / 9 : 1} * ${isScrolled ? 1.5 : 1})` }}
        className="flex [scrollbar-width:none] gap-8 overflow-x-auto px-side transition-[height] duration-320 ease-out-cubic *:aspect-square *:h-full *:shrink-0"
      >
        {list.items.map(plant => (
          <SimilarPlantTile key={plant.plant_id} plant={plant} onOpen={compact ? close : undefined} />
        ))}
        {list.isLoading && (
          <div className="grid place-items-center">
            <ProgressSpinner className="size-24" />
          </div>
        )}
        {list.failure && !list.isLoading && (
          <button
            type="button"
            aria-label={textOf('repeat_request')}
            onClick={() => void list.more()}
            className="grid place-items-center press"
          >
            <Refresh className="size-28" />
          </button>
        )}
      </div>
    </section>
  )
})

const SimilarPlantTile = observer(function SimilarPlantTile({
  plant,
  onOpen,
}: {
  plant: SimilarPlant
  onOpen: (() => void) | undefined
}) {
  const { plant_id: plantId, pri_user_id: ownerId, username, name, photo_url_small: photo } = plant
  // A variety of nothing but spaces becomes an empty text, and its line is left out.
  const variety = plant.variety?.trim()
  // Names the photo for the transition and is passed on to the opened page as photoName. It is
  // unique to each mounted tile, because two elements with the same name can't take part in one
  // transition, as could happen if a plant stood in two strips.
  const photoName = useId()
  // Counters kept elsewhere are laid over the record, so a like given on another page shows here
  // too. The mark appears for a count above 0 or for the user's own like; with an own like and a
  // count of 0 only the heart is drawn, without a number.
  const { likes_count = 0, is_liked_by_me = false } = plantCounters.over(plant)
  // Tells two cases apart in the placeholder: a photo that has an address but isn't there to see,
  // and a plant that has no photo at all.
  const Mark = photo ? BrokenImage : Flower
  /** What its page can show until it has loaded. */
  const known = { name, variety, photos: photo ? [{ photo_url_small: photo }] : [] }
  // With "none" as the default the tile stays still in other transitions and moves only when it is
  // paired with an element of the same name.
  return (
    <ViewTransition name={photoName} default="none" share="photo">
      <button
        type="button"
        onClick={() => {
          // A record may come without an id. Its tile is drawn like the others, but a tap does
          // nothing.
          if (plantId === undefined) return
          // The sheet has to close before the new page opens, so that the closing can't fall on
          // the page that was just opened.
          onOpen?.()
          void open('/plant', { plantId, ownerId, plant: known, photoName })
        }}
        className="relative overflow-hidden text-left text-white press ring-over round-15"
      >
        <Picture
          address={photo}
          alt=""
          loading={null}
          placeholder={
            <span className="grid size-full place-items-center bg-pak_GrayLight03Color text-pak_BlackDark01Color/30">
              <Mark className="size-28" />
            </span>
          }
          className="size-full"
        />
        <span className="absolute inset-0 flex flex-col justify-end bg-linear-to-b from-transparent to-black/65 px-8 pt-16 pb-8 leading-tight">
          {username && (
            <span className="mb-2 flex items-center gap-4">
              <UserAvatar user={plant} size={12} />
              <span className="truncate font-medium text-white/85 type-12">{username}</span>
            </span>
          )}
          <span className="line-clamp-2 font-semibold wrap-anywhere type-14">{name}</span>
          {variety && <span className="truncate text-white/80 type-12">{variety}</span>}
        </span>
        {(likes_count > 0 || is_liked_by_me) && (
          <span
            role="img"
            aria-label={compactPlural(likes_count, 'likes')}
            className="absolute top-6 right-6 flex items-center gap-2 rounded-full bg-white px-5 py-2 font-semibold text-pak_BlackDarkStatic01Color shadow-[0_1px_4px_rgb(0_0_0/0.25)] type-12"
          >
            {is_liked_by_me ? (
              <Heart className="size-10 text-pak_RedLight05Color" />
            ) : (
              <HeartOutline className="size-10" />
            )}
            {likes_count > 0 && formatCompactCount(likes_count)}
          </span>
        )}
      </button>
    </ViewTransition>
  )
})
