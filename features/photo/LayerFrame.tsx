import { within } from '../../model/numbers.ts'
import type { Icon } from '../../ui/icon.ts'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { scaleOf, slantOf } from './drawEdit.ts'
import type { PhotoLayer } from './photoEdit.ts'

/** A dashed line around the layer that is worked on. --scale is that of the layer: the frame doesn't grow with it. */
export const LayerFrame = () => (
  <svg className="pointer-events-none absolute inset-[calc(-6px/var(--scale))] size-[calc(100%+12px/var(--scale))] overflow-visible fill-none stroke-pak_YellowLight07Color [stroke-dasharray:calc(5px/var(--scale))_calc(3.5px/var(--scale))] [stroke-linecap:round] [stroke-width:calc(1.5px/var(--scale))]">
    <rect width="100%" height="100%" className="[rx:calc(4px/var(--scale))]" />
  </svg>
)

interface CornerButtonProps {
  layer: PhotoLayer
  /** Of the layer, in units. */
  size: Size
  place: DOMMatrix
  /** Of the part of the photo that is shown. */
  part: Size
  side: 'left' | 'right'
  icon: Icon
  label: TextKey
  onPress(): void
}

/** On an upper corner of the frame, or at the photo's edge when that corner lies beyond: there it can be reached. */
export function CornerButton({
  layer,
  size,
  place,
  part,
  side,
  icon: Icon,
  label,
  onPress,
}: CornerButtonProps) {
  const away = 6 / scaleOf(place)
  const x = size.width / 2 + away
  const corner = new DOMPoint(side === 'left' ? -x : x, -size.height / 2 - away)
  const at = place.multiply(slantOf(layer)).transformPoint(corner)
  return (
    <button
      type="button"
      aria-label={textOf(label)}
      onClick={onPress}
      style={{ left: within(at.x, 14, part.width - 14), top: within(at.y, 0, part.height) }}
      className="pointer-events-auto absolute grid size-44 -translate-1/2 place-items-center text-black"
    >
      <span className="rounded-full bg-pak_YellowLight07Color p-6 shadow-[0_1px_4px_rgb(0_0_0/0.25)]">
        <Icon className="size-16" />
      </span>
    </button>
  )
}
