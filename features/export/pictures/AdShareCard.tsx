/*
 * Makes the card with which a market ad is shared. The pictures are loaded first and the element
 * is created only afterwards, so the component itself is plain and waits for nothing. Details that
 * are missing fall back or drop out: the app's name replaces an empty title, and a blank price
 * leaves no line.
 */
import type { MarketSeller, MarketAd } from '../../../model/market.ts'
import { formatPrice } from '../../../ui/texts/numbers.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { AppLine, PersonRow, PhotoBlock, QrBadge, ShareCard, shareCardPalette } from './cardParts.tsx'
import { loadPicture, loadPictures } from './drawPicture.tsx'

export async function adCard(ad: MarketAd, seller: MarketSeller | undefined, link: string) {
  // The small photo is preferred, the full one serves where there is none.
  const addresses = (ad.images ?? []).map(image => image.photo_url_small ?? image.photo_url)
  const [photos, avatar] = await Promise.all([
    loadPictures(addresses, 4),
    loadPicture(seller?.avatar_url_small ?? seller?.avatar_url),
  ])
  return <AdShareCard {...{ ad, seller, photos, avatar, link }} />
}

interface AdShareCardProps {
  ad: MarketAd
  /**
   * Without a seller the name comes from the ad itself, and there is neither an avatar address nor
   * a shop mark.
   */
  seller: MarketSeller | undefined
  photos: string[]
  avatar: string | undefined
  link: string
}

/** An ad, its seller and the code that leads to it. */
const AdShareCard = ({ ad, seller, photos, avatar, link }: AdShareCardProps) => (
  <ShareCard palette={shareCardPalette()} minHeight={380} className="p-18">
    {photos.length > 0 && <PhotoBlock photos={photos} ratio={1.1} />}
    <p className="mt-12 mb-8 self-start rounded-full bg-[#e1dfe2] px-10 py-4 font-extrabold type-13">
      {textOf(ad.deal_type === 'buy' ? 'ad_deal_buy' : 'ad_deal_sell')}
    </p>
    <h1 className="line-clamp-6 leading-tight font-extrabold type-20">
      {ad.title?.trim() || textOf('name_app_frondaria')}
    </h1>
    {ad.price?.trim() && (
      <p className="mt-8 font-extrabold type-22">{formatPrice(ad.price.trim(), ad.currency)}</p>
    )}
    <PersonRow
      name={seller?.username ?? ad.seller_username}
      avatar={avatar}
      isShop={seller?.is_shop}
      className="mt-auto mr-100 pt-12"
    />
    <AppLine className="mt-18 mr-100" />
    <QrBadge link={link} />
  </ShareCard>
)
