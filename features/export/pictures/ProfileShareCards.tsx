/*
 * Builds the pictures of a profile that can be shared, one for a plant collection and one for a
 * shop. The two async functions first gather what is missing, such as the full profile, the ads
 * and the loaded images, and only then return an element whose images are already there. The card
 * components themselves load nothing, so they can also be rendered directly with pictures from
 * elsewhere. Both cards share the same head and foot and take their colours from the user's
 * preferences.
 */
import Eco from '~icons/material-symbols/eco-rounded'
import shopBadge from '../../../lib/Resources/Images/PNG/png_shop_yellow.png'
import type { MarketAd } from '../../../model/market.ts'
import type { Plant } from '../../../model/plant.ts'
import { mainPhoto } from '../../../model/plantRules.ts'
import type { UserProfile } from '../../../model/user.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { formatIntegerThousands, formatPrice } from '../../../ui/texts/numbers.ts'
import { plural, textOf } from '../../../ui/texts/texts.ts'
import { getAds } from '../../market/api.ts'
import { getUserProfileInfo } from '../../profile/api.ts'
import { AppLine, PhotoGrid, QrBadge, ShareCard, shareCardPalette, StarRing } from './cardParts.tsx'
import { loadPicture, loadPictures } from './drawPicture.tsx'

/**
 * The id is required here because the missing parts of the profile and the ads are asked for by
 * it.
 */
type KnownUser = UserProfile & { pri_user_id: number }

/** A collector with the plants that were chosen, else with his first ones. */
export async function collectionCard(user: KnownUser, link: string, chosen?: readonly Plant[]) {
  // The avatar comes from the user as passed in, so it needn't wait for the full profile.
  const [shown, avatar] = await Promise.all([complete(user), avatarOf(user)])
  // Only a missing choice falls back to the profile's plants. An empty array is kept and gives a
  // card without photos.
  const plants = chosen ?? shown.plants ?? []
  // `PhotoGrid` has as many columns as photos, up to three. One or two plants thus get a full or
  // half width each and need the large photo, while from three on the small one does. The number
  // of plants decides, not that of the photos which load.
  const photos = await loadPlantPhotos(plants, plants.length < 3 ? 'photo_url' : 'photo_url_small')
  return <CollectionShareCard {...{ user: shown, avatar, photos, link }} />
}

/**
 * The two requests fail differently: without ads the whole card is rejected, but without the full
 * profile it is still made from what `user` holds.
 */
export async function shopCard(user: KnownUser, link: string) {
  const [shown, ads, avatar] = await Promise.all([complete(user), loadAds(user.pri_user_id), avatarOf(user)])
  // Ads without a picture are dropped before the cut to six below, so they take no place. Of eight
  // ads with two lacking pictures, six tiles remain. `Promise.all` keeps the order of the ads.
  const tiles = (await Promise.all(ads.items.map(pictureOfAd))).filter(tile => tile !== undefined)
  return <ShopShareCard {...{ user: shown, avatar, adCount: ads.count, tiles: tiles.slice(0, 6), link }} />
}

/**
 * A plant without a main photo passes on undefined in place of an address.
 */
export const loadPlantPhotos = (
  plants: readonly Plant[],
  size: 'photo_url' | 'photo_url_small',
): Promise<string[]> =>
  loadPictures(
    plants.map(plant => mainPhoto(plant)?.[size]),
    9,
  )

/**
 * The large avatar is preferred here, and the small one only stands in for it.
 */
const avatarOf = (user: UserProfile) => loadPicture(user.avatar_url ?? user.avatar_url_small)

/** Lists of people know neither their plants nor their colour. */
async function complete(user: KnownUser): Promise<UserProfile> {
  // The own profile is at hand already, so no request is made for it.
  if (user.pri_user_id === currentUser.id) return currentUser.profile
  // Both are needed: the plants for photos, the preferences for the background colour. An empty
  // list of plants counts as known.
  if (user.plants && user.preferences) return user
  const result = await getUserProfileInfo(user.pri_user_id)
  // After a failure the card goes on with the incomplete user, which can mean the white palette
  // and no photos.
  return result.status === 'success' ? { ...result.data.user, plants: result.data.plants.items } : user
}

