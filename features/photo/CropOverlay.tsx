/*
 * Draws the crop frame over the photo and turns pointer and keyboard input into new crop
 * rectangles. The model holds the rectangle in fractions of the photo, while drawing and grabbing
 * work in pixels of the shown size. Pressing down remembers where the drag began, each move lets
 * dragCrop work out the rectangle from there, and the model's change draws the frame anew. While a
 * drag lasts, the guides are drawn too, and those that hold the frame stand out.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState, type KeyboardEvent, type PointerEvent } from 'react'
import { within } from '../../model/numbers.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { cropHandleAt, dragCrop, guides, type CropDrag, type HeldGuides } from './cropRect.ts'
import type { PhotoEditorModel } from './PhotoEditorModel.ts'

/** The frame of what will be kept, over the whole photo. Its corners, its edges and the frame itself can be dragged. */
export const CropOverlay = observer(function CropOverlay({
  model,
  size,
}: {
  model: PhotoEditorModel
  size: Size
}) {
  // The svg has no viewBox, so its units are CSS pixels, and the size given has to be the one the
  // photo is shown at.
  const { width, height } = size
  // Start rectangle, handle and pointer position of the drag that is going on, or undefined
  // between drags. A ref, since moves need it at once and nothing drawn depends on it.
  const drag = useRef<CropDrag & { x: number; y: number }>(undefined)
  /** The guides that hold the frame, while it is dragged. */
  const [held, setHeld] = useState<HeldGuides>()
  const { cropRect } = model
  // Its line is seen whole at the photo's edges too.
  const place = (fraction: number, length: number) => within(fraction * length, 1.5, length - 1.5)
  // On a width of 300, a left of 0 is drawn at 1.5 and a right of 1 at 298.5. The model's
  // rectangle isn't changed by this.
  const [left, right] = [place(cropRect.left, width), place(cropRect.right, width)]
  const [top, bottom] = [place(cropRect.top, height), place(cropRect.bottom, height)]

  // Further fingers and presses that meet no handle start nothing.
  const begin = ({ clientX, clientY, currentTarget, isPrimary, pointerId }: PointerEvent<Element>) => {
    const box = currentTarget.getBoundingClientRect()
    const point = { x: clientX - box.left, y: clientY - box.top }
    const handle = isPrimary && cropHandleAt(point, { left, top, right, bottom })
    if (!handle) return
    // Moves keep coming to the svg even when the pointer leaves it.
    currentTarget.setPointerCapture(pointerId)
    selectionClick()
    drag.current = { handle, start: cropRect, held: {}, x: clientX, y: clientY }
    setHeld({})
  }
  const move = ({ clientX, clientY, isPrimary }: PointerEvent) => {
    const { current } = drag
    if (!current || !isPrimary) return
    // The whole way since the drag began, as a fraction of the photo: 30 pixels on a width of 300
    // are 0.1. As start stays the same too, small errors don't add up from move to move.
    const moved = { x: (clientX - current.x) / width, y: (clientY - current.y) / height }
    const next = dragCrop(current, moved, size, model.relativeCropRatio)
    // True when a part is held by another guide than at the last move, or newly held. A part that
    // is no longer in next.held isn't looked at, so letting go isn't felt.
    const caught = Object.entries(next.held).some(([part, guide]) => current.held[part as 'x'] !== guide)
    if (caught) impact('light')
    // The ref is for the next move to compare with, the state for drawing.
    current.held = next.held
    setHeld(next.held)
    model.setCropRect(next.rect)
  }
  const end = () => {
    drag.current = undefined
    setHeld(undefined)
  }
  /** Arrows move the frame; with Shift they move its last corner. */
  const pressKey = (event: KeyboardEvent) => {
    // Other keys leave before preventDefault, so Tab still moves the focus.
    const step = arrowSteps[event.key]
    if (!step) return
    event.preventDefault()
    const handle = event.shiftKey ? ({ x: 'right', y: 'bottom' } as const) : {}
    const moved = { x: step[0] * 0.02, y: step[1] * 0.02 }
    // Guides would not let go of such small steps.
    const far = { width: Infinity, height: Infinity }
    // Every press starts from the present rectangle and goes 0.02, a fiftieth of the photo,
    // through the same dragCrop as the pointer, so the chosen ratio is passed along here too.
    model.setCropRect(
      dragCrop({ handle, start: cropRect, held: {} }, moved, far, model.relativeCropRatio).rect,
    )
  }

  // Corners and arms shrink with a small frame so that they never overlap. With a shorter side of
  // 40, half is 20, the corner 14 and the arm 6, and the marks from both ends just meet; with 20
  // the corner is 10 and no arm is left.
  const half = Math.min(right - left, bottom - top) / 2
  const corner = Math.min(14, half)
  const arm = Math.min(22, half - corner)
  // A closed path with rounded corners, clockwise from the top left. It is used twice: as the hole
  // in the dark cover, which evenodd leaves open, and as the outline.
  const frame = `M${left + corner} ${top}H${right - corner}a${corner} ${corner} 0 0 1 ${corner} ${corner}V${bottom - corner}a${corner} ${corner} 0 0 1 ${-corner} ${corner}H${left + corner}a${corner} ${corner} 0 0 1 ${-corner} ${-corner}V${top + corner}a${corner} ${corner} 0 0 1 ${corner} ${-corner}Z`
  // The same fractions divide the frame here and the whole photo further down.
  const lines = (from: number, length: number) => guides.map(guide => from + guide * length)
  // Vertical guides ask for left, right and x, horizontal ones for top, bottom and y.
  const isHeld = (guide: number, ...parts: (keyof HeldGuides)[]) => parts.some(part => held?.[part] === guide)
  return (
    <svg
      role="group"
      tabIndex={0}
      aria-label={textOf('photo_editor_tab_crop')}
      aria-keyshortcuts="ArrowLeft ArrowRight ArrowUp ArrowDown Shift+ArrowLeft Shift+ArrowRight Shift+ArrowUp Shift+ArrowDown"
      onPointerDown={begin}
      onPointerMove={move}
      onPointerUp={end}
      onPointerCancel={end}
      onKeyDown={pressKey}
      className="absolute inset-0 size-full touch-none fill-none stroke-white -outline-offset-2 not-focus-visible:outline-none"
    >
      <path
        d={`M0 0H${width}V${height}H0Z${frame}`}
        fillRule="evenodd"
        className="fill-black/55 stroke-none"
      />
      {held && (
        <g className="opacity-55">
          {lines(left, right - left).map(x => (
            <path key={x} d={`M${x} ${top}V${bottom}`} />
          ))}
          {lines(top, bottom - top).map(y => (
            <path key={y} d={`M${left} ${y}H${right}`} />
          ))}
        </g>
      )}
      {held &&
        guides.map(guide => (
          <g key={guide} className="stroke-pak_YellowLight07Color">
            <path
              d={`M${guide * width} 0V${height}`}
              className={isHeld(guide, 'left', 'right', 'x') ? 'opacity-85' : 'opacity-22'}
            />
            <path
              d={`M0 ${guide * height}H${width}`}
              className={isHeld(guide, 'top', 'bottom', 'y') ? 'opacity-85' : 'opacity-22'}
            />
          </g>
        ))}
      <path d={frame} strokeWidth={2} />
      <path
        strokeWidth={3}
        strokeLinecap="round"
        d={[
          `M${left} ${top + corner + arm}v${-arm}a${corner} ${corner} 0 0 1 ${corner} ${-corner}h${arm}`,
          `M${right} ${top + corner + arm}v${-arm}a${corner} ${corner} 0 0 0 ${-corner} ${-corner}h${-arm}`,
          `M${left} ${bottom - corner - arm}v${arm}a${corner} ${corner} 0 0 0 ${corner} ${corner}h${arm}`,
          `M${right} ${bottom - corner - arm}v${arm}a${corner} ${corner} 0 0 1 ${-corner} ${corner}h${-arm}`,
        ].join('')}
      />
    </svg>
  )
})

/** To the right and down. */
export const arrowSteps: Record<string, [number, number] | undefined> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
}
