/*
 * Shows the address under the pin as a card and swaps it for a search field while an address is
 * being typed. The switch is `search.typed`: undefined means the card, any string, even an empty
 * one, means the field. A tap on the card sets it to an empty string, and closing the field or
 * choosing a hit sets it back to undefined. Hits are read from the search, and a chosen one goes
 * to the model.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import Close from '~icons/material-symbols/close-rounded'
import Keyboard from '~icons/material-symbols/keyboard-outline-rounded'
import Pin from '~icons/material-symbols/location-on-rounded'
import Search from '~icons/material-symbols/search-rounded'
import NearMe from '~icons/material-symbols/near-me-rounded'
import TakeOver from '~icons/material-symbols/north-west-rounded'
import Nowhere from '~icons/material-symbols/travel-explore-rounded'
import { impact, selectionClick } from '../../platform/haptics.ts'
import type { ListSearch } from '../../services/ListSearch.ts'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { formatKilometres } from '../../ui/texts/numbers.ts'
import { textOf } from '../../ui/texts/texts.ts'
import type { AddressSuggestion } from './addresses.ts'
import type { LocationPickerModel } from './LocationPickerModel.ts'

/**
 * Both objects are observed, so the components render again when what they read from them changes.
 * The search is passed in beside the model.
 */
interface AddressPanelProps {
  model: LocationPickerModel
  search: ListSearch<AddressSuggestion>
}

/** The address under the pin. Where the place is chosen, a tap lets another one be typed. */
export const AddressPanel = observer((props: AddressPanelProps) =>
  props.search.typed === undefined ? <AddressCard {...props} /> : <AddressSearch {...props} />,
)

/**
 * With a fixed place the card only informs. Without one it is a button that opens the field.
 */
const AddressCard = observer(({ model, search }: AddressPanelProps) => {
  // The address is undefined while it is still being looked up, and a loading text stands in. It
  // is also the key of its span, so a new address mounts a new span and fades in. A distance is in
  // metres: 3460 is shown as about 3.5 kilometres, and 0 is shown too, since only undefined hides
  // it.
  const { address, place, distance } = model
  // A real button brings focus and keyboard use; a fixed place must not offer these, so it gets a
  // plain element.
  const Card = place ? 'div' : 'button'
  return (
    <Card
      type={place ? undefined : 'button'}
      onClick={
        place
          ? undefined
          : () => {
              selectionClick()
              // An empty string, not undefined: this is what makes the panel change to the field.
              search.type('')
            }
      }
      className="min-h-50 min-w-0 flex-1 px-14 py-10 text-left shadow-[0_8px_24px_rgb(0_0_0/0.1)] round-18 glass"
    >
      <span className="flex items-center justify-between gap-8 font-medium type-13">
        <span className="opacity-65">{textOf(place ? 'location' : 'map_selected_point')}</span>
        {distance !== undefined && (
          <span className="flex shrink-0 items-center gap-5 rounded-full bg-pak_BlueLight05Color/15 px-10 py-3 font-bold text-link type-12">
            <NearMe className="size-14" />~{formatKilometres((distance / 1000).toFixed(1))}
          </span>
        )}
        {!place && (
          <span className="flex shrink-0 items-center gap-5 rounded-full bg-accent px-10 py-3 font-bold text-on-accent type-12">
            <Keyboard className="size-14" />
            {textOf('map_manual_input')}
          </span>
        )}
      </span>
      <span
        aria-live="polite"
        className={`mt-4 line-clamp-4 font-bold wrap-anywhere type-16 ${address ? '' : 'opacity-65'}`}
      >
        <span key={address} className="block transition-opacity duration-250 starting:opacity-0">
          {address ?? textOf('loading_address')}
        </span>
      </span>
    </Card>
  )
})

