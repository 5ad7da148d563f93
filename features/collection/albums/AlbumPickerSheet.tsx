import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Checked from '~icons/material-symbols/check-circle-rounded'
import Unchecked from '~icons/material-symbols/circle-outline'
import { selectionClick } from '../../../platform/haptics.ts'
import { albums } from '../../../services/albums.ts'
import { plants } from '../../../services/plants.ts'
import { Sheet } from '../../../ui/alerts/Sheet.tsx'
import { RoundIconButton } from '../../../ui/buttons/RoundIconButton.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import { AlbumCover } from './AlbumCover.tsx'
import { createNamedAlbum } from './createNamedAlbum.ts'

/** The albums that shall hold the plant from now on, and those that shall not. */
interface AlbumChoice {
  added: number[]
  removed: number[]
}

/** Shows which albums hold a plant and lets one change that. The choice is for its opener to send. */
export default overlay(
  observer(function AlbumPickerSheet({ plantId, close }: { plantId: number } & Screen<AlbumChoice>) {
    const [toggled, setToggled] = useState<ReadonlySet<number>>(new Set())
    const [newest, setNewest] = useState<number>()
    const { items, state } = albums
    useEffect(() => void albums.refresh(), [])

    const toggle = (id: number) => setToggled(before => before.symmetricDifference(new Set([id])))
    const create = async () => {
      const album = await createNamedAlbum()
      if (!album) return
      toggle(album.album_id)
      setNewest(album.album_id)
    }
    const holding = new Set(plants.get(plantId)?.album_ids)
    const save = () => {
      selectionClick()
      const changed = [...toggled]
      close({
        added: changed.filter(id => !holding.has(id)),
        removed: changed.filter(id => holding.has(id)),
      })
    }
    return (
      <Sheet
        title={textOf('add_to_albums')}
        trailing={<RoundIconButton icon={Add} label={textOf('create_album')} onPress={create} />}
        footer={state === 'filled' && <PressableButton onPress={save}>{textOf('save')}</PressableButton>}
      >
        {state === 'filled' ? (
          <div className="flex flex-col gap-8 px-side">
            {items.map(album => {
              const { album_id: id } = album
              const isChosen = holding.has(id) !== toggled.has(id)
              const Mark = isChosen ? Checked : Unchecked
              return (
                <button
                  key={id}
                  ref={id === newest ? scrollTo : undefined}
                  type="button"
                  role="checkbox"
                  aria-checked={isChosen}
                  onClick={() => toggle(id)}
                  className="flex min-h-64 items-center gap-12 bg-pak_WhiteColor px-10 py-8 text-left press round-16"
                >
                  <AlbumCover photos={album.preview_photos} className="size-44 shrink-0 round-10" />
                  <span className="min-w-0 flex-1 leading-tight">
                    <span className="line-clamp-2 font-bold wrap-anywhere type-15">{album.name}</span>
                    <span className="mt-2 block opacity-65 type-12">
                      {plural(album.plants_count, 'plants', { withCount: true })}
                    </span>
                  </span>
                  <Mark className={`size-24 shrink-0 ${isChosen ? '' : 'opacity-25'}`} />
                </button>
              )
            })}
          </div>
        ) : state === 'failed' ? (
          <RetryPlaceholder compact onRetry={() => albums.refresh()} />
        ) : state === 'empty' ? (
          <p className="px-30 py-48 text-center opacity-65 type-14">{textOf('empty_albums_hint')}</p>
        ) : (
          <ProgressSpinner className="mx-auto my-48 size-24" />
        )}
      </Sheet>
    )
  }),
)

const scrollTo = (row: HTMLElement | null) => row?.scrollIntoView({ block: 'nearest' })
