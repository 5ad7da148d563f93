import type { SimilarPlant } from '../../model/plantRelated.ts'
import { folded } from '../../model/search.ts'
import { reads, routes, type Asked } from '../calls.ts'
import { value } from '../database.ts'
import { entriesPerPage, page } from '../page.ts'
import { avatarUrls, photoUrls } from '../pictures.ts'
import { findVisiblePlant, visibleCover, type StoredPlant } from '../plants.ts'

routes.get('/plants/:id/similar', reads(listSimilar))

routes.get(
  '/plants/:id/same-growers-count',
  reads(({ user, params }) => ({ same_growers_count: countGrowers(findVisiblePlant(user, params.id)) })),
)

/** Active plants of others whose names begin with the same word: the most alike first, then the most liked. */
function listSimilar({ user, params, page: asked }: Asked<'/plants/:id/similar'>) {
  const { folded_name, variety, user_id } = findVisiblePlant(user, params.id)
  const { items, total_count, current_page, total_pages } = page<SimilarRow, SimilarPlant>(
    asked,
    // "!" follows the blank, so between the word and the word with "!" are just the names that begin with it.
    `SELECT plants.id AS plant_id, user_id AS pri_user_id, username, avatar, name, variety, ${visibleCover} AS picture,
       (SELECT count(*) FROM plant_likes WHERE plant_id = plants.id) AS likes_count,
       EXISTS (SELECT 1 FROM plant_likes WHERE plant_id = plants.id AND user_id = :viewer) AS is_liked_by_me,
       CASE WHEN folded_name <> :name THEN 'word' WHEN ${isVariety} THEN 'exact' ELSE 'name' END AS match_tier
     FROM plants JOIN visible_users AS owner ON owner.id = user_id
     WHERE folded_name >= :word AND folded_name < :word || '!' AND folded_name <> '' AND is_active AND user_id <> :owner
     ORDER BY match_tier, likes_count DESC, plants.id DESC`,
    [
      {
        name: folded_name,
        word: folded_name.split(/\s/)[0],
        variety: folded(variety ?? ''),
        owner: user_id,
        viewer: user.id,
      },
    ],
    ({ avatar, picture, ...plant }) => ({
      ...plant,
      avatar_url_small: avatarUrls(avatar).avatar_url_small,
      photo_url_small: photoUrls(picture).photo_url_small,
    }),
  )
  return {
    items,
    page: current_page,
    per_page: entriesPerPage,
    total: total_count,
    has_more: current_page < total_pages,
  }
}

type SimilarRow = SimilarPlant & { avatar: string | null; picture: string | null }

/** How many other people grow the same plant, whether they show it or not. */
const countGrowers = ({ folded_name, variety, user_id }: StoredPlant) =>
  value<number>(
    `SELECT count(DISTINCT user_id) FROM plants JOIN users ON users.id = user_id
     WHERE folded_name = :name AND folded_name <> '' AND ${isVariety} AND is_active AND user_id <> :owner AND ban IS NULL`,
    { name: folded_name, variety: folded(variety ?? ''), owner: user_id },
  )

const isVariety = "folded(coalesce(variety, '')) = :variety"
