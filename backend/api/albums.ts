import type { AlbumsList, PlantAlbum } from '../../model/album.ts'
import { maxAlbumsReached, notFound } from '../../model/refusals.ts'
import { Refusal } from '../answers.ts'
import { limits } from '../appSettings.ts'
import { reads, routes, writes } from '../calls.ts'
import { all, insert, one, run, update, value } from '../database.ts'
import { complete, count, listOf, name } from '../input.ts'
import type { User } from '../people.ts'
import { photoUrls } from '../pictures.ts'
import { findOwnPlants, ownCover } from '../plants.ts'

routes.get(
  '/plants/albums',
  reads(({ user }): AlbumsList => {
    const albums = all<AlbumRow>(`${findAlbums} WHERE user_id = ? ORDER BY id`, user.id)
    return { items: albums.map(albumRecord), total_count: albums.length }
  }),
)

routes.post(
  '/plants/albums',
  writes(({ user, body, now }) => findAlbum(addAlbum(user, body, now))),
)

routes.patch(
  '/plants/albums/:id',
  writes(({ user, params, body }) => {
    findOwnAlbum(user, params.id)
    update('albums', params.id, complete(body, albumInput))
    return findAlbum(params.id)
  }),
)

// The plants stay.
routes.delete(
  '/plants/albums/:id',
  writes(({ user, params }) => {
    findOwnAlbum(user, params.id)
    run('DELETE FROM albums WHERE id = ?', params.id)
  }),
)

routes.post(
  '/plants/albums/:id/plants',
  writes(({ user, params, body }) => addToAlbum(user, params.id, body)),
)

routes.delete(
  '/plants/albums/:id/plants',
  writes(({ user, params, body }) => {
    findOwnAlbum(user, params.id)
    const { plant_ids } = complete(body, plantsInput)
    const removed_count = run(
      'DELETE FROM album_plants WHERE album_id = ? AND plant_id IN (SELECT value FROM json_each(?))',
      params.id,
      JSON.stringify(plant_ids),
    )
    return { removed_count }
  }),
)

const albumInput = { name: name(1, 100) }
const plantsInput = { plant_ids: listOf(count(1), 500) }

/** Gives the id of the new album. */
export function addAlbum(user: User, input: object, now: number): number {
  const albums = value<number>('SELECT count(*) FROM albums WHERE user_id = ?', user.id)
  if (albums >= limits.max_cnt_albums_base) throw new Refusal(403, maxAlbumsReached)
  return insert('albums', { ...complete(input, albumInput), user_id: user.id, created_at: now })
}

/** Leaves out what is in the album already, and what isn't a plant of the user. */
export function addToAlbum(user: User, albumId: number, input: object) {
  findOwnAlbum(user, albumId)
  const { plant_ids } = complete(input, plantsInput)
  const added_count = run(
    'INSERT OR IGNORE INTO album_plants (album_id, plant_id) SELECT ?, value FROM json_each(?)',
    albumId,
    JSON.stringify(findOwnPlants(user, plant_ids)),
  )
  return { added_count, ignored_count: plant_ids.length - added_count }
}

export function findOwnAlbum(user: User, id: number): void {
  if (!one('SELECT 1 FROM albums WHERE id = ? AND user_id = ?', id, user.id)) throw new Refusal(404, notFound)
}

interface AlbumRow {
  album_id: number
  name: string
  plants_count: number
  /** Of its newest plants. */
  pictures: string
}

// An album is kept in the order of plant_id. Sorted by plants.id, SQLite would read the photos of all its plants first.
const findAlbums = `
  SELECT id AS album_id, name,
    (SELECT count(*) FROM album_plants WHERE album_id = albums.id) AS plants_count,
    (SELECT json_group_array(picture) FROM (
      SELECT ${ownCover} AS picture FROM album_plants JOIN plants ON plants.id = plant_id
      WHERE album_id = albums.id AND picture IS NOT NULL ORDER BY plant_id DESC LIMIT 4
    )) AS pictures
  FROM albums`

const findAlbum = (id: number) => albumRecord(one<AlbumRow>(`${findAlbums} WHERE id = ?`, id)!)

const albumRecord = ({ pictures, ...album }: AlbumRow): PlantAlbum => ({
  ...album,
  preview_photos: JSON.parse(pictures).map((picture: string) => photoUrls(picture).photo_url_small),
})
