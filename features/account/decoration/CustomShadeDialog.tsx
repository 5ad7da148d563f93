import { useState, type KeyboardEvent, type PointerEvent } from 'react'
import { within } from '../../../model/numbers.ts'
import { impact, selectionClick } from '../../../platform/haptics.ts'
import { Dialog } from '../../../ui/alerts/Dialog.tsx'
import { DismissButton } from '../../../ui/alerts/Sheet.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { colorToHexText, fromHsv, toHsv, type Color } from '../../../ui/colors.ts'
import { overlay, type Screen } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'

const thumb =
  'pointer-events-none absolute size-28 -translate-1/2 rounded-full border-4 border-white shadow-[0_3px_8px_rgb(0_0_0/0.3)] transition-[scale] duration-150 ease-back group-active:scale-130'

/** Any colour, by its hue and its shade. Gives it when it is applied. */
export const CustomShadeDialog = overlay(function CustomShadeDialog({
  initial,
  close,
}: { initial: Color } & Screen<Color>) {
  // Kept apart from the colour, which has no hue when it is grey.
  const [hsv, setHsv] = useState(() => toHsv(initial))
  const { hue, saturation, value } = hsv
  const color = fromHsv(hsv)
  const pureHue = colorToHexText(fromHsv({ hue, saturation: 1, value: 1 }))

  const setHue = (next: number) => {
    if (Math.floor(next / 10) !== Math.floor(hue / 10)) selectionClick()
    setHsv({ ...hsv, hue: next })
  }
  const setShade = (right: number, up: number) =>
    setHsv({ hue, saturation: within(right, 0, 1), value: within(up, 0, 1) })

  const touchShade = (event: PointerEvent<HTMLElement>) => {
    if (event.type === 'pointerdown') {
      event.currentTarget.setPointerCapture(event.pointerId)
      impact('light')
    } else if (!event.currentTarget.hasPointerCapture(event.pointerId)) return
    const box = event.currentTarget.getBoundingClientRect()
    setShade((event.clientX - box.left) / box.width, 1 - (event.clientY - box.top) / box.height)
  }
  const moveShade = (event: KeyboardEvent) => {
    const step = steps[event.key]
    if (!step) return
    event.preventDefault()
    setShade(saturation + step[0], value + step[1])
  }
  return (
    <Dialog
      label={textOf('custom_shade')}
      ground="duration-200"
      className="w-[calc(100%-var(--spacing)*20)] max-w-400 items-center overflow-y-auto bg-pak_WhiteColor p-20 shadow-[0_20px_40px_rgb(0_0_0/0.08)] round-32"
    >
      <div className="flex items-center gap-12 rounded-full bg-pak_GrayLight01Color px-16 py-8">
        <span className="size-24 rounded-full" style={{ background: colorToHexText(color) }} />
        <output className="font-oswald font-bold tracking-[1.5px] type-16">{colorToHexText(color)}</output>
      </div>

      <div
        role="slider"
        tabIndex={0}
        aria-label={textOf('custom_shade')}
        aria-valuenow={Math.round(value * 100)}
        aria-valuetext={colorToHexText(color)}
        onPointerDown={touchShade}
        onPointerMove={touchShade}
        onKeyDown={moveShade}
        className="group relative mt-[24px] aspect-4/3 min-h-120 w-full cursor-pointer touch-none round-20"
        style={{
          background: `linear-gradient(transparent, black), linear-gradient(to right, white, transparent), ${pureHue}`,
        }}
      >
        <span
          className={thumb}
          style={{
            left: `${saturation * 100}%`,
            top: `${(1 - value) * 100}%`,
            background: colorToHexText(color),
          }}
        />
      </div>

      <div className="group relative mt-[24px] h-28 w-full shrink-0 bg-[linear-gradient(to_right,red,yellow,lime,cyan,blue,magenta,red)] round-14 has-focus-visible:outline-2 has-focus-visible:outline-offset-2 has-focus-visible:outline-link">
        <input
          type="range"
          min={0}
          max={360}
          value={hue}
          aria-label={textOf('photo_editor_text_tab_color')}
          onChange={event => setHue(Number(event.target.value))}
          className="absolute inset-0 size-full cursor-pointer touch-none opacity-0"
        />
        <span className={`${thumb} top-1/2`} style={{ left: `${hue / 3.6}%`, background: pureHue }} />
      </div>

      <PressableButton onPress={() => close(color)} className="mt-[32px] w-full">
        {textOf('accent_button_apply')}
      </PressableButton>
      <DismissButton />
    </Dialog>
  )
})

/** To the right and up. */
const steps: Record<string, [number, number] | undefined> = {
  ArrowLeft: [-0.02, 0],
  ArrowRight: [0.02, 0],
  ArrowUp: [0, 0.02],
  ArrowDown: [0, -0.02],
}
