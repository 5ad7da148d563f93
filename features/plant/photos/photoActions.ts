import { appConfig } from '../../../services/appConfig.ts'
import type { ApiFailure } from '../../../services/network/call.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showAddPhotoSheet } from '../../../ui/alerts/choosePhotos.ts'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import type { PlantPhotoAlbumModel } from './PlantPhotoAlbumModel.ts'

/** Asks for photos and uploads them. */
export async function addPhotos(album: PlantPhotoAlbumModel): Promise<void> {
  if (album.placesLeft === 0) return tellMissing('maxPhotosReached')
  const picked = await showAddPhotoSheet(album.placesLeft)
  tellMissing(await album.upload(picked.slice(0, album.placesLeft)))
}

export const retryPhotos = async (album: PlantPhotoAlbumModel): Promise<void> =>
  tellMissing(await album.retry())

function tellMissing(reason: ApiFailure['status'] | undefined) {
  if (reason === 'maxPhotosReached') {
    const limit = textOf('max_limit_photos', appConfig.maxPhotosPerPlant)
    void showCustomAlert(limit, { buttons: ['good_alert_button'] })
  } else if (reason) {
    tellFailure(
      { status: reason },
      { invalidFile: 'wish_photo_invalid', fileTooLarge: 'wish_photo_too_large' },
    )
  }
}
