import type { ResultStatus } from '../../services/network/call.ts'
import { clearPrimaryQuarantine } from '../../services/network/hosts.ts'
import { showCustomAlert } from './alert.tsx'

/**
 * Saves a form until that has succeeded, or the user gives up. An obstacle is what no repeat gets past, with the words
 * for it.
 */
export async function saveOrRepeat(
  save: () => Promise<ResultStatus>,
  obstacles: Partial<Record<ResultStatus, () => string>>,
): Promise<boolean> {
  for (;;) {
    const status = await save()
    if (status === 'success') return true
    const obstacle = obstacles[status]
    if (obstacle) {
      await showCustomAlert(obstacle(), { buttons: ['good_alert_button'] })
      return false
    }
    const pressed = await showCustomAlert('not_success_alert_text', { buttons: ['cancel', 'repeat_request'] })
    if (pressed !== 1) return false
    clearPrimaryQuarantine()
  }
}
