import { useEffect, useEffectEvent, useRef } from 'react'
import Close from '~icons/material-symbols/close-rounded'
import Down from '~icons/material-symbols/keyboard-arrow-down-rounded'
import Search from '~icons/material-symbols/search-rounded'
import { impact } from '../../platform/haptics.ts'
import type { ActionEntry } from '../alerts/actionSheet.tsx'
import { showPopupMenu } from '../alerts/AnchoredPopupMenu.tsx'
import { textOf, type TextKey } from '../texts/texts.ts'

export interface SearchFieldProps {
  /** What is typed; nothing while the field is closed. */
  text: string | undefined
  onChanged(text: string | undefined): void
  /** Stands in the empty field. */
  hint: TextKey | (string & {})
  /** What is searched, with the menu to choose it. */
  mode?: { label: string; entries: ActionEntry[] }
}

/**
 * A round button that grows to the left into a search field, over the whole width of its row. A tap beside it closes it
 * while it is empty.
 */
export function SearchField({ text, onChanged, hint, mode }: SearchFieldProps) {
  const field = useRef<HTMLDivElement>(null)
  const button = useRef<HTMLButtonElement>(null)
  const isOpen = text !== undefined

  const tapBeside = useEffectEvent(({ target }: MouseEvent) => {
    const isTaken = (target as Element).closest('a, button, input, label, textarea')
    if (!isTaken && !field.current!.contains(target as Element) && !field.current!.closest('[inert]'))
      onChanged(undefined)
  })
  useEffect(() => {
    if (text !== '') return
    document.addEventListener('click', tapBeside)
    return () => document.removeEventListener('click', tapBeside)
  }, [text])

  return (
    <div
      ref={field}
      className={`absolute inset-x-0 top-0 flex h-44 items-center bg-pak_WhiteColor/85 transition-[clip-path] duration-400 ease-[cubic-bezier(0.4,0,0.2,1)] ${
        isOpen
          ? '[clip-path:inset(0_round_calc(var(--spacing)*22))]'
          : '[clip-path:inset(0_0_0_calc(100%-var(--spacing)*44)_round_calc(var(--spacing)*22))]'
      }`}
    >
      {isOpen && (
        <>
          {mode ? (
            <button
              type="button"
              aria-haspopup="menu"
              onClick={event => void showPopupMenu(event.currentTarget, mode.entries)}
              className="ml-6 flex h-32 shrink-0 items-center gap-2 rounded-full bg-pak_BlackDark01Color/6 px-10 font-bold type-13"
            >
              {mode.label}
              <Down className="size-16 opacity-55" />
            </button>
          ) : (
            <Search className="mr-5 ml-10 size-22 shrink-0 opacity-50" />
          )}
          <input
            type="search"
            inputMode="search"
            enterKeyHint="search"
            autoComplete="off"
            // Only when it was just opened, not when a page comes back with its search.
            autoFocus={text === ''}
            aria-label={textOf(hint as TextKey)}
            placeholder={textOf(hint as TextKey)}
            value={text}
            onChange={event => onChanged(event.target.value)}
            onKeyDown={event => {
              if (event.nativeEvent.isComposing || event.keyCode === 229) return
              if (event.key === 'Enter') event.currentTarget.blur()
              if (event.key !== 'Escape') return
              event.preventDefault()
              button.current!.focus()
              onChanged(undefined)
            }}
            className="h-full min-w-0 flex-1 appearance-none bg-transparent px-5 text-[max(16px,var(--spacing)*16)] font-medium outline-none placeholder:text-current placeholder:opacity-65 [&::-webkit-search-cancel-button]:hidden"
          />
        </>
      )}
      <button
        ref={button}
        type="button"
        aria-label={textOf(isOpen ? 'alert_button_close' : 'label_search')}
        aria-expanded={isOpen}
        onClick={() => {
          if (!isOpen) impact('light')
          onChanged(isOpen ? undefined : '')
        }}
        className={`ml-auto grid size-44 shrink-0 place-items-center rounded-full border-[0.5px] -outline-offset-2 transition-[border-color] duration-300 *:col-start-1 *:row-start-1 *:transition-opacity *:duration-300 ${isOpen ? 'border-transparent' : 'border-edge'}`}
      >
        <Close className={`size-20 ${isOpen ? 'opacity-50' : 'opacity-0'}`} />
        <Search className={`size-24 ${isOpen ? 'opacity-0' : ''}`} />
      </button>
    </div>
  )
}
