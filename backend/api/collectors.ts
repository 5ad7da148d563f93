import type { UserPlantPreview } from '../../model/user.ts'
import { reads, routes, type Asked } from '../calls.ts'
import { all } from '../database.ts'
import { peoplePage } from '../people.ts'
import { photoUrls } from '../pictures.ts'
import { visibleCover } from '../plants.ts'

routes.get(
  '/feed/all',
  reads(asked => listCollectors(asked)),
)

for (const path of ['/feed/following', '/feed/following/']) {
  routes.get(
    path,
    reads(asked =>
      listCollectors(asked, 'AND id IN (SELECT user_id FROM follows WHERE follower_id = :viewer)'),
    ),
  )
}

/** Others who show plants, with some of them, in the order that the user has chosen. */
function listCollectors({ user, page }: Asked<''>, condition = '') {
  const { items, ...found } = peoplePage(
    page,
    user,
    `SELECT id FROM visible_users AS collector
     WHERE id <> :viewer AND EXISTS (SELECT 1 FROM visible_plants WHERE user_id = collector.id) ${condition}
     ORDER BY (SELECT ${orders[user.preferences.feed_view.sort_by!]} = collector.id) DESC, id DESC`,
    [{ viewer: user.id }],
  )
  const samples = samplePlants(items.map(({ pri_user_id }) => pri_user_id!))
  return { items: items.map((person, index) => ({ ...person, sample_plants: samples[index] })), ...found }
}

const orders = {
  date_updated: 'max(created_at) FROM plants WHERE user_id',
  followers_count: 'count(*) FROM visible_follows WHERE user_id',
}

/** For each of the users up to five photos of his newest plants. */
function samplePlants(userIds: number[]): UserPlantPreview[][] {
  const rows = all<{ samples: string }>(
    `SELECT (SELECT json_group_array(json_object('plant_id', id, 'picture', picture)) FROM (
       SELECT id, ${visibleCover} AS picture FROM visible_plants AS plants
       WHERE user_id = listed.value AND picture IS NOT NULL ORDER BY created_at DESC, id DESC LIMIT 5
     )) AS samples
     FROM json_each(?) AS listed ORDER BY listed.key`,
    JSON.stringify(userIds),
  )
  return rows.map(({ samples }) =>
    JSON.parse(samples).map(({ plant_id, picture }: { plant_id: number; picture: string }) => ({
      plant_id,
      ...photoUrls(picture),
    })),
  )
}
