import type { ReactNode } from 'react'
import { GlassBackButton } from '../../../ui/buttons/GlassBackButton.tsx'

/** Floats over the albums, or over the plants of one. */
export const AlbumsHeader = ({ title, children }: { title: string; children: ReactNode }) => (
  <header className="absolute inset-x-15 top-[calc(var(--inset-top)+10px)] flex h-44 items-center gap-8">
    <div className="min-w-0 flex-1">
      <GlassBackButton title={title} />
    </div>
    {children}
  </header>
)
