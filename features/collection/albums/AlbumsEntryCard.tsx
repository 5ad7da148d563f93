import { observer } from 'mobx-react-lite'
import Arrow from '~icons/material-symbols/arrow-forward-rounded'
import Leaf from '~icons/material-symbols/eco-rounded'
import Photo from '~icons/material-symbols/image-outline-rounded'
import Sun from '~icons/material-symbols/sunny-rounded'
import { impact } from '../../../platform/haptics.ts'
import { albums } from '../../../services/albums.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { textOf } from '../../../ui/texts/texts.ts'

/** From back to front. */
const frames = [
  { photo: 2, icon: Photo, place: 'right-12 rotate-[-0.22rad]' },
  { photo: 1, icon: Sun, place: 'right-58 rotate-[0.18rad]' },
  { photo: 0, icon: Leaf, place: 'right-34 scale-110 rotate-[-0.04rad]' },
]

/** Leads from the collection to the albums. */
export const AlbumsEntryCard = observer(function AlbumsEntryCard() {
  const photos = albums.items.flatMap(album => album.preview_photos)
  return (
    <button
      type="button"
      onClick={() => (impact('medium'), void open('/albums'))}
      className="relative mx-12 mt-4 mb-10 flex min-h-88 w-[calc(100%-var(--spacing)*24)] flex-col justify-center py-8 overflow-hidden border border-pak_YellowLight05Color/38 bg-pak_BlackDarkStatic01Color pr-130 pl-16 text-left text-white shadow-[0_6px_16px_rgb(0_0_0/0.15)] round-18 press"
    >
      <span className="absolute -top-50 -right-30 size-140 bg-[radial-gradient(closest-side,rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.25),transparent)]" />
      <span className="absolute -bottom-60 -left-30 size-140 bg-[radial-gradient(closest-side,rgb(from_var(--color-pak_PurpleLight03Color)_r_g_b/0.25),transparent)]" />
      <span className="relative w-full truncate font-oswald leading-tight font-bold uppercase type-20">
        {textOf('my_albums')}
      </span>
      <span className="relative line-clamp-2 leading-tight text-white/65 type-14">{subtitle()}</span>
      <span className="relative mt-4 flex items-center gap-4 font-extrabold text-pak_YellowLight05Color uppercase type-12">
        {textOf('album_entry_cta')}
        <Arrow className="size-12" />
      </span>
      {frames.map(({ photo, icon: Icon, place }) => (
        <span
          key={photo}
          className={`absolute top-16 h-56 w-46 rounded-[3px] bg-white p-3 pb-10 shadow-[0_2px_6px_rgb(0_0_0/0.3)] ${place}`}
        >
          <Picture
            address={photos[photo]}
            alt=""
            className="size-full"
            placeholder={
              <span className="grid size-full place-items-center bg-pak_GrayLight07Color text-pak_BlackDarkStatic01Color/50">
                <Icon className="size-18" />
              </span>
            }
          />
        </span>
      ))}
    </button>
  )
})

function subtitle(): string {
  const [first] = albums.items
  const count = albums.total ?? 0
  if (count === 0) return textOf('album_entry_subtitle')
  return first && count === 1 ? first.name : textOf('album_entry_count', { count })
}
