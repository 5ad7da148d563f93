/*
 * Draws the card of a seller: portrait with presence and local time, two facts, contact details
 * and a button to reach him. SellerCardView derives one address from his link, and this decides
 * both whether ContactLink can be tapped and whether the warning and the contact button appear.
 * The optional onPress and onEdit turn the same card into a way to the profile or into the user's
 * own view of it. Portrait passes the last activity on to Presence, which compares it with the
 * present moment at each render.
 */
import { observer } from 'mobx-react-lite'
import Edit from '~icons/material-symbols/edit-outline-rounded'
import Link from '~icons/material-symbols/link-rounded'
import Night from '~icons/material-symbols/nightlight-rounded'
import Bag from '~icons/material-symbols/shopping-bag-outline'
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import { nowUnixSeconds } from '../../../model/dates.ts'
import { contactAddress } from '../../../model/links.ts'
import type { MarketSeller } from '../../../model/market.ts'
import { impact } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { openLink } from '../../../ui/navigation/links.ts'
import { UserAvatar } from '../../../ui/pictures/UserAvatar.tsx'
import { CommentLinkedText } from '../../../ui/texts/CommentLinkedText.tsx'
import { formatIntegerThousands } from '../../../ui/texts/numbers.ts'
import { labelled, textOf, type TextKey } from '../../../ui/texts/texts.ts'
import { formatLastSeen, localTimeInfo, monthTitle } from '../../../ui/texts/times.ts'
import { useClock } from '../../../ui/useClock.ts'

interface SellerCardViewProps {
  seller: MarketSeller
  sellerId: number
  /** Opens his profile. */
  onPress?(): unknown
  /** On the user's own card, which shows how others see him. */
  onEdit?(): unknown
}

/** Who sells, and how to reach him. */
export function SellerCardView({ seller, sellerId, onPress, onEdit }: SellerCardViewProps) {
  // The default applies only to a missing plants_count. A registration date of 0 is falsy further
  // down and shows '-' like a missing one.
  const { contacts, plants_count = 0, registration_date_unix: joined } = seller
  const text = contacts?.contact_text
  // Trimmed before any check, so a link of mere spaces becomes an empty string and is dropped
  // below as if there were none.
  const link = contacts?.contact_link?.trim()
  const address = contactAddress(link)
  // The profile button is laid over the whole upper part and comes later in the tree, so the edit
  // button needs its z-1 to stay above it and receive its own taps.
  return (
    <section className="card p-16">
      <div className="relative">
        <div className="flex items-center gap-12">
          <Portrait seller={seller} isOwn={sellerId === currentUser.id} />
          {onEdit && (
            <button
              type="button"
              aria-label={textOf('edit')}
              onClick={() => (impact('light'), onEdit())}
              className="relative z-1 grid size-44 shrink-0 place-items-center rounded-full bg-link/10 text-link press"
            >
              <Edit className="size-20" />
            </button>
          )}
        </div>
        <dl className="mt-16 flex flex-col gap-5 border-t border-pak_BlackDark01Color/5 pt-16">
          <Fact label="account_info_full_plant">{formatIntegerThousands(plants_count)}</Fact>
          <Fact label="joined_frondaria">{joined ? monthTitle(new Date(joined * 1000), true) : '-'}</Fact>
        </dl>
        {onPress && (
          <button
            type="button"
            aria-label={labelled(textOf('market_go_to_profile'), seller.username ?? '')}
            onClick={() => onPress()}
            className="absolute -inset-8 -outline-offset-2 round-10"
          />
        )}
      </div>
      {(text || link) && (
        <div className="mt-20">
          <h3 className="font-bold type-16">{textOf('contact_info')}</h3>
          {text && (
            <div className="mt-8">
              <CommentLinkedText text={text} className="leading-[1.4] font-medium type-15" />
            </div>
          )}
          {link && <ContactLink link={link} address={address} />}
        </div>
      )}
      {address && !onEdit && (
        <>
          <p className="my-20 flex items-center gap-8 border border-pak_OrangeLight05Color/20 bg-pak_OrangeLight05Color/8 p-12 font-medium round-12 type-13">
            <Bag className="size-18 shrink-0 text-pak_OrangeLight05Color" />
            {textOf('transaction_warning_safe_buy')}
          </p>
          <PressableButton onPress={() => openLink(address)} className="w-full">
            {textOf('contact_seller')}
          </PressableButton>
        </>
      )}
    </section>
  )
}

const Portrait = observer(function Portrait({ seller, isOwn }: { seller: MarketSeller; isOwn: boolean }) {
  // Presence and local time are worked out while rendering, so they would stand still if nothing
  // rendered the portrait again.
  useClock(5)
  const { isNight, localTime } = localTimeInfo(seller.timezone)
  // On the user's own card the name, picture and shop badge come from his profile, but time zone
  // and last activity are still those of the seller passed in.
  const user = isOwn ? currentUser.profile : seller
  return (
    <>
      <UserAvatar user={user} size={50} />
      <div className="min-w-0 flex-1">
        <p className="flex items-center gap-6 leading-tight font-bold type-17">
          {user.is_shop && <img src={shopBadge} alt={textOf('stores_badge')} className="size-16 shrink-0" />}
          <span className="line-clamp-2 wrap-anywhere">{user.username}</span>
          {isNight && <Night className="size-14 shrink-0 text-pak_OrangeLight05Color" />}
        </p>
        <Presence moment={seller.last_activity_unix ?? 0} />
        {localTime && <p className="mt-2 opacity-65 type-12">{labelled(textOf('local_time'), localTime)}</p>}
      </div>
    </>
  )
})

/** Whoever did something within the last quarter of an hour is still there. */
const Presence = ({ moment }: { moment: number }) => {
  // Both sides are in seconds. 895 seconds ago is online, exactly 900 is not. A moment ahead of
  // this device's clock gives a negative difference and counts as online, while the 0 passed for
  // an unknown activity lies far beyond the limit.
  const isOnline = nowUnixSeconds() - moment < 900
  const text = isOnline ? textOf('online') : formatLastSeen(moment)
  return (
    <p
      className={`mt-3 flex items-center gap-6 type-13 ${isOnline ? 'font-bold' : 'font-medium opacity-65'}`}
    >
      <span
        className={`size-8 rounded-full ${isOnline ? 'bg-current text-pak_GreenStaticColor halo before:-inset-6' : 'bg-pak_GrayLight05Color'}`}
      />
      {text}
    </p>
  )
}

/**
 * The value must be a finished string, so numbers and dates are formatted by the caller.
 */
const Fact = ({ label, children }: { label: TextKey; children: string }) => (
  <div className="flex justify-between gap-16">
    <dt className="opacity-65 type-14">{textOf(label)}</dt>
    <dd className="text-right font-bold type-15">{children}</dd>
  </div>
)

/** What leads nowhere is only a text. */
const ContactLink = ({ link, address }: { link: string; address: string | undefined }) => {
  // Used by both branches below. An address has no spaces to wrap at, so it may break anywhere,
  // and it is cut after two lines.
  const words = <span className="line-clamp-2 wrap-anywhere">{link}</span>
  if (!address) return <p className="mt-8 font-medium type-15">{words}</p>
  // Shows the link as the seller wrote it, but opens the address derived from it.
  return (
    <button
      type="button"
      onClick={() => void openLink(address)}
      className="mt-8 flex min-h-44 w-full items-center gap-8 bg-link/6 px-12 py-8 text-left font-bold text-link underline press round-8 type-15"
    >
      <Link className="size-18 shrink-0" />
      {words}
    </button>
  )
}
