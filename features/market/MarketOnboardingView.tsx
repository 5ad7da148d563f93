/*
 * Shows a user without ads what to do next, depending on whether he has given a contact. With one,
 * he gets a button to the ad form. Without one, he sees two numbered steps, and the button of the
 * first leads to his account. MyAdsScreen uses this view as the empty state of its list.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import Storefront from '~icons/material-symbols/storefront-outline-rounded'
import { currentUser } from '../../services/currentUser.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'

/** The way to a first ad: buyers have to reach its seller, so a contact comes before it. */
export const MarketOnboardingView = observer(function MarketOnboardingView() {
  // Contacts may be missing altogether, hence the empty object. Either the link or the text is
  // enough, and an empty string counts as no contact.
  const { contact_link, contact_text } = currentUser.preferences.contacts ?? {}
  if (contact_link || contact_text) {
    return (
      <EmptyStateView
        picture={
          <span className="rounded-full bg-pak_YellowLight05Color/10 p-30 text-pak_YellowLight05Color">
            <Storefront className="size-60" />
          </span>
        }
        title="add_first_ad"
        message="market_promo_text"
      >
        <Pill label="create_action" onPress={() => open('/adForm')} />
      </EmptyStateView>
    )
  }
  // The second step has no button, so it can't be taken before the first is done.
  return (
    <ol className="flex flex-1 flex-col items-center justify-center px-30 py-30 text-center">
      <Stage number={1} title="market_stage_1" hint="market_contact_required_hint">
        <div className="mt-16">
          <Pill label="market_go_to_profile" onPress={() => open('/account')} />
        </div>
      </Stage>
      <li aria-hidden className="my-20 h-30 w-2 bg-pak_GrayLight03Color" />
      <Stage number={2} title="market_stage_2" hint="add_first_ad" />
    </ol>
  )
})

interface StageProps {
  number: number
  title: TextKey
  hint: TextKey
  /** The step that can be taken now has its button here. */
  children?: ReactNode
}

/**
 * Children decide the look as well as the content: a step with a button gets the accent colour on
 * its number, one without is dimmed as not yet reachable.
 */
const Stage = ({ number, title, hint, children }: StageProps) => (
  <li className={children ? '' : 'text-pak_BlackDark01Color/65'}>
    <p className="flex items-center justify-center gap-8 font-extrabold type-16">
      <span
        className={`grid size-24 place-items-center rounded-full font-bold type-14 ${children ? 'bg-accent text-on-accent' : 'bg-pak_BlackDark01Color/10'}`}
      >
        {number}
      </span>
      {textOf(title)}
    </p>
    <p className="mt-12 font-medium text-pak_BlackDark01Color/65 type-15">{textOf(hint)}</p>
    {children}
  </li>
)

/**
 * The result of onPress is discarded, so it may return a promise, as open does here, without the
 * button waiting for it.
 */
const Pill = ({ label, onPress }: { label: TextKey; onPress(): unknown }) => (
  <button
    type="button"
    onClick={() => void onPress()}
    className="mx-auto min-h-44 rounded-full bg-accent px-24 py-12 font-bold text-on-accent press type-15"
  >
    {textOf(label)}
  </button>
)
