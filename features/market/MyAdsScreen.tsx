/*
 * Lists the user's own ads, each of which can be opened, edited or deleted, below the card that
 * buyers see of him. The rows come from the shared ownAds list, which MarketScreen also reads for
 * its badge and MarketViewModel refreshes. The card is put together from the current user instead
 * of being asked for as a seller. While there are no ads, MarketOnboardingView takes the place of
 * the rows.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import Delete from '~icons/material-symbols/delete-outline-rounded'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Eye from '~icons/material-symbols/visibility-outline-rounded'
import { adCoverPhotoUrl, type MarketAd } from '../../model/market.ts'
import { nowUnixSeconds } from '../../model/dates.ts'
import { currentUser } from '../../services/currentUser.ts'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { SwipeRow } from '../../ui/lists/SwipeRow.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { Picture } from '../../ui/pictures/Picture.tsx'
import { formatIntegerThousands, formatPrice } from '../../ui/texts/numbers.ts'
import { textOf } from '../../ui/texts/texts.ts'
import { useOpened } from '../../ui/useOpened.ts'
import { SellerCardView } from './ad/SellerCardView.tsx'
import { confirmDeleteAd } from './adActions.ts'
import { ownAds } from './ads.ts'
import { DealBadge } from './DealBadge.tsx'
import { NoAdPhoto } from './MarketAdCard.tsx'
import { MarketOnboardingView } from './MarketOnboardingView.tsx'

/** The user's own ads, under what buyers see of him. */
export default observer(function MyAdsScreen() {
  // An ad may have been created or changed on a page opened from here, so the list is loaded anew
  // when this one opens.
  useOpened(() => void ownAds.reload())
  // Keeps the same function across renders, so that a redraw of this page doesn't hand the list a
  // new way to draw its rows.
  const row = useCallback((ad: MarketAd) => <OwnAdRow ad={ad} />, [])
  // The round button appears just with a filled list. An empty one already shows the onboarding
  // view, which has its own way to the form.
  return (
    <CustomAppBar title={textOf('my_ads_title')}>
      <PagedListView
        list={ownAds}
        header={<OwnSellerCard />}
        empty={<MarketOnboardingView />}
        className="pt-bar pb-120"
      >
        {row}
      </PagedListView>
      {ownAds.state === 'filled' && (
        <button
          type="button"
          aria-label={textOf('create_action')}
          onClick={() => void open('/adForm')}
          className="absolute right-15 bottom-[calc(max(var(--inset-bottom),16px)+var(--spacing)*4)] grid size-56 place-items-center rounded-full bg-accent text-on-accent shadow-[0_6px_16px_rgb(0_0_0/0.25)] press"
        >
          <Add className="size-28" />
        </button>
      )}
    </CustomAppBar>
  )
})

/**
 * The user as his buyers see him, with an edit button that leads to his account.
 */
const OwnSellerCard = observer(function OwnSellerCard() {
  const { id, profile, preferences } = currentUser
  // Plants may have come and gone since he was last asked for.
  useEffect(() => void currentUser.refresh(), [])
  // Has to stay below the effect: React needs the same hooks in the same order on each render, and
  // the id may be missing at first and come later.
  if (id === undefined) return null
  // Brings the profile and preferences into the shape SellerCardView expects. The last activity is
  // the present moment, as he is looking at the card right now. The app preferences may be
  // missing, and then the timezone is left undefined.
  const seller = {
    username: profile.username,
    registration_date_unix: profile.date_registration_unix,
    plants_count: profile.cnt_plants,
    last_activity_unix: nowUnixSeconds(),
    timezone: preferences.app?.timezone,
    contacts: preferences.contacts,
    is_shop: profile.is_shop,
    avatar_url: profile.avatar_url,
    avatar_url_small: profile.avatar_url_small,
  }
  return (
    <div className="px-15 pt-20 pb-10">
      <SellerCardView seller={seller} sellerId={id} onEdit={() => open('/account')} />
    </div>
  )
})

/** Swiped to the right it is changed, to the left deleted. */
const OwnAdRow = ({ ad }: { ad: MarketAd }) => (
  <SwipeRow
    className="mx-15 my-6 round-15"
    left={{
      icon: Edit,
      label: 'edit',
      ground: 'bg-accent text-on-accent',
      // Editing gets the ad itself, whereas a tap on the row passes the id together with the list
      // it stands in.
      onSwipe: () => open('/adEdit', { ad }),
    }}
    right={{
      icon: Delete,
      label: 'delete_swipe',
      ground: 'bg-danger text-on-accent',
      // Nothing is taken out of the list here. The row is drawn from ownAds and goes when the ad
      // leaves that list.
      onSwipe: () => confirmDeleteAd(ad),
    }}
  >
    <button
      type="button"
      onClick={() => void open('/singleAd', { adId: ad.ad_id, list: ownAds })}
      className="flex min-h-120 w-full overflow-hidden bg-pak_WhiteColor text-left -outline-offset-2 round-15"
    >
      <Picture
        address={adCoverPhotoUrl(ad)}
        alt=""
        loading={null}
        placeholder={<NoAdPhoto />}
        className="w-110 shrink-0 self-stretch bg-pak_GrayLight02Color"
      />
      <span className="flex min-w-0 flex-1 flex-col p-12">
        <DealBadge deal={ad.deal_type} isOwn />
        <span className="mt-8 mb-8 line-clamp-2 leading-tight font-medium wrap-anywhere type-16">
          {ad.title}
        </span>
        <span className="mt-auto flex items-end justify-between gap-8">
          <span className="truncate font-extrabold type-18">{formatPrice(ad.price, ad.currency)}</span>
          <span className="flex shrink-0 items-center gap-4 opacity-65 type-13">
            <Eye className="size-14" />
            {formatIntegerThousands(ad.views_count ?? 0)}
          </span>
        </span>
      </span>
    </button>
  </SwipeRow>
)
