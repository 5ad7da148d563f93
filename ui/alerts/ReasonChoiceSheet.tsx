import { useRef, useState } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { TextArea, type TextAreaHandle } from '../fields/AppTextField.tsx'
import { overlay, type Screen } from '../navigation/navigation.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { Sheet } from './Sheet.tsx'

export interface Reason {
  label: TextKey
  /** Shown under the reason while it is chosen. */
  help?: TextKey
  /** Offers the sheet's action under the help. */
  hasAction?: boolean
  /** Asks for a text, in these words. */
  hint?: TextKey
  needsText?: boolean
}

interface ReasonChoiceSheetProps {
  title: TextKey
  text: TextKey
  reasons: Reason[]
  /** Marks what is chosen in red. */
  danger?: boolean
  action?: { label: TextKey; run(): void }
  confirmLabel: TextKey
  /** What happens before the sheet closes. After false it stays, with reason and text. */
  confirm?(reason: TextKey, text: string): unknown
  /** Goes on without a reason. */
  skipLabel: TextKey
}

/** One reason of several, with a text. Without a reason the question was skipped. */
export const ReasonChoiceSheet = overlay(function ReasonChoiceSheet({
  title,
  text: explanation,
  reasons,
  danger = false,
  action,
  confirmLabel,
  confirm,
  skipLabel,
  close,
}: ReasonChoiceSheetProps & Screen<{ reason?: TextKey; text: string }>) {
  const [chosen, setChosen] = useState<Reason>()
  const [text, setText] = useState('')
  const [isShaking, setShaking] = useState(false)
  const field = useRef<TextAreaHandle>(null)
  const typed = text.trim()

  const send = async () => {
    impact('medium')
    const reason = chosen!.label
    if ((await confirm?.(reason, typed)) !== false) close({ reason, text: typed })
  }
  const showWhatIsMissing = () => {
    if (!chosen) return selectionClick()
    impact('light')
    setShaking(true)
    field.current!.focus()
  }
  return (
    <Sheet
      label={textOf(title)}
      footer={
        <div className="flex flex-col gap-4 px-16">
          <PressableButton
            isEnabled={Boolean(chosen && (typed || !chosen.needsText))}
            onPress={send}
            onDisabledPress={showWhatIsMissing}
            className="min-h-56"
          >
            {textOf(confirmLabel)}
          </PressableButton>
          <button
            type="button"
            onClick={() => close({ text: '' })}
            className="min-h-44 font-bold text-pak_BlackDark01Color/65 press type-15"
          >
            {textOf(skipLabel)}
          </button>
        </div>
      }
    >
      <div
        className={`px-16 pb-4 ${danger ? '[--mark:var(--color-pak_RedLight05Color)]' : '[--mark:var(--color-accent)]'}`}
      >
        <h2 className="pt-8 text-center leading-tight font-extrabold text-balance type-22">
          {textOf(title)}
        </h2>
        <p className="mt-8 px-12 text-center leading-[1.35] font-medium text-pak_BlackDark01Color/65 type-14">
          {textOf(explanation)}
        </p>
        <div
          role="radiogroup"
          aria-label={textOf(title)}
          className="mt-20 divide-y-[0.5px] divide-pak_BlackDark01Color/8 overflow-hidden card round-20"
        >
          {reasons.map(reason => (
            <div key={reason.label} className="transition-colors duration-180 has-checked:bg-(--mark)/5">
              <label className="flex cursor-pointer items-center gap-12 px-16 py-14 type-15">
                <span className="flex-1 leading-[1.3] font-semibold">{textOf(reason.label)}</span>
                <input
                  type="radio"
                  name="reason"
                  checked={reason === chosen}
                  onChange={() => (selectionClick(), setChosen(reason))}
                  className="peer absolute opacity-0"
                />
                <span className="grid size-24 shrink-0 place-items-center rounded-full border-[1.5px] border-pak_BlackDark01Color/20 text-white transition-colors duration-180 peer-checked:border-(--mark) peer-checked:bg-(--mark) peer-focus-visible:outline-2 peer-focus-visible:outline-offset-2 peer-focus-visible:outline-link *:scale-0 peer-checked:*:scale-100">
                  <Check
                    className={`size-16 transition-[scale] duration-180 ease-back ${danger ? '' : 'text-on-accent'}`}
                  />
                </span>
              </label>
              {reason === chosen && reason.help && (
                <div className="px-16 pb-14 transition-opacity duration-220 starting:opacity-0">
                  <p className="leading-[1.4] font-medium text-pak_BlackDark01Color/65 type-13">
                    {textOf(reason.help)}
                  </p>
                  {reason.hasAction && action && (
                    <button
                      type="button"
                      onClick={() => (impact('medium'), action.run())}
                      className="mt-12 min-h-44 w-full rounded-full bg-accent font-bold text-on-accent press type-14"
                    >
                      {textOf(action.label)}
                    </button>
                  )}
                </div>
              )}
            </div>
          ))}
        </div>
        {chosen?.hint && (
          <div
            onAnimationEnd={() => setShaking(false)}
            className={`mt-12 border-[1.2px] border-transparent transition-[opacity,border-color] duration-220 card round-20 focus-within:border-(--mark)/60 starting:opacity-0 ${isShaking ? 'shake' : ''}`}
          >
            <TextArea
              ref={field}
              value={text}
              onChanged={setText}
              hint={chosen.hint}
              className="max-h-110 min-h-72 p-16 leading-[1.35] font-medium type-15"
            />
          </div>
        )}
      </div>
    </Sheet>
  )
})