/** The typed address, and below it what that may mean. */
const AddressSearch = observer(({ model, search }: AddressPanelProps) => {
  // Drops what was typed and brings the card back. The pin stays where it is, as the model is not
  // touched.
  const close = () => {
    impact('light')
    search.type(undefined)
  }
  // The input keeps its own value: the address is only its start, so a later change of it does not
  // overwrite what is being typed. The list below depends on `search.text`, not on what stands in
  // the field, so the prefilled address alone opens no list.
  return (
    <div className="min-w-0 flex-1">
      <div className="flex min-h-56 items-center gap-8 border-pak_RedLight05Color/55! pl-14 shadow-[0_8px_24px_rgb(0_0_0/0.1)] round-18 glass">
        <Search className="size-22 shrink-0 text-danger" />
        <input
          type="search"
          enterKeyHint="search"
          autoComplete="off"
          autoCapitalize="sentences"
          autoFocus
          aria-label={textOf('map_manual_input_hint')}
          placeholder={textOf('map_manual_input_hint')}
          // Often only the house number is another one.
          defaultValue={model.address}
          onChange={event => search.type(event.target.value)}
          onKeyDown={event => {
            // While an input method composes a word, Enter and Escape belong to it. Some browsers
            // tell this only by key code 229, so both signs are checked.
            if (event.nativeEvent.isComposing || event.keyCode === 229) return
            // Enter searches at once instead of leaving the moment to the search.
            if (event.key === 'Enter') search.searchNow()
            if (event.key !== 'Escape') return
            // Browsers may clear a search field on Escape by themselves; here the key closes it.
            event.preventDefault()
            close()
          }}
          className="min-w-0 flex-1 appearance-none bg-transparent text-[max(16px,var(--spacing)*16)] font-medium outline-none placeholder:text-current placeholder:opacity-65 [&::-webkit-search-cancel-button]:hidden"
        />
        {search.text !== '' && search.hits.state === 'loading' && (
          <ProgressSpinner className="size-16 shrink-0 text-danger" />
        )}
        <button
          type="button"
          aria-label={textOf('alert_button_close')}
          onClick={close}
          className="grid size-44 shrink-0 place-items-center press"
        >
          <Close className="size-20 opacity-65" />
        </button>
      </div>
      {search.text !== '' && (
        <div
          aria-live="polite"
          className="mt-6 max-h-260 overflow-y-auto bg-pak_WhiteColor shadow-[0_8px_24px_rgb(0_0_0/0.1)] round-18"
        >
          <Found model={model} search={search} />
        </div>
      )}
    </div>
  )
})

/**
 * Lists the hits, or a spinner or message in their place. Hits of the last finished search stay
 * visible while the next one loads, so the list does not flicker with each letter.
 */
const Found = observer(({ model, search }: AddressPanelProps) => {
  const { state, items, failure } = search.hits
  // What was found stays until there is something newer.
  const [kept, setKept] = useState(items)
  // Setting state while rendering makes React render again at once. The comparison ends this after
  // one round, which relies on `items` being the same array until the hits change. An empty result
  // is kept as well, so after it the next search shows the spinner.
  if (state !== 'loading' && kept !== items) setKept(items)
  const shown = state === 'loading' ? kept : items
  // Only when there is nothing older to show, as in the first search.
  if (state === 'loading' && shown.length === 0)
    return <ProgressSpinner className="mx-auto my-18 size-20 text-danger" />
  // Loading is dealt with above, so this is a finished search without hits: nothing found, no
  // connection, or another failure.
  if (shown.length === 0) {
    return (
      <p className="flex min-h-56 items-center gap-12 px-14 py-10 font-medium type-15">
        <Nowhere className="size-22 shrink-0 opacity-65" />
        {textOf(
          state === 'empty'
            ? 'map_nothing_found'
            : failure?.status === 'noConnection'
              ? 'no_connection'
              : 'alert_error',
        )}
      </p>
    )
  }
  // Name and coordinates make up the key, so a place that is found again keeps its row and does
  // not fade in anew. New rows follow each other by 70 ms: the third starts after 140.
  return shown.map((found, index) => (
    <button
      key={`${found.name} ${found.lat} ${found.lon}`}
      type="button"
      onClick={() => {
        selectionClick()
        // The hit is handed over first, then the field closes, which takes this list off the page.
        model.chooseFound(found)
        search.type(undefined)
      }}
      style={{ transitionDelay: `${index * 70}ms` }}
      className="flex min-h-56 w-full items-center gap-12 px-14 py-8 text-left -outline-offset-2 transition-[opacity,translate] duration-250 ease-out-cubic not-last:border-b not-last:border-pak_BlackDark01Color/8 starting:translate-y-8 starting:opacity-0"
    >
      <span className="grid size-32 shrink-0 place-items-center bg-pak_RedLight05Color/12 text-danger round-10">
        <Pin className="size-18" />
      </span>
      <span className="min-w-0 flex-1">
        <span className="line-clamp-4 font-bold wrap-anywhere type-16">{found.name}</span>
        <span className="line-clamp-2 opacity-65 type-13">{found.detail}</span>
      </span>
      <TakeOver className="size-18 shrink-0 opacity-30" />
    </button>
  ))
})
