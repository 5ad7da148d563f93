import Camera from '~icons/material-symbols/photo-camera-outline-rounded'
import Library from '~icons/material-symbols/photo-library-outline-rounded'
import { cameraAccessDenied, pickPhotos, takePhoto } from '../../platform/camera.ts'
import { showActionSheet, type ActionEntry } from './actionSheet.tsx'
import { showBusy } from './busy.tsx'
import { showNotice } from './notice.tsx'

/** Asks for photos, up to a limit, from the camera or the gallery. Entries of the caller's own come first. */
export async function showAddPhotoSheet(limit: number, ownEntries: ActionEntry[] = []): Promise<Blob[]> {
  let photos: Blob[] = []
  const add = async (choice: Promise<(Blob | undefined)[]>) => {
    try {
      const chosen = await showBusy(choice)
      photos = chosen.filter(photo => photo !== undefined)
      // Later nobody could tell which of them it was.
      if (photos.length < chosen.length)
        showNotice(chosen.length === 1 ? 'wish_photo_invalid' : 'photos_left_out', 'error')
    } catch (error) {
      const isRefused = error instanceof Error && error.message === cameraAccessDenied
      showNotice(isRefused ? 'camera_not_access' : 'alert_error', 'error')
    }
  }
  await showActionSheet([
    {
      entries: [
        ...ownEntries,
        {
          icon: Camera,
          label: 'take_a_photo',
          run: () => add(takePhoto()),
        },
        { icon: Library, label: 'choose_from_gallery', run: () => add(pickPhotos(limit)) },
      ],
    },
  ])
  return photos
}
