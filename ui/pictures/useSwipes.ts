import { useRef, type PointerEvent } from 'react'
import { goBack } from '../navigation/navigation.ts'

/** What a finger moves before it swipes. */
const slack = 10
/** In pixels a millisecond. */
const turningSpeed = 0.4
const closingSpeed = 0.8

interface Swipe {
  x: number
  y: number
  axis?: 'x' | 'y'
  /** How far the pages are from where they rest. */
  at: number
  time: number
  speed: number
}

interface SwipeOptions {
  isActive: boolean
  /** How many pages were turned so far: by so many widths the pager lies to the left. */
  turns: number
  canTurn(step: number): boolean
  onTurn(step: number): void
}

/** A finger turns the pages sideways; up or down, when it is fast, it closes them. The pager moves by --x and --y. */
export function useSwipes({ isActive, turns, canTurn, onTurn }: SwipeOptions) {
  const swipe = useRef<Swipe>(undefined)

  const release = ({ style }: HTMLElement) => {
    style.transition = ''
    style.removeProperty('--x')
    style.removeProperty('--y')
  }
  const begin = (event: PointerEvent<HTMLElement>) => {
    const { clientX: x, clientY: y, timeStamp: time } = event
    swipe.current = isActive && event.isPrimary ? { x, y, at: 0, time, speed: 0 } : undefined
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
      // Pages that still turn are taken where they are.
      const [box, frame] = [pager.getBoundingClientRect(), pager.parentElement!.getBoundingClientRect()]
      current.at = current.axis === 'x' ? box.x - frame.x + turns * frame.width : box.y - frame.y
      current[current.axis] += Math.sign(current.axis === 'x' ? x : y) * slack - current.at
    }
    const { axis } = current
    const at = axis === 'x' ? clientX - current.x : clientY - current.y
    current.speed = (at - current.at) / Math.max(1, timeStamp - current.time)
    current.at = at
    current.time = timeStamp
    const isStuck = axis === 'x' && !canTurn(-Math.sign(at))
    pager.style.transition = 'none'
    pager.style.setProperty(`--${axis}`, `${isStuck ? at / 3 : at}px`)
  }
  const end = ({ type, timeStamp, currentTarget: pager }: PointerEvent<HTMLElement>) => {
    const { current } = swipe
    swipe.current = undefined
    if (!current?.axis || type !== 'pointerup') return release(pager)
    const { axis, at } = current
    // A finger that has come to rest doesn't throw.
    const speed = timeStamp - current.time < 100 ? current.speed : 0
    // The photo flies home from where it is.
    if (axis === 'y' && Math.abs(speed) > closingSpeed) return void goBack()
    release(pager)
    const isFar = Math.abs(at) > pager.clientWidth / 3
    if (axis === 'x' && (Math.abs(speed) > turningSpeed ? speed * at > 0 : isFar)) onTurn(-Math.sign(at))
  }
  return { onPointerDown: begin, onPointerMove: move, onPointerUp: end, onPointerCancel: end }
}
