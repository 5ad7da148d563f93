import type { ReactNode } from 'react'
import type { Icon } from '../../ui/icon.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

/** A dashed line around the layer that is worked on. --scale is that of the layer: the frame doesn't grow with it. */
export const LayerFrame = ({ children }: { children: ReactNode }) => (
  <div className="pointer-events-none absolute inset-[calc(-6px/var(--scale))]">
    <svg className="absolute size-full overflow-visible fill-none stroke-pak_YellowLight07Color [stroke-dasharray:calc(5px/var(--scale))_calc(3.5px/var(--scale))] [stroke-linecap:round] [stroke-width:calc(1.5px/var(--scale))]">
      <rect width="100%" height="100%" className="[rx:calc(4px/var(--scale))]" />
    </svg>
    {children}
  </div>
)

/** On a corner of the frame: the first, unless a class says otherwise. */
export const CornerButton = ({
  icon: Icon,
  label,
  className = '',
  onPress,
}: {
  icon: Icon
  label: TextKey
  className?: string
  onPress(): void
}) => (
  <button
    type="button"
    aria-label={textOf(label)}
    onClick={onPress}
    className={`pointer-events-auto absolute grid size-44 -translate-1/2 scale-[calc(1/var(--scale))] place-items-center text-black ${className}`}
  >
    <span className="rounded-full bg-pak_YellowLight07Color p-6 shadow-[0_1px_4px_rgb(0_0_0/0.25)]">
      <Icon className="size-16" />
    </span>
  </button>
)
