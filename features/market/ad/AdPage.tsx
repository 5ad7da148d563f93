/*
 * Draws one ad from top to bottom: photos, main facts, seller, description, place and details. The
 * ad comes from the shared ads store by its id, while the model supplies the seller, the failures
 * and a way to load again. An ad that is gone, failed or still on its way gets a placeholder
 * instead of the page. For the user's own ad, the seller and the report button are left out.
 */
import { observer } from 'mobx-react-lite'
import { useState, type ReactNode } from 'react'
import Flag from '~icons/material-symbols/flag-rounded'
import { daysBetween, unixToDateText } from '../../../model/dates.ts'
import type { MarketAd } from '../../../model/market.ts'
import { pointOf } from '../../../model/place.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { openReport } from '../../../ui/alerts/openReport.ts'
import { open } from '../../../ui/navigation/navigation.ts'
import { EmptyStateView, RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { CommentLinkedText } from '../../../ui/texts/CommentLinkedText.tsx'
import { formatIntegerThousands, formatPrice } from '../../../ui/texts/numbers.ts'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { formatRelativeDay } from '../../../ui/texts/times.ts'
import { LocationPreviewMap } from '../../location/LocationPreviewMap.tsx'
import { ads } from '../ads.ts'
import { DealBadge } from '../DealBadge.tsx'
import { MarkButton } from '../MarkButton.tsx'
import { AdPhotos } from './AdPhotos.tsx'
import type { MarketAdViewModel } from './MarketAdViewModel.ts'
import { SellerCardView } from './SellerCardView.tsx'

/**
 * The id picks the ad from the store as well as its seller and failure from the model. The photo
 * name is passed on to AdPhotos for the flight from the tile.
 */
interface AdPageProps {
  model: MarketAdViewModel
  id: number
  photoName: string | undefined
}

/** All about an ad. */
export const AdPage = observer(function AdPage({ model, id, photoName }: AdPageProps) {
  // The ad may leave the store while the page is open, so the last known one is kept in state.
  // Setting state during rendering makes React render again at once, and the comparison ends that
  // after one round. An ad changed in the store replaces the kept one in the same way.
  const current = ads.get(id)
  const [last, setLast] = useState(current)
  if (current && current !== last) setLast(current)
  const ad = current ?? last
  const isOwn = ad?.pri_user_id === currentUser.id
  // Just "notFound" means that the ad is gone. Another failure leads to a retry: for the whole
  // page if no ad is known, otherwise in the place of the seller alone, with the rest still
  // readable.
  const failure = model.failures.get(id)
  // One that the user deletes here shows as it was while its page closes.
  if (failure === 'notFound' || (ad && !current && !isOwn))
    return (
      <Instead>
        <EmptyStateView message="ad_gone_full_text" />
      </Instead>
    )
  // Without an ad and without a failure, loading is still going on, hence the spinner.
  if (!ad) {
    return (
      <Instead>
        {failure ? (
          <RetryPlaceholder onRetry={() => model.load(id)} />
        ) : (
          <ProgressSpinner className="m-auto size-24" />
        )}
      </Instead>
    )
  }
  return (
    <div
      // On a phone on its side, too, the photo leaves room for what is told below it.
      className={`absolute inset-0 touch-pan-y overflow-y-auto [--photo-height:min(var(--spacing)_*_420,var(--screen-height)_*_0.65)] ${isOwn ? 'pb-190' : 'pb-120'}`}
    >
      {/* Once the photo has gone, words pass under the buttons. */}
      <div className="pointer-events-none sticky top-0 z-4 h-0">
        <div className="top-fade [animation:fade_linear_both] [animation-range:calc(var(--photo-height)-var(--spacing)*100)_calc(var(--photo-height)-var(--spacing)*20)] [animation-timeline:scroll()]" />
      </div>
      <AdPhotos ad={ad} photoName={photoName} />
      <Facts ad={ad} isOwn={isOwn} />
      {!isOwn && <Seller model={model} ad={ad} />}
      {ad.description && (
        <Section title="description">
          <CommentLinkedText text={ad.description} className="leading-[1.45] type-16" />
        </Section>
      )}
      <Place ad={ad} />
      <Details ad={ad} />
      {!isOwn && (
        <button
          type="button"
          onClick={() => void openReport('market_ad', id, 'single_ad_screen')}
          className="mx-auto mt-20 flex min-h-44 items-center gap-8 px-20 font-bold text-danger press type-15"
        >
          <Flag className="size-20" />
          {textOf('complain')}
        </button>
      )}
    </div>
  )
})

/**
 * Holds a placeholder at full height, with padding at the top that the real page doesn't have
 * because its photo reaches up to the edge.
 */
const Instead = ({ children }: { children: ReactNode }) => (
  <div className="flex h-full flex-col pt-bar">{children}</div>
)

/**
 * What a buyer looks for first. An ad without a product type is labelled "other", and one without
 * a creation time shows no date.
 */
const Facts = ({ ad, isOwn }: { ad: MarketAd; isOwn: boolean }) => (
  <section className="px-side pt-15">
    <div className="flex items-center gap-8">
      <DealBadge deal={ad.deal_type} isOwn={isOwn} />
      <MarkButton ad={ad} hasCount look="bg-pak_YellowLight05Color/20 px-8 py-4" className="items-center" />
      {ad.created_at_unix !== undefined && (
        <span className="ml-auto opacity-65 type-13">{dayOf(ad.created_at_unix)}</span>
      )}
    </div>
    <h2 className="mt-6 leading-tight font-bold wrap-anywhere type-22">{ad.title}</h2>
    <p className="mt-4 opacity-65 type-15">{textOf(ad.product_type ?? 'other')}</p>
    <p className="mt-10 font-oswald leading-tight font-bold type-32">{formatPrice(ad.price, ad.currency)}</p>
  </section>
)

/**
 * Goes through the states of the seller in a fixed order: known, failed, answered without one,
 * still loading. The card also needs the user id, since it leads to his profile.
 */
const Seller = observer(function Seller({ model, ad }: { model: MarketAdViewModel; ad: MarketAd }) {
  const { ad_id: id, pri_user_id: userId } = ad
  const seller = model.sellers.get(id)
  if (seller && userId !== undefined) {
    // Opens the profile on the tab of his ads.
    const visit = () => open('/communityUserProfile', { userId, tab: 'ads' })
    return (
      <div className="px-side pt-20">
        <SellerCardView seller={seller} sellerId={userId} onPress={visit} />
      </div>
    )
  }
  // Comes before the check below, so that a failure offers a retry even if an entry for the seller
  // exists.
  if (model.failures.has(id))
    return <RetryPlaceholder compact message="alert_error" onRetry={() => model.load(id)} />
  // An entry can exist without a usable seller, which is why has is asked here and not get.
  // Nothing more is coming then, and the space isn't kept.
  if (model.sellers.has(id)) return null
  // Keeps his place, or what can be read below would be pushed away when he comes.
  return (
    <div className="px-side pt-20">
      <div className="h-290 card" />
    </div>
  )
})

const Place = ({ ad }: { ad: MarketAd }) => {
  // Without a usable point the section is left out, heading included. The same point is where the
  // large map starts, opened just for looking.
  const start = pointOf(ad.location_lat, ad.location_lon)
  if (!start) return null
  return (
    <div className="pt-24">
      <h2 className="px-side pb-8 font-bold type-18">{textOf('location')}</h2>
      <LocationPreviewMap
        point={start}
        title="location"
        onShow={() => open('/mapPicker', { start, onlyShow: true })}
      />
    </div>
  )
}

/**
 * The time of the last change is shown if it differs from the creation, so an untouched ad doesn't
 * show the same moment twice. Missing views count as 0.
 */
const Details = ({
  ad: { created_at_unix: created, updated_at_unix: updated, views_count = 0 },
}: {
  ad: MarketAd
}) => (
  <Section title="details_title">
    <dl className="divide-y divide-pak_BlackDark01Color/5">
      {created !== undefined && <Detail label="created_at">{dayOf(created)}</Detail>}
      {updated !== undefined && updated !== created && <Detail label="updated_at">{dayOf(updated)}</Detail>}
      <Detail label="views_count">{formatIntegerThousands(views_count)}</Detail>
    </dl>
  </Section>
)

const Detail = ({ label, children }: { label: TextKey; children: string }) => (
  <div className="flex justify-between gap-16 py-10 type-15">
    <dt className="opacity-65">{textOf(label)}</dt>
    <dd className="text-right font-bold">{children}</dd>
  </div>
)

/**
 * A heading with its content, in the same spacing for the description and the details.
 */
const Section = ({ title, children }: { title: TextKey; children: ReactNode }) => (
  <section className="px-side pt-24">
    <h2 className="pb-8 font-bold type-18">{textOf(title)}</h2>
    {children}
  </section>
)

/** "Today", "Yesterday", or the date. */
function dayOf(moment: number): string {
  // The moment is in seconds, while Date takes milliseconds: 86400 becomes 86,400,000, the start
  // of 2 January 1970 in UTC. A distance of 0 or 1 days is put into words, and from 2 on the date
  // is written out.
  const date = new Date(moment * 1000)
  return daysBetween(date, new Date()) < 2 ? formatRelativeDay(date) : unixToDateText(moment)
}
