/*
 * Checks the purchase price, then runs the given save again and again until it succeeds, meets an
 * obstacle that a repeat can't remove, or the user cancels. The result is true for a saved plant
 * and false for everything else, after the user has seen an alert.
 */
import type { Plant } from '../../../model/plant.ts'
import { isValidPurchasePrice } from '../../../model/plantRules.ts'
import { appConfig } from '../../../services/appConfig.ts'
import type { ResultStatus } from '../../../services/network/call.ts'
import { clearPrimaryQuarantine } from '../../../services/network/hosts.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { labelled, textOf } from '../../../ui/texts/texts.ts'

/** Saves a plant until that has succeeded, or the user gives up. Meanwhile nothing can be changed or left. */
export async function saveOrRepeat(
  { price_purchase }: Plant,
  save: () => Promise<ResultStatus>,
): Promise<boolean> {
  if (!isValidPurchasePrice(price_purchase)) return refuse(textOf('purchase_price_invalid'))
  for (;;) {
    // Each round calls save anew, since a promise that has settled could not be tried again.
    const status = await showBusy(save())
    if (status === 'success') return true
    const obstacle = obstacles[status]
    if (obstacle) return refuse(obstacle())
    const pressed = await showCustomAlert('not_success_alert_text', { buttons: ['cancel', 'repeat_request'] })
    // The answer is the index of the button: 1 is repeat, and anything else ends the attempts.
    if (pressed !== 1) return false
    clearPrimaryQuarantine()
  }
}

/** What no repeat gets past. */
const obstacles: Partial<Record<ResultStatus, () => string>> = {
  maxLimit: () =>
    labelled(textOf('account_info_full_plant'), `${appConfig.maxPlants} / ${appConfig.maxPlants}`),
  maxPhotosReached: () => textOf('max_limit_photos', appConfig.maxPhotosPerPlant),
  invalidFile: () => textOf('wish_photo_invalid'),
  fileTooLarge: () => textOf('wish_photo_too_large'),
}

/**
 * Gives false once the alert is closed, so a caller can return it directly as its own result.
 */
async function refuse(reason: string) {
  await showCustomAlert(reason, { buttons: ['good_alert_button'] })
  return false
}
