import type { AdImage, MarketAd } from '../model/market.ts'
import type { Page } from '../model/page.ts'
import { notFound } from '../model/refusals.ts'
import { Refusal } from './answers.ts'
import { all, one, type Values } from './database.ts'
import { page } from './page.ts'
import type { User } from './people.ts'
import { photosOfEach, type Photo } from './photos.ts'
import { photoUrls } from './pictures.ts'

/** Ads as the app gets them, in the order of the ids. */
export function adRecords(ids: number[], viewer: User): MarketAd[] {
  const photos = photosOfEach('ad_id', ids)
  return all<AdRow>(
    `SELECT ads.id AS ad_id, ads.user_id AS pri_user_id, source_plant_id, title, description, deal_type, product_type,
       price, currency, views_count, location_lat, location_lon, extra, username AS seller_username,
       ads.created_at AS created_at_unix, updated_at AS updated_at_unix, ads.created_at AS bumped_at_unix,
       (SELECT count(*) FROM favorites WHERE ad_id = ads.id) AS favorites_count,
       EXISTS (SELECT 1 FROM favorites WHERE ad_id = ads.id AND user_id = :viewer) AS is_favorited_by_me
     FROM json_each(:ids) AS listed JOIN ads ON ads.id = listed.value JOIN users ON users.id = ads.user_id
     ORDER BY listed.key`,
    { ids: JSON.stringify(ids), viewer: viewer.id },
  ).map(ad => {
    const extra = JSON.parse(ad.extra)
    return { ...ad, extra, images: inOrder(photos.get(ad.ad_id) ?? [], extra.photo_order).map(adImage) }
  })
}

export const adRecord = (id: number, viewer: User): MarketAd => adRecords([id], viewer)[0]!

/** One page of the ads whose ids a query gives. */
export function adsPage(asked: number, viewer: User, sql: string, ...values: Values): Page<MarketAd> {
  const found = page<{ id: number }, number>(asked, sql, values, row => row.id)
  return { ...found, items: adRecords(found.items, viewer) }
}

export const adImage = ({ id, picture }: Photo): AdImage => ({ image_id: id, ...photoUrls(picture) })

/** What is kept of an ad itself. */
interface StoredAd {
  id: number
  user_id: number
}

/** One's own ad, or one that others show. */
export const findVisibleAd = (user: User, id: number): StoredAd =>
  find(
    'SELECT id, user_id FROM ads WHERE id = :id AND (user_id = :user OR EXISTS (SELECT 1 FROM visible_ads WHERE id = ads.id))',
    user,
    id,
  )

/** Somebody else's ad is refused as if there were none. */
export const findOwnAd = (user: User, id: number): StoredAd =>
  find('SELECT id, user_id FROM ads WHERE id = :id AND user_id = :user', user, id)

function find(sql: string, user: User, id: number) {
  const ad = one<StoredAd>(sql, { id, user: user.id })
  if (!ad) throw new Refusal(404, notFound)
  return ad
}

type AdRow = Omit<MarketAd, 'extra'> & {
  ad_id: number
  /** A JSON object. */
  extra: string
}

/** Photos that the seller hasn't put into an order come last, as they were added. */
function inOrder(photos: Photo[], order: number[] = []) {
  const place = ({ id }: Photo) => (order.includes(id) ? order.indexOf(id) : order.length)
  return photos.toSorted((a, b) => place(a) - place(b))
}
