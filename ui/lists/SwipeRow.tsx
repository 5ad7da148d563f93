import { useRef, type ReactNode } from 'react'
import { within } from '../../model/numbers.ts'
import { impact } from '../../platform/haptics.ts'
import type { Icon } from '../icon.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { swallowClick } from './swallowClick.ts'

interface SwipeAction {
  icon: Icon
  /** Left out where the row has a button of its own for it. */
  label?: TextKey
  /** Classes of a coloured ground, on which the label can be read too. */
  ground?: string
  onSwipe(): unknown
}

interface SwipeRowProps {
  /** Lies behind the left side: the row is swiped to the right. */
  left?: SwipeAction | undefined
  /** Lies behind the right side. */
  right?: SwipeAction | undefined
  className?: string
  children: ReactNode
}

/** How far a row moves, and from where on letting it go runs the action. */
const limit = 90
const trigger = 70

/**
 * A row with an action behind one side or both. It always slides back: what becomes of it is up to the action. On a
 * keyboard the actions are buttons.
 */
export function SwipeRow({ left, right, className = '', children }: SwipeRowProps) {
  const row = useRef<HTMLDivElement>(null)
  const swipe = (start: PointerEvent) => {
    if (!start.isPrimary) return
    const element = row.current!
    let offset = 0
    let isMoving = false
    const moveTo = (next: number) => {
      const isArmed = Math.abs(next) >= trigger
      if (isArmed && Math.abs(offset) < trigger) impact('medium')
      offset = next
      element.style.translate = next ? `${next}px` : ''
      const side = next > 0 ? 'left' : next < 0 ? 'right' : ''
      element.parentElement!.dataset.swipe = `${side} ${Math.abs(next) > 20 ? 'open' : ''} ${isArmed ? 'armed' : ''}`
    }
    const move = ({ clientX, clientY }: PointerEvent) => {
      const aside = clientX - start.clientX
      if (!isMoving && Math.abs(aside) < Math.max(8, Math.abs(clientY - start.clientY))) return
      isMoving = true
      element.style.transition = 'none'
      moveTo(within(aside, right ? -limit : 0, left ? limit : 0))
    }
    const end = () => {
      ended.abort()
      element.style.transition = ''
      moveTo(0)
    }
    const letGo = () => {
      const reached = Math.abs(offset) >= trigger ? (offset > 0 ? left : right) : undefined
      if (isMoving) swallowClick()
      end()
      reached?.onSwipe()
    }
    const ended = new AbortController()
    const { signal } = ended
    addEventListener('pointermove', move, { signal })
    addEventListener('pointerup', letGo, { signal })
    addEventListener('pointercancel', end, { signal })
  }
  return (
    <div className={`group/swipe relative overflow-hidden ${className}`}>
      {left && <Behind side="left" {...left} />}
      {right && <Behind side="right" {...right} />}
      <div
        ref={row}
        onPointerDown={event => swipe(event.nativeEvent)}
        className="relative touch-pan-y transition-[translate] [&_:focus-visible]:-outline-offset-2 duration-200 ease-out-cubic select-none peer-focus-visible/left:translate-x-[90px] peer-focus-visible/right:-translate-x-[90px]"
      >
        {children}
      </div>
    </div>
  )
}

const sides = {
  left: 'peer/left justify-start group-data-[swipe~=left]/swipe:opacity-100',
  right: 'peer/right justify-end group-data-[swipe~=right]/swipe:opacity-100',
}

function Behind({ side, icon: Icon, label, ground, onSwipe }: SwipeAction & { side: keyof typeof sides }) {
  return (
    <button
      type="button"
      inert={!label}
      aria-label={label && textOf(label)}
      onClick={onSwipe}
      className={`absolute inset-0 flex items-center opacity-0 focus-visible:opacity-100 ${sides[side]} ${ground ?? 'px-[20px] text-pak_BlueLight04Color'}`}
    >
      <span className={ground && 'flex w-[90px] flex-col items-center gap-2 px-4'}>
        <span className="block scale-80 rounded-full bg-current/10 p-[8px] opacity-0 transition duration-100 group-data-[swipe~=armed]/swipe:scale-120 group-data-[swipe~=open]/swipe:opacity-100 in-focus-visible:opacity-100">
          <Icon className="size-[20px]" />
        </span>
        {ground && label && (
          <span className="w-full truncate text-center text-[11px] font-bold">{textOf(label)}</span>
        )}
      </span>
    </button>
  )
}
