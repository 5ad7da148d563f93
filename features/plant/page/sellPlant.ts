import type { AdFacts } from '../../../model/market.ts'
import type { Plant, PlantPhoto } from '../../../model/plant.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { imageBytes } from '../../../services/images.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { limitText } from '../../../ui/texts/limitText.ts'
import type { PlantModel } from './PlantModel.ts'

/** Writes an ad from what is known of the plant. Once it is published, the plant can go to the archive. */
export async function sellPlant(model: PlantModel): Promise<void> {
  const { plantId, plant = {} } = model
  const photos = await showBusy(loadPhotos(model.photos.photos))
  const ad = await open('/adForm', { ad: adFromPlant({ ...plant, plant_id: plantId }), photos })
  if (!ad) return
  // Who parts with a cutting or with seeds still has the plant.
  if (ad.deal_type !== 'sell' || !['plant', 'bulb', 'dying'].includes(ad.product_type ?? '')) {
    return showNotice('ad_published')
  }
  const pressed = await showCustomAlert('sell_plant_archive_prompt', {
    buttons: ['quick_care_action_leave', 'move_to_archive'],
  })
  if (pressed !== 1 || model.isArchived) return
  tellFailure(await model.toggleArchive())
}

export function adFromPlant({ plant_id, name = '', variety = '', ...plant }: Plant): AdFacts {
  const title = limitText([name.trim(), variety.trim()].filter(Boolean).join(' '), 100)
  return {
    source_plant_id: plant_id,
    deal_type: 'sell',
    product_type: 'plant',
    title: title || undefined,
    // Never the private note: whoever doesn't read it through once more would publish it.
    description: plant.public_note?.trim() || undefined,
    price: plant.price_purchase ? String(plant.price_purchase) : undefined,
    currency: currentUser.preferences.app?.currency,
  }
}

/** The main photo first, and none that the owner hides from others. One that can't be loaded is left out. */
async function loadPhotos(all: readonly PlantPhoto[]): Promise<Blob[]> {
  const shown = all.filter(photo => !photo.is_private)
  const ordered = [
    ...shown.filter(photo => photo.is_main_photo),
    ...shown.filter(photo => !photo.is_main_photo),
  ]
  const photos = await Promise.all(
    ordered
      .slice(0, appConfig.maxPhotosPerMarketAd)
      .map(({ photo_url, photo_url_small }) => imageBytes(photo_url ?? photo_url_small ?? '')),
  )
  return photos.filter(photo => photo !== undefined)
}
