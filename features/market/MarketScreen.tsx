/*
 * Shows the ads of others as a grid, with a search, a filter and ways to the user's own and marked
 * ads. The list, the search and the question whether a filter is on live in a MarketViewModel,
 * while the filter itself is read from the user's preferences. A new filter goes from the sheet to
 * the model, which stores it and then loads the list again. Search hits get a grid of their own,
 * laid over a hidden but living main grid.
 */
import { observer } from 'mobx-react-lite'
import { Activity } from 'react'
import Bookmarks from '~icons/material-symbols/bookmark-outline-rounded'
import Tune from '~icons/material-symbols/tune-rounded'
import { currentUser } from '../../services/currentUser.ts'
import { tellFailure } from '../../ui/alerts/notice.tsx'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { RoundIconButton } from '../../ui/buttons/RoundIconButton.tsx'
import { ListHeader } from '../../ui/lists/ListHeader.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { UserAvatar } from '../../ui/pictures/UserAvatar.tsx'
import { formatCompactCount, formatIntegerThousands } from '../../ui/texts/numbers.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { ownAds } from './ads.ts'
import { MarketAdGrid } from './MarketAdGrid.tsx'
import { MarketFilterSheet } from './MarketFilterSheet.tsx'
import { isNearby, MarketViewModel } from './MarketViewModel.ts'
import { StoresBanner } from './stores/StoresBanner.tsx'

/** The tab of what others offer. */
export function openTab() {
  // Page and caller share this one model, so what the caller does through it shows on the page.
  // Each call makes a new model, with a list and search of its own.
  const model = new MarketViewModel()
  return { model, page: <MarketScreen model={model} /> }
}

const MarketScreen = observer(function MarketScreen({ model }: { model: MarketViewModel }) {
  const { list, search } = model
  // A sheet closed without a filter gives undefined, and then nothing is sent. An empty filter
  // object is still truthy and is applied.
  const chooseFilter = async () => {
    const filter = await open(MarketFilterSheet, { filter: currentUser.preferences.market_view ?? {} })
    const result = filter && (await model.applyMarketFilter(filter))
    if (result && result.status !== 'success') tellFailure(result)
  }
  // The button to the filter is offered just while a filter is on, since otherwise changing it
  // couldn't bring more ads.
  const noAds = (message: TextKey) => (
    <NoAds message={message} onFilter={model.isFiltered ? chooseFilter : undefined} />
  )
  // The failure is read after the wait, when the refresh of the list has ended. The user's own ads
  // are refreshed alongside, but nobody waits for them here.
  const renew = async () => {
    await model.renew()
    tellFailure(list.refreshFailure)
  }
  // Shared by both grids, so that their rows start and end at the same height beneath the header.
  const look =
    'pt-[calc(var(--inset-top)+var(--spacing)*66)] pb-[calc(var(--inset-bottom)+var(--spacing)*120)]'
  // Activity keeps the state and the elements of the main grid while it is hidden. The hits do the
  // opposite: their key is the searched text, so a new text builds a new grid instead of keeping
  // the scroll position of the old one.
  return (
    <>
      <ListHeader
        search={search}
        hidesRows
        hint="search_ads_placeholder"
        left={<OwnAdsButton />}
        buttons={
          <>
            <RoundIconButton
              icon={Bookmarks}
              label={textOf('market_favorites_title')}
              onPress={() => open('/marketFavorites')}
            />
            <RoundIconButton
              icon={Tune}
              label={textOf('additionally')}
              news={model.isFiltered && textOf('filter_is_on')}
              onPress={chooseFilter}
            />
          </>
        }
      />
      {/* Whoever ends a search is back where he was. */}
      <Activity mode={search.text ? 'hidden' : 'visible'}>
        <MarketAdGrid
          list={list}
          header={<StoresBanner className="mx-15 mb-15" />}
          empty={noAds('empty_market_placeholder')}
          onRefresh={renew}
          hidesBar
          className={look}
        />
      </Activity>
      {search.text && (
        <MarketAdGrid
          key={search.text}
          list={search.hits}
          empty={noAds('no_ads_found_desc')}
          hidesBar
          className={look}
        />
      )}
    </>
  )
})

interface NoAdsProps {
  message: TextKey
  /** Where a filter may be the reason. */
  onFilter: (() => Promise<void>) | undefined
}

/** Where only the surroundings are searched, that is the likely reason. */
const NoAds = observer(function NoAds({ message, onFilter }: NoAdsProps) {
  // The radius can be asserted below because isNearby is true only with a radius under wholeWorld
  // and a latitude. With a radius of 50 and a place, the text names 50; with wholeWorld, the given
  // message stays.
  const filter = currentUser.preferences.market_view ?? {}
  return (
    <EmptyStateView
      message={
        isNearby(filter)
          ? textOf('no_ads_nearby', { radius: formatIntegerThousands(filter.radius_km!) })
          : message
      }
    >
      {onFilter && <PressableButton onPress={onFilter}>{textOf('additionally')}</PressableButton>}
    </EmptyStateView>
  )
})

const OwnAdsButton = observer(function OwnAdsButton() {
  // An unknown total counts as 0, so the badge is absent both before the number is known and when
  // there are no ads.
  const { total = 0 } = ownAds
  return (
    <button
      type="button"
      onClick={() => void open('/myAds')}
      className="flex h-44 max-w-full items-center gap-8 rounded-full pr-12 pl-8 glass press"
    >
      <UserAvatar user={currentUser.profile} size={28} />
      <span className="truncate font-bold type-15">{textOf('my_ads_short')}</span>
      {total > 0 && (
        <span className="rounded-full bg-pak_YellowLight05Color px-7 py-2 font-bold text-pak_BlackDarkStatic01Color type-12">
          {formatCompactCount(total)}
        </span>
      )}
    </button>
  )
})
