import { useEffect, useState } from 'react'
import Check from '~icons/material-symbols/check-rounded'
import Close from '~icons/material-symbols/close-rounded'
import { impact, selectionClick, vibrate } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { useTyping } from '../../../ui/fields/useTyping.ts'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'
import { ProfileHeader } from '../../profile/ProfileHeader.tsx'
import { ProfilePage } from '../ProfilePage.tsx'
import { saveUsername } from './AccountSettingsModel.ts'
import { cleanUsername, longestUsername, symbolPalettes, usernameRefusal } from './username.ts'

/** A page for the own name, with symbols that decorate it. It closes once the name is saved. */
export function UsernameEditor({ close }: Screen) {
  const [profile] = useState(currentUser.profile)
  const [name, setName] = useState(profile.username ?? '')
  const [palette, setPalette] = useState<keyof typeof symbolPalettes>('tab_glyphs')
  const [error, showError] = useBriefError()
  const typing = useTyping<HTMLInputElement>(
    name,
    text => (usernameRefusal(text) ? name : cleanUsername(text)),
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
    <ProfilePage
      title={textOf('menu_account_change_username')}
      leading={
        <button
          type="button"
          aria-label={textOf('alert_button_close')}
          onClick={() => close()}
          className="-ml-5 grid size-44 place-items-center press"
        >
          <Close className="size-26" />
        </button>
      }
    >
      <ProfileHeader profile={{ ...profile, username: name }} isPreview />
      <div className="sticky top-[calc(var(--inset-top)+56px)] z-5 mx-10 my-15 bg-(--ground) p-10 shadow-md round-16">
        <form
          onSubmit={event => {
            event.preventDefault()
            void save()
          }}
          className="flex items-center"
        >
          <input
            {...typing}
            onChange={event => {
              const refusal = usernameRefusal(event.target.value)
              if (refusal) showError(refusal)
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
        {error && (
          <p role="alert" className="px-10 pb-5 font-bold text-danger type-14">
            {textOf(error)}
          </p>
        )}
        <div className="grid grid-cols-2 border-t border-current/10">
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
              className="border-b-2 border-transparent py-8 font-bold opacity-70 type-15 aria-pressed:border-current aria-pressed:opacity-100"
            >
              {textOf(tab)}
            </button>
          ))}
        </div>
      </div>
      <div className="px-side pb-40">
        {symbolPalettes[palette].map(({ title, symbols }) => (
          <section key={title} className="[contain-intrinsic-size:auto_400px] [content-visibility:auto]">
            <h2 className="py-10 font-bold type-15">{textOf(title)}</h2>
            <div className="grid grid-cols-7 gap-[8px]">
              {symbols.map((symbol, place) => (
                <button
                  key={place}
                  type="button"
                  // The keyboard stays as it is.
                  onMouseDown={event => event.preventDefault()}
                  onClick={() => insert(symbol)}
                  className="aspect-square border border-current/6 bg-current/2 text-[25px] leading-none transition-[translate] duration-120 ease-back round-10 active:-translate-y-5 active:bg-current/8"
                >
                  {symbol}
                </button>
              ))}
            </div>
          </section>
        ))}
      </div>
    </ProfilePage>
  )
}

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
