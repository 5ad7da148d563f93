/*
 * Offers the tools for texts on a photo: a row of segments picks the tool, and the panel below it
 * edits the selected text. The tools hold no copy of the text; they report partial changes, the
 * model takes them, and the observing panel renders again with the new layer. Only the colour row
 * has state of its own, for the slider's hue. Without a selected text just the segments are shown.
 */
import { observer } from 'mobx-react-lite'
import { useState, type ReactNode } from 'react'
import AlignCenter from '~icons/material-symbols/format-align-center-rounded'
import AlignLeft from '~icons/material-symbols/format-align-left-rounded'
import AlignRight from '~icons/material-symbols/format-align-right-rounded'
import Bold from '~icons/material-symbols/format-bold-rounded'
import Italic from '~icons/material-symbols/format-italic-rounded'
import Underline from '~icons/material-symbols/format-underlined-rounded'
import AddText from '~icons/material-symbols/text-increase-rounded'
import { selectionClick } from '../../platform/haptics.ts'
import { colorToHexText, fromHsv } from '../../ui/colors.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { ColorSwatches, ToolSegmentSelector } from './controls.tsx'
import type { FontFamilyType, TextLayer, TextStyle } from './photoEdit.ts'
import { photoTextTools, type PhotoEditorModel } from './PhotoEditorModel.ts'
import { familyOf, fontOptions, shownText } from './textLayout.ts'

interface ToolProps {
  layer: TextLayer
  onChanged(changes: Partial<TextStyle>): void
}

/** Writes on the photo, and gives the chosen text its font, its colour and its style. */
export const TextToolPanel = observer(function TextToolPanel({ model }: { model: PhotoEditorModel }) {
  const { selectedText: layer, textTool } = model
  // The table needs an entry for each tool the model can select. Its result is a component, and
  // the capital letter lets JSX use it as one.
  const Tool = { write: TextWriteHint, font: FontList, color: TextColorRow, style: TextStyleButtons }[
    textTool
  ]
  // The key gives each text a fresh tool, so that a hue chosen for one isn't shown for the next.
  // The writing segment has a share of 2 and takes twice the width of a segment with the default
  // share.
  return (
    <div className="flex h-full flex-col justify-between">
      <ToolSegmentSelector
        segments={photoTextTools.map(tool => ({
          value: tool,
          label: textOf(`photo_editor_text_tab_${tool}`),
          ...(tool === 'write' && { icon: AddText, share: 2 }),
        }))}
        selected={textTool}
        onChanged={tool => model.selectTextTool(tool)}
      />
      {layer && (
        <Tool key={layer.id} layer={layer} onChanged={changes => model.changeSelectedText(changes)} />
      )}
    </div>
  )
})

const TextWriteHint = () => (
  <p className="my-auto px-24 text-center font-medium text-white/70 type-14">
    {textOf('photo_editor_text_write_hint')}
  </p>
)

/**
 * Each button is written in the font it stands for, at its regular weight. A tap reports the
 * family alone, so the other style settings are not part of the change.
 */
const FontList = ({ layer, onChanged }: ToolProps) => (
  <div className="flex shrink-0 [scrollbar-width:none] gap-8 overflow-x-auto px-16">
    {(Object.keys(fontOptions) as FontFamilyType[]).map(fontFamily => {
      const option = fontOptions[fontFamily]
      return (
        <button
          key={fontFamily}
          type="button"
          aria-pressed={fontFamily === layer.fontFamily}
          onClick={() => (selectionClick(), onChanged({ fontFamily }))}
          style={{ fontFamily: familyOf(option), fontWeight: option.regular }}
          className="h-52 min-w-72 shrink-0 border-[1.5px] border-white/12 bg-white/10 px-10 -outline-offset-2 transition-colors duration-150 round-12 type-15 aria-pressed:border-pak_YellowLight07Color aria-pressed:bg-pak_YellowLight07Color aria-pressed:text-black"
        >
          {option.label}
        </button>
      )
    })}
  </div>
)

const hueColor = (hue: number) => colorToHexText(fromHsv({ hue, saturation: 0.9, value: 1 }))
/**
 * Seven stops at equal distances, so a stop's position is its hue divided by 360: 120 lies at a
 * third of the track. Both ends are the same red.
 */
const hues = [0, 60, 120, 180, 240, 300, 360].map(hueColor)

