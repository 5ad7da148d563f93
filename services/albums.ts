import { albumsList, type PlantAlbum } from '../model/album.ts'
import { call } from './network/call.ts'
import { PagedList } from './PagedList.ts'
import { plants } from './plants.ts'
import { onSignOut } from './session.ts'

/** The user's albums. Which plant lies in which of them, the plant itself knows. */
export const albums = new PagedList(
  () => call('getAlbums', { path: 'plants/albums', read: albumsList }),
  album => album.album_id,
)

export function albumsOfPlant(plantId: number): PlantAlbum[] {
  const ids = plants.get(plantId)?.album_ids ?? []
  return albums.items.filter(album => ids.includes(album.album_id))
}

onSignOut(() => albums.clear())
