import type { ReactNode } from 'react'
import { showToast } from '../../../ui/alerts/notice.tsx'
import { CloseButton, CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { PageFooter } from '../../../ui/page/PageFooter.tsx'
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
  <CustomAppBar title={textOf(title)} leading={isFirst ? <CloseButton /> : undefined}>
    <div
      key={title}
      ref={focusStep}
      tabIndex={-1}
      className="absolute inset-0 overflow-y-auto pt-bar outline-none"
    >
      <div className="pt-10 pb-150">{children}</div>
    </div>
    {footer && <PageFooter>{footer}</PageFooter>}
  </CustomAppBar>
)

/** Whoever goes on by keyboard begins each step at its top, and not at the button that has led there. */
const focusStep = (step: HTMLElement | null) => step?.focus({ preventScroll: true })

/** For the button under the name: without a full one it only tells what is missing. */
export const nameRule = (name = '') => ({
  isEnabled: name.trim().length >= 3,
  onDisabledPress: () => showToast(name.trim() ? 'field_error_count' : 'wishlist_add_alert'),
})
