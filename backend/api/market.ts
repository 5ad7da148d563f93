import {
  currencyTypes,
  productTypes,
  wholeWorld,
  type AdFavoriteState,
  type AdImage,
  type MarketSeller,
  type MarketSortField,
} from '../../model/market.ts'
import { favoritesLimitReached, notFound, userBanned } from '../../model/refusals.ts'
import { adImage, adRecord, adsPage, findOwnAd, findVisibleAd } from '../ads.ts'
import { Refusal } from '../answers.ts'
import { reads, routes, uploads, writes } from '../calls.ts'
import { insert, one, run, update, value } from '../database.ts'
import {
  check,
  complete,
  count,
  given,
  int,
  latitude,
  listOf,
  longitude,
  name,
  objectOf,
  oneOf,
  text,
  type Input,
} from '../input.ts'
import { findUser, profile, type User } from '../people.ts'
import { addPhoto, expectPhoto } from '../photos.ts'
import type { Picture } from '../pictures.ts'
import { findOwnPlant } from '../plants.ts'

routes.get(
  '/market/all',
  reads(({ user, query, page }) => {
    const seller = query.my_ads === 'true' ? user.id : int()(query.seller_id)
    if (seller === null) return offers(user, page, null)
    const ads = seller === user.id ? 'ads' : 'visible_ads'
    return adsPage(
      page,
      user,
      `SELECT id FROM ${ads} WHERE user_id = ? ORDER BY created_at DESC, id DESC`,
      seller,
    )
  }),
)

routes.get(
  '/market/search',
  reads(({ user, query, page }) => offers(user, page, query.q ?? '')),
)

routes.get(
  '/market/favorites',
  reads(({ user, page }) =>
    adsPage(
      page,
      user,
      `SELECT id FROM favorites JOIN visible_ads ON id = ad_id WHERE favorites.user_id = ?
       ORDER BY favorites.created_at DESC, id DESC`,
      user.id,
    ),
  ),
)

routes.get(
  '/market/:id',
  reads(({ user, params }) => {
    const { id, user_id } = findVisibleAd(user, params.id)
    if (user_id !== user.id) run('UPDATE ads SET views_count = views_count + 1 WHERE id = ?', id)
    return { ad: adRecord(id, user), seller: sellerRecord(user_id, user) }
  }),
)

routes.post(
  '/market',
  writes(({ user, body, now }) => adRecord(addAd(user, body, now), user)),
)

routes.patch(
  '/market/:id',
  writes(({ user, params, body, now }) => {
    changeAd(user, params.id, body, now)
    return adRecord(params.id, user)
  }),
)

routes.delete(
  '/market/:id',
  writes(({ user, params }) => void run('DELETE FROM ads WHERE id = ?', findOwnAd(user, params.id).id)),
)

routes.post(
  '/market/:id/photos',
  uploads(
    ({ user, params }) => expectPhoto('ad_id', findOwnAd(user, params.id).id),
    ({ user, params, picture, now }) => addAdPhoto(user, params.id, picture, now),
  ),
)

routes.delete(
  '/market/:id/photos/:photo',
  writes(({ user, params }) => {
    const { id } = findOwnAd(user, params.id)
    const deleted = run('DELETE FROM photos WHERE id = ? AND ad_id = ?', params.photo, id)
    if (deleted === 0) throw new Refusal(404, notFound)
  }),
)

routes.post(
  '/market/:id/favorite',
  writes(({ user, params, now }) => saveAd(user, params.id, now)),
)

routes.delete(
  '/market/:id/favorite',
  writes(({ user, params }) => {
    const { id } = findVisibleAd(user, params.id)
    run('DELETE FROM favorites WHERE ad_id = ? AND user_id = ?', id, user.id)
    return favoriteState(user, id)
  }),
)

const mostFavorites = 200

const orders = {
  newest: 'created_at DESC',
  price_asc: 'price IS NULL, cast(price AS REAL)',
  price_desc: 'price IS NULL, cast(price AS REAL) DESC',
  views_desc: 'views_count DESC',
}

