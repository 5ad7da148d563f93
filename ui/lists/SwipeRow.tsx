import { useRef, type ComponentType, type PointerEvent, type ReactNode } from 'react'
import { impact } from '../../platform/haptics.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { swallowClick } from './swallowClick.ts'

interface SwipeAction {
  icon: ComponentType<{ className?: string }>
  label: TextKey
  /** Classes of a coloured ground, on which the label can be read too. */
  ground?: string
  onSwipe(): unknown
}

interface SwipeRowProps {
  /** Lies behind the left side: the row is swiped to the right. */
  left?: SwipeAction
  /** Lies behind the right side. */
  right?: SwipeAction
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
  const area = useRef<HTMLDivElement>(null)
  const row = useRef<HTMLDivElement>(null)
  const swipe = useRef({ x: 0, y: 0, offset: 0, isDown: false, isMoving: false })

  const moveTo = (offset: number) => {
    const isArmed = Math.abs(offset) >= trigger
    if (isArmed && Math.abs(swipe.current.offset) < trigger) impact('medium')
    swipe.current.offset = offset
    row.current!.style.translate = offset ? `${offset}px` : ''
    const side = offset > 0 ? 'left' : offset < 0 ? 'right' : ''
    area.current!.dataset.swipe = `${side} ${Math.abs(offset) > 20 ? 'open' : ''} ${isArmed ? 'armed' : ''}`
  }
  const begin = ({ clientX: x, clientY: y, isPrimary }: PointerEvent) => {
    if (isPrimary) swipe.current = { x, y, offset: 0, isDown: true, isMoving: false }
  }
  const move = (event: PointerEvent) => {
    const { x, y, isDown, isMoving } = swipe.current
    if (!isDown) return
    const aside = event.clientX - x
    if (!isMoving) {
      if (Math.abs(aside) < 8 || Math.abs(aside) < Math.abs(event.clientY - y)) return
      swipe.current.isMoving = true
      row.current!.setPointerCapture(event.pointerId)
      row.current!.style.transition = 'none'
    }
    moveTo(Math.min(Math.max(aside, right ? -limit : 0), left ? limit : 0))
  }
  const end = (isLetGo: boolean) => {
    const { offset, isMoving } = swipe.current
    swipe.current.isDown = false
    if (isMoving) swallowClick()
    row.current!.style.transition = ''
    moveTo(0)
    if (isLetGo && Math.abs(offset) >= trigger) (offset > 0 ? left : right)?.onSwipe()
  }
  return (
    <div ref={area} className={`group/swipe relative overflow-hidden ${className}`}>
      {left && <Behind side="left" {...left} />}
      {right && <Behind side="right" {...right} />}
      <div
        ref={row}
        onPointerDown={begin}
        onPointerMove={move}
        onPointerUp={() => end(true)}
        onPointerCancel={() => end(false)}
        className="relative touch-pan-y transition-[translate] duration-200 ease-out-cubic select-none peer-focus-visible/left:translate-x-[90px] peer-focus-visible/right:-translate-x-[90px]"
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
      aria-label={textOf(label)}
      onClick={onSwipe}
      className={`absolute inset-0 flex items-center opacity-0 focus-visible:opacity-100 ${sides[side]} ${ground ?? 'px-[20px] text-pak_BlueLight04Color'}`}
    >
      <span className={ground && 'flex w-[90px] flex-col items-center gap-2 px-4'}>
        <span className="block scale-80 rounded-full bg-current/10 p-[8px] opacity-0 transition duration-100 group-data-[swipe~=armed]/swipe:scale-120 group-data-[swipe~=open]/swipe:opacity-100 in-focus-visible:opacity-100">
          <Icon className="size-[20px]" />
        </span>
        {ground && <span className="w-full truncate text-center text-[11px] font-bold">{textOf(label)}</span>}
      </span>
    </button>
  )
}
