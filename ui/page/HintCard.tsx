import { observer } from 'mobx-react-lite'
import Close from '~icons/material-symbols/close-rounded'
import Bulb from '~icons/material-symbols/lightbulb-outline-rounded'
import { textOf } from '../texts/texts.ts'
import { closeHint, hints, shouldShowHint, type HintType } from './hints.ts'

/** A one-time hint: it shows itself until a tap closes it for good. `className` gives it its margins. */
export const HintCard = observer(function HintCard({
  type,
  className = '',
}: {
  type: HintType
  className?: string
}) {
  if (!shouldShowHint(type)) return null
  return (
    <section className={`relative flex items-start gap-12 card p-15 ${className}`}>
      <span className="rounded-full bg-pak_YellowLight06Color/20 p-8 text-pak_YellowLight06Color">
        <Bulb className="size-20" />
      </span>
      <div className="flex-1 pr-30">
        <h2 className="font-bold type-16">{textOf('hint_title')}</h2>
        <p className="mt-4 opacity-65 type-13">{textOf(hints[type].text)}</p>
      </div>
      <button
        type="button"
        aria-label={textOf('alert_button_close')}
        onClick={() => void closeHint(type)}
        className="absolute inset-0 flex items-start justify-end p-15 text-pak_BlackDark01Color/50 round-15"
      >
        <Close className="size-18" />
      </button>
    </section>
  )
})
