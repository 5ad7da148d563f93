/*
 * Draws a button of an icon and an optional count, which gives a haptic tick before it does its
 * work.
 */
import { selectionClick } from '../../platform/haptics.ts'
import type { Icon } from '../../ui/icon.ts'
import { formatCompactCount } from '../../ui/texts/numbers.ts'

interface ActionButtonProps {
  icon: Icon
  label: string
  /**
   * Only `undefined` hides it; 0 is still shown.
   */
  count?: number
  isPressed?: boolean
  /**
   * Without one the button is disabled, and it must be said outright, as the key can't be left
   * out.
   */
  onPress: (() => unknown) | undefined
}

/** A sign under a card, with its count. */
export const ActionButton = ({ icon: Icon, label, count, isPressed, onPress }: ActionButtonProps) => (
  <button
    type="button"
    aria-label={label}
    aria-pressed={isPressed}
    disabled={!onPress}
    onClick={() => {
      selectionClick()
      void onPress?.()
    }}
    className="flex h-44 min-w-44 items-center gap-5 px-8 font-medium text-pak_BlackDark01Color/65 press type-13"
  >
    <Icon className={`size-22 ${isPressed ? 'text-pak_YellowLight05Color' : ''}`} />
    {count !== undefined && formatCompactCount(count)}
  </button>
)
