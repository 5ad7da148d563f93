/*
 * Shows one layer as a canvas with its pixels and, above it, a button that takes fingers, wheel
 * and keys. Both stand where placeOfLayer() puts them. In a drag, followFingers() reports to
 * take(), which shifts the two elements by their styles and gives the model the new layer only at
 * the end; keys and wheel write to the model at once through change(). The changed layer comes
 * back as a prop, and the effect draws its canvas anew.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, type KeyboardEvent, type PointerEvent, type WheelEvent } from 'react'
import Edit from '~icons/material-symbols/edit-rounded'
import { within } from '../../model/numbers.ts'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { gripOf, slack, type Point } from '../../ui/finger.ts'
import { swallowClick } from '../../ui/lists/swallowClick.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { choosePicture } from './choosePicture.ts'
import { arrowSteps } from './CropOverlay.tsx'
import { mapFromCropRect, snapToGuide } from './cropRect.ts'
import { placeOfLayer, scaleOf, showLayer, sizeOfLayer, slantOf } from './drawEdit.ts'
import { CornerButton, LayerFrame } from './LayerFrame.tsx'
import { transformLayer, type PhotoLayer } from './photoEdit.ts'
import type { PhotoEditorModel } from './PhotoEditorModel.ts'

interface LayerViewProps {
  model: PhotoEditorModel
  layer: PhotoLayer
  /** How many layers lie behind it. */
  level: number
  /** Of the part of the photo that is shown. */
  width: number
  height: number
  /** Changes when fonts have come. */
  fonts: number
}

/**
 * One layer. Its picture is drawn as the finished photo will have it, pixel by pixel; while a finger moves it, it is only
 * shifted, and the model hears of it at the end.
 */
