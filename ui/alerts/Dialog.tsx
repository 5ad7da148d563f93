import type { ReactNode } from 'react'
import { goBack } from '../navigation/navigation.ts'

interface DialogProps {
  /** Its name for screen readers. */
  label: string
  role?: 'dialog' | 'alertdialog'
  /** How the page below is dimmed, how fast, and the room that is kept around. */
  ground: string
  className: string
  children: ReactNode
}

/** A card in the middle of the screen. A tap beside it closes it, unless "back" is refused there. */
export const Dialog = ({ label, role = 'dialog', ground, className, children }: DialogProps) => (
  <div
    onClick={event => event.target === event.currentTarget && void goBack()}
    className={`absolute inset-0 grid place-items-center transition-opacity ease-out-cubic group-data-leaving/layer:opacity-0 starting:opacity-0 ${ground}`}
  >
    <div
      role={role}
      aria-modal
      aria-label={label}
      tabIndex={-1}
      className={`flex max-h-full flex-col outline-none ${className}`}
    >
      {children}
    </div>
  </div>
)
