/*
 * Draws a check box for the terms whose state belongs to the parent: isAgreed comes in, and a tap
 * goes out through onChange. The parent also counts refused attempts, and each new count replays
 * the warning animation. The two links in the sentence open outside the app.
 */
import Check from '~icons/material-symbols/check-rounded'
import { openExternalUrl } from '../../../platform/links.ts'
import { build } from '../../../services/build.ts'
import { TextWith } from '../../../ui/texts/TextWith.tsx'
import { textOf } from '../../../ui/texts/texts.ts'

/**
 * Nothing is kept here, so the parent has to store what onChange reports, or the box will not
 * change.
 */
interface AgreementProps {
  isAgreed: boolean
  onChange(agreed: boolean): void
  /** Counts the attempts to go on without agreeing: each one shakes it. */
  refusals: number
}

/** The check box of the terms, with the links to what is agreed to. */
export function Agreement({ isAgreed, onChange, refusals }: AgreementProps) {
  // The count serves as the key: going from 1 to 2 makes React build a new label, and a new
  // element starts its CSS animation afresh. With the class alone, the second refusal would not
  // shake. At 0 there is no animation.
  return (
    <label
      key={refusals}
      className={`flex cursor-pointer items-center gap-12 ${refusals ? 'animate-[shake_400ms_linear,warn_400ms_linear]' : ''}`}
    >
      <span className="relative -m-10 grid shrink-0 place-items-center p-10">
        <input
          type="checkbox"
          checked={isAgreed}
          onChange={event => onChange(event.target.checked)}
          className="peer size-22 appearance-none rounded-[7px] border-2 border-current/30 checked:border-transparent checked:bg-accent"
        />
        <Check className="pointer-events-none absolute size-18 text-on-accent opacity-0 peer-checked:opacity-100" />
      </span>
      <span className="text-[12px] leading-[1.45]">
        <TextWith
          text="auth_agreement"
          terms={<PageLink page="terms">{textOf('auth_terms_user_agreement')}</PageLink>}
          privacy={<PageLink page="privacy">{textOf('auth_terms_privacy')}</PageLink>}
        />
      </span>
    </label>
  )
}

function PageLink({ page, children }: { page: 'terms' | 'privacy'; children: string }) {
  // The leading slash resolves against the root of the regional server, so a path in the base
  // address is dropped: a base ending in /api/ still gives /terms.
  const address = new URL(`/${page}`, build.regionalApiBaseUrl).href
  // The default is prevented so that the app's own view does not navigate away; the address goes
  // to openExternalUrl instead.
  return (
    <a
      href={address}
      onClick={event => (event.preventDefault(), void openExternalUrl(address))}
      className="font-bold underline underline-offset-2"
    >
      {children}
    </a>
  )
}
