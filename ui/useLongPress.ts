import { useEffect, useRef, type MouseEvent, type PointerEvent } from 'react'
import { slack } from './finger.ts'

const holdTime = 500

/**
 * Handlers of an element that does something when it is held. Scrolling ends the press, and the tap that follows it is
 * taken away. A right click and the menu key count as well. Its text should not be selectable: "select-none".
 */
export function useLongPress(onLongPress: (() => void) | undefined) {
  const press = useRef<{ x: number; y: number; timer: number } | undefined>(undefined)
  const wasHeld = useRef(false)
  const cancel = () => {
    clearTimeout(press.current?.timer)
    press.current = undefined
  }
  useEffect(() => cancel, [])
  if (!onLongPress) return {}

  const hold = () => {
    wasHeld.current = press.current !== undefined
    cancel()
    onLongPress()
  }
  return {
    onPointerDown({ isPrimary, button, clientX, clientY }: PointerEvent) {
      cancel()
      wasHeld.current = false
      if (isPrimary && button === 0) {
        press.current = { x: clientX, y: clientY, timer: window.setTimeout(hold, holdTime) }
      }
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      const start = press.current
      if (start && Math.hypot(clientX - start.x, clientY - start.y) > slack) cancel()
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onContextMenu(event: MouseEvent) {
      event.preventDefault()
      if (!wasHeld.current) hold()
    },
    onClickCapture(event: MouseEvent) {
      if (!wasHeld.current) return
      wasHeld.current = false
      event.preventDefault()
      event.stopPropagation()
    },
  }
}
