/*
 * Shows the saved ads in the common grid, with a picture and text for when there are none. The
 * list belongs to a module and not to the screen, so it outlives a visit.
 */
import Bookmark from '~icons/material-symbols/bookmark-outline-rounded'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { textOf } from '../../ui/texts/texts.ts'
import { useOpened } from '../../ui/useOpened.ts'
import { savedAds } from './ads.ts'
import { MarketAdGrid } from './MarketAdGrid.tsx'

/** The ads that the user has saved. */
export default function MarketFavoritesScreen() {
  // The reload is started without waiting for it.
  useOpened(() => void savedAds.reload())
  return (
    <CustomAppBar title={textOf('market_favorites_title')}>
      <MarketAdGrid
        list={savedAds}
        empty={
          <EmptyStateView
            picture={<Bookmark className="size-56 opacity-25" />}
            title="market_favorites_empty_title"
            message="market_favorites_empty_desc"
          />
        }
        className="pt-bar pb-40"
      />
    </CustomAppBar>
  )
}
