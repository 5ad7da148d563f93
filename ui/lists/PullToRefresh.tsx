import { useEffect, useEffectEvent, useRef, type ReactNode, type RefObject } from 'react'
import { impact } from '../../platform/haptics.ts'
import { clearPrimaryQuarantine } from '../../services/network/hosts.ts'
import { Animation } from '../pictures/Animation.tsx'

interface PullToRefreshProps {
  /** With null the page only scrolls. */
  onRefresh: (() => Promise<unknown>) | null
  /** Room for a bar belongs here: the sign comes out from under it. */
  className?: string
  ref?: RefObject<HTMLDivElement | null>
  children: ReactNode
}

/** A scrolling page that loads anew when it is pulled down at its top. The sign stays until the load has ended. */
export function PullToRefresh({ onRefresh, className = '', ref, children }: PullToRefreshProps) {
  const own = useRef<HTMLDivElement>(null)
  const area = ref ?? own
  const content = useRef<HTMLDivElement>(null)
  const canRefresh = onRefresh !== null
  const refresh = useEffectEvent(async () => onRefresh?.())
  useEffect(
    () => (canRefresh ? watchPulls(area.current!, content.current!, refresh) : undefined),
    [area, canRefresh],
  )
  return (
    <div ref={area} className="relative h-full overflow-y-auto overscroll-y-none">
      {/* Padding of the area itself would count as out of view, and a long list leave out the rows that show there. */}
      <div className={`flex min-h-full flex-col ${className}`}>
        <div
          ref={content}
          className="relative flex grow flex-col transition-[translate] duration-300 ease-out-cubic"
        >
          <div className="pointer-events-none invisible absolute inset-x-0 bottom-full opacity-0 transition-[opacity,visibility] duration-300">
            <Animation name="Loader" className="mx-auto size-80" />
          </div>
          {children}
        </div>
      </div>
    </div>
  )
}

/** How far the page is pulled before it loads, and where it rests while it does. */
const trigger = 106
const rest = 80

function watchPulls(area: HTMLElement, content: HTMLElement, refresh: () => Promise<unknown>) {
  const sign = content.firstElementChild as HTMLElement
  let start: Touch | undefined
  let pulled = 0
  let isLoading = false

  const pullTo = (distance: number) => {
    pulled = distance
    content.style.translate = distance ? `0 ${distance}px` : ''
    sign.style.visibility = distance ? 'visible' : ''
    sign.style.opacity = distance ? String(Math.min(distance / rest, 1)) : ''
  }
  const begin = ({ touches }: TouchEvent) => {
    if (area.scrollTop <= 0 && touches.length === 1 && !isLoading) start = touches[0]
  }
  const move = (event: TouchEvent) => {
    if (!start) return
    const down = event.touches[0]!.clientY - start.clientY
    const aside = Math.abs(event.touches[0]!.clientX - start.clientX)
    if (pulled === 0 && down <= aside) {
      start = undefined
      return
    }
    event.preventDefault()
    content.style.transition = 'none'
    pullTo(Math.max(down * 0.6, 0))
  }
  const end = async () => {
    if (!start) return
    start = undefined
    content.style.transition = ''
    if (pulled >= trigger) {
      isLoading = true
      impact('medium')
      pullTo(rest)
      clearPrimaryQuarantine()
      await refresh().finally(() => (isLoading = false))
    }
    pullTo(0)
  }
  // Only at the top does a touch have to ask before it scrolls.
  const listen = () => {
    if (area.scrollTop <= 0) area.addEventListener('touchmove', move, { passive: false })
    else area.removeEventListener('touchmove', move)
  }
  const leaving = new AbortController()
  const options = { passive: true, signal: leaving.signal }
  area.addEventListener('scroll', listen, options)
  area.addEventListener('touchstart', begin, options)
  area.addEventListener('touchend', end, options)
  area.addEventListener('touchcancel', end, options)
  listen()
  return () => {
    leaving.abort()
    area.removeEventListener('touchmove', move)
    pullTo(0)
  }
}