export const LayerView = observer(function LayerView({
  model,
  layer,
  level,
  width,
  height,
  fonts,
}: LayerViewProps) {
  const box = useRef<HTMLDivElement>(null)
  const canvas = useRef<HTMLCanvasElement>(null)
  const shown = model.shownRect
  const size = sizeOfLayer(layer)
  const place = placeOfLayer(layer, shown, { width, height })
  const isTyped = model.isTextInputActive && layer.id === model.selectedTextId
  // With the text tool the selected text counts, with any other tool the selected image.
  const isSelected = layer.id === (model.tab === 'text' ? model.selectedTextId : model.selectedImageId)
  const isFalling = layer.id === model.fallingId

  // Drawn before the browser paints, so that the pixels and the frame move together. The effect
  // doesn't read fonts, but has to run again when they change. A layer that is being typed is
  // hidden and needs no drawing until isTyped changes back.
  useLayoutEffect(() => {
    const part = { width, height }
    if (!isTyped) showLayer(canvas.current!, layer, placeOfLayer(layer, shown, part), part)
  }, [layer, isTyped, shown, width, height, fonts])

  const take = (event: PointerEvent<HTMLElement>) => {
    // A second finger is not primary, so it starts no drag of its own; followFingers() takes it
    // in.
    if (!event.isPrimary) return
    const { position, scale, rotation } = layer
    const from = mapFromCropRect(shown, position)
    const at = { x: from.x, y: from.y, scale, rotation }
    // The guides that hold the layer are kept apart from at, where the fingers really are. If the
    // snapped value went into at, small steps could never add up to leave a guide.
    let held: { x?: number | undefined; y?: number | undefined } = {}
    let next: PhotoLayer = layer
    followFingers(event.nativeEvent, {
      begin() {
        model.grabLayer(layer.id)
        // What is out of view may come into it.
        showLayer(canvas.current!, layer, place)
      },
      move(by, point) {
        // Pixels become a share of the shown part: 39 pixels of 390 are 0.1.
        at.x += by.x / width
        at.y += by.y / height
        at.scale *= by.scale
        at.rotation += by.rotation
        const x = snapToGuide(held.x, within(at.x, 0, 1), width)
        const y = snapToGuide(held.y, within(at.y, 0, 1), height)
        const isOverTrash = isOverBin(box.current!, point)
        // Moves come often, so the model is told only when a guide or the bin changes. The bin
        // goes before a guide for the haptics, and leaving either is silent.
        if (x !== held.x || y !== held.y || isOverTrash !== model.drag?.isOverTrash) {
          if (isOverTrash && !model.drag?.isOverTrash) impact('medium')
          else if ((x !== held.x && x !== undefined) || (y !== held.y && y !== undefined)) impact('light')
          held = { x, y }
          model.moveOver({ x, y, isOverTrash })
        }
        // Computed from the layer as it was at the start and the sum of all moves, not from the
        // last result.
        next = transformLayer(layer, shown, { ...at, x: x ?? at.x, y: y ?? at.y })
        shift(placeOfLayer(next, shown, { width, height }))
      },
      end() {
        // The new place is written before the drag ends, so that the layer doesn't jump back.
        // Without any move, next is still the old layer.
        model.replaceLayer(next)
        if (model.dropLayer()) impact('heavy')
      },
    })
  }
  /** Only these two elements change for each move. */
  const shift = (to: DOMMatrix) => {
    const { style } = box.current!
    const scale = `${scaleOf(to)}`
    style.transform = `${to}`
    // The canvas already has its pixels at place, so it gets only the way from there: moved from
    // 100 to 130, it is shifted by 30.
    canvas.current!.style.transform = `${to.multiply(place.inverse())}`
    // More hangs on these.
    if (scale !== style.getPropertyValue('--scale')) style.setProperty('--scale', scale)
    // The shrinking runs towards this point, which must follow the middle of the layer; the one
    // React has set is that of the last render.
    if (model.fallingId) canvas.current!.parentElement!.style.transformOrigin = `${to.e}px ${to.f}px`
  }
  // x and y are shares of the shown part and are added, as is the rotation; scale is a factor. So
  // 0, 0, 1, 0 changes nothing.
  const change = (x: number, y: number, scale: number, rotation: number) => {
    const from = mapFromCropRect(shown, layer.position)
    const to = {
      x: from.x + x,
      y: from.y + y,
      scale: layer.scale * scale,
      rotation: layer.rotation + rotation,
    }
    model.replaceLayer(transformLayer(layer, shown, to))
  }
  /** Arrows move it, with Shift they turn it and change its size. */
  const pressKey = (event: KeyboardEvent<HTMLElement>) => {
    const [x, y] = arrowSteps[event.key] ?? [0, 0]
    const isRemoved = event.key === 'Delete' || event.key === 'Backspace'
    // Other keys are left to the browser, or Tab and Enter would no longer work on the button.
    if (!x && !y && !isRemoved) return
    event.preventDefault()
    if (isRemoved) {
      // The focus moves first, because it would be lost together with the removed button.
      event.currentTarget.closest<HTMLElement>('[data-canvas]')!.focus()
      model.removeLayer(layer.id)
    } else if (event.shiftKey) change(0, 0, 1 - y * 0.05, (x * Math.PI) / 36)
    else change(x * 0.02, y * 0.02, 1, 0)
  }
  // With exp() equal turns cancel out: −100 gives 1.22 and +100 gives 0.82, and the scale never
  // reaches 0.
  const turnWheel = ({ deltaX, deltaY, shiftKey }: WheelEvent) => {
    // Some browsers turn the wheel to the side with Shift.
    if (shiftKey) change(0, 0, 1, (deltaX + deltaY) / 500)
    else change(0, 0, Math.exp(-deltaY / 500), 0)
  }
  const tap = () => {
    if (layer.type === 'text') model.selectTextLayer(layer.id)
    if (layer.type === 'image') model.selectImageLayer(layer.id)
  }
  const edit =
    layer.type === 'text'
      ? () => model.editSelectedText()
      : () => choosePicture(picture => model.replaceLayerImage(picture))
  // Only the canvas is clipped to the photo; the button and the frame are outside that element, so
  // a layer can also be held where it hangs over the edge.
  return (
    <div
      style={{ zIndex: level }}
      className={`pointer-events-none absolute inset-0 ${isTyped ? 'invisible' : ''}`}
    >
      <div
        style={{ transformOrigin: `${place.e}px ${place.f}px` }}
        className={`absolute inset-0 overflow-clip round-14 transition-[scale,opacity] duration-150 ease-out ${isFalling ? 'scale-55 opacity-50' : ''}`}
      >
        <canvas ref={canvas} className="absolute" />
      </div>
      <div ref={box} style={{ transform: `${place}`, '--scale': scaleOf(place) }} className="absolute size-0">
        <div
          style={{
            width: size.width,
            height: size.height,
            transform: `translate(-50%, -50%) ${slantOf(layer)}`,
          }}
          className="absolute"
        >
          <button
            type="button"
            aria-label={layer.type === 'image' ? textOf('photo_one') : layer.text}
            aria-keyshortcuts="ArrowLeft ArrowRight ArrowUp ArrowDown Shift+ArrowLeft Shift+ArrowRight Shift+ArrowUp Shift+ArrowDown Delete"
            onPointerDown={take}
            onClick={tap}
            onKeyDown={pressKey}
            onWheel={turnWheel}
            className="pointer-events-auto absolute inset-0 touch-none"
          />
          {isSelected && !isTyped && !isFalling && <LayerFrame />}
        </div>
      </div>
      {isSelected && !isTyped && !model.drag && (
        <CornerButton
          layer={layer}
          size={size}
          place={place}
          part={{ width, height }}
          side="left"
          icon={Edit}
          label={layer.type === 'text' ? 'edit_short' : 'photo_editor_change_photo'}
          onPress={() => (selectionClick(), void edit())}
        />
      )}
    </div>
  )
})

