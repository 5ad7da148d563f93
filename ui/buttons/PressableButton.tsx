import type { ReactNode } from 'react'
import { useAction } from '../useAction.ts'
import { BusyLabel } from './BusyLabel.tsx'

interface PressableButtonProps {
  children: ReactNode
  onPress(): unknown
  isEnabled?: boolean
  /** Tells what is missing. */
  onDisabledPress?(): void
  /** Shows that it works, also when the action itself can't tell. */
  isBusy?: boolean
  className?: string
}

/**
 * The main action of a page. It is busy until the action has ended, well or not, and takes no second tap: that would
 * hit the next step of a form.
 */
export function PressableButton({
  children,
  onPress,
  isEnabled = true,
  onDisabledPress,
  isBusy = false,
  className = 'mx-[20px] tablet:mx-[calc(var(--spacing-side)+50px)]',
}: PressableButtonProps) {
  const [press, isRunning] = useAction(onPress)
  const works = isBusy || isRunning
  return (
    <button
      type="button"
      aria-disabled={!isEnabled}
      aria-busy={works}
      onClick={({ detail: taps }) => {
        if (taps > 1) return
        if (!isEnabled) onDisabledPress?.()
        else if (!works) void press()
      }}
      className={`grid place-items-center rounded-full px-20 py-[min(16px,calc(var(--spacing)*20))] font-bold press type-14 ${
        isEnabled ? 'bg-accent text-on-accent' : 'bg-pak_GrayLight03Color text-pak_BlackDark01Color/65'
      } ${className}`}
    >
      <BusyLabel isBusy={works}>{children}</BusyLabel>
    </button>
  )
}
