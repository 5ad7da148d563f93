import { observer } from 'mobx-react-lite'
import {
  useEffect,
  useLayoutEffect,
  useReducer,
  useRef,
  useState,
  ViewTransition,
  type PointerEvent,
} from 'react'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import { CropOverlay } from './CropOverlay.tsx'
import { guides } from './cropRect.ts'
import { cutPhoto, drawStrokes, lengthenStroke, openCanvas, showStill } from './drawEdit.ts'
import { colorPixels, filterMatrix, svgMatrix } from './filters.ts'
import { LayerView } from './LayerView.tsx'
import type { BrushStroke } from './photoEdit.ts'
import type { PhotoEditorModel } from './PhotoEditorModel.ts'
import { TextInputOverlay } from './TextInputOverlay.tsx'

interface CanvasProps {
  model: PhotoEditorModel
  /** Of the part that is shown, on the screen. */
  size: Size
}

/** The photo as it will be, as large as there is room, with what the open tool puts over it. */
export const EditorCanvas = observer(function EditorCanvas({
  photo,
  model,
  name = 'auto',
}: {
  photo: ImageBitmap
  model: PhotoEditorModel
  /** Under which it flies. */
  name?: string
}) {
  const room = useRef<HTMLDivElement>(null)
  const [space, setSpace] = useState<DOMRect>()
  useLayoutEffect(() => {
    const element = room.current!
    const measure = () => setSpace(element.getBoundingClientRect())
    measure()
    const turning = new ResizeObserver(measure)
    turning.observe(element)
    return () => turning.disconnect()
  }, [])
  // A text that was drawn before its font had come is drawn again.
  const [fonts, fontsCame] = useReducer((count: number) => count + 1, 0)
  useEffect(() => {
    document.fonts.addEventListener('loadingdone', fontsCame)
    return () => document.fonts.removeEventListener('loadingdone', fontsCame)
  }, [])

  const { left, top, right, bottom } = model.shownRect
  const part = { width: (right - left) * photo.width, height: (bottom - top) * photo.height }
  const size = space && fitContain(part, space)
  // It is as large before it was measured, or the photo could not fly there.
  const ratio = part.width / part.height
  const box = size
    ? {
        ...size,
        left: wholePixels(space.left + (space.width - size.width) / 2) - space.left,
        top: wholePixels(space.top + (space.height - size.height) / 2) - space.top,
      }
    : { width: `min(100cqw, 100cqh * ${ratio})`, aspectRatio: ratio, inset: 0, margin: 'auto' }
  return (
    <div
      ref={room}
      className="relative [container-type:size] lying:col-start-1 lying:row-span-2 lying:row-start-1"
    >
      <ViewTransition name={name} default="none" share="photo">
        <div
          data-canvas
          tabIndex={-1}
          style={box}
          className="absolute isolate touch-none outline-none select-none"
        >
          {size && <Layers photo={photo} model={model} size={size} fonts={fonts} />}
        </div>
      </ViewTransition>
    </div>
  )
})

/** From back to front. */
const Layers = observer(function Layers({
  photo,
  model,
  size,
  fonts,
}: CanvasProps & { photo: ImageBitmap; fonts: number }) {
  const { tab, drag, layers } = model
  return (
    <>
      <Photo photo={photo} model={model} size={size} />
      {tab === 'crop' ? (
        <CropOverlay model={model} size={size} />
      ) : (
        <>
          {tab === 'draw' ? (
            <Strokes model={model} size={size} />
          ) : (
            <StillStrokes model={model} size={size} />
          )}
          {/* Always in the same order, or the browser would lose the finger on the one that comes to the front. */}
          {layers
            .map((layer, level) => ({ layer, level }))
            .toSorted((a, b) => a.layer.id - b.layer.id)
            .map(({ layer, level }) => (
              <LayerView
                key={layer.id}
                model={model}
                layer={layer}
                level={level}
                width={size.width}
                height={size.height}
                fonts={fonts}
              />
            ))}
          {model.isTextInputActive && (
            <TextInputOverlay key={model.selectedTextId} model={model} size={size} fonts={fonts} />
          )}
          {tab === 'draw' && <DrawingLayer model={model} size={size} />}
          <Guides x={drag?.x} y={drag?.y} isShown={drag !== undefined} />
          <div
            data-bin
            className={`pointer-events-none absolute inset-x-0 bottom-16 z-1000 mx-auto grid place-items-center rounded-full border-[1.5px] transition-all duration-150 ease-out ${drag?.isOverTrash ? 'size-66 border-transparent bg-pak_RedLight05Color' : 'size-52 border-white/85 bg-black/45'} ${drag ? '' : 'translate-y-3/5 opacity-0'}`}
          >
            <Delete className={drag?.isOverTrash ? 'size-30' : 'size-24'} />
          </div>
        </>
      )}
    </>
  )
})

/** Between them everything would be blurred. */
const wholePixels = (length: number) => Math.round(length * devicePixelRatio) / devicePixelRatio

function fitContain({ width, height }: Size, space: Size): Size {
  const scale = Math.min(space.width / width, space.height / height)
  const fit = (length: number) => Math.max(1, wholePixels(length * scale))
  return { width: fit(width), height: fit(height) }
}

/** What covers the whole photo needs no more pixels for each of the screen's units. */
const density = () => Math.min(devicePixelRatio, 2)
const pixelsOf = ({ width, height }: Size): Size => ({
  width: Math.round(width * density()),
  height: Math.round(height * density()),
})

