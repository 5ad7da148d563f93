import Delete from '~icons/material-symbols/delete-outline-rounded'
import Flag from '~icons/material-symbols/flag-outline-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Lock from '~icons/material-symbols/lock-outline'
import Photo from '~icons/material-symbols/photo-outline-rounded'
import Eye from '~icons/material-symbols/visibility-outline-rounded'
import type { PlantPhoto } from '../../../model/plant.ts'
import type { ReportTargetType } from '../../../model/report.ts'
import { plants } from '../../../services/plants.ts'
import { showActionSheet } from '../../../ui/alerts/actionSheet.tsx'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { openReport } from '../../../ui/alerts/openReport.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { deletePlantPhoto, patchPlantPhoto } from '../api.ts'
import { PhotoInfoSheet } from './PhotoInfoSheet.tsx'

/** What the owner can do with a photo of his plant. */
export function openOwnPhotoMenu(plantId: number, photoId: number, photo: PlantPhoto): Promise<void> {
  const makeMain = async () => {
    const result = await showBusy(patchPlantPhoto(plantId, photoId, { is_main_photo: true }))
    if (result.status !== 'success') tellFailure(result)
  }
  const toggleHidden = async () => {
    const hides = !photo.is_private
    if (hides && photo.is_main_photo && !(await confirmHideMainPhoto())) return
    const result = await showBusy(patchPlantPhoto(plantId, photoId, { is_private: hides }))
    if (result.status !== 'success') tellFailure(result)
    else showNotice(hides ? 'photo_hidden_success' : 'photo_public_success')
  }
  const remove = async () => {
    const result = await showBusy(deletePlantPhoto(plantId, photoId))
    if (result.status !== 'success') tellFailure(result)
  }
  return showActionSheet([
    {
      entries: [
        { icon: Photo, label: 'set_main_photo', run: makeMain },
        photo.is_private
          ? { icon: Eye, label: 'photo_make_public', run: toggleHidden }
          : { icon: Lock, label: 'photo_hide_from_all', run: toggleHidden },
        {
          icon: Info,
          label: 'edit_photo_title',
          run: () => open(PhotoInfoSheet, { photo, plant: plants.get(plantId) }),
        },
      ],
    },
    { entries: [{ icon: Delete, label: 'delete_photo_short', run: remove, danger: true }] },
  ])
}

/** What the photo belongs to. */
export interface PhotoReport {
  type: ReportTargetType
  id: number
}

/** What others can do with it. */
export const openPhotoMenu = ({ type, id }: PhotoReport): Promise<void> =>
  showActionSheet([
    {
      entries: [
        {
          icon: Flag,
          label: 'complain',
          run: () => openReport(type, id, 'photo_gallery_viewer'),
          danger: true,
        },
      ],
    },
  ])

async function confirmHideMainPhoto(): Promise<boolean> {
  const question = `⚠️ ${textOf('photo_hide_main_warning_title')}\n\n${textOf('photo_hide_main_warning_desc')}`
  return (await showCustomAlert(question, { buttons: ['cancel', 'photo_hide_anyway'] })) === 1
}
