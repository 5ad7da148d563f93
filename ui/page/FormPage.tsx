import type { ReactNode } from 'react'
import { CloseButton, CustomAppBar } from './CustomAppBar.tsx'
import { PageFooter } from './PageFooter.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'

interface FormPageProps {
  title: TextKey
  /** Each begins at its top. */
  step?: string
  /** "Back" leaves the form, and not only a step of it. */
  isFirst?: boolean
  footer?: ReactNode
  children: ReactNode
}

/** The frame of a form, for all of it or one step after another. */
export const FormPage = ({ title, step = title, isFirst = true, footer, children }: FormPageProps) => (
  <CustomAppBar title={textOf(title)} leading={isFirst ? <CloseButton /> : undefined}>
    <div
      key={step}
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
