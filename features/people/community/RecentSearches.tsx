/*
 * Lists the remembered texts as chips below the search field, each with one button to search again
 * and one to delete it. It holds no state: the search decides whether it shows and what is in it,
 * and each tap goes back to the search, whose change renders it anew.
 */
import { observer } from 'mobx-react-lite'
import Close from '~icons/material-symbols/close-rounded'
import { impact, selectionClick } from '../../../platform/haptics.ts'
import { labelled, textOf } from '../../../ui/texts/texts.ts'
import type { CommunitySearch } from './CommunitySearch.ts'

/** Under the open, empty field: what was looked for before. */
export const RecentSearches = observer(function RecentSearches({ search }: { search: CommunitySearch }) {
  // Undefined means that the field is closed, an empty text that it is open. Blanks count as
  // empty, so '  ' still shows the list while 'f' hides it.
  if (search.typed === undefined || search.typed.trim() || search.recent.length === 0) return null
  return (
    <section
      // A tap beside the field would close it.
      onClick={event => event.stopPropagation()}
      className="absolute inset-x-15 top-[calc(var(--inset-top)+var(--spacing)*64)] border border-edge card pb-12 transition-[opacity,translate] duration-200 ease-out-cubic starting:-translate-y-8 starting:opacity-0"
    >
      <div className="flex items-center justify-between pl-16">
        <h2 className="font-bold tracking-wide uppercase opacity-65 type-13">{textOf('recent_searches')}</h2>
        <button
          type="button"
          onClick={() => {
            selectionClick()
            // With no texts left the condition at the top holds, so the whole section goes away
            // with them.
            search.clearRecentSearches()
          }}
          className="px-16 py-14 font-bold press type-14"
        >
          {textOf('clear_all')}
        </button>
      </div>
      <ul className="flex flex-wrap gap-x-8 px-16">
        {search.recent.map(text => (
          <li key={text} className="flex max-w-full items-center">
            <span className="flex min-w-0 items-center rounded-full bg-pak_BlackDark01Color/6">
              <button
                type="button"
                onClick={() => {
                  impact('light')
                  // Goes to whichever search is chosen now. The texts are stored without a mode,
                  // so one first used for plants may look for people here.
                  search.searchNow(text)
                }}
                className="-my-4 min-h-44 min-w-0 py-10 pl-14 text-left font-medium type-15"
              >
                <span className="line-clamp-2 wrap-anywhere">{text}</span>
              </button>
              <button
                type="button"
                aria-label={labelled(textOf('delete'), text)}
                onClick={() => {
                  selectionClick()
                  // Compares without regard to case, like the remembering does.
                  search.removeRecentSearch(text)
                }}
                className="-my-4 grid size-44 shrink-0 place-items-center"
              >
                <Close className="size-16 opacity-65" />
              </button>
            </span>
          </li>
        ))}
      </ul>
    </section>
  )
})
