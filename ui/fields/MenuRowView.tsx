import Arrow from '~icons/material-symbols/chevron-right-rounded'
import { impact } from '../../platform/haptics.ts'
import type { Icon } from '../icon.ts'
import { textOf, type TextKey } from '../texts/texts.ts'
import { IconTile } from './IconTile.tsx'

interface MenuRowViewProps {
  title: TextKey | (string & {})
  /** A second, fainter line. */
  subtitle?: TextKey | (string & {})
  icon: Icon
  /** The ground of the icon. */
  iconClassName: string
  /** It leads to another page. */
  hasArrow?: boolean
  onPress(): void
}

/** A row of a menu card. Like all such rows it takes ground and colour of the card. */
export function MenuRowView({
  title,
  subtitle,
  icon,
  iconClassName,
  hasArrow = false,
  onPress,
}: MenuRowViewProps) {
  return (
    <button
      type="button"
      onClick={() => {
        impact('light')
        onPress()
      }}
      className="flex w-full items-center gap-16 px-16 py-11 text-left -outline-offset-2 press"
    >
      <IconTile icon={icon} className={iconClassName} />
      <span className="flex-1 type-17">
        {textOf(title as TextKey)}
        {subtitle && <span className="block opacity-65 type-13">{textOf(subtitle as TextKey)}</span>}
      </span>
      {hasArrow && <Arrow className="-mr-4 size-24 shrink-0 opacity-50" />}
    </button>
  )
}
