/*
 * Shows the albums an own plant is in and lets the owner change them. A tile opens its album or
 * takes the plant out of it, while the other buttons lead to the picker. Both ways of changing end
 * in changeAlbums, which sends the requests, refreshes the shared list of albums and reports the
 * outcome in one notice. The tiles are read from that list, so the refresh is what brings them up
 * to date.
 */
import { observer } from 'mobx-react-lite'
import Add from '~icons/material-symbols/add-rounded'
import Chevron from '~icons/material-symbols/chevron-right-rounded'
import Close from '~icons/material-symbols/close-rounded'
import Photos from '~icons/material-symbols/photo-library-outline-rounded'
import type { PlantAlbum } from '../../../model/album.ts'
import { albums, albumsOfPlant } from '../../../services/albums.ts'
import type { ApiFailure } from '../../../services/network/call.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { SectionHeader } from '../../../ui/page/SectionHeader.tsx'
import { labelled, plural, textOf } from '../../../ui/texts/texts.ts'
import { AlbumCover } from '../../collection/albums/AlbumCover.tsx'
import { addPlantsToAlbum, removePlantsFromAlbum } from '../../collection/api.ts'
import type { PlantModel } from './PlantModel.ts'

/** The albums that hold an own plant. */
export const PlantAlbums = observer(function PlantAlbums({ model }: { model: PlantModel }) {
  const { plantId, plant, isOwnPlant } = model
  // For other people's plants the whole section is left out, its title included.
  if (!isOwnPlant) return null
  const manage = () => void chooseAlbums(plantId)
  // Whether tiles or the wide button are shown depends on the ids the plant carries. With two ids
  // and no albums loaded yet, the row already stands with its add button, and the tiles follow.
  return (
    <section>
      <SectionHeader title="albums_section" action="album_manage" onAction={manage} />
      {/* The plant knows it before the albums have come. */}
      {plant?.album_ids?.length ? (
        <div className="flex h-108 [scrollbar-width:none] gap-10 overflow-x-auto px-side">
          {albumsOfPlant(plantId).map(album => (
            <AlbumTile
              key={album.album_id}
              album={album}
              onLeave={() => showBusy(changeAlbums(plantId, { added: [], removed: [album.album_id] }))}
            />
          ))}
          <button
            type="button"
            aria-label={textOf('add_to_albums')}
            onClick={manage}
            className="grid w-72 shrink-0 place-items-center border-[1.5px] border-pak_YellowLight05Color bg-pak_WhiteColor text-pak_YellowLight05Color press round-14"
          >
            <Add className="size-28" />
          </button>
        </div>
      ) : (
        <div className="px-side">
          <button
            type="button"
            onClick={manage}
            className="flex w-full items-center gap-12 px-16 py-14 text-left font-medium press card type-15"
          >
            <Photos className="size-20 shrink-0" />
            <span className="flex-1">{textOf('add_to_albums')}</span>
            <Chevron className="size-20 shrink-0 opacity-35" />
          </button>
        </div>
      )}
    </section>
  )
})

/**
 * The remove button lies over the tile as a sibling and not inside it, since HTML allows no button
 * within a button. A press on it therefore doesn't open the album too.
 */
const AlbumTile = ({ album, onLeave }: { album: PlantAlbum; onLeave(): unknown }) => (
  <div className="relative w-132 shrink-0 overflow-hidden text-white round-14">
    <button
      type="button"
      // It may have changed there, or be gone.
      onClick={() => void open('/album', { albumId: album.album_id }).then(() => albums.refresh())}
      className="relative block size-full overflow-hidden text-left press ring-over round-14"
    >
      <AlbumCover photos={album.preview_photos} className="size-full" />
      <span className="absolute inset-0 flex flex-col justify-between bg-linear-to-b from-black/55 via-black/5 via-45% to-black/65 p-10">
        <span className="mr-18 line-clamp-2 leading-tight font-bold wrap-anywhere type-12">{album.name}</span>
        <span className="truncate font-medium text-white/85 type-11">
          {plural(album.plants_count, 'plants', { withCount: true })}
        </span>
      </span>
    </button>
    <button
      type="button"
      aria-label={labelled(textOf('remove_from_album'), album.name)}
      onClick={() => onLeave()}
      className="absolute top-0 right-0 p-6"
    >
      <span className="grid size-26 place-items-center rounded-full bg-black/45">
        <Close className="size-16" />
      </span>
    </button>
  </div>
)

async function chooseAlbums(plantId: number) {
  const chosen = await open('/albumPicker', { plantId })
  // Nothing is sent when the picker gives no result, or one without any difference.
  if (chosen && chosen.added.length + chosen.removed.length > 0) {
    await showBusy(changeAlbums(plantId, chosen))
  }
}

/** One album after the other. What fails keeps none of the others back. */
async function changeAlbums(plantId: number, albumIds: { added: number[]; removed: number[] }) {
  // Counts are summed over all albums, for a single notice at the end. Ignored are those where the
  // plant already was.
  let [added, ignored, removed] = [0, 0, 0]
  let isUnavailable = false
  let failure: ApiFailure | undefined
  for (const id of albumIds.added) {
    // A plant that isn't found is noted apart from other failures, because it gets its own
    // message.
    const result = await addPlantsToAlbum(id, [plantId])
    if (result.status === 'success') {
      added += result.data.added_count
      ignored += result.data.ignored_count
    } else if (result.status === 'notFound') isUnavailable = true
    else failure = result
  }
  for (const id of albumIds.removed) {
    const result = await removePlantsFromAlbum(id, [plantId])
    // Here "not found" counts as an ordinary failure. If several requests fail, the last failure
    // is the one reported.
    if (result.status === 'success') removed += result.data.removed_count
    else failure = result
  }
  // Runs after failures too, since some of the requests may have gone through. It is awaited
  // before the notice, so the list has been asked for again by the time the user reads the result.
  await albums.refresh()
  // One notice at most, with problems before successes. Adding to one album and leaving another
  // tells only of the adding, and a plant that was already there (0 added, 1 ignored) still gets
  // that message. If all counts are 0 and nothing failed, nothing is shown.
  if (isUnavailable) showNotice('album_plants_unavailable', 'error')
  else if (failure) tellFailure(failure)
  else if (added + ignored > 0) showNotice(textOf('album_added_toast', { added, ignored }))
  else if (removed > 0) showNotice(textOf('album_removed_toast', { count: removed }))
}
