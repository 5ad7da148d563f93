import { useLayoutEffect, useRef, type ReactNode } from 'react'
import { isCalm } from '../../platform/motion.ts'
import { trackSpeed, type Speed } from '../finger.ts'
import { goBack } from '../navigation/navigation.ts'
import { textOf } from '../texts/texts.ts'

interface SheetProps {
  title?: string
  /** Its name for screen readers, where the title stands in the content. */
  label?: string
  /** Shows "cancel" beside the title. */
  onClose?(): void
  /** At the other side of the title. */
  trailing?: ReactNode
  /** Stays in view over what scrolls. */
  head?: ReactNode
  /** Stays in view under what scrolls. */
  footer?: ReactNode
  /** The part of the screen that it always takes. Without it the content decides, up to nine tenths. */
  height?: number
  /** The edge from which it comes in, and to which it is pulled away. */
  from?: Edge
  children: ReactNode
}

type Edge = 'bottom' | 'right'

/** The frame of every sheet: what doesn't fit scrolls, and the open keyboard covers nothing. */
export function Sheet({
  title,
  label = title,
  onClose,
  trailing,
  head,
  footer,
  height,
  from = 'bottom',
  children,
}: SheetProps) {
  const isBottom = from === 'bottom'
  return (
    <SheetPanel
      label={label}
      from={from}
      height={height}
      className={`bg-pak_GrayLight01Color ${isBottom ? 'rounded-t-[calc(var(--spacing)*30)]' : 'pt-(--inset-top)'}`}
    >
      <header data-grip className="shrink-0 touch-none select-none">
        {isBottom && <SheetHandle />}
        {title && (
          <div className="grid grid-cols-[1fr_auto_1fr] items-center gap-8 px-16 pt-4 pb-12">
            <div>
              {onClose && (
                <button
                  type="button"
                  onClick={() => onClose()}
                  className="-m-8 p-8 font-medium press type-16"
                >
                  {textOf('cancel')}
                </button>
              )}
            </div>
            <h2 className="text-center leading-tight font-extrabold text-balance type-17">{title}</h2>
            <div className="flex justify-end">{trailing}</div>
          </div>
        )}
      </header>
      {head && <div className="shrink-0">{head}</div>}
      <div className={`min-h-0 flex-auto scroll-py-12 overflow-y-auto ${footer ? '' : 'pb-safe'}`}>
        {children}
        {footer && <div className="bottom-fade" />}
      </div>
      {footer && (
        <footer className="flex [anchor-name:--foot] shrink-0 flex-col pt-12 pb-safe">{footer}</footer>
      )}
      {!onClose && <DismissButton />}
    </SheetPanel>
  )
}

/** The small bar by which a sheet can be pulled. */
export const SheetHandle = () => (
  <div className="flex justify-center py-12">
    <div className="h-4 w-40 rounded-full bg-[#757575]/50" />
  </div>
)

/** The way out for those who hear the screen: they can't tap beside a sheet. */
export const DismissButton = () => (
  <button type="button" tabIndex={-1} onClick={() => void goBack()} className="sr-only">
    {textOf('alert_button_close')}
  </button>
)

/** What moves in over the page and follows the finger that pulls it away. On all screens it is as wide as on a phone. */
export function SheetPanel({
  label,
  from = 'bottom',
  height,
  className,
  children,
}: {
  label: string | undefined
  from?: Edge
  height?: number | undefined
  className: string
  children: ReactNode
}) {
  const panel = useRef<HTMLDivElement>(null)
  // Before it can be seen, and so be pulled.
  useLayoutEffect(() => pullAway(panel.current!, from), [from])
  useLayoutEffect(() => (from === 'bottom' ? moveWithHeight(panel.current!) : undefined), [from])
  return (
    <>
      <div
        onClick={() => void goBack()}
        className="absolute inset-0 bg-black/55 transition-opacity duration-300 group-data-leaving/layer:opacity-0 starting:opacity-0"
      />
      <div
        ref={panel}
        role="dialog"
        aria-modal
        aria-label={label}
        tabIndex={-1}
        style={height ? { height: `${height * 100}%` } : undefined}
        className={`absolute flex [--spacing-side:calc(var(--spacing)*15)] flex-col overflow-hidden pb-(--keyboard) outline-none transition-[translate] duration-300 ease-out-cubic ${
          from === 'bottom'
            ? 'inset-x-0 bottom-0 mx-auto max-h-[90%] max-w-400 group-data-leaving/layer:translate-y-full starting:translate-y-full'
            : 'inset-y-0 right-0 w-304 group-data-leaving/layer:translate-x-full starting:translate-x-full'
        } ${className}`}
      >
        {children}
      </div>
    </>
  )
}

