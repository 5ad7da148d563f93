import type { ReactNode } from 'react'

/** Holds the main button of a page, above the keyboard. What scrolls fades out under it. */
export const PageFooter = ({ children }: { children: ReactNode }) => (
  <footer className="pointer-events-none absolute inset-x-0 bottom-[var(--keyboard,0px)] flex [anchor-name:--foot] flex-col bg-linear-to-t from-pak_GrayLight01Color from-50% to-transparent pt-24 pb-safe *:pointer-events-auto">
    {children}
  </footer>
)
