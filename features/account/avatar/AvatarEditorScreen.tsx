import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState, type PointerEvent } from 'react'
import GridOff from '~icons/material-symbols/grid-off'
import GridOn from '~icons/material-symbols/grid-on'
import Reset from '~icons/material-symbols/history-rounded'
import { impact, selectionClick } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'
import { patchUserAvatar } from '../api.ts'
import { cropAvatar, fillWindow, type Size, type View } from './cropAvatar.ts'

const whole: View = { scale: 1, x: 0, y: 0 }
const largestScale = 4

/** Moves and zooms a picture under a window, and makes what is seen there the profile's. */
export default observer(function AvatarEditorScreen({ picture, close }: { picture: Blob } & Screen) {
  const window = useRef<HTMLDivElement>(null)
  const [source, setSource] = useState<string>()
  const [size, setSize] = useState<Size>()
  const [view, setView] = useState(whole)
  const [isResetting, setResetting] = useState(false)
  const [hasGrid, setGrid] = useState(false)
  const corner = currentUser.profile.is_shop ? 'rounded-[28%]' : 'rounded-full'

  useEffect(() => {
    const address = URL.createObjectURL(picture)
    setSource(address)
    return () => URL.revokeObjectURL(address)
  }, [picture])

  /** Keeps what lies under one point under another, while the picture grows. */
  const zoom = (from: Point, to: Point, growth: number) => {
    if (!size) return
    const { left, top, width } = window.current!.getBoundingClientRect()
    setResetting(false)
    setView(({ scale: before, x, y }) => {
      const scale = Math.min(largestScale, Math.max(1, before * growth))
      const moved = (start: number, end: number, at: number) => end - ((start - at) * scale) / before
      return fillWindow(
        size,
        { scale, x: moved(from.x - left, to.x - left, x), y: moved(from.y - top, to.y - top, y) },
        width,
      )
    })
  }
  const reset = () => {
    setResetting(true)
    setView(whole)
  }
  const upload = async () => {
    const photo = await cropAvatar(picture, view, window.current!.clientWidth)
    const result = photo && (await patchUserAvatar(photo))
    if (result?.status !== 'success') return false
    currentUser.update({ ...currentUser.profile, ...result.data })
    return true
  }
  const [save] = useAction(async () => {
    if (await showBusy(upload())) close()
    else showNotice('alert_error')
  })
  return (
    <div className="absolute inset-0 flex flex-col bg-black pt-(--inset-top) text-white">
      <div
        {...useFingers(zoom)}
        onWheel={({ clientX: x, clientY: y, deltaY }) => zoom({ x, y }, { x, y }, Math.exp(-deltaY / 500))}
        onDoubleClick={reset}
        className="relative grid flex-1 touch-none place-items-center overflow-hidden round-20 select-none"
      >
        <div ref={window} className="relative aspect-square w-full">
          <div
            style={{ transform: `translate(${view.x}px, ${view.y}px) scale(${view.scale})` }}
            className={`absolute inset-0 origin-top-left ${isResetting ? 'transition-transform duration-300 ease-in-out' : ''}`}
          >
            <img
              src={source}
              alt=""
              draggable={false}
              onLoad={({ currentTarget: { naturalWidth: width, naturalHeight: height } }) =>
                setSize({ width, height })
              }
              className={`absolute top-1/2 left-1/2 max-w-none -translate-1/2 ${!size ? 'opacity-0' : size.width > size.height ? 'h-full' : 'w-full'}`}
            />
          </div>
          {hasGrid && (
            <div className="pointer-events-none absolute inset-0">
              <div className="absolute inset-x-0 top-1/3 h-1/3 border-y border-white/30" />
              <div className="absolute inset-y-0 left-1/3 w-1/3 border-x border-white/30" />
            </div>
          )}
          <div
            className={`pointer-events-none absolute inset-0 border-2 border-white/50 shadow-[0_0_0_100vmax_rgb(0_0_0/0.8)] ${corner}`}
          />
        </div>
      </div>
      <button
        type="button"
        aria-pressed={hasGrid}
        onClick={() => (selectionClick(), setGrid(!hasGrid))}
        className="mx-auto my-10 flex flex-col items-center gap-4 press type-12"
      >
        <span className="rounded-full bg-white/10 p-12">
          {hasGrid ? <GridOff className="size-24" /> : <GridOn className="size-24" />}
        </span>
        <span className="opacity-65">{textOf('grid')}</span>
      </button>
      <div className="flex items-center justify-between px-20 pb-safe">
        <button type="button" onClick={() => close()} className="min-h-44 min-w-80 text-left press type-18">
          {textOf('cancel')}
        </button>
        <button
          type="button"
          aria-label={textOf('reset_button')}
          onClick={() => (impact('medium'), reset())}
          className="grid size-44 place-items-center opacity-70 press"
        >
          <Reset className="size-24" />
        </button>
        <button
          type="button"
          onClick={() => void save()}
          className="min-h-40 min-w-80 bg-white px-20 font-bold text-black round-20 press type-16"
        >
          {textOf('alert_successfully_button')}
        </button>
      </div>
    </div>
  )
})

interface Point {
  x: number
  y: number
}

/** Tells how the middle of one or two fingers moves, and by how much they spread. */
function useFingers(onMove: (from: Point, to: Point, growth: number) => void) {
  const fingers = useRef(new Map<number, Point>()).current
  const grip = () => {
    const [a, b = a] = [...fingers.values()] as [Point, Point?]
    return { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2, spread: Math.hypot(a.x - b.x, a.y - b.y) || 1 }
  }
  const end = (event: PointerEvent) => void fingers.delete(event.pointerId)
  return {
    onPointerDown(event: PointerEvent) {
      if (event.isPrimary) fingers.clear()
      event.currentTarget.setPointerCapture(event.pointerId)
      fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
    },
    onPointerMove(event: PointerEvent) {
      if (!fingers.has(event.pointerId)) return
      const before = grip()
      fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
      const after = grip()
      onMove(before, after, after.spread / before.spread)
    },
    onPointerUp: end,
    onPointerCancel: end,
  }
}
