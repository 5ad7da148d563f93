import { useState } from 'react'
import ArrowDown from '~icons/material-symbols/keyboard-arrow-down-rounded'
import logo from '../../../lib/Resources/Images/PNG/png_AppLogo.png'
import appleSign from '../../../assets/svg_apple_icon.svg'
import googleSign from '../../../assets/svg_google_icon.svg'
import { impact } from '../../../platform/haptics.ts'
import type { Provider } from '../../../platform/signIn.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { Agreement } from './Agreement.tsx'
import { signIn } from './signIn.ts'

/** Where a user comes in: two providers, behind the agreement to the terms. */
export function SignInCard() {
  const [isAgreed, setAgreed] = useState(false)
  const [refusals, setRefusals] = useState(0)
  const [isOpen, setOpen] = useState(false)
  const [isBusy, setBusy] = useState(false)

  const start = async (provider: Provider) => {
    if (!isAgreed) {
      impact('heavy')
      setRefusals(refusals + 1)
      return
    }
    setBusy(true)
    const outcome = await signIn(provider)
    // The shell takes this page's place after a sign-in.
    if (outcome !== 'signedIn') setBusy(false)
    if (outcome === 'failed') showNotice('alert_error')
  }

  return (
    <div className="flex min-h-full flex-col items-center justify-center gap-24 px-24 py-40">
      <div className="grid size-90 place-items-center rounded-[26px] bg-white shadow-[0_10px_40px_rgb(113_183_152/0.45)]">
        <img src={logo} alt="" className="size-full" />
      </div>
      <div className="w-full rounded-[30px] border border-white/50 bg-pak_WhiteColor/85 px-20 py-28 text-center dark:border-white/10 tablet:max-w-[60%]">
        <p className="text-[11px] font-semibold tracking-[2px] uppercase opacity-50">
          {textOf('sign_in_space')}
        </p>
        <h1 className="mt-4 font-oswald text-[34px] leading-tight font-bold">
          {textOf('name_app_frondaria')}
        </h1>

        <div className={`relative mt-28 transition-opacity duration-300 ${isAgreed ? '' : 'opacity-40'}`}>
          {isBusy && (
            <ProgressSpinner className="absolute inset-0 m-auto size-40 text-pak_GreenLight03Color" />
          )}
          <div className={isBusy ? 'invisible' : ''}>
            <ProviderButton provider="google" isEnabled={isAgreed} onPress={start} />
            <button
              type="button"
              aria-expanded={isOpen}
              onClick={() => (impact('light'), setOpen(!isOpen))}
              className="mx-auto flex items-center gap-4 px-16 py-14 text-[13px] font-medium opacity-70"
            >
              {textOf('sign_in_other_methods')}
              <ArrowDown
                className={`size-18 transition-[rotate] duration-250 ${isOpen ? 'rotate-180' : ''}`}
              />
            </button>
            <div
              inert={!isOpen}
              className={`grid transition-[grid-template-rows] duration-250 ease-in-out ${isOpen ? 'grid-rows-[1fr]' : 'grid-rows-[0fr]'}`}
            >
              <div className="overflow-hidden">
                <ProviderButton provider="apple" isEnabled={isAgreed} onPress={start} />
              </div>
            </div>
          </div>
        </div>

        <div className="mt-20 text-left">
          <Agreement isAgreed={isAgreed} onChange={setAgreed} refusals={refusals} />
        </div>
      </div>
      <button
        type="button"
        onClick={() => void open('/support')}
        className="p-10 text-[13px] font-medium underline underline-offset-2 opacity-65"
      >
        {textOf('auth_trouble_login')}
      </button>
    </div>
  )
}

interface ProviderButtonProps {
  provider: Provider
  isEnabled: boolean
  onPress(provider: Provider): void
}

function ProviderButton({ provider, isEnabled, onPress }: ProviderButtonProps) {
  const isApple = provider === 'apple'
  return (
    <button
      type="button"
      aria-disabled={!isEnabled}
      onClick={() => void onPress(provider)}
      className="flex h-[55px] w-full items-center justify-between border border-current/20 px-16 text-[16px] round-15 press"
    >
      <img src={isApple ? appleSign : googleSign} alt="" className="size-24 dark:invert" />
      {textOf(isApple ? 'sign_in_apple' : 'sign_in_google')}
      <span className="size-24" />
    </button>
  )
}
