import Photos from '~icons/material-symbols/photo-library-outline-rounded'
import { Picture } from '../../../ui/pictures/Picture.tsx'

/** Up to four photos of an album, side by side. It fills the space that it is given. */
export function AlbumCover({ photos, className = '' }: { photos: readonly string[]; className?: string }) {
  const shown = photos.slice(0, 4)
  return (
    <div
      className={`grid overflow-hidden ${shown.length > 1 ? 'grid-cols-2' : ''} ${shown.length > 2 ? 'grid-rows-2' : ''} ${className}`}
    >
      {shown.length === 0 && <NoPhoto />}
      {shown.map((address, index) => (
        <Picture
          key={index}
          address={address}
          alt=""
          placeholder={<NoPhoto />}
          loading={null}
          className={shown.length === 3 && index === 0 ? 'row-span-2' : ''}
        />
      ))}
    </div>
  )
}

const NoPhoto = () => (
  <span className="grid size-full place-items-center bg-pak_GrayLight02Color text-pak_BlackDark01Color/28">
    <Photos className="size-28" />
  </span>
)
