import CheckBox from '~icons/material-symbols/check-box-rounded'
import EmptyBox from '~icons/material-symbols/check-box-outline-blank'

interface CareDoneCheckboxProps {
  /** Which care of what it stands for. */
  label: string
  isChecked: boolean
  /** Records the care, which ticks the box at once. */
  onDone(): Promise<unknown>
}

/** Marks care as done. It can't be unticked: the notice that follows offers to take the care back. */
export function CareDoneCheckbox({ label, isChecked, onDone }: CareDoneCheckboxProps) {
  const Box = isChecked ? CheckBox : EmptyBox
  return (
    <button
      type="button"
      role="checkbox"
      aria-checked={isChecked}
      aria-label={label}
      onClick={() => !isChecked && void onDone()}
      className="grid shrink-0 place-items-center px-15 py-12 -outline-offset-2"
    >
      <span className="grid size-44 place-items-center">
        <Box
          key={String(isChecked)}
          className={`size-25 transition-[scale,opacity] duration-200 starting:scale-50 starting:opacity-0 ${
            isChecked ? 'text-pak_YellowLight05Color' : 'text-pak_BlackDark01Color/50'
          }`}
        />
      </span>
    </button>
  )
}
