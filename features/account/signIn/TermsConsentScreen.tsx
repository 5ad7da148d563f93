import { useState } from 'react'
import { impact } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { navigateToLogin } from '../../../services/session.ts'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { useBackGuard, type Screen } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { useAction } from '../../../ui/useAction.ts'
import { acceptTerms } from '../api.ts'
import { Agreement } from './Agreement.tsx'

/** Asks a signed-in user for the current terms. The only ways on are to accept them or to leave. */
export default function TermsConsentScreen({ close }: Screen) {
  const [isAgreed, setAgreed] = useState(false)
  const [refusals, setRefusals] = useState(0)
  useBackGuard(() => false)

  const accept = async () => {
    const result = await acceptTerms()
    if (result.status !== 'success') return tellFailure(result)
    currentUser.termsAccepted(result.data)
    close()
  }
  const [decline, isLeaving] = useAction(navigateToLogin)
  return (
    <div className="absolute inset-0 flex flex-col overflow-y-auto bg-pak_WhiteColor px-24 pt-bar pb-safe">
      <h1 className="leading-tight font-extrabold tracking-[-0.5px] type-30">
        {textOf('terms_consent_banner_title')}
      </h1>
      <p className="mt-12 mb-30 leading-[1.4] opacity-65 type-16">
        {textOf('terms_consent_banner_subtitle')}
      </p>
      <Agreement isAgreed={isAgreed} onChange={setAgreed} refusals={refusals} />
      <div className="mt-auto flex flex-col gap-8 pt-30">
        <p className="pb-8 text-center opacity-65 type-14">{textOf('terms_consent_footer')}</p>
        <PressableButton
          isEnabled={isAgreed}
          onPress={accept}
          onDisabledPress={() => (impact('heavy'), setRefusals(refusals + 1))}
          className="min-h-54"
        >
          {textOf('terms_consent_banner_accept')}
        </PressableButton>
        <button
          type="button"
          aria-busy={isLeaving}
          onClick={() => void decline()}
          className="min-h-44 font-bold opacity-65 press type-15"
        >
          {textOf('terms_consent_decline')}
        </button>
      </div>
    </div>
  )
}
