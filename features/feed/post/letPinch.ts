/** How far photos go for what two fingers do, and from where on they lie apart when these let go. */
const reach = 2.8
const apart = 0.65
/** Nearer than this they have torn edges. */
const torn = 0.85

/** Lets two fingers push the photos of a strip together, or pull them apart. One finger still scrolls. */
export function letPinch(strip: HTMLElement | null) {
  if (!strip) return
  const listening = new AbortController()
  let spread = 1
  let start: { distance: number; spread: number } | undefined

  const show = (next: number) => {
    spread = next
    strip.style.setProperty('--spread', String(spread))
    strip.toggleAttribute('data-torn', spread < torn)
  }
  const begin = ({ touches }: TouchEvent) => {
    const distance = distanceOf(touches)
    start = distance > 0 ? { distance, spread } : undefined
    if (start) strip.style.transition = 'none'
  }
  const move = (event: TouchEvent) => {
    if (!start) return
    // Nothing scrolls meanwhile.
    if (event.cancelable) event.preventDefault()
    const growth = distanceOf(event.touches) / start.distance - 1
    show(Math.min(1, Math.max(0, start.spread + growth * reach)))
  }
  const end = ({ touches }: TouchEvent) => {
    if (!start || touches.length > 1) return
    start = undefined
    strip.style.transition = ''
    show(spread < apart ? 0 : 1)
  }
  const { signal } = listening
  strip.addEventListener('touchstart', begin, { signal, passive: true })
  strip.addEventListener('touchmove', move, { signal, passive: false })
  strip.addEventListener('touchend', end, { signal })
  strip.addEventListener('touchcancel', end, { signal })
  return () => listening.abort()
}

/** Between the first two fingers; 0 for a single one. */
function distanceOf([a, b]: TouchList): number {
  return a && b ? Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY) : 0
}
