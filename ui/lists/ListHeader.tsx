import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { SearchField, type SearchFieldProps } from '../fields/SearchField.tsx'
import type { ListSearch } from '../../services/ListSearch.ts'

interface ListHeaderProps extends Pick<SearchFieldProps, 'hint' | 'mode'> {
  search: Pick<ListSearch<object>, 'typed' | 'type'>
  left: ReactNode
  buttons: ReactNode
  /** Their words could be read between its own. Photos may pass under it. */
  hidesRows?: boolean
}

/** Floats over a list. The open search takes the place of everything else in it. */
export const ListHeader = observer(function ListHeader({
  search,
  left,
  buttons,
  hidesRows = false,
  ...field
}: ListHeaderProps) {
  const isSearching = search.typed !== undefined
  return (
    <>
      {hidesRows && (
        <div className="pointer-events-none absolute inset-x-0 top-0 h-[calc(var(--inset-top)+var(--spacing)*66)] bg-linear-to-b from-pak_GrayLight01Color from-75% to-transparent" />
      )}
      <header className="absolute inset-x-15 top-[calc(var(--inset-top)+10px)] h-44">
        <div
          inert={isSearching}
          className={`flex items-center gap-8 pr-52 transition-opacity duration-250 ${isSearching ? 'opacity-0' : ''}`}
        >
          <div className="min-w-0 flex-1">{left}</div>
          {buttons}
        </div>
        <SearchField {...field} text={search.typed} onChanged={text => search.type(text)} />
      </header>
    </>
  )
})
