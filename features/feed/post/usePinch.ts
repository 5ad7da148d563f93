import { useRef, type TouchEvent } from 'react'
import { within } from '../../../model/numbers.ts'

/** How far photos go for what two fingers do, and from where on they lie apart when these let go. */
const reach = 2.8
const apart = 0.65
/** Nearer than this they have torn edges. */
const torn = 0.85

/** Two fingers push the photos of a strip together, or pull them apart. One finger still scrolls. */
export function usePinch() {
  const spread = useRef(1)
  const start = useRef<{ distance: number; spread: number }>(undefined)

  const show = (strip: HTMLElement, next: number) => {
    spread.current = next
    strip.style.setProperty('--spread', String(next))
    strip.toggleAttribute('data-torn', next < torn)
  }
  const begin = ({ touches, currentTarget: strip }: TouchEvent<HTMLElement>) => {
    if (touches.length < 2) return
    start.current = { distance: distanceOf(touches), spread: spread.current }
    strip.style.transition = 'none'
  }
  const move = ({ touches, currentTarget: strip }: TouchEvent<HTMLElement>) => {
    if (!start.current) return
    const growth = distanceOf(touches) / start.current.distance - 1
    show(strip, within(start.current.spread + growth * reach, 0, 1))
  }
  const end = ({ touches, currentTarget: strip }: TouchEvent<HTMLElement>) => {
    if (!start.current || touches.length > 1) return
    start.current = undefined
    strip.style.transition = ''
    show(strip, spread.current < apart ? 0 : 1)
  }
  return { onTouchStart: begin, onTouchMove: move, onTouchEnd: end, onTouchCancel: end }
}

/** Between the first two fingers. */
function distanceOf(touches: TouchEvent['touches']): number {
  const [a, b] = [touches[0]!, touches[1]!]
  return Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY) || 1
}
