import { useRef, type PointerEvent } from 'react'
import { swallowClick } from '../lists/swallowClick.ts'
import { slack, trackSpeed, type Speed } from '../finger.ts'

/** In pixels a millisecond. */
const turningSpeed = 0.4
const throwingSpeed = 0.8

type Axis = 'x' | 'y'

interface Swipe {
  x: number
  y: number
  axis?: Axis
  /** How far the pages are from where they rest, and how far they were when the finger took them. */
  at: number
  from: number
  speed: Speed
}

interface SwipeOptions {
  /** The way in which the pages lie. */
  along?: Axis
  isActive: boolean
  /** How many pages were turned so far: by so many lengths the pager lies before its frame. */
  turns: number
  canTurn(step: number): boolean
  onTurn(step: number): void
  /** The pages were pulled far beyond the first or the last. */
  onPulled?(step: number): void
  /** They lie in pages that turn the same way, and that take over after the first and the last. */
  isInner?: boolean
  /** A fast finger has thrown them aside. Without it that way belongs to what lies in them or around. */
  onThrown?(): void
}

/** A finger turns pages, one for each swipe, however fast they follow. The pager moves by --x and --y. */
export function useSwipes({
  along = 'x',
  isActive,
  turns,
  canTurn,
  onTurn,
  onPulled,
  isInner = false,
  onThrown,
}: SwipeOptions) {
  const swipe = useRef<Swipe>(undefined)

  const release = ({ style }: HTMLElement) => {
    style.transition = ''
    style.removeProperty('--x')
    style.removeProperty('--y')
  }
  const begin = (event: PointerEvent<HTMLElement>) => {
    const { clientX: x, clientY: y } = event
    swipe.current =
      isActive && event.isPrimary ? { x, y, at: 0, from: 0, speed: trackSpeed(event) } : undefined
    // A second finger zooms.
    if (!swipe.current) release(event.currentTarget)
  }
  const move = (event: PointerEvent<HTMLElement>) => {
    const { clientX, clientY, currentTarget: pager } = event
    const { current } = swipe
    if (!current) return
    current.speed.move(event)
    const [x, y] = [clientX - current.x, clientY - current.y]
    if (!current.axis) {
      if (Math.hypot(x, y) < slack) return
      current.axis = Math.abs(x) > Math.abs(y) ? 'x' : 'y'
      const isOfOthers =
        current.axis !== along ? !onThrown : isInner && !canTurn(-Math.sign(along === 'x' ? x : y))
      if (isOfOthers) return void (swipe.current = undefined)
      // A mouse may leave them on its way.
      if (isInner) pager.setPointerCapture(event.pointerId)
      // Pages that still turn are taken where they are.
      const [box, frame] = [pager.getBoundingClientRect(), pager.parentElement!.getBoundingClientRect()]
      const length = along === 'x' ? frame.width : frame.height
      const rest = current.axis === along ? turns * length : 0
      current.from = current.at = box[current.axis] - frame[current.axis] + rest
      current[current.axis] += Math.sign(current.axis === 'x' ? x : y) * slack - current.at
    }
    if (isInner) event.stopPropagation()
    const { axis } = current
    const at = axis === 'x' ? clientX - current.x : clientY - current.y
    current.at = at
    const isStuck = axis === along && !canTurn(-Math.sign(at))
    pager.style.transition = 'none'
    pager.style.setProperty(`--${axis}`, `${isStuck ? at / 3 : at}px`)
  }
  const end = (event: PointerEvent<HTMLElement>) => {
    const { type, currentTarget: pager } = event
    const { current } = swipe
    swipe.current = undefined
    if (!current?.axis || type !== 'pointerup') return release(pager)
    swallowClick()
    const { axis, at, from } = current
    const speed = current.speed.at(event)[axis]
    // What is thrown away flies home from where it is.
    if (axis !== along && Math.abs(speed) > throwingSpeed) return onThrown!()
    release(pager)
    if (axis !== along) return
    const isFar = Math.abs(at) > (along === 'x' ? pager.clientWidth : pager.clientHeight) / 3
    // The last page may not have arrived yet, so only the finger tells which way a fast swipe goes.
    const isFast = Math.abs(speed) > turningSpeed
    const step = -Math.sign(isFast ? at - from : at)
    if (!canTurn(step)) {
      if (isFar) onPulled?.(step)
    } else if (isFast ? speed * (at - from) > 0 : isFar) onTurn(step)
  }
  return { onPointerDown: begin, onPointerMove: move, onPointerUp: end, onPointerCancel: end }
}
