import { alreadyWished, maxWishesReached, notFound, plantNotFound } from '../../model/refusals.ts'
import { folded } from '../../model/search.ts'
import {
  longestWishName,
  longestWishNote,
  type PhotoRef,
  type Wish,
  type WishPlantRef,
} from '../../model/wish.ts'
import { Refusal } from '../answers.ts'
import { limits } from '../appSettings.ts'
import { reads, routes, uploads, writes, type Asked } from '../calls.ts'
import { all, insert, one, run, update, value } from '../database.ts'
import { complete, flag, given, int, name, oneOf, text } from '../input.ts'
import { notify, withdraw } from '../notifications.ts'
import { pageOf } from '../page.ts'
import type { User } from '../people.ts'
import { addPhoto, expectPhoto, photosOfEach, type Photo } from '../photos.ts'
import { photoUrls, type Picture } from '../pictures.ts'
import { compareNames, findVisiblePlant, idsOf, visibleCover } from '../plants.ts'

routes.get(
  '/wishes',
  reads(asked => {
    const { items, ...page } = pageOf(asked.page, listWishes(asked), limits.wishes_per_page)
    return { wishes: wishRecords(idsOf(items)), ...page }
  }),
)

routes.get(
  '/wishes/search',
  reads(asked => {
    const found = listWishes(asked, 'AND finds(:search, name, note)')
    const { items, ...page } = pageOf(1, found, limits.max_cnt_wishes)
    return { wishes: wishRecords(idsOf(items)), ...page }
  }),
)

routes.post(
  '/wishes',
  writes(({ user, body, now }) => wishRecord(addWish(user, body, now))),
)

routes.patch(
  '/wishes/:id',
  writes(({ user, params, body }) => {
    const { id, source_plant_id } = findOwnWish(user, params.id)
    update('wishes', id, given(body, { is_checked: flag, ...wishInput(source_plant_id) }))
    return wishRecord(id)
  }),
)

routes.delete(
  '/wishes/:id',
  writes(({ user, params }) => {
    const { id, source_plant_id } = findOwnWish(user, params.id)
    run('DELETE FROM wishes WHERE id = ?', id)
    const owner = one<{ user_id: number }>('SELECT user_id FROM plants WHERE id = ?', source_plant_id)
    if (owner) withdraw({ to: owner.user_id, from: user.id, event: 'wish', plant: source_plant_id! })
  }),
)

routes.post(
  '/wishes/:id/images',
  uploads(
    ({ user, params }) => expectPhoto('wish_id', findOwnWish(user, params.id).id),
    ({ user, params, picture, now }) => addWishPhoto(user, params.id, picture, now),
  ),
)

/** Gives the id of the new wish. */
export function addWish(user: User, body: object, now: number): number {
  const { source_plant_id } = complete(body, { source_plant_id: int(1) })
  const wish = complete(body, wishInput(source_plant_id))
  const source = source_plant_id === null ? undefined : findVisiblePlant(user, source_plant_id)
  if (source && !source.is_active) throw new Refusal(404, plantNotFound)
  if (isWished(user, source_plant_id, wish.name)) throw new Refusal(409, alreadyWished)
  const wishes = value<number>('SELECT count(*) FROM wishes WHERE user_id = ?', user.id)
  if (wishes >= limits.max_cnt_wishes) throw new Refusal(403, maxWishesReached)
  const id = insert('wishes', { ...wish, source_plant_id, user_id: user.id, created_at: now })
  if (source) notify({ to: source.user_id, from: user.id, event: 'wish', plant: source.id }, now)
  return id
}

export function addWishPhoto(user: User, wishId: number, picture: Picture, now: number): PhotoRef {
  return photoRef(addPhoto('wish_id', findOwnWish(user, wishId).id, picture, now))
}

/** A wish for somebody's plant may do without a name, as the plant does. */
const wishInput = (source: number | null) => ({
  name: name(source === null ? 1 : 0, longestWishName),
  note: text(longestWishNote),
})

const isWished = (user: User, source: number | null, name: string) =>
  one(
    `SELECT 1 FROM wishes WHERE user_id = :user AND source_plant_id IS :source
       AND (:source IS NOT NULL OR folded(name) = :name)`,
    { user: user.id, source, name: folded(name) },
  ) !== undefined

function findOwnWish(user: User, id: number) {
  const wish = one<{ id: number; source_plant_id: number | null }>(
    'SELECT id, source_plant_id FROM wishes WHERE id = ? AND user_id = ?',
    id,
    user.id,
  )
  if (!wish) throw new Refusal(404, notFound)
  return wish
}

/** All wishes in the user's order, as far as his filter, or the one of the call, lets them through. */
function listWishes({ user, query }: Pick<Asked<''>, 'user' | 'query'>, condition = '') {
  const { filter_status, sort_by, sort_order } = user.preferences.wishlist_view
  const wishes = all<{ id: number; name: string }>(
    `SELECT id, name FROM wishes
     WHERE user_id = :user AND (:status = 'all' OR is_checked = (:status = 'completed')) ${condition}
     ORDER BY created_at, id`,
    {
      user: user.id,
      status: oneOf('all', 'active', 'completed')(query.filter_status ?? filter_status),
      ...(condition && { search: query.q ?? '' }),
    },
  )
  if (sort_by === 'name') wishes.sort((a, b) => compareNames(a.name, b.name))
  return sort_order === 'desc' ? wishes.reverse() : wishes
}

type WishRow = Omit<Wish, 'meta' | 'images'> & WishPlantRef & { picture: string | null }

/** Wishes in the order of the ids. Those for somebody's plant show it as it is now, as far as he lets others see it. */
function wishRecords(ids: number[]): Wish[] {
  const photos = photosOfEach('wish_id', ids)
  return all<WishRow>(
    `SELECT wishes.id AS wish_id, wishes.name, wishes.note, is_checked, wishes.created_at AS date_added_unix,
       source_plant_id, source_plant_id IS NULL OR coalesce(plants.is_active, 0) AS is_available,
       plants.user_id AS pri_user_id, username, photos.id AS photo_id, picture
     FROM json_each(?) AS listed JOIN wishes ON wishes.id = listed.value
     LEFT JOIN plants ON plants.id = source_plant_id
       AND (plants.user_id = wishes.user_id OR EXISTS (SELECT 1 FROM visible_plants WHERE id = plants.id))
     LEFT JOIN users AS owner ON owner.id = plants.user_id
     LEFT JOIN photos ON photos.plant_id = plants.id AND picture = ${visibleCover}
     ORDER BY listed.key`,
    JSON.stringify(ids),
  ).map(({ pri_user_id, photo_id, picture, ...wish }) => {
    const { source_plant_id, username, is_available } = wish
    const source = {
      source_plant_id,
      plant_id: source_plant_id,
      username,
      is_available,
      pri_user_id,
      photo_id,
      ...photoUrls(picture),
    }
    return {
      ...wish,
      meta: source_plant_id ? { source } : undefined,
      images: (photos.get(wish.wish_id) ?? []).map(photoRef),
    }
  })
}

const wishRecord = (id: number) => wishRecords([id])[0]!

const photoRef = ({ id, picture }: Photo): PhotoRef => ({ image_id: id, ...photoUrls(picture) })
