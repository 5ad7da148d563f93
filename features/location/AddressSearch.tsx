/*
 * Offers a field for typing an address and shows below it what the search on the model has found.
 * Keystrokes go to the search, whose text and hits are observed and decide what is rendered.
 * Choosing a hit hands it to the model, while closing sets the typed text to undefined. The
 * component holds no state of its own.
 */
import { observer } from 'mobx-react-lite'
import Close from '~icons/material-symbols/close-rounded'
import Pin from '~icons/material-symbols/location-on-rounded'
import Search from '~icons/material-symbols/search-rounded'
import Nowhere from '~icons/material-symbols/travel-explore-rounded'
import { impact, selectionClick } from '../../platform/haptics.ts'
import { ProgressSpinner } from '../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import type { LocationPickerModel } from './LocationPickerModel.ts'

/** A typed address in place of the one under the pin, with what it may mean below. */
export const AddressSearch = observer(function AddressSearch({ model }: { model: LocationPickerModel }) {
  // The search belongs to the model, so what was typed outlives this component. The address is
  // used as the start value of the input and not followed afterwards.
  const { search, address } = model
  // Shared by the close button and the Escape key. Undefined means that nothing is being typed,
  // which differs from an emptied field.
  const close = () => {
    impact('light')
    search.type(undefined)
  }
  // Results take up room only once the search has a text. Until then the field stands alone, even
  // though it is prefilled with the address.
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
          defaultValue={address}
          onChange={event => search.type(event.target.value)}
          onKeyDown={event => {
            // Keys pressed during composition, as in Japanese or Chinese input, confirm or drop a
            // candidate. Without this check such an Enter would start a search and such an Escape
            // would close the field.
            if (event.nativeEvent.isComposing || event.keyCode === 229) return
            if (event.key === 'Enter') search.searchNow()
            // All keys but Escape end here, Enter having done its work above; they keep their
            // usual effect in the input.
            if (event.key !== 'Escape') return
            // Keeps the browser from handling Escape in its own way, such as emptying the field.
            event.preventDefault()
            close()
          }}
          className="min-w-0 flex-1 appearance-none bg-transparent text-[16px] font-medium outline-none placeholder:text-current placeholder:opacity-65 [&::-webkit-search-cancel-button]:hidden"
        />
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
          <Found model={model} />
        </div>
      )}
    </div>
  )
})

/**
 * Shows exactly one of three things: a spinner, a message, or the rows. It observes the hits
 * itself, so a new result renders this part without the field above.
 */
const Found = observer(({ model }: { model: LocationPickerModel }) => {
  const { state, items, failure } = model.search.hits
  // Earlier rows give way to the spinner with each new search.
  if (state === 'loading') return <ProgressSpinner className="mx-auto my-18 size-20 text-danger" />
  // What remains besides hits is an empty result or a failure. A lost connection gets its own
  // words; other failures share a general one.
  if (state !== 'filled') {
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
  // The index only sets the delay: the first row appears at once, the second after 70 ms, the
  // third after 140. The key comes from name and coordinates, so it does not depend on the
  // position in the list.
  return items.map((found, index) => (
    <button
      key={`${found.name} ${found.lat} ${found.lon}`}
      type="button"
      onClick={() => {
        selectionClick()
        // The model gets the whole suggestion, not just its coordinates.
        model.chooseFound(found)
      }}
      style={{ transitionDelay: `${index * 70}ms` }}
      className="flex min-h-56 w-full items-center gap-12 px-14 py-8 text-left -outline-offset-2 transition-[opacity,translate] duration-250 ease-out-cubic not-last:border-b not-last:border-pak_BlackDark01Color/8 starting:translate-y-8 starting:opacity-0"
    >
      <span className="grid size-32 shrink-0 place-items-center bg-pak_RedLight05Color/12 text-danger round-10">
        <Pin className="size-18" />
      </span>
      <span className="min-w-0">
        <span className="line-clamp-4 font-bold wrap-anywhere type-16">{found.name}</span>
        <span className="line-clamp-2 opacity-65 type-13">{found.detail}</span>
      </span>
    </button>
  ))
})
