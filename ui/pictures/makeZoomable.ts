import { gripOf, slack, trackSpeed, type Point, type Speed } from '../finger.ts'

/** How a picture lies in its window: its scale, and how far its corner was moved, in pixels of the screen. */
export interface View extends Point {
  scale: number
}

export interface Size {
  width: number
  height: number
}

interface ZoomOptions {
  /** What has to fill the window, if not the element that moves. It lies in its middle, and may be larger. */
  content?: HTMLElement
  /** How large a double tap makes a picture that is whole. */
  doubleTapScale?: number
  /** What it does instead. */
  onDoubleTap?: (point: Point) => void
  largestScale?: number
  onChanged?(view: View): void
}

const whole: View = { scale: 1, x: 0, y: 0 }
/** A picture that is let go in motion slides on. With this reach, in milliseconds, the curve begins at its speed. */
const slide = { transition: 'transform 600ms var(--ease-out-cubic)', reach: 210 }

/**
 * Lets two fingers or a wheel zoom a picture, and one finger move it. The area takes the fingers; the picture lies in
 * its window, grows from the corner, and has the transition with which it goes back. A double tap shows it whole.
 */
export function makeZoomable(
  area: HTMLElement,
  picture: HTMLElement,
  { content = picture, doubleTapScale, onDoubleTap, largestScale = 4, onChanged }: ZoomOptions,
) {
  const window = picture.parentElement!
  const listening = new AbortController()
  const fingers = new Map<number, Point>()
  let view = whole
  /** Where a finger went down that may still tap, and the tap before. */
  let touch: Point | undefined
  let lastTap: (Point & { time: number }) | undefined
  let speed: Speed | undefined

  /** At once, unless another transition is given; an empty text stands for the picture's own. */
  const show = (next: View, transition = 'none') => {
    view = fillWindow(next, sizeOf(window), sizeOf(content))
    picture.style.transition = transition
    picture.style.transform = `translate(${view.x}px, ${view.y}px) scale(${view.scale})`
    onChanged?.(view)
  }
  /** Brings what lies under one point under another, while the scale changes. */
  const zoom = (from: Point, to: Point, wanted: number, transition?: string) => {
    const scale = Math.min(largestScale, Math.max(1, wanted))
    const growth = scale / view.scale
    const x = to.x - (from.x - view.x) * growth
    const y = to.y - (from.y - view.y) * growth
    show({ scale, x, y }, transition)
  }
  const showWhole = () => show(whole, '')
  /** What is nearly whole becomes so. */
  const settle = () => {
    if (view.scale <= 1.05) show({ ...view, scale: 1 })
  }

  const pointOf = (event: MouseEvent): Point => {
    const { left, top } = window.getBoundingClientRect()
    return { x: event.clientX - left, y: event.clientY - top }
  }
  const begin = (event: PointerEvent) => {
    // A picture that still moves is caught where it is.
    const { a: scale, e: x, f: y } = new DOMMatrix(getComputedStyle(picture).transform)
    show({ scale, x, y })
    if (event.isPrimary) fingers.clear()
    area.setPointerCapture(event.pointerId)
    fingers.set(event.pointerId, pointOf(event))
    touch = fingers.size === 1 ? pointOf(event) : undefined
    speed = trackSpeed(event)
  }
  const move = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return
    const before = gripOf(fingers.values())
    const point = pointOf(event)
    fingers.set(event.pointerId, point)
    if (touch && distance(touch, point) < slack) return
    touch = undefined
    const after = gripOf(fingers.values())
    // Two fingers don't throw: they zoom.
    if (fingers.size > 1) speed = undefined
    else if (speed) speed.move(event)
    else speed = trackSpeed(event)
    zoom(before, after, (view.scale * after.spread) / before.spread)
  }
  const end = (event: PointerEvent) => {
    fingers.delete(event.pointerId)
    if (touch && event.type === 'pointerup') tap(touch, event.timeStamp)
    else if (fingers.size === 0) letGo(event)
    touch = undefined
  }
  const letGo = (event: PointerEvent) => {
    settle()
    const { scale, x, y } = view
    const thrown = speed?.at(event)
    if (thrown?.x || thrown?.y)
      show({ scale, x: x + thrown.x * slide.reach, y: y + thrown.y * slide.reach }, slide.transition)
  }
  const tap = (point: Point, time: number) => {
    const isSecond = lastTap && time - lastTap.time < 300 && distance(lastTap, point) < 40
    lastTap = isSecond ? undefined : { ...point, time }
    if (!isSecond) return
    if (view.scale <= 1.1 && onDoubleTap) onDoubleTap(point)
    else if (view.scale > 1.1 || !doubleTapScale) showWhole()
    else zoom(point, point, doubleTapScale, '')
  }
  const turnWheel = (event: WheelEvent) => {
    event.preventDefault()
    const point = pointOf(event)
    zoom(point, point, view.scale * Math.exp(-event.deltaY / 500))
    if (event.deltaY > 0) settle()
  }

  // A phone that is turned has another window, which the picture has to fill again.
  const turning = new ResizeObserver(() => view !== whole && show(view))
  turning.observe(window)
  const { signal } = listening
  area.addEventListener('pointerdown', begin, { signal })
  area.addEventListener('pointermove', move, { signal })
  area.addEventListener('pointerup', end, { signal })
  area.addEventListener('pointercancel', end, { signal })
  area.addEventListener('wheel', turnWheel, { signal, passive: false })
  // Else the browser takes a fast finger for a scroll that runs on, and the next tap, wherever it is, only stops that.
  area.addEventListener('touchmove', event => event.preventDefault(), { signal, passive: false })
  return {
    get view() {
      return view
    },
    showWhole,
    stop() {
      listening.abort()
      turning.disconnect()
      show(whole)
    },
  }
}

/** The nearest view in which the picture fills the window. */
export function fillWindow({ scale, x, y }: View, window: Size, picture: Size): View {
  const inside = (moved: number, shown: number, length: number) => {
    const beyond = ((length - shown) / 2) * scale
    return Math.min(beyond, Math.max(shown * (1 - scale) - beyond, moved))
  }
  return { scale, x: inside(x, window.width, picture.width), y: inside(y, window.height, picture.height) }
}

const sizeOf = ({ offsetWidth: width, offsetHeight: height }: HTMLElement): Size => ({ width, height })
const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y)
