import { makeAutoObservable, observableRef } from 'mobx'
import type { PlantAlbum } from '../model/album.ts'
import { plants } from './plants.ts'
import { onSignOut } from './session.ts'

/** The user's albums. Which plant lies in which of them, the plant itself knows. */
export class AlbumsStore {
  list: readonly PlantAlbum[] = []
  count = 0

  constructor() {
    makeAutoObservable(this, { list: observableRef })
  }

  set(list: readonly PlantAlbum[], count: number): void {
    this.list = list
    this.count = count
  }

  /** In its place, or as the last one when it is new. */
  keep(album: PlantAlbum): void {
    const place = this.list.findIndex(one => one.album_id === album.album_id)
    if (place === -1) this.set([...this.list, album], this.count + 1)
    else this.list = this.list.with(place, album)
  }

  remove(albumId: number): void {
    this.set(
      this.list.filter(album => album.album_id !== albumId),
      Math.max(this.count - 1, 0),
    )
  }

  albumsOfPlant(plantId: number): PlantAlbum[] {
    const ids = plants.get(plantId)?.album_ids ?? []
    return this.list.filter(album => ids.includes(album.album_id))
  }

  clear(): void {
    this.set([], 0)
  }
}

export const albums = new AlbumsStore()

onSignOut(() => albums.clear())
