import { impact } from '../../platform/haptics.ts'
import { BusyLabel } from '../buttons/BusyLabel.tsx'
import type { Icon } from '../icon.ts'
import { overlay, type Screen } from '../navigation/navigation.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { useAction } from '../useAction.ts'
import { Sheet } from './Sheet.tsx'

interface MessageSheetProps {
  icon?: Icon
  /** Class of the icon's colour. */
  iconColor?: string
  title: TextKey
  text: TextKey
  buttons: MessageButton[]
}

interface MessageButton {
  label: TextKey
  look?: keyof typeof looks
  /** What it does before the sheet closes. After false the sheet stays, so that it can be tried again. */
  run?(): unknown
}

const looks = {
  filled: 'bg-accent text-on-accent',
  yellow: 'bg-pak_YellowLight05Color text-pak_BlackDarkStatic01Color',
  outlined: 'border border-pak_BlackDark01Color/18',
  danger: 'border border-danger/30 text-danger',
  plain: 'text-pak_BlackDark01Color/65',
}

/** A few words and what can be done about them. Gives the index of the pressed button. */
export const MessageSheet = overlay(function MessageSheet({
  icon: Icon,
  iconColor = '',
  title,
  text,
  buttons,
  close,
}: MessageSheetProps & Screen<number>) {
  return (
    <Sheet label={textOf(title)}>
      <div className="flex flex-col items-center px-24 pt-8 text-center">
        {Icon && (
          <span
            className={`mb-20 grid size-76 place-items-center rounded-full bg-current/10 text-[40px] ${iconColor}`}
          >
            <Icon />
          </span>
        )}
        <h2 className="leading-tight font-extrabold text-balance type-22">{textOf(title)}</h2>
        <p className="mt-12 leading-[1.4] font-medium text-balance text-pak_BlackDark01Color/65 type-15">
          {textOf(text)}
        </p>
        <div className="mt-28 flex w-full flex-col gap-10">
          {buttons.map((button, index) => (
            <MessageSheetButton key={button.label} {...button} onDone={() => close(index)} />
          ))}
        </div>
      </div>
    </Sheet>
  )
})

function MessageSheetButton({ label, look = 'filled', run, onDone }: MessageButton & { onDone(): void }) {
  const [press, isBusy] = useAction(async () => {
    impact('medium')
    if ((await run?.()) !== false) onDone()
  })
  return (
    <button
      type="button"
      aria-busy={isBusy}
      onClick={() => void press()}
      className={`grid min-h-54 place-items-center rounded-full px-20 py-8 font-bold press type-16 ${looks[look]}`}
    >
      <BusyLabel isBusy={isBusy}>{textOf(label)}</BusyLabel>
    </button>
  )
}
