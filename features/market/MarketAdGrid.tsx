/*
 * Binds the ad tiles to a paged list and opens an ad together with that list and the name of its
 * photo.
 */
import { useCallback, type ReactNode } from 'react'
import type { MarketAd } from '../../model/market.ts'
import type { PagedList } from '../../services/PagedList.ts'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { MarketAdCard } from './MarketAdCard.tsx'

interface MarketAdGridProps {
  list: PagedList<MarketAd>
  header?: ReactNode
  empty: ReactNode
  onRefresh?(): Promise<unknown>
  hidesBar?: boolean
  className: string
}

/** Ads as tiles. From one that is opened the reader goes on to the others of the list. */
export function MarketAdGrid({ list, ...view }: MarketAdGridProps) {
  // Stays the same function until the list changes, so other renders of the grid don't hand
  // PagedListView a new one.
  const tile = useCallback(
    (ad: MarketAd) => (
      <MarketAdCard
        ad={ad}
        onPress={({ ad_id: adId }, photoName) => open('/singleAd', { adId, list, photoName })}
      />
    ),
    [list],
  )
  // Header, empty view, refresh and classes pass through untouched.
  return (
    <PagedListView list={list} columns={2} tabletColumns={3} gap={2} {...view}>
      {tile}
    </PagedListView>
  )
}
