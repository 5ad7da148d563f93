import { observer } from 'mobx-react-lite'
import { ViewTransition, type ReactNode } from 'react'
import Archive from '~icons/material-symbols/archive-outline-rounded'
import Sparkles from '~icons/material-symbols/auto-awesome-rounded'
import Leaf from '~icons/material-symbols/eco-rounded'
import Analysis from '~icons/material-symbols/psychiatry-outline-rounded'
import type { Plant } from '../../model/plant.ts'
import { mainPhoto } from '../../model/plantRules.ts'
import type { ViewMode } from '../../model/userPreferences.ts'
import { currentUser } from '../../services/currentUser.ts'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

export const viewMode = (): ViewMode => currentUser.preferences.plants_view?.view_mode ?? 'grid'

interface TileProps {
  plant: Plant
  /** Under which its photo flies to the plant's page. */
  photoName?: string
}

/** One plant of a collection, as the user wants them shown. */
export const PlantTile = observer(function PlantTile({ plant, photoName }: TileProps) {
  const mode = viewMode()
  if (mode === 'list') return <PlantListRow plant={plant} photoName={photoName} />
  if (mode === 'simple_list') return <CompactPlantRow plant={plant} />
  return <PlantGridTile plant={plant} photoName={photoName} />
})

/** The photo with the names on it. */
export const PlantGridTile = ({ plant, photoName }: TileProps) => (
  <ViewTransition name={photoName} default="none" share="photo">
    <article
      data-tile
      className="relative aspect-[0.78] overflow-hidden bg-pak_GrayLight02Color text-white wrap-anywhere"
    >
      <Picture
        address={mainPhoto(plant)?.photo_url_small}
        alt=""
        className="size-full"
        placeholder={<NoPhoto />}
      />
      <div className="absolute inset-x-0 bottom-0 flex min-h-100 flex-col justify-end bg-linear-to-t from-black/87 to-transparent p-12">
        <h3 className="line-clamp-2 leading-tight font-bold type-16">{plant.name}</h3>
        {plant.variety && (
          <p className="mt-2 line-clamp-2 leading-tight font-medium text-white/80 type-13">{plant.variety}</p>
        )}
      </div>
      {plant.custom_identifier && (
        <p className="absolute top-8 right-40 left-8">
          <span className="block w-fit border-[0.5px] border-black/10 bg-white/75 px-7 py-3 leading-tight font-extrabold text-black/80 round-6 type-11">
            <span className="line-clamp-2">{plant.custom_identifier}</span>
          </span>
        </p>
      )}
      <div className="absolute top-5 right-5 flex flex-col gap-5">
        {plant.is_active === false && <ArchivedBadge />}
        {plant.is_variegated && (
          <Badge name="variegated" className="bg-pak_YellowLight05Color">
            <Sparkles />
          </Badge>
        )}
      </div>
    </article>
  </ViewTransition>
)

/** A large photo beside the names. */
const PlantListRow = ({ plant, photoName }: TileProps) => (
  <article data-tile className="relative flex h-105 bg-pak_WhiteColor wrap-anywhere">
    <ViewTransition name={photoName} default="none" share="photo">
      <div className="relative size-105 shrink-0">
        <Picture
          address={mainPhoto(plant)?.photo_url_small}
          alt=""
          className="size-full"
          placeholder={<NoPhoto />}
        />
        {plant.custom_identifier && (
          <p className="absolute top-5 left-5 w-95">
            <span className="block w-fit border-[0.5px] border-black/10 bg-white/85 px-5 py-2 leading-tight font-extrabold text-black/80 round-4 type-10">
              <span className="line-clamp-2">{plant.custom_identifier}</span>
            </span>
          </p>
        )}
      </div>
    </ViewTransition>
    <Names plant={plant} className="p-12" />
  </article>
)

/** The names alone. */
const CompactPlantRow = ({ plant }: { plant: Plant }) => (
  <article
    data-tile
    className="relative flex min-h-65 items-center bg-pak_WhiteColor px-15 py-8 wrap-anywhere"
  >
    <Names plant={plant} isCompact />
  </article>
)

function Names({
  plant,
  isCompact,
  className = '',
}: {
  plant: Plant
  isCompact?: boolean
  className?: string
}) {
  return (
    <div className={`flex min-w-0 flex-1 items-start gap-8 ${className}`}>
      <div className="min-w-0 flex-1 leading-tight">
        {isCompact && plant.custom_identifier && (
          <p className="mb-2 line-clamp-2 font-bold uppercase opacity-65 type-11">
            {plant.custom_identifier}
          </p>
        )}
        <h3 className={`line-clamp-2 font-semibold ${isCompact ? 'type-17' : 'type-18'}`}>{plant.name}</h3>
        {plant.variety && (
          <p className={`mt-2 line-clamp-2 opacity-65 ${isCompact ? 'type-15' : 'type-16'}`}>
            {plant.variety}
          </p>
        )}
      </div>
      <div className="flex gap-5">
        {plant.is_active === false && <ArchivedBadge />}
        {plant.has_ai_analysis && <AiAnalysedBadge />}
      </div>
    </div>
  )
}

export const ArchivedBadge = () => (
  <Badge name="archive_label" className="bg-black/50">
    <Archive />
  </Badge>
)

const AiAnalysedBadge = () => (
  <Badge name="ai_analysis_title" className="bg-pak_YellowLight05Color">
    <Analysis />
  </Badge>
)

const Badge = ({ name, className, children }: { name: TextKey; className: string; children: ReactNode }) => (
  <span
    role="img"
    aria-label={textOf(name)}
    className={`block h-fit rounded-full p-4 text-white *:size-14 ${className}`}
  >
    {children}
  </span>
)

/** In place of a plant's picture. */
export const NoPhoto = () => (
  <span className="grid size-full place-items-center bg-pak_GrayDark08Color/8">
    <Leaf className="size-1/3 max-h-50 max-w-50 text-pak_BlackDark01Color/10" />
  </span>
)
