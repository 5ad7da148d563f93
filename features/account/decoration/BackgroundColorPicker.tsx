import { useState, type ReactNode } from 'react'
import Dropper from '~icons/material-symbols/colorize-rounded'
import { impact } from '../../../platform/haptics.ts'
import { colorExtensionValue, colorToHexText, type Color } from '../../../ui/colors.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { ColorSwatchRows, palettes } from '../../../ui/pickers/ColorSwatchRows.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { PhotoColorAnalysisCard } from '../../photo/PhotoColorAnalysisCard.tsx'
import { CustomShadeDialog } from './CustomShadeDialog.tsx'

interface BackgroundColorPickerProps {
  /** Nothing is the colour that every page has. */
  color: Color | undefined
  onChanged(color: Color | undefined): void
}

/** Any shade, one of one's photos, or one of the palettes. */
export function BackgroundColorPicker({ color, onChanged }: BackgroundColorPickerProps) {
  const shown = color ?? colorExtensionValue('pak_GrayLight01Color')
  /** Each reset also clears the photos. */
  const [resets, setResets] = useState(0)
  const reset = () => {
    impact('medium')
    setResets(resets + 1)
    onChanged(undefined)
  }
  const compose = async () => {
    const composed = await open(CustomShadeDialog, { initial: shown })
    if (composed) onChanged(composed)
  }
  return (
    <div className="px-16">
      <Header title="current_color">
        {color && (
          <button
            type="button"
            onClick={reset}
            className="-m-10 p-10 font-oswald font-bold uppercase opacity-65 type-12"
          >
            {textOf('reset_button')}
          </button>
        )}
      </Header>
      <button
        type="button"
        onClick={compose}
        className="my-[8px] flex w-full items-center gap-[16px] rounded-[20px] bg-pak_WhiteColor p-12 text-left font-oswald shadow-[0_5px_15px_rgb(0_0_0/0.04)] press"
      >
        <span
          className="size-48 shrink-0 rounded-full border border-pak_BlackDark01Color/12"
          style={{ background: colorToHexText(shown) }}
        />
        <span className="flex-1">
          <span className="block text-[16px] font-bold">{textOf('custom_shade')}</span>
          <span className="mt-[2px] block text-[13px] font-medium">{colorToHexText(shown)}</span>
        </span>
        <span className="mr-4 grid size-40 place-items-center rounded-full bg-[conic-gradient(from_90deg,#f44336,#ff9800,#ffeb3b,#4caf50,#2196f3,#3f51b5,#9c27b0,#f44336)]">
          <span className="grid size-16 place-items-center rounded-full bg-white text-black/87">
            <Dropper className="size-10" />
          </span>
        </span>
      </button>
      <PhotoColorAnalysisCard key={resets} color={color} onChanged={onChanged} />
      {(Object.keys(palettes) as (keyof typeof palettes)[]).map(palette => (
        <div key={palette} className="mb-24">
          <Header title={palettes[palette].title} />
          <ColorSwatchRows palette={palette} color={color} onChanged={onChanged} />
        </div>
      ))}
    </div>
  )
}

const Header = ({ title, children }: { title: TextKey; children?: ReactNode }) => (
  <div className="flex items-center justify-between pt-20 pb-10">
    <h2 className="font-oswald font-bold uppercase type-14">{textOf(title)}</h2>
    {children}
  </div>
)
