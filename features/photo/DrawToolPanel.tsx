/*
 * Lets the user pick a brush, its size and its colour, and take back strokes. It keeps no state of
 * its own: values are read from the model and each control calls one of its methods, so the panel
 * follows the model as an observer.
 */
import { observer } from 'mobx-react-lite'
import Undo from '~icons/material-symbols/undo-rounded'
import { impact } from '../../platform/haptics.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { ColorSwatches, EditorValueSlider, ToolSegmentSelector } from './controls.tsx'
import { brushTypes } from './photoEdit.ts'
import type { PhotoEditorModel } from './PhotoEditorModel.ts'

/** The brush, its size and its colour. */
export const DrawToolPanel = observer(function DrawToolPanel({ model }: { model: PhotoEditorModel }) {
  const { brushType, brushColor, brushSize } = model
  // With the eraser no swatch is marked and the colours fade, but they aren't disabled: a pick
  // still reaches the model.
  const isEraser = brushType === 'eraser'
  // Labels are looked up by the brush's name, so a new brush type needs a text under
  // photo_editor_brush_ and its name. The dot before the slider previews the size: 4 wide at 0, 13
  // at 0.5 and 22 at 1, which fills its box. Undo is disabled while there are no strokes.
  return (
    <div className="flex h-full flex-col justify-between">
      <ToolSegmentSelector
        segments={brushTypes.map(brush => ({ value: brush, label: textOf(`photo_editor_brush_${brush}`) }))}
        selected={brushType}
        onChanged={brush => model.setBrushType(brush)}
        trailing={
          <button
            type="button"
            aria-label={textOf('label_undo')}
            disabled={model.strokes.length === 0}
            onClick={() => (impact('light'), model.undoStroke())}
            className="grid size-44 place-items-center transition-opacity duration-150 disabled:opacity-30"
          >
            <Undo className="size-22" />
          </button>
        }
      />
      <EditorValueSlider
        label={textOf('label_brush_size')}
        value={brushSize}
        onChanged={size => model.setBrushSize(size)}
        leading={
          <span className="grid size-22 place-items-center">
            <span
              style={{
                width: `calc(var(--spacing) * ${brushSize * 18 + 4})`,
                background: isEraser ? 'transparent' : brushColor,
              }}
              className="aspect-square rounded-full border-[1.5px] border-white"
            />
          </span>
        }
      />
      <div className={`transition-opacity duration-150 ${isEraser ? 'opacity-35' : ''}`}>
        <ColorSwatches
          color={isEraser ? undefined : brushColor}
          onChanged={color => model.setBrushColor(color)}
        />
      </div>
    </div>
  )
})
