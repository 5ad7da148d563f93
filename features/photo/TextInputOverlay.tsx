/*
 * Lets the selected text be edited in place on the photo. Each change goes to the model, and the
 * observing component then measures the text again and moves and sizes field, frame and button
 * with it. The field is clipped to the photo's area, while the frame and the apply button are
 * drawn outside that clip.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, type ReactNode } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import { impact } from '../../platform/haptics.ts'
import type { Size } from '../../ui/pictures/makeZoomable.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { placeOfLayer, scaleOf, slantOf } from './drawEdit.ts'
import { CornerButton, LayerFrame } from './LayerFrame.tsx'
import type { PhotoEditorModel } from './PhotoEditorModel.ts'
import { corner, padding, sizeOfText, textBackgroundColorOf, textStyleOf } from './textLayout.ts'

/** Letters and their glow may reach beyond the box, and a field cuts off what does. */
const margin = 20

/** The field in which a text is typed, right where it will stand and as it will look. */
export const TextInputOverlay = observer(function TextInputOverlay({
  model,
  size,
}: {
  model: PhotoEditorModel
  size: Size
  /** Changes when fonts have come: then it is measured anew. */
  fonts: number
}) {
  const field = useRef<HTMLTextAreaElement>(null)
  // At once, or a phone would not open its keyboard.
  useEffect(() => field.current!.focus({ preventScroll: true }), [])
  // May only be rendered while a text is selected.
  const layer = model.selectedText!
  const hint = textOf('photo_editor_text_hint')
  // An empty text is measured by its hint, or the box would be too small to show it.
  const { width, height } = sizeOfText(layer.text === '' ? { ...layer, text: hint } : layer)
  const place = placeOfLayer(layer, model.shownRect, size)
  const style = textStyleOf(layer)
  // The outer element has no size and carries the place; the inner one is centred on that point
  // and slanted. Field and frame both go through here, so they stay aligned.
  const around = (content: ReactNode, background?: string) => (
    <div style={{ transform: `${place}`, '--scale': scaleOf(place) }} className="absolute size-0">
      <div
        style={{
          width,
          height,
          background,
          borderRadius: corner,
          transform: `translate(-50%, -50%) ${slantOf(layer)}`,
        }}
        className="absolute"
      >
        {content}
      </div>
    </div>
  )
  // The field is larger than its box by the margin on each side, and its padding grows by as much,
  // so the letters don't shift: a box 100 wide gets a field 140 wide that starts at -20. The
  // background belongs to the box and doesn't grow. Only the field and what takes touches for
  // itself react, as the root lets them through.
  return (
    <div className="pointer-events-none absolute inset-0 z-1000">
      <div className="absolute inset-0 overflow-clip round-14">
        {around(
          <textarea
            ref={field}
            value={layer.text}
            maxLength={400}
            placeholder={hint}
            aria-label={hint}
            autoCapitalize="sentences"
            spellCheck={false}
            onChange={event => model.changeSelectedText({ text: event.target.value })}
            style={{
              ...style,
              caretColor: style.color,
              inset: -margin,
              width: width + 2 * margin,
              height: height + 2 * margin,
              padding: `${padding.y + margin}px ${padding.x + margin}px`,
            }}
            className="pointer-events-auto absolute resize-none overflow-hidden outline-none select-text placeholder:text-current placeholder:opacity-50"
          />,
          textBackgroundColorOf(layer),
        )}
      </div>
      {around(<LayerFrame />)}
      <CornerButton
        layer={layer}
        size={{ width, height }}
        place={place}
        part={size}
        side="right"
        icon={Check}
        label="accent_button_apply"
        onPress={() => (impact('light'), model.finishTextInput())}
      />
    </div>
  )
})
