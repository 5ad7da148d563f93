import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useReducer, useRef, useState, ViewTransition } from 'react'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import { openCanvas, pixelsOf, showStill } from './canvas.ts'
import { CropOverlay } from './CropOverlay.tsx'
import { guides } from './cropRect.ts'
import { cutPhoto } from './drawEdit.ts'
import { colorPixels, filterMatrix, svgMatrix } from './filters.ts'
import { LayerView } from './LayerView.tsx'
import type { PhotoEditorModel } from './PhotoEditorModel.ts'
import { DrawingLayer, StillStrokes, Strokes, type CanvasProps } from './StrokeCanvases.tsx'
import { TextInputOverlay } from './TextInputOverlay.tsx'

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
