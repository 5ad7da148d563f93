/*
 * Shows an ad's photos in the grid that plants use, and passes on what the user adds, removes or
 * moves. The lists belong to the caller, which must hand down new ones after each report.
 */
import type { AdImage } from '../../../model/market.ts'
import type { PlantPhoto } from '../../../model/plant.ts'
import { impact } from '../../../platform/haptics.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { showAddPhotoSheet } from '../../../ui/alerts/choosePhotos.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { PhotoReorderGrid } from '../../plant/photos/PhotoReorderGrid.tsx'

interface AdPhotoFieldsProps {
  /** They have arrived, and stay as they are. */
  sent?: readonly AdImage[]
  /**
   * Images the ad already has and new files may be mixed here. Indexes in the reports below refer
   * to this list and leave out "sent".
   */
  photos: readonly (AdImage | Blob)[]
  onAdd(photos: readonly Blob[]): void
  onRemove(index: number): void
  onMove(from: number, to: number): void
}

export function AdPhotoFields({ sent = [], photos, onAdd, onRemove, onMove }: AdPhotoFieldsProps) {
  const max = appConfig.maxPhotosPerMarketAd
  const add = async () => {
    // Photos that have arrived take up room too: with a limit of 10, three sent and two waiting,
    // five more may be chosen.
    const chosen = await showAddPhotoSheet(max - sent.length - photos.length)
    if (chosen.length > 0) onAdd(chosen)
  }
  return (
    <div className="pt-15">
      <PhotoReorderGrid
        uploaded={sent.map(asPhoto)}
        photos={photos.map(photo => (photo instanceof Blob ? photo : asPhoto(photo)))}
        hasCover={sent.length === 0}
        max={max}
        onAdd={add}
        onRemove={onRemove}
        onReorder={(from, to) => {
          impact('light')
          onMove(from, to)
        }}
      />
      <p className="px-side pt-15 text-center opacity-65 type-13">{textOf('want_more_photos_title')}</p>
    </div>
  )
}

/**
 * The grid knows a photo by photo_id, so the id is renamed and the rest is carried over.
 */
const asPhoto = ({ image_id, ...addresses }: AdImage): PlantPhoto => ({ photo_id: image_id, ...addresses })
