import type { Icon } from '../icon.ts'

interface RoundIconButtonProps {
  icon: Icon
  label: string
  onPress(): unknown
}

/** A round button that floats over content. */
export const RoundIconButton = ({ icon: Sign, label, onPress }: RoundIconButtonProps) => (
  <button
    type="button"
    aria-label={label}
    onClick={() => onPress()}
    className="grid size-44 shrink-0 place-items-center rounded-full text-pak_BlackDark01Color glass dark:text-white"
  >
    <Sign className="size-22" />
  </button>
)