function TextColorRow({ layer, onChanged }: ToolProps) {
  /** Only when the colour was chosen there. */
  const [hue, setHue] = useState<number>()
  // The visible knob is a span, as the real range input above it is transparent. Its way is the
  // track less its own width, so at 360 it ends flush with the right edge and at 180 it stands in
  // the middle. While a hue is set, no swatch is marked, even if the colours should agree.
  return (
    <div>
      <div
        style={{ background: `linear-gradient(to right, ${hues.join()})` }}
        className="relative mx-16 h-28 rounded-full border-[1.5px] border-white/80 outline-link has-focus-visible:outline-2"
      >
        {hue !== undefined && (
          <span
            style={{ left: `calc((100% - var(--spacing) * 28) * ${hue / 360})`, background: layer.color }}
            className="absolute top-1/2 size-28 -translate-y-1/2 rounded-full border-3 border-white"
          />
        )}
        <input
          type="range"
          max={360}
          value={hue ?? 0}
          aria-label={textOf('photo_editor_text_tab_color')}
          onChange={({ target: { valueAsNumber: next } }) => {
            // The hue is kept beside the colour, since the layer stores just the finished colour
            // text and the slider needs the number for its position.
            setHue(next)
            onChanged({ color: hueColor(next) })
          }}
          className="absolute inset-0 size-full cursor-pointer touch-none opacity-0"
        />
      </div>
      <ColorSwatches
        color={hue === undefined ? layer.color : undefined}
        onChanged={color => {
          // Takes the knob away and lets the swatch be marked instead.
          setHue(undefined)
          onChanged({ color })
        }}
      />
    </div>
  )
}

const alignIcons = { center: AlignCenter, left: AlignLeft, right: AlignRight }
/**
 * Each tap goes one step on, and the third comes back to the start: center, left, right, center.
 */
const nextAlign = { center: 'left', left: 'right', right: 'center' } as const
const nextBackground = { none: 'solid', solid: 'translucent', translucent: 'none' } as const
/**
 * A plate other than none switches its button on, which makes the button white, so those two
 * samples are black. The sample for none is white on the dark button.
 */
const sampleLooks = {
  none: 'border-white text-white',
  solid: 'border-black bg-black/12 text-black',
  translucent: 'border-black bg-white/35 text-black',
}

function TextStyleButtons({
  layer,
  onChanged,
}: {
  layer: TextLayer
  /**
   * Wider than in the other tools, because the button for capitals changes the text as well as its
   * style.
   */
  onChanged(changes: Partial<TextLayer>): void
}) {
  const { bold, italic, underline, uppercase, align, background, fontFamily } = layer
  // A font without a bold weight disables the button and shows it as off, but the layer's own
  // setting isn't touched. It counts again when a font with a bold weight is chosen.
  const hasBold = fontOptions[fontFamily].bold !== undefined
  const Align = alignIcons[align]
  return (
    <div className="grid grid-cols-6 gap-8 px-16">
      <StyleButton
        label="label_bold"
        isOn={bold && hasBold}
        isEnabled={hasBold}
        onPress={() => onChanged({ bold: !bold })}
      >
        <Bold className="size-24" />
      </StyleButton>
      <StyleButton label="label_italic" isOn={italic} onPress={() => onChanged({ italic: !italic })}>
        <Italic className="size-24" />
      </StyleButton>
      <StyleButton
        label="label_underline"
        isOn={underline}
        onPress={() => onChanged({ underline: !underline })}
      >
        <Underline className="size-24" />
      </StyleButton>
      <StyleButton
        label="label_capitals"
        isOn={uppercase}
        // Switched off, what is written stays in capitals.
        onPress={() => onChanged({ uppercase: !uppercase, text: shownText(layer) })}
      >
        <span className="font-extrabold type-18">AA</span>
      </StyleButton>
      <StyleButton label="label_align" onPress={() => onChanged({ align: nextAlign[align] })}>
        <Align className="size-24" />
      </StyleButton>
      <StyleButton
        label="label_plate"
        isOn={background !== 'none'}
        onPress={() => onChanged({ background: nextBackground[background] })}
      >
        <span
          className={`grid size-22 place-items-center border font-extrabold round-5 type-14 ${sampleLooks[background]}`}
        >
          A
        </span>
      </StyleButton>
    </div>
  )
}

/**
 * Gives the same haptic click before every action. A disabled button gets no click event, so
 * neither of the two happens then.
 */
const StyleButton = ({
  label,
  isOn,
  isEnabled = true,
  onPress,
  children,
}: {
  /**
   * Serves as the accessible name, since the content is an icon or sample letters.
   */
  label: TextKey
  /** Missing where every tap brings the next of several. */
  isOn?: boolean
  isEnabled?: boolean
  onPress(): void
  children: ReactNode
}) => (
  <button
    type="button"
    aria-label={textOf(label)}
    aria-pressed={isOn}
    disabled={!isEnabled}
    onClick={() => (selectionClick(), onPress())}
    className="grid h-52 place-items-center bg-white/10 transition-colors duration-150 round-12 disabled:opacity-35 aria-pressed:bg-white aria-pressed:text-black"
  >
    {children}
  </button>
)
