import Delete from '~icons/material-symbols/delete-outline-rounded'
import Download from '~icons/material-symbols/download-rounded'
import Flag from '~icons/material-symbols/flag-outline-rounded'
import Info from '~icons/material-symbols/info-outline-rounded'
import Lock from '~icons/material-symbols/lock-outline'
import Photo from '~icons/material-symbols/photo-outline-rounded'
import Share from '~icons/material-symbols/ios-share-rounded'
import Eye from '~icons/material-symbols/visibility-outline-rounded'
import type { PlantPhoto } from '../../../model/plant.ts'
import type { ReportTargetType } from '../../../model/report.ts'
import { plants } from '../../../services/plants.ts'
import { showActionSheet, type ActionEntry } from '../../../ui/alerts/actionSheet.tsx'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { openReport } from '../../../ui/alerts/openReport.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import {
  saveViewedPhotoWithStamp,
  shareViewedPhoto,
  type PhotoStamp,
} from '../../export/pictures/viewedPhoto.tsx'
import { deletePlantPhoto, patchPlantPhoto } from '../api.ts'
import { PhotoInfoSheet } from './PhotoInfoSheet.tsx'

/** The ways out of the app, for everybody's photos. */
export function outgoing({ photo_url, photo_url_small }: PlantPhoto, stamp?: PhotoStamp): ActionEntry[] {
  const address = photo_url || photo_url_small
  if (!address) return []
  return [
    { icon: Download, label: 'save_photo', run: () => showBusy(saveViewedPhotoWithStamp(address, stamp)) },
    { icon: Share, label: 'share_button', run: () => showBusy(shareViewedPhoto(address)) },
  ]
}

/** What the owner can do with a photo of his plant. */
export function openOwnPhotoMenu(
  plantId: number,
  photoId: number,
  photo: PlantPhoto,
  others: ActionEntry[],
): Promise<void> {
  const makeMain = async () => {
    tellFailure(await showBusy(patchPlantPhoto(plantId, photoId, { is_main_photo: true })))
  }
  const toggleHidden = async () => {
    const hides = !photo.is_private
    if (hides && photo.is_main_photo && !(await confirmHideMainPhoto())) return
    const result = await showBusy(patchPlantPhoto(plantId, photoId, { is_private: hides }))
    if (result.status !== 'success') tellFailure(result)
    else showNotice(hides ? 'photo_hidden_success' : 'photo_public_success')
  }
  const remove = async () => {
    tellFailure(await showBusy(deletePlantPhoto(plantId, photoId)))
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
    { entries: [...others, { icon: Delete, label: 'delete_photo_short', run: remove, danger: true }] },
  ])
}

/** What the photo belongs to. */
export interface PhotoReport {
  type: ReportTargetType
  id: number
}

/** What others can do with it. */
export function openPhotoMenu(entries: ActionEntry[], report: PhotoReport | undefined): Promise<void> {
  const complain = ({ type, id }: PhotoReport): ActionEntry => ({
    icon: Flag,
    label: 'complain',
    run: () => openReport(type, id, 'photo_gallery_viewer'),
    danger: true,
  })
  return showActionSheet([{ entries: [...entries, ...(report ? [complain(report)] : [])] }])
}

async function confirmHideMainPhoto(): Promise<boolean> {
  const question = `⚠️ ${textOf('photo_hide_main_warning_title')}\n\n${textOf('photo_hide_main_warning_desc')}`
  return (await showCustomAlert(question, { buttons: ['cancel', 'photo_hide_anyway'] })) === 1
}
