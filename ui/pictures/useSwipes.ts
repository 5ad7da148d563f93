import { useRef, type PointerEvent } from 'react'

/** What a finger moves before it swipes. */
const slack = 10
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
  time: number
  speed: number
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
  onThrown,
}: SwipeOptions) {
  const swipe = useRef<Swipe>(undefined)

  const release = ({ style }: HTMLElement) => {
    style.transition = ''
    style.removeProperty('--x')
    style.removeProperty('--y')
  }
  const begin = (event: PointerEvent<HTMLElement>) => {
    const { clientX: x, clientY: y, timeStamp: time } = event
    swipe.current = isActive && event.isPrimary ? { x, y, at: 0, from: 0, time, speed: 0 } : undefined
    // A second finger zooms.
    if (!swipe.current) release(event.currentTarget)
  }
  const move = ({ clientX, clientY, timeStamp, currentTarget: pager }: PointerEvent<HTMLElement>) => {
    const { current } = swipe
    if (!current) return
    const [x, y] = [clientX - current.x, clientY - current.y]
    if (!current.axis) {
      if (Math.hypot(x, y) < slack) return
      current.axis = Math.abs(x) > Math.abs(y) ? 'x' : 'y'
      if (current.axis !== along && !onThrown) return void (swipe.current = undefined)
      // Pages that still turn are taken where they are.
      const [box, frame] = [pager.getBoundingClientRect(), pager.parentElement!.getBoundingClientRect()]
      const length = along === 'x' ? frame.width : frame.height
      const rest = current.axis === along ? turns * length : 0
      current.from = current.at = box[current.axis] - frame[current.axis] + rest
      current[current.axis] += Math.sign(current.axis === 'x' ? x : y) * slack - current.at
    }
    const { axis } = current
    const at = axis === 'x' ? clientX - current.x : clientY - current.y
    current.speed = (at - current.at) / Math.max(1, timeStamp - current.time)
    current.at = at
    current.time = timeStamp
    const isStuck = axis === along && !canTurn(-Math.sign(at))
    pager.style.transition = 'none'
    pager.style.setProperty(`--${axis}`, `${isStuck ? at / 3 : at}px`)
  }
  const end = ({ type, timeStamp, currentTarget: pager }: PointerEvent<HTMLElement>) => {
    const { current } = swipe
    swipe.current = undefined
    if (!current?.axis || type !== 'pointerup') return release(pager)
    const { axis, at, from } = current
    // A finger that has come to rest doesn't throw.
    const speed = timeStamp - current.time < 100 ? current.speed : 0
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
