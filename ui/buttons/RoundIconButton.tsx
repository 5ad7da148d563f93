import type { Icon } from '../icon.ts'

interface RoundIconButtonProps {
  icon: Icon
  label: string
  /** A dot marks that something behind it is new, or on. This names it. */
  news?: string | false
  onPress(): unknown
}

/** A round button that floats over content. */
export const RoundIconButton = ({ icon: Sign, label, news, onPress }: RoundIconButtonProps) => (
  <button
    type="button"
    aria-label={label}
    aria-description={news || undefined}
    onClick={() => onPress()}
    className="relative grid size-44 shrink-0 place-items-center rounded-full text-pak_BlackDark01Color glass dark:text-white"
  >
    <Sign className="size-22" />
    {news && <span className="absolute top-11 right-12 size-8 rounded-full bg-pak_RedLight05Color" />}
  </button>
)
