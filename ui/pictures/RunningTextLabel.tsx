import { useEffect, useRef, useState } from 'react'
import { isCalm } from '../../platform/motion.ts'

const restTime = 1200
/** Pixels a second. */
const speed = 15

/** One line that runs to the left, again and again, when it doesn't fit into its box. */
export function RunningTextLabel({
  text,
  className = 'h-14 w-40 font-extrabold tracking-[0.8px] text-white type-9',
}: {
  text: string
  className?: string
}) {
  const line = useRef<HTMLSpanElement>(null)
  const [distance, setDistance] = useState(0)
  const runs = distance > 0

  useEffect(() => {
    const copy = line.current!.firstElementChild as HTMLElement
    const box = line.current!.parentElement!
    const observer = new ResizeObserver(() =>
      setDistance(copy.offsetWidth > box.clientWidth ? copy.offsetWidth : 0),
    )
    observer.observe(copy)
    observer.observe(box)
    return () => observer.disconnect()
  }, [])

  useEffect(() => {
    if (!runs || isCalm()) return
    const duration = restTime + (distance / speed) * 1000
    const animation = line.current!.animate(
      [
        { translate: 0, offset: 0 },
        { translate: 0, offset: restTime / duration },
        { translate: `${-distance}px`, offset: 1 },
      ],
      { duration, iterations: Number.POSITIVE_INFINITY },
    )
    return () => animation.cancel()
  }, [text, runs, distance])

  return (
    <span
      className={`flex items-center overflow-hidden ${runs ? 'mask-[linear-gradient(to_right,transparent,black_min(10%,6px),black_90%,transparent)]' : 'justify-center'} ${className}`}
    >
      <span ref={line} className="flex whitespace-nowrap">
        <span className="px-4">{text}</span>
        {runs && (
          <span aria-hidden className="px-4">
            {text}
          </span>
        )}
      </span>
    </span>
  )
}
