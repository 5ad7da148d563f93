import { observer } from 'mobx-react-lite'
import AddPhoto from '~icons/material-symbols/add-photo-alternate-outline-rounded'
import Add from '~icons/material-symbols/add-rounded'
import Checklist from '~icons/material-symbols/checklist-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import More from '~icons/material-symbols/more-horiz'
import type { KeptPlant } from '../../../model/plant.ts'
import type { ApiFailure } from '../../../services/network/call.ts'
import { showActionSheet } from '../../../ui/alerts/actionSheet.tsx'
import { confirmDeletion } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { RoundIconButton } from '../../../ui/buttons/RoundIconButton.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { open, useBackGuard, type Screen } from '../../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../../ui/page/placeholders.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { removeAlbum, renameAlbum } from '../api.ts'
import { openPlant, PagedPlantGrid } from '../PagedPlantGrid.tsx'
import { AlbumDetailModel } from './AlbumDetailModel.ts'
import { AlbumsHeader } from './AlbumsHeader.tsx'

/** The plants of one album, and all that can be done with it. */
export default observer(function AlbumDetailScreen({ albumId, close }: { albumId: number } & Screen) {
  const leaveMissing = () => {
    showNotice('album_not_found', 'error')
    close()
  }
  const model = useModel(() => new AlbumDetailModel(albumId, leaveMissing))
  const { chosen } = model
  const name = model.album?.name ?? ''
  useBackGuard(() => {
    if (!model.chosen) return true
    model.stopChoosing()
    return false
  })

  const leaveOrTell = (failure: ApiFailure) =>
    failure.status === 'notFound' ? leaveMissing() : tellFailure(failure)

  const visit = async (plant: KeptPlant, photoName: string) => {
    await openPlant(plant, photoName)
    model.reload()
  }
  const addPlants = async () => {
    const plants = await open('/attachPlants', { max: 500 })
    const ids = plants?.map(plant => plant.plant_id).filter(id => id !== undefined)
    if (!ids?.length) return
    const result = await showBusy(model.add(ids))
    if (result.status === 'success') {
      const { added_count: added, ignored_count: ignored } = result.data
      showNotice(textOf('album_added_toast', { added, ignored }))
    } else tellFailure(result, { notFound: 'album_plants_unavailable' })
  }
  const removeChosen = async () => {
    const result = await showBusy(model.removeChosen())
    if (result.status !== 'success') return leaveOrTell(result)
    showNotice(textOf('album_removed_toast', { count: result.data.removed_count }))
  }
  const rename = async () => {
    const text = await open('/albumName', { title: 'rename_album', button: 'save', text: name })
    if (!text) return
    const result = await showBusy(renameAlbum(albumId, text))
    if (result.status !== 'success') leaveOrTell(result)
  }
  const remove = async () => {
    if (!(await confirmDeletion('delete_album_confirm'))) return
    const result = await showBusy(removeAlbum(albumId))
    if (result.status === 'success') close()
    else leaveOrTell(result)
  }
  const showMenu = () =>
    showActionSheet([
      {
        entries: [
          { icon: Edit, label: 'rename_album', run: rename },
          { icon: AddPhoto, label: 'add_plants_to_album', run: addPlants },
          { icon: Checklist, label: 'remove_from_album', run: () => model.startChoosing() },
          { icon: Delete, label: 'delete_album', run: remove, danger: true },
        ],
      },
    ])

  return (
    <>
      <PagedPlantGrid
        list={model.plants}
        onPress={chosen ? model.toggle : visit}
        onLongPress={model.toggle}
        chosen={chosen}
        empty={
          <EmptyStateView message="album_empty">
            <PressableButton onPress={() => void addPlants()}>
              {textOf('add_plants_to_album')}
            </PressableButton>
          </EmptyStateView>
        }
      />
      <AlbumsHeader title={chosen ? textOf('selected_plants_count', { count: chosen.size }) : name}>
        {!chosen && (
          <>
            <RoundIconButton icon={Add} label={textOf('add_plants_to_album')} onPress={addPlants} />
            <RoundIconButton icon={More} label={textOf('album_manage')} onPress={showMenu} />
          </>
        )}
      </AlbumsHeader>
      {chosen && (
        <div className="absolute inset-x-0 bottom-0 px-side pb-safe">
          <button
            type="button"
            disabled={chosen.size === 0}
            onClick={() => void removeChosen()}
            className="mb-12 min-h-52 w-full bg-danger font-bold text-on-accent round-18 press type-16 disabled:bg-pak_GrayLight03Color disabled:text-pak_BlackDark01Color/65"
          >
            {textOf('remove_from_album')}
          </button>
        </div>
      )}
    </>
  )
})
