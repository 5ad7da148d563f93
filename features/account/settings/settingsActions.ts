import { currencyTypes } from '../../../model/market.ts'
import type { AddPlantFlow } from '../../../model/userPreferences.ts'
import { fetchAndApplyAppSettings } from '../../../services/appConfig.ts'
import { currentUser, patchPreferences, setPreferredAddPlantFlow } from '../../../services/currentUser.ts'
import type { ApiResult } from '../../../services/network/call.ts'
import { clearPrimaryQuarantine, setRegion } from '../../../services/network/hosts.ts'
import { preferences } from '../../../services/preferences.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { putRegion } from '../api.ts'

/** The settings of the app, with what holds until the user has chosen. */
export function appSettings() {
  const { app, plants_view: plants, notifications, region } = currentUser.preferences
  return {
    currency: currencyTypes.find(currency => currency === app?.currency),
    isRegionRussia: region?.is_region_ru,
    addPlantFlow: plants?.add_plant_flow ?? 'details_first',
    newPhotoAsMain: plants?.new_photo_as_main ?? false,
    showServicesBlock: app?.show_services_block ?? false,
    showCommunityBlock: app?.show_community_block ?? false,
    notifications: {
      reminders_enabled: notifications?.reminders_enabled ?? false,
      reminder_time: notifications?.reminder_time ?? '12:00',
      news_enabled: notifications?.news_enabled ?? false,
      likes_enabled: notifications?.likes_enabled ?? true,
      comments_enabled: notifications?.comments_enabled ?? true,
      wishes_enabled: notifications?.wishes_enabled ?? true,
      followers_enabled: notifications?.followers_enabled ?? true,
    },
  }
}

/** The new value shows at once; a refused one gives way to the old. A switch tells enough by itself. */
export async function changeSetting(changes: Parameters<typeof patchPreferences>[0]): Promise<void> {
  tellRefusal(await patchPreferences(changes))
}

/** The same for what is chosen in another place than it is shown. */
export async function chooseSetting(changes: Parameters<typeof patchPreferences>[0]): Promise<void> {
  tellOutcome(await patchPreferences(changes))
}

export async function changeAddPlantFlow(flow: AddPlantFlow): Promise<void> {
  const result = await setPreferredAddPlantFlow(flow)
  if (result?.status === 'success') void preferences.set('hasChosenAddPlantFlow', true)
  tellOutcome(result)
}

/** Other servers come first from now on, and they may have another configuration. */
export async function changeRegion(isRussia: boolean): Promise<void> {
  const result = await patchPreferences({ region: { is_region_ru: isRussia } }, () => putRegion(isRussia))
  if (result?.status === 'success') {
    setRegion(isRussia, 'user')
    clearPrimaryQuarantine()
    void fetchAndApplyAppSettings()
  }
  tellOutcome(result)
}

function tellOutcome(result: ApiResult | undefined) {
  if (result?.status === 'success') showNotice('alert_success_change')
  else tellRefusal(result)
}

/** Without a result the user has left meanwhile. */
function tellRefusal(result: ApiResult | undefined) {
  if (result && result.status !== 'success') showNotice('not_success_alert_text', 'error')
}