/** When what it holds gets higher or lower, a panel at the foot of the screen moves there. */
export function moveWithHeight(panel: HTMLElement): () => void {
  let height = panel.offsetHeight
  const observer = new ResizeObserver(() => {
    const growth = panel.offsetHeight - height
    height += growth
    if (growth === 0 || isCalm()) return
    // One that sinks must not show the page under its lower edge; its upper corners stay free.
    const gap = Math.max(0, -growth)
    const boxShadow = `0 ${gap + 40}px 0 ${gap}px ${getComputedStyle(panel).backgroundColor}`
    const [from, to] = [`0 ${growth}px`, '0 0'].map(translate => ({ translate, boxShadow }))
    // On top of any other movement, as when it still comes in.
    panel.animate([from!, to!], { duration: 200, easing: easeOutCubic, composite: 'add' })
  })
  observer.observe(panel, { box: 'border-box' })
  return () => observer.disconnect()
}

const easeOutCubic = 'cubic-bezier(0.215, 0.61, 0.355, 1)'

/** Past this speed, in pixels a millisecond, a short pull is enough. */
const flick = 0.5

/** Pulls the panel along with the finger, wherever nothing under it scrolls that way. A mouse needs the grip. */
function pullAway(panel: HTMLElement, from: Edge): () => void {
  const shade = panel.previousElementSibling as HTMLElement
  const isBottom = from === 'bottom'
  const size = () => (isBottom ? panel.offsetHeight : panel.offsetWidth)
  const along = (event: PointerEvent) => (isBottom ? event.clientY : event.clientX)
  const across = (event: PointerEvent) => (isBottom ? event.clientX : event.clientY)
  const listening = new AbortController()

  let start: PointerEvent | undefined
  let isPulled = false
  let pull = 0
  let speed: Speed | undefined

  const place = (distance: number, { isFollowing = false } = {}) => {
    panel.style.transition = shade.style.transition = isFollowing ? 'none' : ''
    panel.style.translate = distance === 0 ? '' : isBottom ? `0 ${distance}px` : `${distance}px`
    shade.style.opacity = distance === 0 ? '' : String(1 - distance / size())
  }
  const canPull = (target: Element) => {
    // What lay under the finger may be gone.
    for (
      let element: Element | null = target;
      element && element !== panel;
      element = element.parentElement
    ) {
      const { overscrollBehaviorY } = getComputedStyle(element)
      if ((isBottom ? element.scrollTop : element.scrollLeft) >= 1) return false
      if (isBottom && overscrollBehaviorY === 'contain') return false
    }
    return true
  }
  const begin = (event: PointerEvent) => {
    const target = event.target as Element
    isPulled = false
    start =
      event.isPrimary && (event.pointerType !== 'mouse' || target.closest('[data-grip]')) ? event : undefined
  }
  const move = (event: PointerEvent) => {
    // A mouse may have been let go outside.
    if (!start || event.buttons === 0) return
    if (!isPulled) {
      const distance = along(event) - along(start)
      const aside = Math.abs(across(event) - across(start))
      if (Math.max(Math.abs(distance), aside) < 4) return
      if (distance <= aside || !canPull(start.target as Element)) return void (start = undefined)
      isPulled = true
      // From here, so that the panel doesn't jump; and whatever lies under the finger isn't tapped.
      start = event
      panel.setPointerCapture(event.pointerId)
      speed = trackSpeed(event)
    } else {
      pull = Math.max(0, along(event) - along(start))
      speed!.move(event)
      place(pull, { isFollowing: true })
    }
  }
  const end = async (event: PointerEvent) => {
    if (!isPulled) return void (start = undefined)
    const isFar = pull > size() / 3 || speed!.at(event)[isBottom ? 'y' : 'x'] > flick
    start = undefined
    isPulled = false
    const isGone = event.type === 'pointerup' && isFar && (await goBack())
    place(isGone ? size() : 0)
    pull = 0
  }
  const { signal } = listening
  panel.addEventListener('pointerdown', begin, { signal })
  panel.addEventListener('pointermove', move, { signal })
  panel.addEventListener('pointerup', end, { signal })
  panel.addEventListener('pointercancel', end, { signal })
  // Else the browser takes the finger for its own scrolling.
  panel.addEventListener('touchmove', event => isPulled && event.preventDefault(), { signal, passive: false })
  return () => listening.abort()
}
