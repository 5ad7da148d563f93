/*
 * Shows brush strokes over the photo and turns a finger's path into new ones. The drawing layer
 * gives the model points as fractions of the shown area, and the observing canvases redraw when
 * the model's strokes or shown part change. For a line in progress, three layout effects depend on
 * their order: one opens a hidden canvas, the next brings the finished lines onto it, and the last
 * composes the visible canvas from it and the active line.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, type PointerEvent } from 'react'
import { within } from '../../model/numbers.ts'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import { pixelsOf, showStill } from './canvas.ts'
import { drawStrokes, lengthenStroke } from './drawStrokes.ts'
import type { BrushStroke } from './photoEdit.ts'
import type { PhotoEditorModel } from './PhotoEditorModel.ts'

export interface CanvasProps {
  model: PhotoEditorModel
  /** Of the part that is shown, on the screen. */
  size: Size
}

/** Finished lines stay in a canvas out of sight: for each move of the finger only the new one is added. */
export const Strokes = observer(function Strokes({ model, size }: CanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const finished = useRef<{ context: CanvasRenderingContext2D; strokes: readonly BrushStroke[] }>(undefined)
  /** The unfinished line as it is seen. */
  const drawn = useRef<BrushStroke>(undefined)
  const { width, height } = size
  const shown = model.shownRect
  const { strokes, activeStroke } = model
  // Fills the ref that both effects below read, so it has to come first. The empty list makes the
  // next effect draw every line again for the new part or size.
  useLayoutEffect(() => {
    const pixels = pixelsOf({ width, height })
    Object.assign(canvas.current!, pixels)
    const context = Object.assign(document.createElement('canvas'), pixels).getContext('2d')!
    finished.current = { context, strokes: [] }
  }, [shown, width, height])
  useLayoutEffect(() => {
    const { context, strokes: drawn } = finished.current!
    // Strokes are compared as objects. With two drawn and three in the list, only the third is
    // added; if an earlier one is gone or replaced, all are drawn again on a cleared canvas.
    const isLonger = drawn.every((stroke, index) => stroke === strokes[index])
    if (!isLonger) context.clearRect(0, 0, context.canvas.width, context.canvas.height)
    drawStrokes(context, isLonger ? strokes.slice(drawn.length) : strokes, shown)
    finished.current = { context, strokes }
  }, [strokes, shown, width, height])
  useLayoutEffect(() => {
    const context = canvas.current!.getContext('2d')!
    const ground = finished.current!.context.canvas
    const before = drawn.current
    drawn.current = activeStroke
    // The same first point object means the same line, now longer, so drawing goes on from the
    // number of points already seen. Otherwise the canvas is composed anew.
    if (activeStroke && before && before.points[0] === activeStroke.points[0])
      return lengthenStroke(context, activeStroke, before.points.length, shown, ground)
    context.clearRect(0, 0, ground.width, ground.height)
    context.drawImage(ground, 0, 0)
    if (activeStroke) drawStrokes(context, [activeStroke], shown)
  }, [activeStroke, strokes, shown, width, height])
  return <canvas ref={canvas} className={strokesLook} />
})

export const StillStrokes = observer(function StillStrokes({ model, size }: CanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const { width, height } = size
  const { strokes, shownRect: shown } = model
  useLayoutEffect(() => {
    // Without strokes no canvas is rendered, and the ref is empty.
    if (canvas.current)
      showStill(canvas.current, pixelsOf({ width, height }), context => drawStrokes(context, strokes, shown))
  }, [strokes, shown, width, height])
  return strokes.length > 0 && <canvas ref={canvas} className={strokesLook} />
})

const strokesLook = 'pointer-events-none absolute inset-0 size-full round-14'

/** Takes every finger, also where a layer lies. */
export function DrawingLayer({ model, size }: CanvasProps) {
  const pointer = useRef<number>(undefined)
  const pointsOf = ({ nativeEvent, currentTarget }: PointerEvent) => {
    const { left, top } = currentTarget.getBoundingClientRect()
    // One event may bundle several moves. Where the method is missing or its list is empty, the
    // event itself gives the point.
    const moments = nativeEvent.getCoalescedEvents?.() ?? []
    return (moments.length > 0 ? moments : [nativeEvent]).map(({ clientX, clientY }) => ({
      x: within((clientX - left) / size.width, 0, 1),
      y: within((clientY - top) / size.height, 0, 1),
    }))
  }
  const end = ({ pointerId }: PointerEvent) => {
    // Another finger's end must not finish the line.
    if (pointerId !== pointer.current) return
    pointer.current = undefined
    model.endStroke()
  }
  return (
    <div
      onPointerDown={event => {
        if (!event.isPrimary) return
        // Moves keep coming when the finger leaves the layer, which is why the points are limited
        // to 0 to 1.
        event.currentTarget.setPointerCapture(event.pointerId)
        pointer.current = event.pointerId
        model.startStroke(pointsOf(event)[0]!)
      }}
      onPointerMove={event => {
        if (event.pointerId === pointer.current) model.extendStroke(pointsOf(event))
      }}
      onPointerUp={end}
      onPointerCancel={end}
      className="absolute inset-0 z-1000 cursor-crosshair"
    />
  )
}
