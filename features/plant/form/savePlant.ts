/*
 * Refuses an invalid purchase price before anything is sent, and otherwise leaves saving and
 * repeating to the shared helper, together with the texts for failures particular to plants.
 */
import type { Plant } from '../../../model/plant.ts'
import { isValidPurchasePrice } from '../../../model/plantRules.ts'
import { appConfig } from '../../../services/appConfig.ts'
import type { ResultStatus } from '../../../services/network/call.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { saveOrRepeat } from '../../../ui/alerts/saveOrRepeat.ts'
import { labelled, textOf } from '../../../ui/texts/texts.ts'

/** Saves a plant until that has succeeded, or the user gives up. Meanwhile nothing can be changed or left. */
export async function savePlant(
  { price_purchase }: Plant,
  save: () => Promise<ResultStatus>,
): Promise<boolean> {
  // The save is wrapped in a function, so each call starts a new attempt with its own busy
  // display.
  if (isValidPurchasePrice(price_purchase)) return saveOrRepeat(() => showBusy(save()), obstacles)
  await showCustomAlert('purchase_price_invalid', { buttons: ['good_alert_button'] })
  return false
}

/**
 * Functions, so that limits and texts are read when a failure occurs and not when the module
 * loads.
 */
const obstacles: Partial<Record<ResultStatus, () => string>> = {
  maxLimit: () =>
    labelled(textOf('account_info_full_plant'), `${appConfig.maxPlants} / ${appConfig.maxPlants}`),
  maxPhotosReached: () => textOf('max_limit_photos', appConfig.maxPhotosPerPlant),
  invalidFile: () => textOf('wish_photo_invalid'),
  fileTooLarge: () => textOf('wish_photo_too_large'),
}
