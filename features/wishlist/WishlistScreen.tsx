/*
 * Shows the wishlist as a paged list with search, sorting and a button for new wishes. One model
 * is created here and handed to the rows, the header and the detail screen, so a change made in
 * one of them shows in the others. The search text decides whether the list draws the hits or the
 * whole wishlist, and which header and empty state go with it. The list starts afresh from the top
 * when its key changes, which a search or a new wish brings about.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useState } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Heart from '~icons/material-symbols/favorite-rounded'
import More from '~icons/material-symbols/more-horiz'
import Tune from '~icons/material-symbols/tune-rounded'
import type { Wish } from '../../model/wish.ts'
import { impact } from '../../platform/haptics.ts'
import { currentUser } from '../../services/currentUser.ts'
import { shouldShowHint } from '../../ui/page/hints.ts'
import { tellFailure } from '../../ui/alerts/notice.tsx'
import { GlassBackButton } from '../../ui/buttons/GlassBackButton.tsx'
import { RoundIconButton } from '../../ui/buttons/RoundIconButton.tsx'
import { ListHeader } from '../../ui/lists/ListHeader.tsx'
import type { PagedList } from '../../services/PagedList.ts'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { SwipeRow } from '../../ui/lists/SwipeRow.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { HintCard } from '../../ui/page/HintCard.tsx'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { formatIntegerThousands } from '../../ui/texts/numbers.ts'
import { plural, textOf } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { confirmDeleteWish, toggleWish } from './wishActions.ts'
import WishDetailScreen from './WishDetailScreen.tsx'
import WishFormScreen from './WishFormScreen.tsx'
import { WishItemCard } from './WishItemCard.tsx'
import { showWishlistMenu } from './wishlistMenu.ts'
import { WishlistModel } from './WishlistModel.ts'
import { WishlistSortSheet } from './WishlistSortSheet.tsx'

/** The plants that the user still wants. */
export default observer(function WishlistScreen() {
  const wishlist = useModel(() => new WishlistModel())
  const [newest, setNewest] = useState<number>()
  const { all, search } = wishlist
  // The search text stays empty for input that is too short, so typing a single letter keeps the
  // whole list on screen.
  const shown = search.text ? search.hits : all
  // Asked just when there are rows, as the hint is about swiping one. It also decides the list's
  // bottom padding below.
  const hasHint = shown.state === 'filled' && shouldShowHint('wishlistDeleteAction')
  // Stays the same function as long as the model does, so a redraw of the screen doesn't hand the
  // list a new one.
  const row = useCallback((wish: Wish) => <WishRow wishlist={wishlist} wish={wish} />, [wishlist])
  const addWish = async () => {
    impact('medium')
    const wish = await open(WishFormScreen)
    // Without a wish the form was left without saving.
    if (!wish) return
    wishlist.add(wish)
    // Ends the search, so the whole list is shown again. The hits would not contain the new wish,
    // which is added at the top of the whole list.
    search.type(undefined)
    // Changes the key of the list, for example from "undefined " to "7 ", so React mounts it anew
    // and it begins at the new wish.
    setNewest(wish.wish_id)
  }
  // The foot lies over the list, so the list pads its end by 120 spacing units, or by 230 when the
  // hint card is there as well. Otherwise the last rows would stay hidden behind it.
  return (
    <div className="absolute inset-0 bg-pak_GrayLight01Color">
      <WishlistHeader wishlist={wishlist} />
      <PagedListView
        // Hits begin at the top, and so does the list when a new wish stands there.
        key={`${newest} ${search.text}`}
        list={shown}
        header={search.text ? <HitCount hits={search.hits} /> : <WishlistProgressHeader wishes={all} />}
        empty={search.text ? <EmptyStateView message="search_wishes_not_found" /> : <NoWishes />}
        end="all_wishes_is_download"
        className={`pt-[calc(var(--inset-top)+var(--spacing)*66)] ${hasHint ? 'pb-[calc(var(--inset-bottom)+var(--spacing)*230)]' : 'pb-[calc(var(--inset-bottom)+var(--spacing)*120)]'}`}
      >
        {row}
      </PagedListView>
      <Foot hasHint={hasHint} onAdd={addWish} />
    </div>
  )
})

/**
 * Joins the three things that can be done with a row: swiping to delete, pressing to open the
 * details, ticking to check. They share the list's model.
 */
const WishRow = ({ wishlist, wish }: { wishlist: WishlistModel; wish: Wish }) => (
  <SwipeRow
    className="border-t border-pak_BlackDark01Color/8"
    right={{
      icon: Delete,
      label: 'delete_swipe',
      ground: 'bg-danger text-on-accent',
      onSwipe: () => confirmDeleteWish(wishlist, wish),
    }}
  >
    <WishItemCard
      wish={wish}
      onPress={() => open(WishDetailScreen, { wishlist, wish })}
      onToggle={() => toggleWish(wishlist, wish)}
    />
  </SwipeRow>
)

