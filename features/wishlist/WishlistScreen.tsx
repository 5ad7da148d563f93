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
import { showNotice } from '../../ui/alerts/notice.tsx'
import { GlassBackButton, RoundIconButton } from '../../ui/buttons/GlassBackButton.tsx'
import { SearchField } from '../../ui/fields/SearchField.tsx'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { SwipeRow } from '../../ui/lists/SwipeRow.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { HintCard } from '../../ui/page/HintCard.tsx'
import { EmptyStateView } from '../../ui/page/placeholders.tsx'
import { formatIntegerThousands } from '../../ui/texts/numbers.ts'
import { plural, textOf } from '../../ui/texts/texts.ts'
import { confirmDeleteWish, toggleWish } from './wishActions.tsx'
import WishDetailScreen from './WishDetailScreen.tsx'
import WishFormScreen from './WishFormScreen.tsx'
import { WishItemCard } from './WishItemCard.tsx'
import { showWishlistMenu } from './wishlistMenu.ts'
import { WishlistModel } from './WishlistModel.ts'
import { WishlistSortSheet } from './WishlistSortSheet.tsx'

/** The plants that the user still wants. */
export default observer(function WishlistScreen() {
  const [wishlist] = useState(() => new WishlistModel())
  const { searched, all, hits } = wishlist
  const row = useCallback((wish: Wish) => <WishRow wishlist={wishlist} wish={wish} />, [wishlist])
  return (
    <div className="absolute inset-0 bg-pak_GrayLight01Color">
      <PagedListView
        key={searched}
        list={searched ? hits : all}
        header={searched ? <HitCount wishlist={wishlist} /> : <WishlistProgressHeader wishlist={wishlist} />}
        empty={searched ? <EmptyStateView message="search_wishes_not_found" /> : <NoWishes />}
        end="all_wishes_is_download"
        className="pt-[calc(var(--inset-top)+66px)] pb-[calc(var(--inset-bottom)+120px)]"
      >
        {row}
      </PagedListView>
      <WishlistHeader wishlist={wishlist} />
      <Foot wishlist={wishlist} />
    </div>
  )
})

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

/** Floats over the wishes. The open search takes the place of everything else in it. */
const WishlistHeader = observer(function WishlistHeader({ wishlist }: { wishlist: WishlistModel }) {
  const isSearching = wishlist.searchText !== undefined
  const chooseView = async () => {
    const view = await open(WishlistSortSheet, { view: currentUser.preferences.wishlist_view ?? {} })
    if (!view) return
    const result = await wishlist.applyWishlistView(view)
    if (result?.status !== 'success') showNotice('alert_error')
  }
  return (
    <header className="absolute inset-x-15 top-[calc(var(--inset-top)+10px)] h-44">
      <div
        inert={isSearching}
        className={`flex items-center gap-8 pr-52 transition-opacity duration-200 ${isSearching ? 'opacity-0' : ''}`}
      >
        <div className="min-w-0 flex-1">
          <GlassBackButton title={textOf('notebook_wishlist_title')} />
        </div>
        <RoundIconButton icon={More} label={textOf('more')} onPress={showWishlistMenu} />
        <RoundIconButton icon={Tune} label={textOf('additionally')} onPress={chooseView} />
      </div>
      <SearchField
        text={wishlist.searchText}
        onChanged={text => wishlist.search(text)}
        hint="search_wishes_placeholder"
      />
    </header>
  )
})

const HitCount = observer(function HitCount({ wishlist: { hits } }: { wishlist: WishlistModel }) {
  if (hits.state !== 'filled') return null
  return (
    <p className="px-15 py-12 font-bold type-14">
      {textOf('wishlist_search_results', formatIntegerThousands(hits.total ?? hits.ids.length))}
    </p>
  )
})

/** How many wishes there are and, once all are loaded, how many of them came true. */
const WishlistProgressHeader = observer(function WishlistProgressHeader({
  wishlist: { all },
}: {
  wishlist: WishlistModel
}) {
  if (all.state !== 'filled') return null
  const total = all.total || all.ids.length
  const checked = all.isComplete ? all.items.filter(wish => wish.is_checked).length : undefined
  return (
    <div className="px-15 py-12">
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
            className="h-full origin-left rounded-full bg-pak_YellowLight05Color transition-[scale] duration-600 ease-out-cubic"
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

const Foot = observer(function Foot({ wishlist }: { wishlist: WishlistModel }) {
  const addWish = async () => {
    impact('medium')
    const wish = await open(WishFormScreen)
    if (wish) wishlist.add(wish)
  }
  return (
    <div className="pointer-events-none absolute inset-x-0 bottom-0 flex flex-col items-center gap-12 bg-linear-to-t from-pak_GrayLight01Color via-pak_GrayLight01Color/95 via-55% to-transparent px-side pt-30 pb-safe *:pointer-events-auto">
      {wishlist.all.state === 'filled' && <HintCard type="wishlistDeleteAction" className="w-full" />}
      <button
        type="button"
        onClick={() => void addWish()}
        className="flex items-center gap-12 rounded-full bg-accent py-6 pr-22 pl-6 font-bold text-on-accent type-15 press"
      >
        <span className="grid size-40 place-items-center rounded-full bg-pak_YellowLight05Color text-white">
          <Add className="size-26" />
        </span>
        {textOf('wish_add_button')}
      </button>
    </div>
  )
})