/**
 * Throws instead of returning an empty list, so that a failed request never appears as a shop with
 * no ads.
 */
async function loadAds(sellerId: number) {
  const result = await getAds({ page: 1, sellerId })
  if (result.status !== 'success') throw new Error(`no ads: ${result.status}`)
  // Only the first page is loaded, so `count` may be far above the number of items. Where the
  // total is undefined, the length of this page replaces it.
  const { items, total_count: count = items.length } = result.data
  return { items, count }
}

async function pictureOfAd({ images, price, currency }: MarketAd) {
  // The empty object keeps the destructuring from throwing when an ad has no images.
  const { photo_url_small, photo_url } = images?.[0] ?? {}
  const source = await loadPicture(photo_url_small ?? photo_url)
  // Without a picture the whole tile is left out. A missing or blank price only leaves out the
  // label, and `PhotoGrid` then draws no strip over the photo.
  return source === undefined
    ? undefined
    : { source, label: price?.trim() ? formatPrice(price.trim(), currency) : undefined }
}

interface CollectionShareCardProps {
  user: UserProfile
  avatar: string | undefined
  photos: string[]
  link: string
}

export function CollectionShareCard({ user, avatar, photos, link }: CollectionShareCardProps) {
  // This is the size of the collection, not the number of photos: 40 plants may stand above 9
  // pictures. A `cnt_plants` of 0 is kept, since `??` skips only null and undefined.
  const count = user.cnt_plants ?? user.plants?.length ?? 0
  return (
    <ShareCard palette={shareCardPalette(user)} minHeight={280} className="pt-20">
      <Head user={user} avatar={avatar} />
      <p className="mx-20 mt-4 mb-12 flex items-center justify-center gap-4 font-extrabold opacity-75 type-15">
        <Eco className="size-15" />
        {plural(count, 'plants', { withCount: true })}
      </p>
      <PhotoGrid photos={photos.map(source => ({ source }))} />
      <Foot user={user} link={link} isAlone={photos.length === 0} />
    </ShareCard>
  )
}

interface ShopShareCardProps {
  user: UserProfile
  avatar: string | undefined
  adCount: number
  tiles: { source: string; label?: string | undefined }[]
  link: string
}

const ShopShareCard = ({ user, avatar, adCount, tiles, link }: ShopShareCardProps) => (
  <ShareCard palette={shareCardPalette(user)} minHeight={280} className="pt-20">
    <Head user={user} avatar={avatar} isShop />
    <p className="mx-20 mt-4 mb-12 text-center font-extrabold opacity-75 type-15">
      {formatIntegerThousands(adCount)} {plural(adCount, 'ads')}
    </p>
    <PhotoGrid photos={tiles} />
    <Foot user={user} link={link} isAlone={tiles.length === 0} />
  </ShareCard>
)

const Head = ({
  user,
  avatar,
  isShop = false,
}: {
  user: UserProfile
  avatar: string | undefined
  isShop?: boolean
}) => (
  <>
    <div className="mx-auto">
      <StarRing avatar={avatar} isShop={isShop} />
    </div>
    <div className="mx-20 mt-10 flex items-center justify-center gap-8">
      {isShop && <img src={shopBadge} alt="" className="size-22 shrink-0" />}
      <h1 className="line-clamp-4 text-center leading-tight font-extrabold type-27">
        {user.username?.trim() || textOf('name_app_frondaria')}
      </h1>
    </div>
  </>
)

/**
 * The code is positioned absolutely and takes no room in the layout. `AppLine` therefore keeps a
 * right margin for it, and more space above when `isAlone`, or the code would reach up to the
 * name. A user without an id gets an empty caption, which `QrBadge` doesn't draw.
 */
interface FootProps {
  user: UserProfile
  link: string
  /** No photos are above. */
  isAlone: boolean
}

/** The code lies partly on the photos above, but never on a name. */
const Foot = ({ user: { pri_user_id: id }, link, isAlone }: FootProps) => (
  <>
    <AppLine className={`mt-auto mr-110 ml-20 pb-20 ${isAlone ? 'pt-70' : 'pt-14'}`} />
    <QrBadge
      link={link}
      caption={id === undefined ? '' : textOf('save_photo_stamp_id', { id: formatIntegerThousands(id) })}
    />
  </>
)
