import { useState } from 'react'
import { impact } from '../../platform/haptics.ts'
import type { Icon } from '../icon.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { IconTile } from './IconTile.tsx'

interface AppToggleSwitchProps {
  isOn: boolean
  onChanged(isOn: boolean): void
  /** Names it where no text around it does. */
  label?: string
  className?: string
}

export const AppToggleSwitch = ({ isOn, onChanged, label, className = '' }: AppToggleSwitchProps) => (
  <input
    type="checkbox"
    role="switch"
    aria-label={label}
    checked={isOn}
    onChange={event => {
      impact('light')
      onChanged(event.target.checked)
    }}
    className={`h-26 w-45 shrink-0 cursor-pointer appearance-none rounded-full bg-[#757575] p-[2px] transition-colors duration-200 before:block before:aspect-square before:h-full before:rounded-full before:bg-pak_WhiteColor before:shadow-[0_1px_2px_rgb(0_0_0/0.2)] before:transition-[translate] before:duration-200 checked:bg-pak_YellowLight05Color checked:before:translate-x-19 ${className}`}
  />
)

interface SettingsSwitchRowProps extends Pick<AppToggleSwitchProps, 'isOn' | 'onChanged'> {
  title: TextKey | (string & {})
  icon?: Icon
  /** The ground of the icon. */
  iconClassName?: string
  /** It can't be changed now: a try only shakes the switch. */
  isPinned?: boolean
}

/** A row of a settings card that turns something on and off. */
export function SettingsSwitchRow({
  title,
  icon,
  iconClassName,
  isOn,
  onChanged,
  isPinned = false,
}: SettingsSwitchRowProps) {
  const [isShaking, setShaking] = useState(false)
  return (
    <label className="flex cursor-pointer items-center gap-16 px-16 py-11">
      {icon && <IconTile icon={icon} className={iconClassName} />}
      <span className="flex-1 type-17">{textOf(title as TextKey)}</span>
      <span className={isShaking ? 'flex shake' : 'flex'} onAnimationEnd={() => setShaking(false)}>
        <AppToggleSwitch isOn={isOn} onChanged={isPinned ? () => setShaking(true) : onChanged} />
      </span>
    </label>
  )
}
