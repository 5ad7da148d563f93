import type { Icon } from '../icon.ts'

/** The coloured square at the beginning of a settings row; `className` is its ground. */
export const IconTile = ({ icon: Mark, className = '' }: { icon: Icon; className?: string | undefined }) => (
  <span className={`grid size-29 shrink-0 place-items-center text-pak_WhiteColor round-7 ${className}`}>
    <Mark className="size-20" />
  </span>
)