/** What others offer and look for, by the filter that the user has set. */
function offers(user: User, page: number, search: string | null) {
  const { sort_by, product_types, radius_km, ...wanted } = user.preferences.market_view
  const isNearby = radius_km != null && radius_km < wholeWorld && wanted.location_lat != null
  return adsPage(
    page,
    user,
    `SELECT id FROM visible_ads
     WHERE user_id <> :user
       AND (:deal_type = 'all' OR deal_type = :deal_type)
       AND (:product_types = '[]' OR product_type IN (SELECT value FROM json_each(:product_types)))
       AND (:price_min IS NULL OR cast(price AS REAL) >= :price_min)
       AND (:price_max IS NULL OR cast(price AS REAL) <= :price_max)
       AND (:currency IS NULL OR currency = :currency)
       AND (:radius IS NULL OR metres(location_lat, location_lon, :location_lat, :location_lon) <= :radius)
       AND (:search IS NULL OR finds(:search, title, description))
     ORDER BY ${orders[sort_by as MarketSortField]}, id DESC`,
    {
      ...wanted,
      product_types: JSON.stringify(product_types),
      radius: isNearby ? radius_km * 1000 : null,
      search,
      user: user.id,
    },
  )
}

/** Up to 8 digits and 2 decimals. It stays a text, so that nothing rounds it. */
const price: Input<string | null> = value => {
  const written = text(20)(value)?.trim().replace(',', '.')
  return written ? check(written, /^\d{1,8}(\.\d{1,2})?$/.test(written), 'a price like 12.50') : null
}

const facts = {
  title: name(3, 100),
  description: text(3000),
  deal_type: oneOf('sell', 'buy'),
  product_type: oneOf(...productTypes),
  price,
  currency: (value: unknown) => (text(3)(value) ? oneOf(...currencyTypes)(value) : null),
  location_lat: latitude,
  location_lon: longitude,
  source_plant_id: int(),
}

/** Publishes an ad and gives its id. */
export function addAd(user: User, input: object, now: number): number {
  if (user.ban) throw new Refusal(403, userBanned)
  const ad = complete(input, facts)
  if (ad.source_plant_id !== null) findOwnPlant(user, ad.source_plant_id)
  return insert('ads', { ...ad, user_id: user.id, created_at: now, updated_at: now })
}

/** Changes what the input holds. */
export function changeAd(user: User, id: number, input: object, now: number): void {
  findOwnAd(user, id)
  const { extra: attributes, ...changes } = given(input, {
    ...facts,
    extra: objectOf({ photo_order: listOf(count(1), 100) }),
  })
  if (changes.source_plant_id != null) findOwnPlant(user, changes.source_plant_id)
  update('ads', id, { ...changes, updated_at: now })
  if (attributes) {
    run('UPDATE ads SET extra = json_patch(extra, ?) WHERE id = ?', JSON.stringify(attributes), id)
  }
}

export const addAdPhoto = (user: User, adId: number, picture: Picture, now: number): AdImage =>
  adImage(addPhoto('ad_id', findOwnAd(user, adId).id, picture, now))

/** Keeps an ad among the user's favourites. */
export function saveAd(user: User, adId: number, now: number): AdFavoriteState {
  const { id } = findVisibleAd(user, adId)
  const saved = value<number>(
    'SELECT count(*) FROM favorites JOIN visible_ads ON id = ad_id WHERE favorites.user_id = ? AND ad_id <> ?',
    user.id,
    id,
  )
  if (saved >= mostFavorites) throw new Refusal(403, favoritesLimitReached)
  run('INSERT OR IGNORE INTO favorites (ad_id, user_id, created_at) VALUES (?, ?, ?)', id, user.id, now)
  return favoriteState(user, id)
}

const favoriteState = (user: User, ad: number) =>
  one<AdFavoriteState>(
    'SELECT count(*) AS favorites_count, coalesce(max(user_id = :user), 0) AS is_favorited FROM favorites WHERE ad_id = :ad',
    { user: user.id, ad },
  )!

/** Whoever offers something can be reached, even when his profile is private. */
function sellerRecord(id: number, viewer: User): MarketSeller {
  const seller = findUser(id)!
  const { date_registration_unix, cnt_plants, ...shown } = profile(seller, viewer.id)
  return {
    username: shown.username,
    registration_date_unix: date_registration_unix,
    plants_count: cnt_plants,
    last_activity_unix: shown.last_activity_unix,
    timezone: seller.preferences.app.timezone,
    contacts: seller.preferences.contacts,
    is_shop: shown.is_shop,
    avatar_url: shown.avatar_url,
    avatar_url_small: shown.avatar_url_small,
  }
}
