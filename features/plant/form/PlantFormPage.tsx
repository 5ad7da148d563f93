import type { ReactNode } from 'react'
import Close from '~icons/material-symbols/close-rounded'
import { clearPrimaryQuarantine } from '../../../services/network/hosts.ts'
import { showCustomAlert } from '../../../ui/alerts/alert.tsx'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showToast } from '../../../ui/alerts/notice.tsx'
import { goBack } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'

interface PlantFormPageProps {
  title: TextKey
  /** "Back" leaves the form, and not only a step of it. */
  isFirst?: boolean
  footer?: ReactNode
  children: ReactNode
}

/** The frame of the form for a new plant, and of the one that changes it. */
export const PlantFormPage = ({ title, isFirst = true, footer, children }: PlantFormPageProps) => (
  <CustomAppBar
    title={textOf(title)}
    leading={
      isFirst ? (
        <button
          type="button"
          aria-label={textOf('alert_button_close')}
          onClick={() => void goBack()}
          className="-ml-10 grid size-44 place-items-center press"
        >
          <Close className="size-26" />
        </button>
      ) : undefined
    }
  >
    <div key={title} className="absolute inset-0 overflow-y-auto pt-bar">
      <div className="pt-10 pb-150">{children}</div>
    </div>
    {footer && (
      <div className="absolute inset-x-0 bottom-[var(--keyboard,0px)] flex flex-col pb-safe">{footer}</div>
    )}
  </CustomAppBar>
)

/** For the button under the name: without a full one it only tells what is missing. */
export const nameRule = (name = '') => ({
  isEnabled: name.trim().length >= 3,
  onDisabledPress: () => showToast(name.trim() ? 'field_error_count' : 'wishlist_add_alert'),
})

/** Saves until that has succeeded, or the user gives up. Meanwhile nothing can be changed or left. */
export async function saveOrRepeat(save: () => Promise<boolean>): Promise<boolean> {
  while (!(await showBusy(save()))) {
    const pressed = await showCustomAlert('not_success_alert_text', { buttons: ['cancel', 'repeat_request'] })
    if (pressed !== 1) return false
    clearPrimaryQuarantine()
  }
  return true
}
