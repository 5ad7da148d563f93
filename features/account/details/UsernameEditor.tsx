import { useEffect, useState } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import { impact, selectionClick, vibrate } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { useTyping } from '../../../ui/fields/useTyping.ts'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { CloseButton } from '../../../ui/page/CustomAppBar.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'
import { ProfileHeader } from '../../profile/ProfileHeader.tsx'
import { ProfilePage } from '../ProfilePage.tsx'
import { saveUsername } from './accountActions.ts'
import './details.css'
import {
  cleanUsername,
  longestUsername,
  symbolPalettes,
  usernameRefusal,
  type SymbolCategory,
} from './username.ts'

/** A page for the own name, with symbols that decorate it. It closes once the name is saved. */
export function UsernameEditor({ close }: Screen) {
  const [profile] = useState(currentUser.profile)
  const [name, setName] = useState(profile.username ?? '')
  const [palette, setPalette] = useState<keyof typeof symbolPalettes>('tab_glyphs')
  const [error, showError] = useBriefError()
  const [typing] = useTyping<HTMLInputElement>(
    name,
    text => (usernameRefusal(text, profile.username) ? name : cleanUsername(text, profile.username)),
    setName,
  )
  const [save, isSaving] = useAction(async () => {
    if (await saveUsername(name)) close()
  })
  const insert = (symbol: string) => {
    const field = typing.ref.current!
    const [start, end] = [field.selectionStart ?? 0, field.selectionEnd ?? 0]
    if (field.value.length - (end - start) + symbol.length > longestUsername) {
      return showError('error_length_limit')
    }
    impact('light')
    field.setRangeText(symbol, start, end, 'end')
    setName(field.value)
  }
  return (
    <div className="username-page">
      <ProfilePage
        title={textOf('menu_account_change_username')}
        leading={
          <span className="username-close">
            <CloseButton />
          </span>
        }
      >
        <div className="username-head">
          <ProfileHeader profile={{ ...profile, username: name }} isPreview />
        </div>
        <div className="username-card pointer-events-none sticky top-[calc(var(--inset-top)+56px)] z-4 mx-10 my-15 p-10 text-(--on-ground)">
          <form
            onSubmit={event => {
              event.preventDefault()
              void save()
            }}
            className="pointer-events-auto flex items-center"
          >
            <input
              {...typing}
              onChange={event => {
                const { value } = event.target
                const refusal = usernameRefusal(value, profile.username)
                if (refusal) showError(refusal)
                else if (cleanUsername(value, profile.username) !== value) showError('error_latin_only')
                typing.onChange(event)
              }}
              autoFocus
              autoComplete="off"
              autoCapitalize="none"
              enterKeyHint="done"
              aria-label={textOf('menu_account_change_username')}
              placeholder={profile.username || 'Username'}
              className="h-44 min-w-0 flex-1 bg-transparent px-10 font-bold caret-current outline-none type-17 placeholder:text-current placeholder:opacity-65"
            />
            <button
              aria-label={textOf('save')}
              aria-busy={isSaving}
              onClick={() => impact('medium')}
              className="grid size-44 place-items-center press"
            >
              {isSaving ? <ProgressSpinner className="size-20" /> : <Check className="size-26" />}
            </button>
          </form>
          <div
            role="alert"
            className={`grid transition-[grid-template-rows] duration-200 ease-in-out ${error ? 'grid-rows-[1fr]' : 'grid-rows-[0fr]'}`}
          >
            <p className="min-h-0 overflow-hidden">
              {error && (
                <span className="mb-10 ml-10 inline-block bg-pak_WhiteColor px-10 py-4 font-bold text-danger round-8 type-14">
                  {textOf(error)}
                </span>
              )}
            </p>
          </div>
          <div className="username-tabs pointer-events-auto relative grid h-36 grid-cols-2 border-t border-current/10">
            {(['tab_glyphs', 'tab_emojis'] as const).map(tab => (
              <button
                key={tab}
                type="button"
                aria-pressed={tab === palette}
                onClick={() => {
                  if (tab === palette) return
                  selectionClick()
                  setPalette(tab)
                }}
                className="font-bold opacity-70 type-15 aria-pressed:opacity-100"
              >
                {textOf(tab)}
              </button>
            ))}
            <span
              className={`absolute bottom-0 h-2 w-1/2 bg-current transition-[translate] duration-220 ease-out-cubic ${palette === 'tab_emojis' ? 'translate-x-full' : ''}`}
            />
          </div>
        </div>
        <div className="px-side pb-40">
          {symbolPalettes[palette].map(category => (
            <SymbolGrid key={category.title} {...category} onChosen={insert} />
          ))}
        </div>
      </ProfilePage>
    </div>
  )
}

const SymbolGrid = ({ title, symbols, onChosen }: SymbolCategory & { onChosen(symbol: string): void }) => (
  <section className="[contain-intrinsic-size:auto_400px] [content-visibility:auto]">
    <h2 className="py-10 font-bold type-15">{textOf(title)}</h2>
    <div className="grid grid-cols-7 gap-[8px]">
      {symbols.map((symbol, place) => (
        <button
          key={place}
          type="button"
          // The keyboard stays as it is.
          onMouseDown={event => event.preventDefault()}
          onClick={() => onChosen(symbol)}
          className="aspect-square border border-current/6 bg-current/2 text-[25px] leading-none transition-[translate] duration-120 ease-back round-10 active:-translate-y-5 active:bg-current/8"
        >
          {symbol}
        </button>
      ))}
    </div>
  </section>
)

/** The last error, for two seconds. */
function useBriefError() {
  const [error, setError] = useState<{ key: TextKey }>()
  useEffect(() => {
    if (!error) return
    const timer = setTimeout(() => setError(undefined), 2000)
    return () => clearTimeout(timer)
  }, [error])
  const show = (key: TextKey) => {
    vibrate()
    setError({ key })
  }
  return [error?.key, show] as const
}
