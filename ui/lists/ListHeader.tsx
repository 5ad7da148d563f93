import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { SearchField, type SearchFieldProps } from '../fields/SearchField.tsx'
import type { ListSearch } from '../../services/ListSearch.ts'

interface ListHeaderProps extends Pick<SearchFieldProps, 'hint' | 'mode'> {
  /** Without it there is nothing to search. */
  search: Pick<ListSearch<object>, 'typed' | 'type'> | undefined
  left: ReactNode
  buttons: ReactNode
  /** Their words could be read between its own. Photos may pass under it. */
  hidesRows?: boolean
  /** A tap between its buttons, or on the bar of the phone above them. */
  onFreeTap?(): void
}

/**
 * Floats over a list. The open search takes the place of everything else in it. It stands before the list, since the
 * keyboard would never come past one without an end.
 */
export const ListHeader = observer(function ListHeader({
  search,
  left,
  buttons,
  hidesRows = false,
  onFreeTap,
  ...field
}: ListHeaderProps) {
  const isSearching = search?.typed !== undefined
  return (
    <div className="absolute inset-x-0 top-0 z-2">
      {hidesRows && (
        <div className="pointer-events-none absolute inset-x-0 top-0 h-[calc(var(--inset-top)+var(--spacing)*66)] bg-linear-to-b from-pak_GrayLight01Color from-75% to-transparent" />
      )}
      {onFreeTap && !isSearching && (
        <div
          onClick={onFreeTap}
          className="absolute inset-x-0 top-0 h-[calc(var(--inset-top)+var(--spacing)*60)]"
        />
      )}
      <header className="pointer-events-none absolute inset-x-15 top-[calc(var(--inset-top)+10px)] h-44">
        <div
          inert={isSearching}
          className={`flex items-center gap-8 pr-52 transition-opacity [&_button]:pointer-events-auto duration-250 ${isSearching ? 'opacity-0' : ''}`}
        >
          <div className="min-w-0 flex-1">{left}</div>
          {buttons}
        </div>
        {search && (
          <div className="pointer-events-auto">
            <SearchField {...field} text={search.typed} onChanged={text => search.type(text)} />
          </div>
        )}
      </header>
    </div>
  )
})
