import { useEffect, useId, useRef, type HTMLAttributes, type RefCallback } from 'react'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { slack } from '../finger.ts'
import { swallowClick } from './swallowClick.ts'

interface ItemProps extends HTMLAttributes<HTMLElement> {
  'data-place': string
  ref: RefCallback<HTMLElement>
}

interface ReorderOptions {
  isEnabled?: boolean
  /** Milliseconds that a finger rests on an item before it comes off. */
  hold?: number
}

/**
 * Lets items be dragged onto each other after a long press, or moved with the arrow keys. `onDrop` hears the two
 * places; whether the item moves to the second or the two are exchanged is up to it. Gives the props of the item at a
 * place.
 */
export function useReorder(
  onDrop: (from: number, to: number) => void,
  { isEnabled = true, hold = 500 }: ReorderOptions = {},
): (place: number) => Partial<ItemProps> {
  const group = useId()
  const drop = useRef(onDrop)
  useEffect(() => {
    drop.current = onDrop
  })
  if (!isEnabled) return () => ({})
  const items = () => [...document.querySelectorAll<HTMLElement>(`[data-place^="${group}"]`)]
  const itemAt = (place: number) => items().find(item => placeOf(item) === place)
  const placeOf = (item: HTMLElement) => Number(item.dataset.place!.slice(group.length))

  return place => ({
    'data-place': `${group}${place}`,
    tabIndex: 0,
    'aria-keyshortcuts': 'ArrowLeft ArrowRight ArrowUp ArrowDown',
    ref: letItemsMove,
    onContextMenu: event => event.preventDefault(),
    onPointerDown({ nativeEvent }) {
      if (!nativeEvent.isPrimary) return
      drag(nativeEvent, itemAt(place)!, items, hold, target => {
        impact('medium')
        drop.current(place, placeOf(target))
      })
    },
    onKeyDown(event) {
      const aside = { ArrowLeft: -1, ArrowRight: 1 }[event.key]
      const target = aside ? itemAt(place + aside) : neighbour(itemAt(place)!, items(), event.key)
      if (!target) return
      event.preventDefault()
      selectionClick()
      const to = placeOf(target)
      drop.current(place, to)
      // The focus goes along.
      requestAnimationFrame(() => itemAt(to)?.focus())
    },
  })
}

/** The items with the one at the first place taken to the second. */
export const moved = <T>(items: readonly T[], from: number, to: number): T[] =>
  items.toSpliced(from, 1).toSpliced(to, 0, items[from]!)

/** Once an item has come off, the finger moves it and not the page; that has to be said before the touch begins. */
function letItemsMove(item: HTMLElement | null) {
  const hold = (event: TouchEvent) => item!.dataset.dragged && event.preventDefault()
  item?.addEventListener('touchmove', hold, { passive: false })
  return () => item?.removeEventListener('touchmove', hold)
}

const aimedAt = 'outline-2 -outline-offset-2 outline-pak_YellowLight05Color outline-solid'.split(' ')

function drag(
  start: PointerEvent,
  item: HTMLElement,
  items: () => HTMLElement[],
  hold: number,
  onDrop: (target: HTMLElement) => void,
) {
  let copy: HTMLElement | undefined
  let target: HTMLElement | undefined
  const aim = (next: HTMLElement | undefined) => {
    target?.classList.remove(...aimedAt)
    next?.classList.add(...aimedAt)
    target = next
  }
  const timer = setTimeout(() => {
    selectionClick()
    copy = copyOf(item)
    item.dataset.dragged = 'true'
    item.style.opacity = '0.2'
  }, hold)
  const move = (event: PointerEvent) => {
    const [x, y] = [event.clientX - start.clientX, event.clientY - start.clientY]
    if (copy) {
      copy.style.translate = `${x}px ${y}px`
      const below = document.elementFromPoint(event.clientX, event.clientY)
      aim(items().find(other => other !== item && other.contains(below)))
    } else if (Math.hypot(x, y) > slack) end()
  }
  const end = () => {
    clearTimeout(timer)
    ended.abort()
    if (!copy) return
    copy.remove()
    delete item.dataset.dragged
    item.style.opacity = ''
    aim(undefined)
  }
  const letGo = () => {
    const reached = target
    if (copy) swallowClick()
    end()
    if (reached) onDrop(reached)
  }
  const ended = new AbortController()
  const { signal } = ended
  addEventListener('pointermove', move, { signal })
  addEventListener('pointerup', letGo, { signal })
  addEventListener('pointercancel', end, { signal })
}

/** What follows the finger, over everything else in the frame. */
function copyOf(item: HTMLElement): HTMLElement {
  const frame = document.getElementById('app')!
  const [box, around] = [item.getBoundingClientRect(), frame.getBoundingClientRect()]
  const copy = item.cloneNode(true) as HTMLElement
  copy.removeAttribute('data-place')
  copy.classList.add('shadow-2xl')
  Object.assign(copy.style, {
    position: 'absolute',
    left: `${box.left - around.left}px`,
    top: `${box.top - around.top}px`,
    width: `${box.width}px`,
    height: `${box.height}px`,
    margin: '0',
    zIndex: '40',
    pointerEvents: 'none',
    opacity: '0.8',
    scale: '1.1',
  })
  frame.append(copy)
  return copy
}

/** The nearest item above or below. */
function neighbour(item: HTMLElement, items: HTMLElement[], key: string): HTMLElement | undefined {
  const side = { ArrowUp: -1, ArrowDown: 1 }[key]
  if (!side) return undefined
  const middle = ({ left, top, width, height }: DOMRect) => ({ x: left + width / 2, y: top + height / 2 })
  const from = middle(item.getBoundingClientRect())
  const [nearest] = items
    .map(other => ({ other, to: middle(other.getBoundingClientRect()) }))
    .filter(({ to }) => (to.y - from.y) * side > 1)
    .map(({ other, to }) => ({ other, distance: Math.abs(to.y - from.y) * 10 + Math.abs(to.x - from.x) }))
    .toSorted((a, b) => a.distance - b.distance)
  return nearest?.other
}
