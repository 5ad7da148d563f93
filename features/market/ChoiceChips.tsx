/*
 * Draws a row of chips of which the caller holds the chosen one, and builds the labels for
 * currencies.
 */
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import type { CurrencyTypes } from '../../model/market.ts'

interface ChoiceChipsProps<T> {
  /** Names the group. */
  title: TextKey
  options: readonly T[]
  /**
   * Undefined can be an option too: it is then marked while nothing else is chosen, and its key is
   * the empty string.
   */
  chosen: T | undefined
  label(option: T): string
  /**
   * Called for the chosen chip as well.
   */
  onChosen(option: T): void
  /** Classes of the row, and of a chip that isn't chosen. */
  className?: string
  ground?: string
}

/** One of several short words. */
export const ChoiceChips = <T extends string | number | undefined>({
  title,
  options,
  chosen,
  label,
  onChosen,
  className = 'flex-wrap',
  ground = 'bg-pak_GrayLight01Color',
}: ChoiceChipsProps<T>) => (
  <div role="group" aria-label={textOf(title)} className={`flex gap-8 ${className}`}>
    {options.map(option => (
      <button
        key={option ?? ''}
        type="button"
        aria-pressed={option === chosen}
        onClick={() => onChosen(option)}
        className={`min-h-44 min-w-44 shrink-0 rounded-full px-14 transition-colors duration-200 type-15 ${option === chosen ? 'bg-pak_YellowLight05Color font-bold text-pak_BlackDarkStatic01Color' : ground}`}
      >
        {label(option)}
      </button>
    ))}
  </div>
)

/** "USD $": many share a sign. */
export const currencyLabel = (currency: CurrencyTypes): string => {
  // A currency whose text is its own code is shown once, not twice. The space doesn't break, so
  // code and sign stay on one line.
  const sign = textOf(currency)
  return sign === currency ? currency : `${currency}\u00a0${sign}`
}
