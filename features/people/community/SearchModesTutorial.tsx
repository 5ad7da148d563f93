/*
 * Lays a veil over the page with a card that explains the two kinds of search. It follows two
 * values of the search: whether the field is open, and whether the tutorial was closed before.
 * Both the veil and the button close it through the search, which stores that for good. Once that
 * is stored the element stays mounted but inert and invisible, so it can fade out and lets taps
 * through to what lies beneath.
 */
import { observer } from 'mobx-react-lite'
import Leaf from '~icons/material-symbols/eco-outline-rounded'
import Person from '~icons/material-symbols/person-outline-rounded'
import Tune from '~icons/material-symbols/tune-rounded'
import type { Icon } from '../../../ui/icon.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import type { CommunitySearch } from './CommunitySearch.ts'

/** Tells what can be searched, whenever the search opens, until it was closed once. The field above stays in use. */
export const SearchModesTutorial = observer(function SearchModesTutorial({
  search,
}: {
  search: CommunitySearch
}) {
  // An open field has a text, even if it is empty. Leaving the tree when the field closes means
  // that the next opening mounts the veil anew, and so its delayed fade-in runs again. Were it
  // only hidden, the starting style would not apply in the same way.
  if (search.typed === undefined) return null
  return (
    <div
      inert={search.isKnown}
      // It comes a moment after the field, which opens first.
      className={`absolute inset-0 transition-[opacity,visibility] duration-300 ${search.isKnown ? 'invisible opacity-0' : 'delay-300 starting:opacity-0'}`}
    >
      <button
        type="button"
        tabIndex={-1}
        aria-label={textOf('good_alert_button')}
        onClick={() => search.closeTutorial()}
        className="absolute inset-0 bg-pak_GrayLight01Color/70 backdrop-blur-[12px]"
      />
      <div className="pointer-events-none absolute inset-x-30 top-[calc(var(--inset-top)+var(--spacing)*90)] flex flex-col items-center gap-24">
        {/* Its tip shows where one chooses. */}
        <section className="relative flex w-full flex-col gap-20 card p-20 before:absolute before:-top-6 before:left-20 before:size-16 before:rotate-45 before:rounded-tl-[3px] before:bg-pak_WhiteColor">
          <h2 className="flex items-center justify-center gap-8 text-center font-extrabold uppercase type-15">
            <Tune className="size-20 shrink-0" />
            {textOf('search_tutorial_switch_mode')}
          </h2>
          <SearchModeTip icon={Person} title="search_hint_users_title" text="search_hint_users_desc" />
          <hr className="border-pak_BlackDark01Color/8" />
          <SearchModeTip icon={Leaf} title="search_hint_plants_title" text="search_hint_plants_desc" />
        </section>
        <button
          type="button"
          onClick={() => search.closeTutorial()}
          className="pointer-events-auto rounded-full bg-accent px-30 py-14 font-bold text-on-accent press type-15"
        >
          {textOf('good_alert_button')}
        </button>
      </div>
    </div>
  )
})

/**
 * One row of the card, for one kind of search. It takes keys of texts and not the texts
 * themselves, so the looking up happens here.
 */
const SearchModeTip = ({ icon: Sign, title, text }: { icon: Icon; title: TextKey; text: TextKey }) => (
  <div className="flex items-center gap-14">
    <span className="grid size-44 shrink-0 place-items-center rounded-full bg-pak_YellowLight05Color text-white">
      <Sign className="size-24" />
    </span>
    <div>
      <h3 className="font-bold uppercase type-14">{textOf(title)}</h3>
      <p className="mt-2 opacity-65 type-15">{textOf(text)}</p>
    </div>
  </div>
)
