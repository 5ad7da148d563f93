import { textOf, type TextKey } from '../texts/texts.ts'

interface SectionHeaderProps {
  title: TextKey | (string & {})
  action?: TextKey
  /** Without it there is no action. */
  onAction?(): void
}

/** Opens a section of a screen. */
export function SectionHeader({ title, action = 'edit', onAction }: SectionHeaderProps) {
  return (
    <div className="flex items-center justify-between gap-12 px-side py-10">
      <h2 className="font-oswald font-medium uppercase type-15">{textOf(title as TextKey)}</h2>
      {onAction && (
        <button
          type="button"
          onClick={onAction}
          // As large as a finger, though only the word is seen.
          className="-my-10 -mr-15 shrink-0 py-15 pr-15 pl-20 font-medium press type-14"
        >
          {textOf(action)}
        </button>
      )}
    </div>
  )
}

/** Stands over a field of a form. */
export const SectionTitle = ({ title }: { title: TextKey | (string & {}) }) => (
  <h2 className="pt-16 pb-5 font-medium type-17">{textOf(title as TextKey)}</h2>
)
