import { showToast } from '../../../ui/alerts/notice.tsx'

/** For the button under the name: without a full one it only tells what is missing. */
export const nameRule = (name = '') => ({
  isEnabled: name.trim().length >= 3,
  onDisabledPress: () => showToast(name.trim() ? 'field_error_count' : 'wishlist_add_alert'),
})
