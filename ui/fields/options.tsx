import type { ReactNode } from 'react'
import CheckBox from '~icons/material-symbols/check-box-rounded'
import EmptyBox from '~icons/material-symbols/check-box-outline-blank'
import CheckCircle from '~icons/material-symbols/check-circle-rounded'
import Circle from '~icons/material-symbols/radio-button-unchecked'
import { SectionTitle } from '../page/SectionHeader.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'
import { leaveField } from './leaveField.ts'

interface OptionCheckListProps<T extends TextKey> {
  /** In this order; each is the key of its own text. */
  options: readonly T[]
  chosen: readonly T[]
  onToggled(option: T, isChosen: boolean): void
}

/** Check boxes of a form, in one card. */
export function OptionCheckList<T extends TextKey>({ options, chosen, onToggled }: OptionCheckListProps<T>) {
  return (
    <div className="overflow-hidden bg-pak_WhiteColor round-15">
      {options.map(option => (
        <label key={option} className="flex min-h-44 cursor-pointer items-center gap-12 px-16 py-8">
          <span className="flex-1 type-17">{textOf(option)}</span>
          <input
            type="checkbox"
            checked={chosen.includes(option)}
            onChange={event => onToggled(option, event.target.checked)}
            className="grid size-22 shrink-0 appearance-none place-items-center border-2 border-pak_BlackDark01Color/20 transition-colors duration-150 round-10 before:h-10 before:w-5 before:-translate-y-1 before:rotate-45 before:border-r-2 before:border-b-2 before:border-pak_WhiteColor before:opacity-0 checked:border-pak_BlackDark01Color checked:bg-pak_BlackDark01Color checked:before:opacity-100"
          />
        </label>
      ))}
    </div>
  )
}

/** The same with its title, as a part of a form. */
export function OptionCheckSection<T extends TextKey>({
  title,
  onToggled,
  ...list
}: OptionCheckListProps<T> & { title: TextKey }) {
  return (
    <fieldset className="px-side" aria-label={textOf(title)}>
      <SectionTitle title={title} />
      <OptionCheckList
        {...list}
        onToggled={(option, isChosen) => {
          // Not on every phone a check box takes the focus from a text field.
          leaveField()
          onToggled(option, isChosen)
        }}
      />
    </fieldset>
  )
}

interface OptionRowsProps<T extends string> {
  title: TextKey
  options: readonly T[]
  chosen: readonly T[]
  label: (option: T) => string
  /** Also for one that is chosen already. */
  onPress: (option: T) => void
  /** Any number can be chosen, not just one. */
  isMultiple?: boolean
}

/** A section of a settings sheet in which rows are chosen. */
export function OptionRows<T extends string>({
  title,
  options,
  chosen,
  label,
  onPress,
  isMultiple = false,
}: OptionRowsProps<T>) {
  const [On, Off] = isMultiple ? [CheckBox, EmptyBox] : [CheckCircle, Circle]
  return (
    <OptionCard title={title}>
      {options.map(option => {
        const isChosen = chosen.includes(option)
        return (
          <button
            key={option}
            type="button"
            aria-pressed={isChosen}
            onClick={() => onPress(option)}
            className={`relative flex min-h-52 w-full -outline-offset-2 items-center gap-8 px-16 py-8 text-left leading-tight press type-15 not-last:after:absolute not-last:after:inset-x-0 not-last:after:bottom-0 not-last:after:left-16 not-last:after:h-px not-last:after:bg-pak_BlackDark01Color/5 ${isChosen ? 'font-bold' : 'font-medium'}`}
          >
            <span className="line-clamp-4 flex-1">{label(option)}</span>
            {isChosen ? (
              <On className="size-22 shrink-0 text-pak_YellowLight06Color" />
            ) : (
              <Off className="size-22 shrink-0 text-pak_GrayLight08Color" />
            )}
          </button>
        )
      })}
    </OptionCard>
  )
}

/** A section of a settings sheet with any content. */
export const OptionCard = ({ title, children }: { title: TextKey; children: ReactNode }) => (
  <section aria-label={textOf(title)} className="mt-20">
    <h3 className="mb-8 px-4 font-bold tracking-[1px] text-pak_BlackDark01Color/65 uppercase type-11">
      {textOf(title)}
    </h3>
    <div className="overflow-hidden card">{children}</div>
  </section>
)
