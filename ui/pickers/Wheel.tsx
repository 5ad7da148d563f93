import { useId, useLayoutEffect, useRef, type MouseEvent } from 'react'
import { flushSync } from 'react-dom'
import { within } from '../../model/numbers.ts'
import { selectionClick } from '../../platform/haptics.ts'

/** Those in view besides the chosen one. */
const neighbours = 4

/** One value of several, chosen by turning. It reports what comes into the middle, but not its first place. */
export function Wheel({
  label,
  values,
  index,
  onChanged,
}: {
  label: string
  values: readonly string[]
  index: number
  onChanged(index: number): void
}) {
  const id = useId()
  const list = useRef<HTMLDivElement>(null)
  const inMiddle = useRef(-1)
  const rowHeight = () => list.current!.scrollHeight / (values.length + neighbours)

  useLayoutEffect(() => {
    if (index === inMiddle.current) return
    inMiddle.current = index
    list.current!.scrollTo({ top: index * rowHeight(), behavior: 'instant' })
  })

  const turn = () => {
    const row = Math.round(list.current!.scrollTop / rowHeight())
    const next = within(row, 0, values.length - 1)
    if (next === inMiddle.current) return
    inMiddle.current = next
    selectionClick()
    // Drawn at once: a late answer would turn the wheel back while it runs.
    flushSync(() => onChanged(next))
  }
  const turnTo = ({ target }: MouseEvent) => {
    const row = [...list.current!.children].indexOf(target as Element)
    if (row >= 0) list.current!.scrollTo({ top: row * rowHeight() })
  }
  return (
    <div className="relative flex-1 outline-link round-10 has-focus-visible:outline-2">
      <div className="absolute inset-x-0 top-72 h-36 bg-pak_BlackDark01Color/6 round-10" />
      <div
        ref={list}
        role="listbox"
        aria-label={label}
        aria-activedescendant={`${id}${index}`}
        tabIndex={0}
        onScroll={turn}
        onClick={turnTo}
        className="relative h-180 snap-y outline-none snap-mandatory scroll-smooth overflow-y-auto overscroll-contain mask-y-from-60% py-72 [scrollbar-width:none]"
      >
        {values.map((value, row) => (
          <div
            key={value}
            id={`${id}${row}`}
            role="option"
            aria-selected={row === index}
            className="flex h-36 snap-center items-center justify-center type-18 aria-selected:font-bold"
          >
            {value}
          </div>
        ))}
      </div>
    </div>
  )
}