function WishlistHeader({ wishlist }: { wishlist: WishlistModel }) {
  const chooseView = async () => {
    // Opens the sheet with the view saved in the preferences, or with an empty one if none was
    // saved yet.
    const view = await open(WishlistSortSheet, { view: currentUser.preferences.wishlist_view ?? {} })
    // The sheet was closed without a choice, so neither the preferences nor the list are touched.
    if (!view) return
    // The model reloads the list once the backend has accepted the view; after a failure the old
    // rows stay and the failure is told.
    tellFailure(await wishlist.applyWishlistView(view))
  }
  return (
    <ListHeader
      hidesRows
      search={wishlist.search}
      hint="search_wishes_placeholder"
      left={<GlassBackButton title={textOf('notebook_wishlist_title')} />}
      buttons={
        <>
          <RoundIconButton icon={More} label={textOf('more')} onPress={showWishlistMenu} />
          <RoundIconButton icon={Tune} label={textOf('additionally')} onPress={chooseView} />
        </>
      }
    />
  )
}

const HitCount = observer(function HitCount({ hits }: { hits: PagedList<Wish> }) {
  // There is nothing to count while the hits are loading, empty or failed.
  if (hits.state !== 'filled') return null
  // Until a total is known, the number of loaded hits stands in for it. A total of 0 would be
  // kept, as ?? replaces just null and undefined.
  return (
    <p className="px-15 py-12 font-bold type-14">
      {textOf('wishlist_search_results', formatIntegerThousands(hits.total ?? hits.ids.length))}
    </p>
  )
})

/** How many wishes there are and, once the whole wishlist is loaded, how many of them came true. */
const WishlistProgressHeader = observer(function WishlistProgressHeader({
  wishes,
}: {
  wishes: PagedList<Wish>
}) {
  if (wishes.state !== 'filled') return null
  // Unlike ??, the || also replaces a total of 0 by the number of loaded wishes. The total is the
  // divisor of the bar below.
  const total = wishes.total || wishes.ids.length
  // No saved view, or one without a filter, means that nothing is filtered.
  const { filter_status: filter = 'all' } = currentUser.preferences.wishlist_view ?? {}
  // The checked ones are counted from the loaded wishes, so a filter or pages still to come would
  // make the count wrong.
  const isWhole = filter === 'all' && wishes.isComplete
  // Undefined means unknown and hides both text and bar, while 0 is a real count and shows an
  // empty bar. Hence the comparisons with undefined below.
  const checked = isWhole ? wishes.items.filter(wish => wish.is_checked).length : undefined
  // The bar is scaled from its left edge: 2 checked of 8 give "0.25 1". The cap at 1 keeps it
  // within its track should more be checked than the total says.
  return (
    <div className="px-15 pb-12">
      <p className="flex items-baseline gap-8">
        <span className="font-oswald font-bold type-34">{formatIntegerThousands(total)}</span>
        <span className="flex-1 opacity-65 type-15">{plural(total, 'wishes')}</span>
        {checked !== undefined && (
          <span className="font-bold type-13">{textOf('wishlist_completed_progress', checked, total)}</span>
        )}
      </p>
      {checked !== undefined && (
        <div className="mt-8 h-3 overflow-hidden rounded-full bg-pak_BlackDark01Color/8">
          <div
            style={{ scale: `${Math.min(checked / total, 1)} 1` }}
            className="h-full origin-left rounded-full bg-pak_YellowLight05Color transition-[scale] duration-600 ease-out-cubic starting:scale-x-0!"
          />
        </div>
      )}
    </div>
  )
})

const NoWishes = () => (
  <EmptyStateView
    picture={
      <span className="grid size-80 place-items-center rounded-full bg-pak_YellowLight05Color text-white">
        <Heart className="size-40" />
      </span>
    }
    title="wishlist_empty_title"
    message="empty_wishlist_sorted_placeholder"
  />
)

/**
 * The layer itself lets touches through and just its children take them, so rows under the fading
 * ground can still be pressed and swiped.
 */
const Foot = ({ hasHint, onAdd }: { hasHint: boolean; onAdd(): Promise<void> }) => (
  <div className="pointer-events-none absolute inset-x-0 bottom-0 flex flex-col items-center gap-12 bg-linear-to-t from-pak_GrayLight01Color from-55% to-transparent px-side pt-30 pb-safe *:pointer-events-auto">
    {hasHint && <HintCard type="wishlistDeleteAction" className="w-full" />}
    <button
      type="button"
      onClick={() => void onAdd()}
      className="flex items-center gap-12 rounded-full bg-accent py-6 pr-22 pl-6 font-bold text-on-accent type-15 press"
    >
      <span className="grid size-40 place-items-center rounded-full bg-pak_YellowLight05Color text-white">
        <Add className="size-26" />
      </span>
      {textOf('wish_add_button')}
    </button>
  </div>
)
