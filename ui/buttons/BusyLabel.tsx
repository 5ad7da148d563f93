import type { ReactNode } from 'react'

/** What stands on a button. While the button works a wheel turns over it; its room and its name stay. */
export const BusyLabel = ({ isBusy, children }: { isBusy: boolean; children: ReactNode }) => (
  <span className="relative">
    <span className={isBusy ? 'opacity-0' : undefined}>{children}</span>
    {isBusy && (
      <span className="absolute inset-0 m-auto size-20 animate-spin rounded-full border-2 border-current border-t-transparent" />
    )}
  </span>
)