/** Near it is enough. */
function isOverBin(layer: Element, { x, y }: Point): boolean {
  // The bin grows while a layer is over it, and so does this area: it is harder to leave than to
  // enter.
  const reach = 24
  const { left, top, right, bottom } = layer
    .closest('[data-canvas]')!
    .querySelector('[data-bin]')!
    .getBoundingClientRect()
  return x > left - reach && x < right + reach && y > top - reach && y < bottom + reach
}

interface Followers {
  /** A finger has moved for the first time, or a second one has come. */
  begin(): void
  /** How far since the last time, and where the middle of the fingers is on the screen. */
  move(by: Point & { scale: number; rotation: number }, to: Point): void
  end(): void
}

/** One finger moves, two also pinch and turn. The second may be anywhere on the photo: a sticker is smaller than two. */
function followFingers(start: globalThis.PointerEvent, { begin, move, end }: Followers) {
  const area = (start.target as Element).closest<HTMLElement>('[data-canvas]')!
  const fingers = new Map<number, Point>()
  let hasBegun = false
  const add = (event: globalThis.PointerEvent) => {
    // A third finger is not taken in, and follow() ignores its moves.
    if (fingers.size === 2) return
    const target = event.target as Element
    // Captured, the finger still reports to its target, and so to the area, when it leaves the
    // photo.
    target.setPointerCapture(event.pointerId)
    fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
  }
  const follow = ({ pointerId, clientX: x, clientY: y }: globalThis.PointerEvent) => {
    const last = fingers.get(pointerId)
    if (!last) return
    if (!hasBegun) {
      if (fingers.size === 1 && Math.hypot(x - last.x, y - last.y) < slack) return
      hasBegun = true
      // The way up to here is dropped, so that the layer doesn't jump by the slack.
      fingers.set(pointerId, { x, y })
      return begin()
    }
    // Both grips are taken from the same fingers at each move, so one that comes or goes causes no
    // jump. From 100 to 110 apart, scale is 1.1.
    const before = gripOf(fingers.values())
    fingers.set(pointerId, { x, y })
    const after = gripOf(fingers.values())
    const scale = after.spread / before.spread
    move({ x: after.x - before.x, y: after.y - before.y, scale, rotation: after.angle - before.angle }, after)
  }
  const leave = ({ pointerId }: globalThis.PointerEvent) => {
    fingers.delete(pointerId)
    // With one finger left the drag goes on. The last one removes all four listeners, and after a
    // real drag its click is swallowed, or it would count as a tap.
    if (fingers.size > 0) return
    ended.abort()
    if (!hasBegun) return
    swallowClick()
    end()
  }
  const ended = new AbortController()
  const { signal } = ended
  // React calls its handler at the root, when this event has already passed the area, so it is
  // added by hand.
  add(start)
  area.addEventListener('pointerdown', add, { signal })
  area.addEventListener('pointermove', follow, { signal })
  area.addEventListener('pointerup', leave, { signal })
  area.addEventListener('pointercancel', leave, { signal })
}
