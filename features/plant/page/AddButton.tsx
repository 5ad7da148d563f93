/*
 * Draws a wide button with an icon and a label that is cut off when too long.
 */
import type { Icon } from '../../../ui/icon.ts'

interface AddButtonProps {
  icon: Icon
  label: string
  /**
   * The result is ignored, so an async handler fits as well as a plain one.
   */
  onPress(): unknown
}

/** Stands where the owner could say more about his plant. */
export const AddButton = ({ icon: Icon, label, onPress }: AddButtonProps) => (
  <button
    type="button"
    onClick={() => void onPress()}
    className="flex w-full items-center justify-center gap-8 border border-pak_YellowLight07Color/40 bg-pak_WhiteColor p-12 font-bold round-12 press type-15"
  >
    <Icon className="size-20 shrink-0 text-pak_YellowLight07Color" />
    <span className="truncate">{label}</span>
  </button>
)