/**
 * It is cut once for each part that is shown. While a slider moves, the browser colours it beside the main thread; at rest
 * it has the very pixels of the finished photo, and costs nothing while something else moves over it.
 */
const Photo = observer(function Photo({ photo, model, size }: CanvasProps & { photo: ImageBitmap }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  /** The photo in its own colours, and whether the canvas shows it so: it is new, coloured or bare. */
  const cut = useRef<{ pixels: ImageData; state: 'new' | 'colored' | 'bare' }>(undefined)
  const { width, height } = size
  const shown = model.shownRect
  const { filter, filterIntensity } = model.edit
  // Not every browser looks for a change within a filter whose name stays the same.
  const name = `${filter}-${filterIntensity * 100}`
  useLayoutEffect(() => {
    cut.current = { pixels: cutPhoto(openCanvas(pixelsOf({ width, height })), photo, shown), state: 'new' }
  }, [photo, shown, width, height])
  useLayoutEffect(() => {
    const { style } = canvas.current!
    const current = cut.current!
    const { pixels, state } = current
    const show = (next: ImageData) =>
      showStill(canvas.current!, next, context => context.putImageData(next, 0, 0))
    const finish = () => {
      const colored = new ImageData(pixels.width, pixels.height)
      colorPixels(pixels.data, colored.data, filterMatrix(filter, filterIntensity))
      show(colored)
      current.state = 'colored'
      style.filter = ''
    }
    if (state === 'new') return finish()
    if (state === 'colored') show(pixels)
    current.state = 'bare'
    style.filter = `url(#${name})`
    const rest = setTimeout(finish, 200)
    return () => clearTimeout(rest)
  }, [name, filter, filterIntensity, photo, shown, width, height])
  return (
    <>
      <svg className="absolute size-0">
        <filter id={name} colorInterpolationFilters="sRGB" x={0} y={0} width="100%" height="100%">
          <feColorMatrix values={svgMatrix(filterMatrix(filter, filterIntensity))} />
        </filter>
      </svg>
      <canvas ref={canvas} className="absolute inset-0 size-full round-14" />
    </>
  )
})

const StillStrokes = observer(function StillStrokes({ model, size }: CanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const { width, height } = size
  const { strokes, shownRect: shown } = model
  useLayoutEffect(() => {
    if (canvas.current)
      showStill(canvas.current, pixelsOf({ width, height }), context => drawStrokes(context, strokes, shown))
  }, [strokes, shown, width, height])
  return strokes.length > 0 && <canvas ref={canvas} className={strokesLook} />
})

const strokesLook = 'pointer-events-none absolute inset-0 size-full round-14'

/** Finished lines stay in a canvas out of sight: for each move of the finger only the new one is added. */
const Strokes = observer(function Strokes({ model, size }: CanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const finished = useRef<{ context: CanvasRenderingContext2D; strokes: readonly BrushStroke[] }>(undefined)
  /** The unfinished line as it is seen. */
  const drawn = useRef<BrushStroke>(undefined)
  const { width, height } = size
  const shown = model.shownRect
  const { strokes, activeStroke } = model
  useLayoutEffect(() => {
    const pixels = pixelsOf({ width, height })
    Object.assign(canvas.current!, pixels)
    const context = Object.assign(document.createElement('canvas'), pixels).getContext('2d')!
    finished.current = { context, strokes: [] }
  }, [shown, width, height])
  useLayoutEffect(() => {
    const { context, strokes: drawn } = finished.current!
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
    if (activeStroke && before && before.points[0] === activeStroke.points[0])
      return lengthenStroke(context, activeStroke, before.points.length, shown, ground)
    context.clearRect(0, 0, ground.width, ground.height)
    context.drawImage(ground, 0, 0)
    if (activeStroke) drawStrokes(context, [activeStroke], shown)
  }, [activeStroke, strokes, shown, width, height])
  return <canvas ref={canvas} className={strokesLook} />
})

/** Takes every finger, also where a layer lies. */
function DrawingLayer({ model, size }: CanvasProps) {
  const pointer = useRef<number>(undefined)
  const pointsOf = ({ nativeEvent, currentTarget }: PointerEvent) => {
    const { left, top } = currentTarget.getBoundingClientRect()
    const moments = nativeEvent.getCoalescedEvents?.() ?? []
    return (moments.length > 0 ? moments : [nativeEvent]).map(({ clientX, clientY }) => ({
      x: Math.min(Math.max((clientX - left) / size.width, 0), 1),
      y: Math.min(Math.max((clientY - top) / size.height, 0), 1),
    }))
  }
  const end = ({ pointerId }: PointerEvent) => {
    if (pointerId !== pointer.current) return
    pointer.current = undefined
    model.endStroke()
  }
  return (
    <div
      onPointerDown={event => {
        if (!event.isPrimary) return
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

function Guides({ x, y, isShown }: { x: number | undefined; y: number | undefined; isShown: boolean }) {
  const strength = (isHeld: boolean) => (isHeld ? 'opacity-80' : isShown ? 'opacity-18' : 'opacity-0')
  const line = 'pointer-events-none absolute z-1000 bg-pak_YellowLight07Color transition-opacity duration-120'
  return guides.map(guide => (
    <div key={guide}>
      <div
        style={{ left: `${guide * 100}%` }}
        className={`${line} inset-y-0 w-1 -translate-x-1/2 ${strength(guide === x)}`}
      />
      <div
        style={{ top: `${guide * 100}%` }}
        className={`${line} inset-x-0 h-1 -translate-y-1/2 ${strength(guide === y)}`}
      />
    </div>
  ))
}
