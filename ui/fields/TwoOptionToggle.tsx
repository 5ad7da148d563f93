import { useRef, useState, type PointerEvent } from 'react'
import { within } from '../../model/numbers.ts'
import { impact } from '../../platform/haptics.ts'
import type { Icon } from '../icon.ts'

interface Option {
  icon: Icon
  label: string
}

interface TwoOptionToggleProps {
  options: readonly [Option, Option]
  selected: number
  onChanged(index: number): void
}

/** A switch of two icons with a thumb that can be tapped over and dragged over. */
export function TwoOptionToggle({ options, selected, onChanged }: TwoOptionToggleProps) {
  const thumb = useRef<HTMLSpanElement>(null)
  const drag = useRef<{ from: number; at: number; distance: number }>(undefined)
  /** Where the thumb is nearest while it is dragged. */
  const [nearest, setNearest] = useState<number>()

  const choose = (index: number) => {
    if (index === selected) return
    impact('light')
    onChanged(index)
  }
  const move = ({ clientX, pointerId, buttons, currentTarget }: PointerEvent<HTMLElement>) => {
    const { current } = drag
    // A mouse may have been let go outside.
    if (!current || buttons === 0) return
    current.distance += Math.abs(clientX - current.from)
    current.at += (clientX - current.from) / (currentTarget.clientWidth / 2)
    current.at = within(current.at, 0, 1)
    current.from = clientX
    if (current.distance < 8) return
    // From here on it is no tap on a button any more.
    currentTarget.setPointerCapture(pointerId)
    thumb.current!.style.transition = 'none'
    thumb.current!.style.translate = `${current.at * 100}%`
    setNearest(Math.round(current.at))
  }
  const end = (isDropped: boolean) => {
    const { current } = drag
    drag.current = undefined
    thumb.current!.removeAttribute('style')
    setNearest(undefined)
    if (isDropped && current && current.distance >= 8) choose(Math.round(current.at))
  }

  return (
    <div className="w-fit rounded-full border-[0.5px] border-black/5 bg-pak_WhiteColor p-[4px] shadow-[0_2px_4px_rgb(0_0_0/0.02)]">
      <div
        onPointerDown={event => {
          drag.current = { from: event.clientX, at: selected, distance: 0 }
        }}
        onPointerMove={move}
        onPointerUp={() => end(true)}
        onPointerCancel={() => end(false)}
        className="relative flex h-36 w-90 touch-pan-y rounded-full border border-black/5 bg-pak_GrayLight03Color/30 dark:bg-white/8"
      >
        <span
          ref={thumb}
          className={`absolute inset-y-0 left-0 w-1/2 p-[2px] transition-[translate] duration-300 ease-out-cubic ${selected === 1 ? 'translate-x-full' : ''}`}
        >
          <span className="block size-full rounded-full bg-pak_BlackDark01Color dark:bg-white/15" />
        </span>
        {options.map(({ icon: Mark, label }, index) => (
          <button
            key={label}
            type="button"
            aria-label={label}
            aria-pressed={index === selected}
            onClick={() => choose(index)}
            className={`relative grid flex-1 place-items-center rounded-full transition-colors duration-300 ${index === (nearest ?? selected) ? 'text-white' : 'text-pak_BlackDark01Color/50'}`}
          >
            <Mark className="size-18" />
          </button>
        ))}
      </div>
    </div>
  )
}
