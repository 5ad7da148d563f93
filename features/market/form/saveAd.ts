/*
 * Leaves the current field, then passes the model's save to `saveOrRepeat`, with texts for some of
 * the statuses it may end in.
 */
import { appConfig } from '../../../services/appConfig.ts'
import type { ResultStatus } from '../../../services/network/call.ts'
import { saveOrRepeat } from '../../../ui/alerts/saveOrRepeat.ts'
import { leaveField } from '../../../ui/fields/leaveField.ts'
import { textOf } from '../../../ui/texts/texts.ts'

/** Sends an ad until all of it has arrived, or the user gives up. */
export function saveAd(model: { saveAd(): Promise<ResultStatus> }): Promise<boolean> {
  // Stands outside the function below, so a repeated save doesn't run it again.
  leaveField()
  return saveOrRepeat(() => model.saveAd(), obstacles)
}

/**
 * Partial: a status without an entry has no text here. Each text is looked up when its function is
 * called, not when the module loads.
 */
const obstacles: Partial<Record<ResultStatus, () => string>> = {
  banned: () => textOf('not_while_blocked'),
  notFound: () => textOf('ad_gone_full_text'),
  maxPhotosReached: () => textOf('max_limit_photos', appConfig.maxPhotosPerMarketAd),
  invalidFile: () => textOf('wish_photo_invalid'),
  fileTooLarge: () => textOf('wish_photo_too_large'),
}
