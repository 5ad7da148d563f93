import type { ReactNode } from 'react'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'

interface SettingsSectionProps {
  title: TextKey
  /** A sentence under the card. */
  hint?: TextKey
  children: ReactNode
}

/** Settings that belong together: a title over a card of rows. */
export const SettingsSection = ({ title, hint, children }: SettingsSectionProps) => (
  <section aria-label={textOf(title)} className="first:pt-12">
    <h2 className="pb-5 font-medium type-17">{textOf(title)}</h2>
    <div className="divide-y divide-current/8 card">{children}</div>
    {hint && <p className="px-4 pt-8 font-medium opacity-70 type-14">{textOf(hint)}</p>}
  </section>
)
