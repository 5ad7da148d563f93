import type { ReactNode } from 'react'
import Folder from '~icons/material-symbols/folder-outline-rounded'
import Photos from '~icons/material-symbols/photo-library-outline-rounded'
import type { PlantAlbum } from '../../../model/album.ts'
import type { PlantGroup } from '../../../model/plant.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { plural } from '../../../ui/texts/texts.ts'
import { NoPhoto } from '../PlantTile.tsx'
import { AlbumCover } from './AlbumCover.tsx'

export const AlbumCard = ({ album, onPress }: { album: PlantAlbum; onPress(): unknown }) => (
  <Card
    name={album.name}
    count={album.plants_count}
    mark={
      <>
        <span className="w-full truncate font-medium type-13">{plural(album.plants_count, 'plants')}</span>
        <Photos className="mt-auto size-20 opacity-35" />
      </>
    }
    picture={<AlbumCover photos={album.preview_photos} className="size-full" />}
    onPress={onPress}
  />
)

/** The plants that share a name. */
export const FolderCard = ({ group, onPress }: { group: PlantGroup; onPress(): unknown }) => (
  <Card
    name={group.group_name}
    count={group.count}
    mark={
      <>
        <span className="sr-only">{plural(group.count, 'plants')}</span>
        <Folder className="mt-auto size-20 opacity-35" />
      </>
    }
    picture={
      <Picture address={group.photo_url_small} alt="" className="size-full" placeholder={<NoPhoto />} />
    }
    onPress={onPress}
  />
)

interface CardProps {
  name: string
  count: number
  /** Under the count. */
  mark: ReactNode
  picture: ReactNode
  onPress(): unknown
}

const Card = ({ name, count, mark, picture, onPress }: CardProps) => (
  <button
    type="button"
    onClick={() => onPress()}
    className="relative flex h-132 w-full flex-row-reverse text-left press ring-over"
  >
    <span className="relative h-full min-w-0 flex-1">
      {picture}
      <span className="absolute inset-0 bg-[linear-gradient(to_bottom_right,rgb(0_0_0/0.55),rgb(0_0_0/0.12)_40%,transparent_75%)]" />
      <span className="absolute top-12 right-24 left-12 line-clamp-4 font-bold tracking-[0.5px] wrap-anywhere text-white uppercase text-shadow-[0_0_4px_rgb(0_0_0/0.6)] type-15">
        {name}
      </span>
    </span>
    <span className="flex h-full w-96 shrink-0 flex-col items-start bg-pak_WhiteColor p-12">
      <span className="w-full truncate font-oswald leading-tight font-bold type-34">{count}</span>
      {mark}
    </span>
  </button>
)
